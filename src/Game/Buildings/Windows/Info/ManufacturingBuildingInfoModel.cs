namespace Ostrevia.Game;

/// <summary>A factory: its one order is started, hurried and collected here.</summary>
public sealed class ManufacturingBuildingInfoModel : BuildingInfoModel
{
    readonly ManufacturingComponent _component;

    public ManufacturingBuildingInfoModel(ManufacturingBuildingInfoWindowMessage request, BuildingInfoServices services)
        : base(services, request.Component.KeyObject.Entity, request.Component.KeyObject.MapObject)
    {
        _component = request.Component;
        var drop = services.Drops.GetPreviewDropItems(_component.Order);
        RightPartVisibility.Value = true;
        RewardBlock.Show(drop);
        Work.Visibility.Value = true;
        Work.Caption.Value = _component.Order.LocalizeName(services.Texts);
        Work.Icon.Value = drop.FirstOrDefault()?.GameItem.GetPicture();
        Work.IconButton.Setup(_component.ShowDrop);
    }

    protected override void Refresh()
    {
        base.Refresh();
        var contract = _component.Contract;
        RequirementsBlock.Show(contract is null ? _component.RequirementItems : []);
        Work.IconBackColor.Value = contract.IsCompleted() ? WorkRings.Golden : WorkRings.Working;

        if (contract is null) ShowIdle();
        else if (contract.IsCompleted()) ShowComplete();
        else ShowProgress(contract);
    }

    void ShowIdle()
    {
        ShowWork("text_production", LocalizeDuration(_component.Generation.Interval), progress: 0);
        ButtonBlock.Show("btn_start", _component.RequirementItems.Count > 0 ? ButtonColour.Orange : ButtonColour.Blue, _ => Do(_component.StartContract));
    }

    void ShowProgress(ITimeContract contract)
    {
        ShowWork("text_ends_in", LocalizeTimeLeft(_component.DeltaTime), contract.GetProgress());
        if (_component.GetFinishPrice() is { } price) ButtonBlock.ShowPrice("btn_speed_up", price, _ => Do(_component.Accelerate));
        else ButtonBlock.Hide();
    }

    void ShowComplete()
    {
        ShowWork("text_complete", timer: null, progress: 1);
        ButtonBlock.Show("btn_claim", ButtonColour.Orange, button => Do(() => _component.ClaimContract(button)));
    }

    void ShowWork(string statusKey, string? timer, float progress)
    {
        Work.Status.Value = Services.Texts.Localize(statusKey);
        Work.TimerText.Value = timer;
        Work.Progress.Value = progress;
    }

    void Do(Action step)
    {
        step();
        Refresh();
    }
}
