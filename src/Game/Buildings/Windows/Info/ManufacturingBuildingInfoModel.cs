/*
 * Drives the window of a factory from the contract of its ManufacturingComponent: null means that
 * no run is going on, otherwise the run is under way or completed. The constructor fills what
 * stays the same for the order, and Refresh sets the rest from the contract. Clicks that start,
 * speed up or collect go through Do, which calls the component and then Refresh.
 */
namespace Ostrevia.Game;

/// <summary>
/// The window of a factory that has only one order. There the player starts a production run, accelerates it, and collects the goods.
/// </summary>
public sealed class ManufacturingBuildingInfoModel : BuildingInfoModel
{
    readonly ManufacturingComponent _component;

    public ManufacturingBuildingInfoModel(ManufacturingBuildingInfoWindowMessage request, BuildingInfoServices services)
        : base(services, request.Component.KeyObject.Entity, request.Component.KeyObject.MapObject)
    {
        _component = request.Component;
        // The preview may be empty. The work block then gets null as its product.
        var drop = services.Drops.GetPreviewDropItems(_component.Order);
        RightPartVisibility.Value = true;
        RewardBlock.Show(drop);
        Work.Show(_component.Order, drop.FirstOrDefault()?.GameItem, _component.ShowDrop);
    }

    protected override void Refresh()
    {
        base.Refresh();
        var contract = _component.Contract;
        // Needed items matter only before the start. During a run, the empty list replaces them.
        RequirementsBlock.Show(contract is null ? _component.RequirementItems : []);
        // Before the start, the time shown is the full interval of a run, at progress 0.
        if (contract is null) Work.ShowState("text_production", LocalizeDuration(_component.Generation.Interval), progress: 0, WorkRings.Working);
        else ShowRun(contract);

        // Completion is tested before the price, so a finished run offers its goods and no
        // speed-up. A run without a finish price has no button.
        if (contract is null) ShowStartButton();
        else if (contract.IsCompleted()) ButtonBlock.Show(GameConst.BTN_CLAIM, ButtonColour.Orange, button => Do(() => _component.ClaimContract(button)));
        else if (_component.GetFinishPrice() is { } price) ButtonBlock.ShowPrice("btn_speed_up", price, _ => Do(_component.Accelerate));
        else ButtonBlock.Hide();
    }

    /// <summary>Shows the button with the first needed item and its count.</summary>
    void ShowStartButton()
    {
        if (_component.RequirementItems is [var first, ..]) ButtonBlock.ShowPrice("btn_start", first, Start, ButtonColour.Orange);
        else ButtonBlock.Show("btn_start", ButtonColour.Blue, Start);

        void Start(Button button) => Do(_component.StartContract);
    }

    /// <summary>
    /// Refreshes at once, so that the button fits the new state, for example after a start.
    /// </summary>
    void Do(Action step)
    {
        step();
        Refresh();
    }
}
