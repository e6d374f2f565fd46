namespace Ostrevia.Game;

/// <summary>
/// Calculates the reward of a contract. The reward is rolled, raised by the bonuses of the city, and reduced to what the city has room for. The
/// player's boosts are added last and need no room. Derived classes decide what is rolled and what is added.
/// </summary>
public class StandardRewardComponent(Entity source, IInventoryLimitService limits, IDropProviderService drops) : ContractComponent, IRewardComponent
{
    /// <summary>Whether the reward is paid in full, even if the city has no room for it.</summary>
    public bool IgnoresLimits { get; init; }

    public List<DropItem> GetAllDrop() => Recount(Preview(), item => item.Count + GetExtra(item)).GetSums();

    public List<DropItem> GetDrop() => IgnoresLimits
        ? GetDropWithoutLimitConstrain()
        : Recount(Roll(), item => limits.CountFitting(item.GameItem, item.Count + GetBonus(item)) + GetBoost(item));

    public virtual List<DropItem> GetDropWithoutLimitConstrain() => Recount(Roll(), item => item.Count + GetExtra(item));

    public List<DropItem> FindLost() => IgnoresLimits ? [] : limits.FindLost(GetAllDrop());

    /// <summary>Returns how much bonuses and boosts together add to an item of the plain reward.</summary>
    public int GetExtra(DropItem item) => GetBonus(item) + GetBoost(item);

    protected virtual List<DropItem> Preview() => drops.GetPreviewDropItems(source);

    protected virtual List<DropItem> Roll() => drops.GetRolledDropItems(source);

    protected virtual int GetBonus(DropItem item) => 0;

    protected virtual int GetBoost(DropItem item) => 0;

    /// <summary>Copies items with new counts. Items with a count of 0 are left out.</summary>
    static List<DropItem> Recount(IEnumerable<DropItem> items, Func<DropItem, int> count) =>
        [.. items.Select(item => item.WithCount(count(item))).Where(item => item.Count != 0)];
}

/// <summary>Calculates what a flight to a destination pays.</summary>
public sealed class FlightRewardComponent(Entity destination, IInventoryLimitService limits, IDropProviderService drops, IBuffSystem buffs)
    : StandardRewardComponent(destination, limits, drops)
{
    protected override int GetBoost(DropItem item) => buffs.WithExperienceBoost(item).Count - item.Count;
}

/// <summary>Calculates what a building produces, with the bonuses of its neighbours.</summary>
public sealed class BuildingRewardComponent(
    KeyObject building,
    IInventoryLimitService limits,
    IDropProviderService drops,
    IBuildingBonusService bonuses,
    IBuffSystem buffs) : StandardRewardComponent(building.Entity, limits, drops)
{
    protected override int GetBonus(DropItem item) => bonuses.GetBonusValue(bonuses.GetBonuses(building), item);

    /// <summary>Raises the coins of shops and the citizens of houses. At present both come without a contract.</summary>
    protected override int GetBoost(DropItem item)
    {
        return Boost(GameConst.MONEY_TAG_ID, GameConst.COMMERCIAL_TAG_ID, EffectType.CommerceProfitIncrease)
            + Boost(GameConst.PASSENGERS_TAG_ID, GameConst.RESIDENTIAL_TAG_ID, EffectType.PassengerDropIncrease);

        int Boost(int itemTag, int buildingTag, EffectType effect) =>
            item.GameItem.HasTag(itemTag) && building.Entity.HasTag(buildingTag) ? Shares.Of(item.Count, buffs.GetModifier(effect)) : 0;
    }
}

/// <summary>Calculates what a truck's trip pays: its reward, and the cargo that the truck brings.</summary>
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
