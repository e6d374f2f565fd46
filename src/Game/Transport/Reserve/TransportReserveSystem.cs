namespace Ostrevia.Game;

/// <summary>A place in the reserve hangar or garage.</summary>
public sealed class ReserveSlot
{
    public Transport? Transport { get; internal set; }
}

/// <summary>A place that a level of a reserve building offers.</summary>
/// <param name="Currency">the currency of the price; null for a place that the player gets for free with the level</param>
public sealed record ReserveSlotDb(int Cost = 0, Entity? Currency = null);

/// <summary>
/// Keeps the vehicles in the reserve hangar and in the reserve garage. These vehicles do not belong to the fleet. Callers must first check
/// whether a change is possible, since a refused change is logged as an error.
/// </summary>
public interface ITransportReserveSystem
{
    /// <summary>Raised when the places, their vehicles or the offers have changed.</summary>
    event Action SlotUpdated;

    /// <summary>
    /// Finds the entity of the reserve building in the city, which also tells its level. While the reserve is not built, this is the entity of
    /// its site. Null when the city has neither.
    /// </summary>
    Entity? GetBuilding(TransportType type);

    /// <summary>Whether the reserve has a free place for this vehicle.</summary>
    bool CanPutInReserve(Transport transport);

    /// <summary>Puts a vehicle into the reserve. The vehicle must not have an unclaimed trip, but it need not be home yet.</summary>
    bool TryPutInReserve(Transport transport);

    /// <summary>Whether there is a free stand that no vehicle on a trip will need.</summary>
    bool CanTakeFromReserve(Transport transport);

    bool TryTakeFromReserve(ReserveSlot slot);
    bool TryBuySlot(ReserveSlotDb offer, TransportType type);

    /// <summary>Returns the places that the present level of the building and the levels below it offer, the cheapest first.</summary>
    IReadOnlyList<ReserveSlotDb> GetDbSlots(TransportType type);

    /// <summary>Returns the player's places, in the order in which he got them.</summary>
    IReadOnlyList<ReserveSlot> GetPlayerSlots(TransportType type);

    /// <summary>Whether the city has the reserve building for this type of vehicle.</summary>
    bool IsReserveHangarBuild(TransportType type);

    /// <summary>Returns how many places all levels of the building offer together.</summary>
    int GetMaximumDbSlots(TransportType type);
}

