using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

/// <summary>How a building is turned about the vertical axis. Odd values swap its width and length.</summary>
public enum Orientation
{
    NoTurn = 0,
    Turn90 = 1,
    Turn180 = 2,
    Turn270 = 3,
}

[Union(0, typeof(KeyObjectManagerStorageV1))]
public interface IKeyObjectManagerStorage : IDataContainer;

[MessagePackObject]
public sealed class KeyObjectManagerStorageV1 : BaseStorage<IKeyObjectManagerStorage>, IKeyObjectManagerStorage
{
    /// <summary>The id that the latest key object was given.</summary>
    [Key(0)] public int MaxId;
}

[Union(0, typeof(MapStorageV1))]
public interface IMapStorage : IDataContainer;

[MessagePackObject]
public sealed class MapStorageV1 : BaseStorage<IMapStorage>, IMapStorage
{
    [Key(0)] public List<BuildingData> Buildings = [];

    /// <summary>Whether the buildings on land that the player has yet to buy were already added.</summary>
    [Key(1)] public bool WereUnlockedBuildingsDefaultMigrate;
}

/// <summary>A building with its place and the state of its components.</summary>
[MessagePackObject]
public sealed class BuildingData
{
    [Key(0)] public int KeyObjectID;
    [Key(1)] public int EntityID;

    /// <summary>The place in the world. A building that stands on tiles is placed by <see cref="Tile"/> instead.</summary>
    [Key(2)] public (float X, float Y, float Z) Position;

    [Key(3)] public (int X, int Y) Tile;
    [Key(4)] public Orientation Orientation;
    [Key(5)] public DispatchType DispatchType;

    /// <summary>Whether <see cref="Tile"/> gives the place of the building, and not <see cref="Position"/>.</summary>
    [Key(6)] public bool PlaceAsTile;

    /// <summary>The saved components. Null for a building that was never saved: its components begin anew.</summary>
    [Key(7), MessagePackFormatter(typeof(ListFormatter<IBuildingComponentData>))]
    public List<IBuildingComponentData?>? Components;

    public string GetPrefabName() => $"{GameConst.PREFAB_NAME}{EntityID}";
}

/// <summary>The saved state of a building's component.</summary>
[Union(0, typeof(AutocompleteGenerationComponentData))]
[Union(1, typeof(ConstructionComponentData))]
[Union(2, typeof(GenerationComponentData))]
[Union(3, typeof(UpgradeBuildingComponentData))]
[Union(4, typeof(GenerationSlotsComponentData))]
[Union(5, typeof(IdleGenerationComponentData))]
[Union(6, typeof(ManufacturingComponentData))]
[Union(7, typeof(PassengerConversionComponentData))]
public interface IBuildingComponentData;

/// <summary>This record is no longer written, but old saves may contain it.</summary>
[MessagePackObject]
public sealed class AutocompleteGenerationComponentData : IBuildingComponentData
{
    [Key(0)] public ContractData? Contract;
    [Key(1)] public long LastTime;
    [Key(2)] public long ContractTimeLeft;
}

[MessagePackObject]
public sealed class ConstructionComponentData : IBuildingComponentData
{
    /// <summary>The contract of the construction. Null when the building is finished.</summary>
    [Key(0)] public ContractData? Contract;
}

[MessagePackObject]
public sealed class GenerationComponentData : IBuildingComponentData
{
    [Key(0)] public ContractData? Contract;
}

[MessagePackObject]
public sealed class UpgradeBuildingComponentData : IBuildingComponentData
{
    [Key(0)] public ContractData? Contract;
}

[MessagePackObject]
public sealed class ManufacturingComponentData : IBuildingComponentData
{
    [Key(0)] public ContractData? Contract;
}

[MessagePackObject]
public sealed class PassengerConversionComponentData : IBuildingComponentData
{
    [Key(0)] public ContractData? Contract;

    /// <summary>Whether another citizen already waits in the building for the next training.</summary>
    [Key(1)] public bool IsPupilWaiting;
}

[MessagePackObject]
public sealed class GenerationSlotsComponentData : IBuildingComponentData
{
    [Key(0)] public List<GenerationSlotData> SlotsData = [];
}

/// <summary>A production place of a building.</summary>
[MessagePackObject]
public sealed class GenerationSlotData
{
    [Key(0)] public int Id;

    /// <summary>Whether the player has paid for the place. False for a place that costs nothing.</summary>
    [Key(1)] public bool WasBought;

    [Key(2)] public ContractData? Contract;

    /// <summary>The time from which on the place can be used again.</summary>
    [Key(3)] public long Cooldown;
}

/// <summary>A building that goes on producing while it has fuel.</summary>
[MessagePackObject]
public sealed class IdleGenerationComponentData : IBuildingComponentData
{
    [Key(0)] public StashData StashData { get; set => field = value ?? new(); } = new();

    /// <summary>The end of the present run in unix time. While there is no run, this value means nothing.</summary>
    [Key(1)] public long LastContractFinishTime;

    [Key(2)] public ContractData? Contract;
}

/// <summary>Items that are stored inside a building.</summary>
[MessagePackObject]
public sealed class StashData
{
    [Key(0)] public List<InventoryItemData> Items = [];
}

/// <summary>A contract: work that takes time, such as a construction, a production or a trip.</summary>
[MessagePackObject]
public struct ContractData
{
    [Key(0)] public long FinishTime;

    /// <summary>The whole length of the work in seconds.</summary>
    [Key(1)] public int Duration;

    /// <summary>Whether the time of the contract stands still.</summary>
    [Key(2)] public bool Frozen;

    [Key(3)] public int State;
    [Key(4)] public long TimeLeft;

    /// <summary>How many goods a truck brings from its trip. This is decided when the truck leaves. Null for all other work.</summary>
    [Key(5)] public int? TenderRewardCount;
}

[Union(0, typeof(RoadsStorageV1))]
public interface IRoadsStorage : IDataContainer;

[MessagePackObject]
public sealed class RoadsStorageV1 : BaseStorage<IRoadsStorage>, IRoadsStorage
{
    /// <summary>The tiles on which there is a road.</summary>
    [Key(0)] public List<(int X, int Y)> Roads = [];
}

[Union(0, typeof(ExpansionsStorageV1))]
public interface IExpansionsStorage : IDataContainer;

[MessagePackObject]
public sealed class ExpansionsStorageV1 : BaseStorage<IExpansionsStorage>, IExpansionsStorage
{
    /// <summary>The land that the player owns, as columns and rows of blocks. A block has 4 x 4 tiles.</summary>
    [Key(0)] public List<(int Column, int Row)> Expansions = [];

    /// <summary>How many blocks the player has paid for. This decides the price of the next one.</summary>
    [Key(1)] public int PurchasedExpansions;
}

[Union(0, typeof(BureauStorageV1))]
public interface IBureauStorage : IDataContainer;

[MessagePackObject]
public sealed class BureauStorageV1 : BaseStorage<IBureauStorage>, IBureauStorage
{
    [Key(0)] public List<OrderSlotData> OrderSlots = [];
    [Key(1)] public int TotalOrdersCompleted;
}

/// <summary>The present order of a restaurant or shop.</summary>
[MessagePackObject]
public sealed class OrderSlotData
{
    [Key(0)] public int EntityID;

    /// <summary>The time at which the order came.</summary>
    [Key(1)] public long StartUnixTime;

    /// <summary>The id of the key object of the building.</summary>
    [Key(3)] public int KeyObjectId;

    [Key(2)] public int Index;
}
