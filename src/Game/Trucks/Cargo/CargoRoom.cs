namespace Ostrevia.Game;

/// <summary>How much cargo the city holds and has room for, as it is at the moment of asking.</summary>
public sealed class CargoRoom(IInventoryService inventory, IInventoryLimitService limits, ICityParams cityParams, IBuffSystem buffs, IMapObjectSystem map)
{
    public int Held => inventory.GetSumAmountCargoItemsFromInventory();

    /// <summary>Of the buildings alone.</summary>
    public int Capacity => cityParams.CargoStorageCapacity;

    /// <summary>With what buffs add.</summary>
    public int Total => buffs.Increase(EffectType.CargoStorageIncrease, Capacity);

    public KeyObject? FirstBuilding => Buildings.FirstOrDefault();

    /// <summary>A storage that is not built yet stands as a plot whose upgrade it is.</summary>
    public bool AreAllBuilt => Buildings.All(building => building.Entity.GetUpgrade() is null);

    IEnumerable<KeyObject> Buildings => map.FindByTag(GameConst.CARGO_STORAGE_TAG_ID);

    /// <summary>How many of these would find no room. The storages are overfull once a buff has ended, but no more is lost than comes.</summary>
    public int GetExcess(Entity item, int count) => limits.FindLost([new() { GameItem = item, Count = count }]).Sum(lost => lost.Count);
}
