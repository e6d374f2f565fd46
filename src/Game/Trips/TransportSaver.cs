/*
 * Converts the fleet, the tenders and the tender providers into storage records and back.
 * Serialize rebuilds the lists in the storage and marks it as changed. Deserialize restores
 * providers, then tenders, then vehicles, because the trip of a vehicle refers to its tender by
 * id. Load gives each vehicle its saved stand, or hides it and leaves it to the trip service or to
 * the homeless vehicles. MarkChanges has to run before vehicles are added, since it watches them
 * from the moment they join the fleet.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Saves and restores the fleet. Whenever a vehicle or its trip changes, the storage is marked as changed, so that the next save writes it.
/// Vehicles that this version of the game does not know are saved again without any change.
/// </summary>
public sealed class TransportSaver(
    TransportStorageV1 storage,
    IDb db,
    ITransportSystem fleet,
    IParkingSystem stands,
    IKeyObjectManager keyObjects,
    KeyObjectFactory factory,
    IContractService contracts,
    ITruckTenderService tenders,
    IAircraftFlightService flights,
    HomelessVehicles homeless) : ITransportSaver, ISaver
{
    /// <summary>
    /// An id that no entity may have. Old saves may contain a vehicle whose id now belongs to the tax office. This id lets the game treat it as
    /// an unknown vehicle.
    /// </summary>
    const int RenumberedVehicleId = 1374;

    static readonly Vector3 BelowTheMap = new(0, -25, 0);

    /// <summary>
    /// Records whose entity was not found. Load fills the list, and Serialize appends the records
    /// as they were read.
    /// </summary>
    readonly List<TransportData> _unknown = [];

    /// <summary>
    /// Raised when the vehicle is in the fleet and its trip is restored, but before it gets a stand
    /// or is hidden.
    /// </summary>
    public event Action<Transport>? OnTransportDeserialized;

    public Task Serialize()
    {
        List<TransportData> transports = [.. fleet.Transports.CollectionElements.Select(ToData), .. _unknown];
        List<TenderData> tenderStates = [.. tenders.Tenders.Select(tender => tender.Serialize())];
        storage.TenderProviders = [.. tenders.GetTenderProviders().Select(provider => provider.Id)];
        storage.Tenders = tenderStates;
        storage.Transports = transports;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    public Task Deserialize()
    {
        // An id without an entity yields null, which OfType drops. ToList resolves all ids before
        // the first provider is added, so the loop does not read the storage list while providers
        // are changing.
        foreach (var provider in storage.TenderProviders.Select(db.GetEntitiesById).OfType<Entity>().ToList()) tenders.AddTenderProvider(provider);
        foreach (var data in storage.Tenders) tenders.RestoreTender(data);
        foreach (var data in storage.Transports) Load(data);

        // Runs after the loop, so that vehicles with a saved stand have claimed it before the
        // homeless ones are dealt with.
        homeless.Park();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Rebuilds the vehicle under its saved id, but neither adds it to the fleet nor raises the
    /// event. Load does both.
    /// </summary>
    public Transport DeserializeTransport(Entity entity, int transportId, TransportProperties properties)
    {
        var transport = new Transport(factory.RestoreMovable(entity, transportId));
        transport.Deserialize(properties);
        return transport;
    }

    internal void MarkChanges()
    {
        fleet.OnTransportsChanged += storage.SetDirty;
        fleet.OnTransportAdded += transport =>
        {
            transport.OnHealthChanged += storage.SetDirty;
            transport.TransportUpgrades.OnCharacteristicsUpdated += storage.SetDirty;
        };
        // Delegates for the same method and object are equal, so these lines remove exactly what
        // was added above, and a removed vehicle no longer marks the storage.
        fleet.OnTransportRemoved += transport =>
        {
            transport.OnHealthChanged -= storage.SetDirty;
            transport.TransportUpgrades.OnCharacteristicsUpdated -= storage.SetDirty;
        };
        // The stand is saved with the vehicle as ParkingID, so a change of occupant changes the
        // save.
        stands.OnParkingCreated += stand => stand.OnChangeTransport += storage.SetDirty;
        contracts.OnContractStart += MarkTrip;
        contracts.OnContractAcceleratedFinish += MarkTrip;
        contracts.OnContractClaim += MarkTrip;
        contracts.OnContractCancel += MarkTrip;

        // Contracts of buildings raise these events too, but are not saved here. The fleet lookup
        // filters them out.
        void MarkTrip(KeyObject owner, IContract _)
        {
            if (fleet.GetTransport(owner) is not null) storage.SetDirty();
        }
    }

    /// <summary>
    /// A vehicle that is away gets no ParkingID, even if a stand is still held for it. Tender and
    /// Flight tell TryRestoreTrip which kind of contract to create.
    /// </summary>
    TransportData ToData(Transport transport) => new()
    {
        EntityID = transport.KeyObject.Entity.Id,
        ID = transport.KeyObject.Id,
        Properties = transport.Serialize(),
        Contract = transport.Contract.Value?.Serialize(),
        ParkingID = transport.IsAway ? null : stands.FindParkingWithTransport(transport.KeyObject)?.KeyObject.Id,
        Tender = tenders.GetTender(transport.KeyObject)?.Serialize(),
        Flight = flights.GetFlight(transport) is { } flight ? new() { EntityID = flight.Id } : null,
    };

    void Load(TransportData data)
    {
        if (db.GetEntitiesById(data.EntityID is GameConst.TAX_OFFICE_LV_1 ? RenumberedVehicleId : data.EntityID) is not { } entity)
        {
            Log.Error($"Vehicle #{data.ID} is of the unknown entity {data.EntityID}.");
            _unknown.Add(data);
            // The record will be saved again with this id, so no new object may receive it.
            keyObjects.Reserve(data.ID);
            return;
        }

        var transport = DeserializeTransport(entity, data.ID, data.Properties);
        fleet.AddTransport(transport);
        // TryRestoreTrip stands on the left so that it runs for each known vehicle. The state is
        // read from the saved record, not from the restored contract, which may have moved on if
        // the trip ended while the game was closed.
        bool wasAway = TryRestoreTrip(transport, data) && (ContractState?)data.Contract?.State is ContractState.InProgress;
        OnTransportDeserialized.CallEach(transport);

        // The stand must exist and be empty. If two records name stand 7, the first one loaded
        // gets it and the second goes on to the code below.
        if (data.ParkingID is { } id && stands.GetParkingByKeyObjectId(id, entity) is { Transport: null } stand)
        {
            stand.SetTransport(transport.KeyObject, booking: false);
            return;
        }

        // The vehicle has no stand yet, so it is hidden. If it was on a trip, the trip service lets it come home, even if its trip has ended
        // while the game was closed.
        transport.KeyObject.MapObject!.SetActive(false);
        transport.KeyObject.MapObject.Place(BelowTheMap);
        if (!wasAway) homeless.Add(transport);
    }

    /// <summary>
    /// Returns false if there is no saved contract, or if neither its tender nor its flight can be
    /// found. The vehicle is then kept without a trip.
    /// </summary>
    bool TryRestoreTrip(Transport transport, TransportData data)
    {
        if (data.Contract is not { } saved) return false;

        if (data.Tender is not null && tenders.FindTender(data.Tender.ID) is { } tender)
            Restore(contracts.CreateTenderContract(transport, tender), () => tenders.LoadContract(transport, tender));
        else if (data.Flight is not null && db.GetEntitiesById(data.Flight.EntityID) is { } flight)
            Restore(contracts.CreateAircraftContract(transport, flight), () => flights.LoadFlight(transport, flight));
        else return false;
        return true;

        // The contract gets its saved state and its destination is noted before the contract
        // service takes it over, so whatever LoadContract sets off finds both in place.
        void Restore(IContract contract, Action noteDestination)
        {
            contract.Deserialize(saved);
            noteDestination();
            contracts.LoadContract(contract);
        }
    }
}

public static class TransportSaverRegistrator
{
    public static void AddTransportSaver(this ServicesSystem services)
    {
        var saver = services.New<TransportSaver>(services.New<HomelessVehicles>());
        // Subscribes before the saver is registered, so that no load through it can come first.
        saver.MarkChanges();
        services.Add<ITransportSaver>(saver);
        services.AddSaver(SaveStep.Transport, saver);
    }
}
