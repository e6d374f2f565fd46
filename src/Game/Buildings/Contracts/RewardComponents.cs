namespace Ostrevia.Game;

/// <summary>
/// Pays the drop of an order. Each reward is rolled, raised by the bonuses of the city, and reduced to the room that there is. The player's
/// boosts are added last and need no room. Kinds of contracts differ only in what they roll and add.
/// </summary>
public class StandardRewardComponent(Entity source, IInventoryLimitService limits, IDropProviderService drops) : ContractComponent, IRewardComponent
{
    /// <summary>Whether the reward is paid in full, whatever the room.</summary>
    public bool IgnoresLimits { get; init; }

    public List<DropItem> GetAllDrop() => Recount(Preview(), item => item.Count + GetExtra(item));

    public List<DropItem> GetDrop() =>
        IgnoresLimits ? GetDropWithoutLimitConstrain() : Recount(Roll(), item => Cut(item.GameItem, item.Count + GetBonus(item)) + GetBoost(item));

    public virtual List<DropItem> GetDropWithoutLimitConstrain() => Recount(Roll(), item => item.Count + GetExtra(item));

    /// <summary>How much bonuses and boosts together add to an item of the plain drop.</summary>
    public int GetExtra(DropItem item) => GetBonus(item) + GetBoost(item);

    protected virtual List<DropItem> Preview() => drops.GetPreviewDropItems(source);

    protected virtual List<DropItem> Roll() => drops.GetRolledDropItems(source);

    protected virtual int GetBonus(DropItem item) => 0;

    protected virtual int GetBoost(DropItem item) => 0;

    /// <summary>Copies items with new counts. Items with a count of 0 are left out.</summary>
    static List<DropItem> Recount(IEnumerable<DropItem> items, Func<DropItem, int> count) =>
        [.. items.Select(item => item.WithCount(count(item))).Where(item => item.Count != 0)];

    int Cut(Entity item, int count) => limits.FilterConstrainedItems(item, ref count) ? 0 : count;
}

/// <summary>Pays the drop of a destination.</summary>
public sealed class FlightRewardComponent(Entity destination, IInventoryLimitService limits, IDropProviderService drops, IBuffSystem buffs)
    : StandardRewardComponent(destination, limits, drops)
{
    protected override int GetBoost(DropItem item) => buffs.WithExperienceBoost(item).Count - item.Count;
}

/// <summary>Pays the drop of a building, raised by the bonuses of its neighbours.</summary>
public sealed class BuildingRewardComponent(
    KeyObject building,
    IInventoryLimitService limits,
    IDropProviderService drops,
    IBuildingBonusService bonuses,
    IBuffSystem buffs) : StandardRewardComponent(building.Entity, limits, drops)
{
    protected override int GetBonus(DropItem item) => bonuses.GetBonusValue(bonuses.GetBonuses(building), item);

    /// <summary>Coins get no boost here: the coins of shops are fetched by the collector car.</summary>
    protected override int GetBoost(DropItem item) =>
        item.GameItem.HasTag(GameConst.PASSENGERS_TAG_ID) && building.Entity.HasTag(GameConst.RESIDENTIAL_TAG_ID)
            ? Shares.Of(item.Count, buffs.GetModifier(EffectType.PassengerDropIncrease))
            : 0;
}

/// <summary>Pays the drop of a truck's trip, and the cargo that the truck brings.</summary>
public sealed class TenderRewardComponent(TruckTender tender, IInventoryLimitService limits, IDropProviderService drops)
    : StandardRewardComponent(tender.TenderEntity, limits, drops), ITenderRewardComponent, IDataComponent
{
    public TruckTender Tender => tender;
    public Entity Data => tender.TenderEntity;
    public int TenderRewardCount { get; private set; }

    DropItem Cargo => new() { GameItem = tender.RewardEntity, Count = TenderRewardCount, Chance = 1 };

    public void SetTenderRewardCount(int count) => TenderRewardCount = count;

    public override List<DropItem> GetDropWithoutLimitConstrain() => GetDrop();

    protected override List<DropItem> Preview() => [.. base.Preview(), Cargo];

    protected override List<DropItem> Roll() => [.. base.Roll(), Cargo];
}
