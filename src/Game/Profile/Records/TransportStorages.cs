using MessagePack;

namespace Ostrevia.Game;

[Union(0, typeof(TransportStorageV1))]
public interface ITransportStorage : IDataContainer;

[MessagePackObject]
public sealed class TransportStorageV1 : BaseStorage<ITransportStorage>, ITransportStorage
{
    /// <summary>All vehicles that are not in reserve.</summary>
    [Key(0)] public List<TransportData> Transports = [];

    /// <summary>How often the player has flown to each destination.</summary>
    [Key(1)] public List<FlightSaveData> Flights = [];

    /// <summary>
    /// Whether the player's first guest aircraft has begun to land, or was accepted while all his own stands were occupied. The camera does not
    /// follow later guests by itself.
    /// </summary>
    [Key(2)] public bool FirstGuestFlight;

    /// <summary>The ids of the live events that bring trips of their own.</summary>
    [Key(3)] public List<int> TenderProviders = [];

    [Key(4)] public List<TenderData> Tenders = [];

    [MessagePackObject]
    public sealed class FlightSaveData
    {
        [Key(0)] public int FlightId;
        [Key(1)] public int Count;
    }
}

/// <summary>A vehicle of the fleet.</summary>
[MessagePackObject]
public sealed class TransportData
{
    [Key(0)] public int EntityID;
    [Key(1)] public TransportProperties Properties { get; set => field = value ?? new(); } = new();

    /// <summary>The contract of the present trip.</summary>
    [Key(2)] public ContractData? Contract;

    /// <summary>The id of the key object of the stand. Null while the vehicle is on a trip or has no stand.</summary>
    [Key(3)] public int? ParkingID;

    [Key(4)] public TenderData? Tender;
    [Key(5)] public FlightData? Flight;

    /// <summary>The id of the key object of the vehicle.</summary>
    [Key(6)] public int ID;
}

/// <summary>The wear and the upgrades of a vehicle.</summary>
[MessagePackObject]
public sealed class TransportProperties
{
    [Key(0)] public int Health;

    /// <summary>The end of the repair after a breakdown, in unix time. 0 for a vehicle that works.</summary>
    [Key(1)] public long FinishTime;

    [Key(2)] public int SpeedUpgrade;
    [Key(3)] public int CargoUpgrade;
    [Key(4)] public int FuelUpgrade;
}

[MessagePackObject]
public sealed class TenderData
{
    [Key(0)] public int CurrentCount;
    [Key(1)] public int State;
    [Key(2)] public long EndCooldownTime;
    [Key(3)] public int ID;
}

[MessagePackObject]
public sealed class FlightData
{
    /// <summary>The id of the destination.</summary>
    [Key(0)] public int EntityID;
}

[Union(0, typeof(ReserveStorageV1))]
public interface IReserveStorage : IDataContainer;

[MessagePackObject]
public sealed class ReserveStorageV1 : BaseStorage<IReserveStorage>, IReserveStorage
{
    [Key(0)] public List<ReserveSlotData> AircraftSlots = [];
    [Key(1)] public List<ReserveSlotData> TruckSlots = [];
}

/// <summary>A place in reserve. All values are null while the place is free.</summary>
[MessagePackObject]
public sealed class ReserveSlotData
{
    [Key(0)] public int? TransportKeyObjectID;
    [Key(1)] public int? TransportEntityID;
    [Key(2)] public TransportProperties? TransportProperties;
}

[Union(0, typeof(FlightsStorageV1))]
public interface IFlightsStorage : IDataContainer;

[MessagePackObject]
public sealed class FlightsStorageV1 : BaseStorage<IFlightsStorage>, IFlightsStorage
{
    [Key(0)] public List<FlightSaveData> Flights = [];

    /// <summary>The orders of one destination.</summary>
    [MessagePackObject]
    public sealed class FlightSaveData
    {
        [Key(0)] public int EntityId;
        [Key(1)] public OrderSaveData? CurrentOrder;

        /// <summary>
        /// The orders that were completed in the present round. When all orders that are open to the player are completed, a new round begins.
        /// </summary>
        [Key(2)] public List<int> CompletedOrders = [];
    }
}

[MessagePackObject]
public sealed class OrderSaveData
{
    [Key(0)] public int EntityId;
    [Key(1)] public List<ProgressSaveData> Progress = [];
}

/// <summary>How much an order has received of one item.</summary>
[MessagePackObject]
public sealed class ProgressSaveData
{
    [Key(0)] public int EntityId;
    [Key(1)] public int Count;
}

[Union(0, typeof(FuelGenerationStorageV1))]
public interface IFuelGenerationStorage : IDataContainer;

[MessagePackObject]
public sealed class FuelGenerationStorageV1 : BaseStorage<IFuelGenerationStorage>, IFuelGenerationStorage
{
    [Key(0)] public FuelGenerationSaveData AircraftFuel { get; set => field = value ?? new(); } = new();
    [Key(1)] public FuelGenerationSaveData TruckFuel { get; set => field = value ?? new(); } = new();
}

[MessagePackObject]
public sealed class FuelGenerationSaveData
{
    [Key(0)] public long LastGeneratingTime;

    /// <summary>The time in seconds in which <see cref="ResourceCount"/> units are produced.</summary>
    [Key(1)] public int Interval;

    [Key(2)] public int ResourceCount;
    [Key(3)] public long IntervalBuffEndTime;

    /// <summary>The share by which a boost shortens the interval.</summary>
    [Key(4)] public float IntervalBuffModifier;
}

[Union(0, typeof(MasteringStorageV1))]
public interface IMasteringStorage : IDataContainer;

[MessagePackObject]
public sealed class MasteringStorageV1 : BaseStorage<IMasteringStorage>, IMasteringStorage
{
    [Key(0)] public List<MasteringSaveData> Mastering = [];
}

/// <summary>How many stars the player has earned at a destination.</summary>
[MessagePackObject]
public sealed class MasteringSaveData
{
    [Key(0)] public int FlightId;
    [Key(1)] public int CurrentMastering;
}

[Union(0, typeof(PointsStorageV1))]
public interface IPointsStorage : IDataContainer;

[MessagePackObject]
public sealed class PointsStorageV1 : BaseStorage<IPointsStorage>, IPointsStorage
{
    [Key(0)] public List<PointsBoxSaveData> PointsBoxSaveData = [];
}

/// <summary>How many points a building has earned for its stars.</summary>
[MessagePackObject]
public sealed class PointsBoxSaveData
{
    /// <summary>The id of the key object of the building.</summary>
    [Key(0)] public int PointsBoxId;

    [Key(1)] public int Points;
}
