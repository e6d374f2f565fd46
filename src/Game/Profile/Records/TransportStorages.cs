using MessagePack;

namespace Ostrevia.Game;

[Union(0, typeof(TransportStorageV1))]
public interface ITransportStorage : IDataContainer;

[MessagePackObject]
public sealed class TransportStorageV1 : BaseStorage<ITransportStorage>, ITransportStorage
{
    /// <summary>Every vehicle that is not in reserve.</summary>
    [Key(0)] public List<TransportData> Transports = [];

    /// <summary>How often each destination was flown to.</summary>
    [Key(1)] public List<FlightSaveData> Flights = [];

    /// <summary>The first guest aircraft has been received.</summary>
    [Key(2)] public bool FirstGuestFlight;

    /// <summary>The entities of the live events that bring tenders of their own.</summary>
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

    /// <summary>The trip that it is on.</summary>
    [Key(2)] public ContractData? Contract;

    /// <summary>The key object of its stand; null on a trip.</summary>
    [Key(3)] public int? ParkingID;

    [Key(4)] public TenderData? Tender;
    [Key(5)] public FlightData? Flight;

    /// <summary>Its key object.</summary>
    [Key(6)] public int ID;
}

/// <summary>What wears off and what was improved of a vehicle.</summary>
[MessagePackObject]
public sealed class TransportProperties
{
    [Key(0)] public int Health;

    /// <summary>When a broken vehicle will have repaired itself; 0 for one that runs.</summary>
    [Key(1)] public long FinishTime;

    [Key(2)] public int SpeedUpgrade;
    [Key(3)] public int CargoUpgrade;
    [Key(4)] public int FuelUpgrade;

    /// <summary>The entity of the flight or tender for which it left last; 0 before the first.</summary>
    [Key(5)] public int LastTrip;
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
    /// <summary>The destination.</summary>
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

/// <summary>A place in reserve; all fields are null while it is free.</summary>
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

        /// <summary>Those of this round; it starts over when none is left.</summary>
        [Key(2)] public List<int> CompletedOrders = [];
    }
}

[MessagePackObject]
public sealed class OrderSaveData
{
    [Key(0)] public int EntityId;
    [Key(1)] public List<ProgressSaveData> Progress = [];
}

/// <summary>How much of an item an order has received.</summary>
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

    /// <summary>Seconds for <see cref="ResourceCount"/> units.</summary>
    [Key(1)] public int Interval;

    [Key(2)] public int ResourceCount;
    [Key(3)] public long IntervalBuffEndTime;

    /// <summary>The share by which a buff shortens the interval.</summary>
    [Key(4)] public float IntervalBuffModifier;
}

[Union(0, typeof(MasteringStorageV1))]
public interface IMasteringStorage : IDataContainer;

[MessagePackObject]
public sealed class MasteringStorageV1 : BaseStorage<IMasteringStorage>, IMasteringStorage
{
    [Key(0)] public List<MasteringSaveData> Mastering = [];
}

/// <summary>The level reached for a destination.</summary>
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

/// <summary>The mastering points of a building.</summary>
[MessagePackObject]
public sealed class PointsBoxSaveData
{
    /// <summary>The building's key object.</summary>
    [Key(0)] public int PointsBoxId;

    [Key(1)] public int Points;
}
