namespace Ostrevia.Game;

/// <summary>
/// The panel of a building that produces by itself. The panel shows what a run brings with all bonuses, and a button that finishes or collects
/// the run.
/// </summary>
public sealed class GenerationStateBuildingWindowModel
{
    readonly GenerationComponent _component;
    readonly BuildingInfoServices _services;
    readonly Action _onClose;
    readonly BuildingWindowRewardBlockModel _rewards;
    readonly ButtonBlockModel _button;

    /// <param name="onClose">is called when the player collects the run</param>
    public GenerationStateBuildingWindowModel(
        GenerationComponent component,
        BuildingInfoServices services,
        IInventoryLimitService limits,
        Action onClose,
        BuildingWindowRewardBlockModel rewards,
        ButtonBlockModel button)
    {
        _component = component;
        _services = services;
        _onClose = onClose;
        _rewards = rewards;
        _button = button;
        var reward = new BuildingRewardComponent(component.KeyObject, limits, services.Drops, services.Bonuses, services.Buffs);
        rewards.Show(services.Drops.GetPreviewDropItems(component.KeyObject.Entity), reward.GetExtra);
    }

    /// <summary>
    /// Brings the remaining time and the button up to date. Nothing in the game uses this method: the only window with this panel shows the
    /// time in its own way.
    /// </summary>
    public void Refresh()
    {
        _rewards.Timer.Value = _component.Contract.IsRunning() ? _services.LocalizeTimeLeft(_component.DeltaTime) : null;
        RefreshButton();
    }

    /// <summary>Brings only the button up to date, for a window that shows the time in its own way.</summary>
    public void RefreshButton()
    {
        if (_component.Contract.IsCompleted()) _button.Show("btn_collect", ButtonColour.Orange, _ => Claim());
        else if (_component.GetFinishPrice() is { } price) _button.ShowPrice("btn_speed_up", price, _ => Accelerate());
        else _button.Hide();
    }

    void Accelerate()
    {
        _component.Accelerate();
        RefreshButton();
    }

    void Claim()
    {
        _onClose();
        _component.TryStore();
    }
}