public sealed class TransportReserveSystem(
    ReserveStorageV1 storage,
    IDb db,
    IParkingSystem stands,
    IMapObjectSystem map,
    IUpgradeBuildingSystem upgrades,
    Till till,
    IKeyObjectManager keyObjects,
    ITransportSystem fleet,
    ITransportSaver saver) : ITransportReserveSystem, ISaver
{
    readonly Reserve _hangar = new(GameConst.RESERVE_HANGAR_TAG_ID, GameConst.RESERVE_HANGAR_LEVEL_0_ID);
    readonly Reserve _garage = new(GameConst.RESERVE_GARAGE_TAG_ID, GameConst.RESERVE_GARAGE_LEVEL_0_ID);

    public event Action? SlotUpdated;

    public Entity? GetBuilding(TransportType type) => Of(type).Building;
    public IReadOnlyList<ReserveSlotDb> GetDbSlots(TransportType type) => Of(type).Offers;
    public IReadOnlyList<ReserveSlot> GetPlayerSlots(TransportType type) => Of(type).Slots;
    public bool IsReserveHangarBuild(TransportType type) => Of(type).Offers.Count > 0;
    public int GetMaximumDbSlots(TransportType type) => LevelsOf(Of(type)).SelectMany(OffersOf).Count();
    public bool CanPutInReserve(Transport transport) => FindFreeSlot(transport) is not null;

    public bool TryPutInReserve(Transport transport)
    {
        var vehicle = transport.KeyObject;
        if (FindFreeSlot(transport) is not { } slot) return Refuse("Put in reserve failed: no free slot!");
        if (!transport.IsFree) return Refuse("Put in reserve failed: transport has a trip!");

        stands.FindParkingWithTransport(vehicle)?.Release(vehicle);
        fleet.RemoveTransport(transport);
        vehicle.MapObject?.SetActive(false);
        slot.Transport = transport;
        SaveSlots();
        return true;
    }

    public bool CanTakeFromReserve(Transport transport) =>
        stands.GetAvailableParking(transport.KeyObject.Entity) is not null
        && fleet.GetTransportAmountByType(transport.TransportType) < stands.GetParkingsAmount(transport.TransportType);

    public bool TryTakeFromReserve(ReserveSlot slot)
    {
        if (slot.Transport is not { KeyObject: var vehicle } transport) return Refuse("Take from reserve failed: slot has no transport!");
        if (!CanTakeFromReserve(transport)) return Refuse("Take from reserve failed: no available parking!");

        var stand = stands.GetAvailableParking(vehicle.Entity)!;
        slot.Transport = null;
        fleet.AddTransport(transport);
        stand.SetTransport(vehicle, booking: false);
        vehicle.MapObject?.SetActive(true);
        SaveSlots();
        return true;
    }

    public bool TryBuySlot(ReserveSlotDb offer, TransportType type)
    {
        var reserve = Of(type);
        if (reserve.Slots.Count >= reserve.Offers.Count || offer.Currency is null) return Refuse("Buy slot failed: no slots available for purchase!");
        if (!till.TryTake(offer.Currency, offer.Cost, new ReserveSlotContext())) return Refuse("Buy slot failed: not enough items!");

        reserve.Slots.Add(new());
        SaveSlots();
        return true;
    }

    public Task Deserialize()
    {
        Load(_hangar, storage.AircraftSlots);
        Load(_garage, storage.TruckSlots);
        return Task.CompletedTask;
    }

    /// <summary>Adds the places that the player gets for free with a level that was just built.</summary>
    internal void OnBuilt(Entity level)
    {
        var reserve = level.HasTag(_hangar.BuildingTagId) ? _hangar : _garage;
        if (!level.HasTag(reserve.BuildingTagId)) return;

        int freeBefore = reserve.FreeOffers;
        SetBuilding(reserve, level);
        reserve.RaiseSlotsTo(Math.Min(reserve.Slots.Count + reserve.FreeOffers - freeBefore, reserve.Offers.Count));
        SaveSlots();
    }

    static bool Refuse(string reason)
    {
        Log.Error(reason);
        return false;
    }

    static IEnumerable<ReserveSlotDb> OffersOf(Entity level) => level.Get<StandsMetaBeh>() is { } terms
        ? Enumerable.Repeat(new ReserveSlotDb(), terms.CountOfFreeStands).Concat(terms.Items.Select(price => new ReserveSlotDb(price.Count, price.GameItem)))
        : [];

    static List<ReserveSlotData> ToData(Reserve reserve) =>
    [
        .. reserve.Slots.Select(slot => new ReserveSlotData
        {
            TransportKeyObjectID = slot.Transport?.KeyObject.Id,
            TransportEntityID = slot.Transport?.KeyObject.Entity.Id,
            TransportProperties = slot.Transport?.Serialize(),
        }),
        .. reserve.Unknown,
    ];

    Reserve Of(TransportType type) => type is TransportType.Aircraft ? _hangar : _garage;

    ReserveSlot? FindFreeSlot(Transport transport) => Of(transport.TransportType).Slots.Find(slot => slot.Transport is null);

    List<Entity> LevelsOf(Reserve reserve) => db.GetEntitiesById(reserve.FirstLevelId) is { } first ? upgrades.GetDbUpgrades(first) : [];

    void SetBuilding(Reserve reserve, Entity? level)
    {
        var levels = LevelsOf(reserve);
        reserve.Building = level;
        reserve.Offers = [.. levels.Take(levels.FindIndex(other => other == level) + 1).SelectMany(OffersOf).OrderBy(offer => offer.Cost)];
    }

    void Load(Reserve reserve, List<ReserveSlotData> saved)
    {
        SetBuilding(reserve, map.FindByTag(reserve.BuildingTagId).FirstOrDefault()?.Entity);
        foreach (var data in saved)
        {
            if (data is not { TransportKeyObjectID: { } id, TransportEntityID: { } entityId })
            {
                reserve.Slots.Add(new());
            }
            else if (db.GetEntitiesById(entityId) is { } entity)
            {
                var transport = saver.DeserializeTransport(entity, id, data.TransportProperties ?? new());
                transport.KeyObject.MapObject!.SetActive(false);
                reserve.Slots.Add(new() { Transport = transport });
            }
            else
            {
                Log.Error($"Vehicle #{id} in reserve is of the unknown entity {entityId}.");
                keyObjects.Reserve(id);
                reserve.Unknown.Add(data);
            }
        }

        // The building gives some places for free. The save may lack them, so they are added here.
        reserve.RaiseSlotsTo(reserve.FreeOffers - reserve.Unknown.Count);
    }

    void SaveSlots()
    {
        storage.AircraftSlots = ToData(_hangar);
        storage.TruckSlots = ToData(_garage);
        storage.SetDirty();
        SlotUpdated.CallEach();
    }

    /// <summary>The reserve for one kind of vehicle.</summary>
    sealed class Reserve(int buildingTagId, int firstLevelId)
    {
        public int BuildingTagId => buildingTagId;
        public int FirstLevelId => firstLevelId;
        public Entity? Building { get; set; }
        public List<ReserveSlotDb> Offers { get; set; } = [];
        public List<ReserveSlot> Slots { get; } = [];

        /// <summary>
        /// Saved vehicles that this version of the game does not know. They are written into the next save without any change.
        /// </summary>
        public List<ReserveSlotData> Unknown { get; } = [];

        public int FreeOffers => Offers.Count(offer => offer.Currency is null);

        public void RaiseSlotsTo(int count)
        {
            while (Slots.Count < count) Slots.Add(new());
        }
    }
}

public static class TransportReserveSystemRegister
{
    /// <summary>Finds the vehicles in a reserve.</summary>
    public static IEnumerable<Transport> GetVehicles(this ITransportReserveSystem reserve, TransportType type) =>
        reserve.GetPlayerSlots(type).Select(slot => slot.Transport).OfType<Transport>();

    public static void AddTransportReserveSystem(this ServicesSystem services)
    {
        var reserve = services.New<TransportReserveSystem>();
        services.Get<IMapObjectSystem>().OnUpgradeKeyObject += (building, _) => reserve.OnBuilt(building.Entity);
        services.Get<IConstructionBuildingSystem>().OnConstructionEnd += (building, _) => reserve.OnBuilt(building.Entity);
        services.Add<ITransportReserveSystem>(reserve);
        services.AddSaver(SaveStep.Reserve, reserve);
    }
}
