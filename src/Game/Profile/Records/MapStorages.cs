using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

/// <summary>A turn about the vertical axis; odd ones swap width and length.</summary>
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
    /// <summary>The id that was handed out last.</summary>
    [Key(0)] public int MaxId;
}

[Union(0, typeof(MapStorageV1))]
public interface IMapStorage : IDataContainer;

[MessagePackObject]
public sealed class MapStorageV1 : BaseStorage<IMapStorage>, IMapStorage
{
    [Key(0)] public List<BuildingData> Buildings = [];

    /// <summary>The buildings that wait on land still to be bought have been added.</summary>
    [Key(1)] public bool WereUnlockedBuildingsDefaultMigrate;
}

/// <summary>A building with its place and what goes on in it.</summary>
[MessagePackObject]
public sealed class BuildingData
{
    [Key(0)] public int KeyObjectID;
    [Key(1)] public int EntityID;

    /// <summary>Where a building stands that is not placed by tile.</summary>
    [Key(2)] public (float X, float Y, float Z) Position;

    [Key(3)] public (int X, int Y) Tile;
    [Key(4)] public Orientation Orientation;
    [Key(5)] public DispatchType DispatchType;

    /// <summary>Stands on <see cref="Tile"/> and may be moved by the player.</summary>
    [Key(6)] public bool PlaceAsTile;

    /// <summary>Null for a building that was never saved by the running game: its parts start afresh.</summary>
    [Key(7), MessagePackFormatter(typeof(ListFormatter<IBuildingComponentData>))]
    public List<IBuildingComponentData?>? Components;

    public string GetPrefabName() => $"{GameConst.PREFAB_NAME}{EntityID}";
}

/// <summary>The saved state of one part of a building.</summary>
[Union(0, typeof(AutocompleteGenerationComponentData))]
[Union(1, typeof(ConstructionComponentData))]
[Union(2, typeof(GenerationComponentData))]
[Union(3, typeof(UpgradeBuildingComponentData))]
[Union(4, typeof(GenerationSlotsComponentData))]
[Union(5, typeof(IdleGenerationComponentData))]
[Union(6, typeof(ManufacturingComponentData))]
[Union(7, typeof(PassengerConversionComponentData))]
public interface IBuildingComponentData;

/// <summary>Nothing makes it any more; old saves may hold it.</summary>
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
    /// <summary>Null once the building is built.</summary>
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

    /// <summary>Another citizen is in the building, and is trained next.</summary>
    [Key(1)] public bool IsPupilWaiting;
}

[MessagePackObject]
public sealed class GenerationSlotsComponentData : IBuildingComponentData
{
    [Key(0)] public List<GenerationSlotData> SlotsData = [];
}

/// <summary>A production slot of a building.</summary>
[MessagePackObject]
public sealed class GenerationSlotData
{
    [Key(0)] public int Id;
    [Key(1)] public bool WasBought;
    [Key(2)] public ContractData? Contract;

    /// <summary>The time at which the slot can be used again.</summary>
    [Key(3)] public long Cooldown;
}

/// <summary>A building that produces by itself from what was loaded into it.</summary>
[MessagePackObject]
public sealed class IdleGenerationComponentData : IBuildingComponentData
{
    [Key(0)] public StashData StashData { get; set => field = value ?? new(); } = new();

    /// <summary>The time up to which production is accounted for.</summary>
    [Key(1)] public long LastContractFinishTime;

    [Key(2)] public ContractData? Contract;
}

/// <summary>Items held inside a building.</summary>
[MessagePackObject]
public sealed class StashData
{
    [Key(0)] public List<InventoryItemData> Items = [];
}

/// <summary>Work that takes its time: a construction, a production, a trip.</summary>
[MessagePackObject]
public struct ContractData
{
    [Key(0)] public long FinishTime;

    /// <summary>The full length in seconds.</summary>
    [Key(1)] public int Duration;

    /// <summary>Its time stands still.</summary>
    [Key(2)] public bool Frozen;

    [Key(3)] public int State;
    [Key(4)] public long TimeLeft;

    /// <summary>The reward that was fixed when a truck left for a tender; null for all other work.</summary>
    [Key(5)] public int? TenderRewardCount;
}

[Union(0, typeof(RoadsStorageV1))]
public interface IRoadsStorage : IDataContainer;

[MessagePackObject]
public sealed class RoadsStorageV1 : BaseStorage<IRoadsStorage>, IRoadsStorage
{
    /// <summary>The tiles that carry a road.</summary>
    [Key(0)] public List<(int X, int Y)> Roads = [];
}

[Union(0, typeof(ExpansionsStorageV1))]
public interface IExpansionsStorage : IDataContainer;

[MessagePackObject]
public sealed class ExpansionsStorageV1 : BaseStorage<IExpansionsStorage>, IExpansionsStorage
{
    /// <summary>The land that the player owns, as columns and rows of the 10 x 10 expansions.</summary>
    [Key(0)] public List<(int Column, int Row)> Expansions = [];

    /// <summary>How many were paid for; it sets the price of the next.</summary>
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

/// <summary>The order that stands in a commercial building.</summary>
[MessagePackObject]
public sealed class OrderSlotData
{
    [Key(0)] public int EntityID;

    /// <summary>When the order came.</summary>
    [Key(1)] public long StartUnixTime;

    /// <summary>The building.</summary>
    [Key(3)] public int KeyObjectId;

    [Key(2)] public int Index;
}
