namespace Ostrevia.Game;

public sealed record ManufacturingBuildingInfoWindowMessage(ManufacturingComponent Component);

/// <summary>A factory: the player starts each run of its one order, and claims it in the window.</summary>
public sealed class ManufacturingComponent(KeyObject keyObject, BuildingServices services, IInventoryLimitService limits)
    : GoodsProductionComponent(keyObject, GetOrder(keyObject), services)
{
    public Entity Order => Recipe;

    public void OpenWindow() => Services.Messages.SendMessage(new ManufacturingBuildingInfoWindowMessage(this));

    /// <summary>The goods fly from the button. What has no room is lost, so a claim of which nothing fits is refused.</summary>
    public void ClaimContract(View? button)
    {
        if (!Contract.IsCompleted()) return;
        if (Frozen) Services.Refusals.TellNoRoad();
        else if (limits.FindFullItemIfNoneFits(Services.DropProviders.GetPreviewDropItems(Order)) is { } full) Services.Refusals.TellNoRoom(full);
        else Services.Contracts.ClaimDropWindow(Release()!, button, new ClaimDropBuildings());
    }

    /// <summary>Shows beside the button all that a run may bring.</summary>
    public void ShowDrop(View button) =>
        Services.Messages.SendMessage(new PossibleRewardsMessage(Services.DropProviders.GetPreviewDropItems(Order), button.ScreenBounds) { ShowIcon = false });

    public override IBuildingComponentData Serialize() => new ManufacturingComponentData { Contract = Contract?.Serialize() };

    public override bool TryDeserialize(IBuildingComponentData data) => data is ManufacturingComponentData saved && RestoreRun(saved.Contract);
}
