namespace Ostrevia.Game;

/// <summary>Tells how much cargo the city has at present, and how much it can hold.</summary>
public sealed class CargoRoom(IInventoryService inventory, IInventoryLimitService limits, ICityParams cityParams, IBuffSystem buffs, IMapObjectSystem map)
{
    public int Held => inventory.GetSumAmountCargoItemsFromInventory();

    /// <summary>How much cargo the buildings can hold, without boosts.</summary>
    public int Capacity => cityParams.CargoStorageCapacity;

    /// <summary>How much cargo the city can hold, including what boosts add.</summary>
    public int Total => cityParams.GetCargoLimit(buffs);

    public KeyObject? FirstBuilding => Buildings.FirstOrDefault();

    /// <summary>Whether all cargo storages are built. A storage that is not built yet is a plot, and its entity has an upgrade.</summary>
    public bool AreAllBuilt => Buildings.All(building => building.Entity.GetUpgrade() is null);

    IEnumerable<KeyObject> Buildings => map.FindByTag(GameConst.CARGO_STORAGE_TAG_ID);

    /// <summary>Whether there is room for everything that a truck would bring from a trip.</summary>
    public bool Fits(Transport truck, TruckTender trip) => GetExcess(trip.RewardEntity, trip.GetRewardCount(truck)) == 0;

    /// <summary>
    /// Returns how many of these new goods would find no room. After a boost has ended, the city may already have more cargo than fits. That
    /// cargo is not a part of the result.
    /// </summary>
    public int GetExcess(Entity item, int count) => limits.FindLost([new() { GameItem = item, Count = count }]).Sum(lost => lost.Count);
}
