using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The city's buses. They bring passengers from the bus stops to the terminal.</summary>
public interface ICityBusSystem : IOnOwnProfileSystem
{
    /// <summary>Raised when everybody who waited at a stop has boarded the bus.</summary>
    event Action<CityBus, MapObject> OnBoardingFinished;

    /// <summary>Raised when a bus has delivered passengers. It is not raised for a bus that comes home empty.</summary>
    event Action<CityBus> OnFinishRace;

    /// <summary>Raised once for each bus, when the bus is created. A visit to another city does not raise it again.</summary>
    event Action<CityBus> OnCityBusCreated;

    IReadOnlyList<CityBus> Vehicles { get; }
    int BusCount { get; }

    CityBus? GetFirstBus();

    /// <summary>Moves a bus to another place on the road. The bus goes on with its lap from there.</summary>
    void TutorialReplaceBus(CityBus? cityBus, Vector3 newPosition);

    // Nothing in the game uses the members below.

    /// <summary>Raised when a bus is hidden for a visit.</summary>
    event Action<CityBus> OnCityBusRemoved;

    event Action<CityBus> OnCityMovedInTutor;

    void AddBuses(int count);

    /// <summary>Returns how many passengers are in a bus. 0 for anything else.</summary>
    int GetPassengersCount(KeyObject busKeyObject);

    int GetPassengersCount(KeyObject busKeyObject, PassengerType passengerType);
}

public sealed class CityBusSystem(FleetServices services, IPassagerWalkerContainer passengers, IPassengersBoardingSystem boardingSystem)
    : ServiceFleet<CityBus>(services, new(BUS_ID, GameConst.BUS_STATION_TAG_ID, WaypointNames.BusStand, "bus")), ICityBusSystem
{
    const int BUS_ID = 2372;

    public event Action<CityBus, MapObject>? OnBoardingFinished;
    public event Action<CityBus>? OnFinishRace;
    public event Action<CityBus>? OnCityBusCreated;
    public event Action<CityBus>? OnCityBusRemoved;
    public event Action<CityBus>? OnCityMovedInTutor;

    public int BusCount => Vehicles.Count;

    public void AddBuses(int count) => AddVehicles(count);

    public int GetPassengersCount(KeyObject busKeyObject) => Find(busKeyObject) is { } bus ? passengers.GetCount(bus.MapObject) : 0;

    public int GetPassengersCount(KeyObject busKeyObject, PassengerType passengerType) =>
        Find(busKeyObject) is { } bus ? passengers.GetCount(bus.MapObject, passengerType) : 0;

    public CityBus? GetFirstBus() => BusCount > 0 ? Vehicles[0] : null;

    public void TutorialReplaceBus(CityBus? cityBus, Vector3 newPosition)
    {
        if (cityBus is null) return;
        cityBus.Replace(newPosition);
        OnCityMovedInTutor.CallEach(cityBus);
    }

    protected override CityBus Create(KeyObject keyObject, TrafficMapPointData stand) => new(Services, keyObject, stand, passengers, boardingSystem);

    protected override void Added(CityBus bus)
    {
        bus.Boarded += stop => OnBoardingFinished.CallEach(bus, stop);
        bus.Alighted += () => OnFinishRace.CallEach(bus);
        OnCityBusCreated.CallEach(bus);
    }

    protected override void Hidden(CityBus bus) => OnCityBusRemoved.CallEach(bus);

    protected override IEnumerable<KeyObject> FindBuildings() => Services.MapObjects.FindReachable(GameConst.BUS_STOP_TAG_ID, Services.Components);
}

/// <summary>
/// A city bus. Its passengers are kept in the same list as the passengers who wait at bus stops. In this list, the map object of the bus stands
/// in place of a bus stop.
/// </summary>
public sealed class CityBus(
    FleetServices services,
    KeyObject keyObject,
    TrafficMapPointData stand,
    IPassagerWalkerContainer passengers,
    IPassengersBoardingSystem boardingSystem) : ServiceVehicle(services, keyObject, stand, halfLength: 2.5f)
{
    const int MostOfTypeAtStop = 1000;

    internal event Action<MapObject>? Boarded;
    internal event Action? Alighted;

    protected override void Load(MapObject stop, Action driveOn)
    {
        int waiting = passengers.GetCount(stop);
        if (waiting == 0)
        {
            driveOn();
            return;
        }

        boardingSystem.GoToBoard(waiting, stop, MapObject, (_, _) =>
        {
            foreach (var (type, count) in passengers.TryTakeAllPassenger(stop, MostOfTypeAtStop)) passengers.Add(MapObject, count, type);
            Boarded.CallEach(stop);
            driveOn();
        });
    }

    protected override List<DropItem> Unload() =>
    [
        .. from taken in passengers.TryTakeAllPassenger(MapObject, int.MaxValue)
           select new DropItem { GameItem = taken.Key.GetPassengerEntity(Services.Db)!, Count = taken.Value },
    ];

    protected override void Delivered(List<DropItem> load)
    {
        if (Services.MapObjects.FindByTag(GameConst.TERMINAL_TAG_ID).FirstOrDefault()?.MapObject is { } terminal)
            boardingSystem.GoToBoard(load.Sum(item => item.Count), MapObject, terminal);
        Alighted.CallEach();
    }
}

public static class CityBusSystemRegistrator
{
    public static void AddCityBusSystem(this ServicesSystem services)
    {
        var system = services.New<CityBusSystem>(services.New<FleetServices>());
        services.Add<ICityBusSystem>(system);
        services.AddToLoadSequence(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
