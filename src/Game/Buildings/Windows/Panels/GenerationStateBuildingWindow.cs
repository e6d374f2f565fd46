namespace Ostrevia.Game;

/// <summary>
/// Fills a row of rewards and a button for a building that produces by itself: what a run brings with all bonuses, and how to hurry
/// or collect it.
/// </summary>
public sealed class GenerationStateBuildingWindowModel
{
    readonly GenerationComponent _component;
    readonly BuildingInfoServices _services;
    readonly Action _onClose;

    /// <param name="onClose">the run is being collected</param>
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
        RewardBlock = rewards;
        GenerationButtonBlock = button;
        var reward = new BuildingRewardComponent(component.KeyObject, limits, services.Drops, services.Bonuses, services.Buffs);
        rewards.Show(services.Drops.GetPreviewDropItems(component.KeyObject.Entity), reward.GetExtra);
    }

    public BuildingWindowRewardBlockModel RewardBlock { get; }
    public ButtonBlockModel GenerationButtonBlock { get; }

    /// <summary>To be called each second.</summary>
    public void Refresh()
    {
        RewardBlock.Timer.Value = _component.Contract.IsRunning() ? _services.LocalizeTimeLeft(_component.DeltaTime) : null;
        RefreshButton();
    }

    /// <summary>For a window that shows the time in its own way.</summary>
    public void RefreshButton()
    {
        if (_component.Contract.IsCompleted()) GenerationButtonBlock.Show("btn_collect", ButtonColour.Orange, _ => Claim());
        else if (_component.GetFinishPrice() is { } price) GenerationButtonBlock.ShowPrice("btn_speed_up", price, _ => Accelerate());
        else GenerationButtonBlock.Hide();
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

/// <summary>A panel for a window that shows production beside other things. None does: such a building has the window that all buildings share.</summary>
public sealed class GenerationStateBuildingWindow : Column
{
    public readonly BuildingWindowRewardBlockView RewardBlock = new();
    public readonly TextButton GenerationButton = Buttons.Blue();

    public GenerationStateBuildingWindow()
    {
        Spacing = 20;
        Stretch = true;
        Add(RewardBlock, GenerationButton);
    }
}

public sealed class GenerationStateBuildingWindowViewModel : ZCViewBinder<GenerationStateBuildingWindowModel, GenerationStateBuildingWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BuildingWindowRewardBlockViewModel().Setup(Model.RewardBlock, View.RewardBlock),
        new ButtonBlockViewModel().Setup(Model.GenerationButtonBlock, View.GenerationButton),
    ];
}
