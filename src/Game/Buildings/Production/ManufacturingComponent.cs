namespace Ostrevia.Game;

public sealed record ManufacturingBuildingInfoWindowMessage(ManufacturingComponent Component);

/// <summary>Belongs to a factory with only one order. The player starts each run and claims the goods in its window.</summary>
public sealed class ManufacturingComponent(KeyObject keyObject, BuildingServices services, IInventoryLimitService limits)
    : GoodsProductionComponent(keyObject, keyObject.Entity.GetRecipe()!, services)
{
    public Entity Order => Recipe;

    public void OpenWindow() => Services.Messages.SendMessage(new ManufacturingBuildingInfoWindowMessage(this));

    /// <summary>
    /// Claims the goods, whose icons fly from the button. Goods that find no room are lost, so a claim is refused when there is room for none
    /// of them, and confirmed by the player when there is room for a part.
    /// </summary>
    public void ClaimContract(View? button)
    {
        if (!Contract.IsCompleted()) return;
        if (Frozen) Services.Refusals.TellNoRoad();
        else if (limits.FindFullItemIfNoneFits(Services.DropProviders.GetPreviewDropItems(Order)) is { } full) Services.Refusals.TellNoRoom(full);
        else ClaimWhenConfirmed(Contract, () => Services.Contracts.ClaimDropWindow(Release()!, button, new ClaimDropBuildings()));
    }

    /// <summary>Shows beside the button what a production run may bring.</summary>
    public void ShowDrop(View button) =>
        Services.Messages.SendMessage(new PossibleRewardsMessage(Services.DropProviders.GetPreviewDropItems(Order), button.ScreenBounds) { ShowIcon = false });

    public override IBuildingComponentData Serialize() => new ManufacturingComponentData { Contract = Contract?.Serialize() };

    public override bool TryDeserialize(IBuildingComponentData data) => data is ManufacturingComponentData saved && RestoreRun(saved.Contract);
}
