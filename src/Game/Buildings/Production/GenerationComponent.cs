namespace Ostrevia.Game;

public sealed record GenerationBuildingInfoWindowMessage(GenerationComponent Component);

/// <summary>
/// Produces the items in the "Drop" record of the building's own entity. If the production needs no inputs, the next run starts as soon as the
/// last one was claimed.
/// </summary>
public sealed class GenerationComponent(
    KeyObject keyObject,
    BuildingServices services,
    IInventoryLimitService limits,
    IShieldClickQuestService shieldClicks) : GoodsProductionComponent(keyObject, keyObject.Entity, services)
{
    /// <summary>Raised when the player has tried to claim citizens for whom there is no room.</summary>
    public event Action? OnPassengersLimitReached;

    /// <summary>
    /// Whether the building has a production run, which may also be finished. False while the building is a construction site.
    /// </summary>
    public override bool Active => base.Active && Contract is not null;

    public void OpenWindow() => Services.Messages.SendMessage(new GenerationBuildingInfoWindowMessage(this));

    public override void AutoStart()
    {
        if (IsIdle && RequirementItems.Count == 0) Run();
    }

    public override void UnFreeze()
    {
        base.UnFreeze();
        AutoStart();
    }

    /// <summary>
    /// Whether the terminal has room for at least one of the citizens that the run brings. True for a run without citizens, and false without a
    /// run.
    /// </summary>
    public bool CanStore() =>
        Contract is not null
        && !Services.DropProviders.GetPreviewDropItems(Recipe)
            .Exists(item => item is { GameItem.Id: GameConst.PASSENGERS_ID, Count: > 0 } && limits.IsLimitReached(item.GameItem));

    public void OnShieldClick() => TryStore();

    /// <summary>Claims the finished run, or tells the player why that is not possible.</summary>
    public void TryStore()
    {
        if (!Contract.IsCompleted() || TryClaim()) return;
        if (Frozen) Services.Refusals.TellNoRoad();
        else if (!CanStore()) OnPassengersLimitReached.CallEach();
        else if (FindFullItem() is { } full) Services.Refusals.TellNoRoom(full);
    }

    /// <summary>Claims the finished run, or asks the player whether he accepts a loss. False when the run cannot be claimed now.</summary>
    public bool TryClaim()
    {
        if (!Contract.IsCompleted() || Frozen || !CanStore() || FindFullItem() is not null) return false;
        ClaimWhenConfirmed(Contract, Claim);
        return true;
    }

    public override IBuildingComponentData Serialize() => new GenerationComponentData { Contract = Contract?.Serialize() };

    public override bool TryDeserialize(IBuildingComponentData data) => data is GenerationComponentData saved && RestoreRun(saved.Contract);

    protected override ITimeContract CreateContract() => Services.Contracts.CreateBuildingContract(KeyObject);

    void Claim()
    {
        Services.Contracts.ClaimDropWorld(Release()!, new ClaimDropBuildings());
        shieldClicks.RaiseEvent(KeyObject);
        AutoStart();
    }

    Entity? FindFullItem() => limits.FindFullItemIfNoneFits(Services.DropProviders.GetPreviewDropItems(Recipe));
}
