namespace Ostrevia.Game;

/// <summary>Tells how much cargo the city has at present, and how much more it has room for.</summary>
public sealed class CargoRoom(IInventoryService inventory, IInventoryLimitService limits, ICityParams cityParams, IBuffSystem buffs, IMapObjectSystem map)
{
    public int Held => inventory.GetSumAmountCargoItemsFromInventory();

    /// <summary>The room in the buildings, without boosts.</summary>
    public int Capacity => cityParams.CargoStorageCapacity;

    /// <summary>The room including what boosts add.</summary>
    public int Total => buffs.Increase(EffectType.CargoStorageIncrease, Capacity);

    public KeyObject? FirstBuilding => Buildings.FirstOrDefault();

    /// <summary>Whether all cargo storages are built. One that is not built yet is a plot with an upgrade.</summary>
    public bool AreAllBuilt => Buildings.All(building => building.Entity.GetUpgrade() is null);

    IEnumerable<KeyObject> Buildings => map.FindByTag(GameConst.CARGO_STORAGE_TAG_ID);

    /// <summary>
    /// How many goods would find no room. When a boost ends, the storages may be overfull, but this never exceeds the given count.
    /// </summary>
    public int GetExcess(Entity item, int count) => limits.FindLost([new() { GameItem = item, Count = count }]).Sum(lost => lost.Count);
}
