namespace Ostrevia.Game;

/// <summary>Gives the player stars for destinations to which he flies often, and an item with each star.</summary>
public interface IMasteringService
{
    /// <summary>Returns the stars of a destination. Null for an entity that is no destination.</summary>
    MasteringData? GetMastering(Entity flight);
}

public sealed class MasteringService : IMasteringService, IShouldInitializeOnGameLoad
{
    readonly IDb _db;
    readonly IInventoryService _inventory;
    readonly IMessageService _messages;
    readonly MasteringStorageV1 _storage;
    readonly GameState _state;
    readonly Dictionary<int, MasteringData> _flights = [];

    public MasteringService(
        IDb db, IAircraftFlightService flights, IInventoryService inventory, IMessageService messages, MasteringStorageV1 storage, GameState state)
    {
        _db = db;
        _inventory = inventory;
        _messages = messages;
        _storage = storage;
        _state = state;
        flights.OnFlightCountChange += OnFlightCountChange;
    }

    public MasteringData? GetMastering(Entity flight) => GetMastering(flight.Id);

    public MasteringData? GetMastering(int flightId) => _flights.GetValueOrDefault(flightId);

    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        foreach (var flight in _db.GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID))
            _flights[flight.Id] = new(flight, _storage.Mastering.Find(saved => saved.FlightId == flight.Id) ?? AddRecord(flight));
        return Task.FromResult(LoadingState.Loaded);
    }

    MasteringSaveData AddRecord(Entity flight)
    {
        var record = new MasteringSaveData { FlightId = flight.Id };
        _storage.Mastering.Add(record);
        _storage.SetDirty();
        return record;
    }

    void OnFlightCountChange(int flightId, int count)
    {
        // A star that the player earns during a tutorial is given when the next flight to the same destination starts.
        if (_state.TutorialLeads || GetMastering(flightId) is not { Token: { } token } mastering) return;
        int level = mastering.Levels.TakeWhile(level => level.StartCount <= count).Count() - 1;
        int gained = level - mastering.SaveData.CurrentMastering;
        if (gained <= 0) return;

        mastering.SaveData.CurrentMastering = level;
        _storage.SetDirty();
        _inventory.AddItem(token, gained, new MasteringContent());
        _messages.SendMessage(new MasteringStarWindowMessage(mastering.Flight, GameConst.FLIGHTS_BATTLE_PASS, level));
    }
}

public static class MasteringServiceRegister
{
    public static void AddMasteringService(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IMasteringService, MasteringService>());
}
