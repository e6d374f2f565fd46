namespace Ostrevia.Game;

/// <summary>Pays the drop of an order or a flight.</summary>
public class StandardRewardComponent(Entity dropEntity, IInventoryLimitService limits, IDropProviderService drops) : ContractComponent, IRewardComponent
{
    public virtual List<DropItem> GetAllDrop() => drops.GetPreviewDropItems(dropEntity);

    public virtual List<DropItem> GetDrop() => Recount(Roll(), item => Cut(item.GameItem, item.Count));

    public virtual List<DropItem> GetDropWithoutLimitConstrain() => Recount(Roll(), item => item.Count);

    /// <summary>Copies of the items with new counts, without those of which none is left.</summary>
    protected static List<DropItem> Recount(IEnumerable<DropItem> items, Func<DropItem, int> count) =>
        [.. items.Select(item => item.WithCount(count(item))).Where(item => item.Count != 0)];

    protected virtual List<DropItem> Roll() => drops.GetRolledDropItems(dropEntity);

    /// <summary>As many as the city has room for.</summary>
    protected int Cut(Entity item, int count) => limits.FilterConstrainedItems(item, ref count) ? 0 : count;
}

/// <summary>Pays a building's own drop with the bonuses of its neighbours and the player's buffs. What buffs add needs no room.</summary>
public sealed class BuildingRewardComponent(
    KeyObject building,
    IInventoryLimitService limits,
    IDropProviderService drops,
    IBuildingBonusService bonuses,
    IBuffSystem buffs) : StandardRewardComponent(building.Entity, limits, drops)
{
    public override List<DropItem> GetAllDrop() => Recount(base.GetAllDrop(), GetWholeCount);

    public override List<DropItem> GetDrop() => Recount(Roll(), item => Cut(item.GameItem, WithBonus(item)) + GetBuffCount(item));

    public override List<DropItem> GetDropWithoutLimitConstrain() => Recount(Roll(), GetWholeCount);

    /// <summary>What bonuses and buffs together add to an item of the drop.</summary>
    public int GetExtra(DropItem item) => GetWholeCount(item) - item.Count;

    int GetWholeCount(DropItem item) => WithBonus(item) + GetBuffCount(item);

    int WithBonus(DropItem item) => item.Count + bonuses.GetBonusValue(bonuses.GetBonuses(building), item);

    int GetBuffCount(DropItem item)
    {
        int count = 0;
        if (Matches(GameConst.MONEY_TAG_ID, GameConst.COMMERCIAL_TAG_ID)) count += Share(EffectType.CommerceProfitIncrease);
        if (Matches(GameConst.PASSENGERS_TAG_ID, GameConst.RESIDENTIAL_TAG_ID)) count += Share(EffectType.PassengerDropIncrease);
        return count;

        bool Matches(int itemTag, int buildingTag) => item.GameItem.HasTag(itemTag) && building.Entity.HasTag(buildingTag);
        int Share(EffectType effect) => Shares.Of(item.Count, buffs.GetModifier(effect));
    }
}

/// <summary>Pays the drop of a tender and the cargo that the truck brings.</summary>
public sealed class TenderRewardComponent(TruckTender tender, IInventoryLimitService limits, IDropProviderService drops)
    : StandardRewardComponent(tender.TenderEntity, limits, drops), ITenderRewardComponent, IDataComponent
{
    public TruckTender Tender => tender;
    public Entity Data => tender.TenderEntity;
    public int TenderRewardCount { get; private set; }

    DropItem Cargo => new() { GameItem = tender.RewardEntity, Count = TenderRewardCount, Chance = 1 };

    public void SetTenderRewardCount(int count) => TenderRewardCount = count;

    public override List<DropItem> GetAllDrop() => Recount([.. base.GetAllDrop(), Cargo], item => item.Count);

    public override List<DropItem> GetDropWithoutLimitConstrain() => GetDrop();

    protected override List<DropItem> Roll() => [.. base.Roll(), Cargo];
}
