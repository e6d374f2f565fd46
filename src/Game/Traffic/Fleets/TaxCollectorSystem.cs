using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The cars of the tax office. They fetch the coins of the shops.</summary>
public interface ITaxCollectorSystem : IOnOwnProfileSystem
{
    /// <summary>Raised when a car has fetched the coins of a building.</summary>
    event Action<TaxCar, MapObject> OnTaxingFinished;

    /// <summary>Raised when a car has paid its coins. It is not raised for a car that comes home empty.</summary>
    event Action<TaxCar> OnFinishRace;

    /// <summary>Raised once for each car, when the car is created. A visit to another city does not raise it again.</summary>
    event Action<TaxCar> OnBankCollectorCarCreated;

    IReadOnlyList<TaxCar> Vehicles { get; }
    int CarCount { get; }

    /// <summary>Returns how many coins a shop gives at each visit, with its bonuses and the player's boosts.</summary>
    int GetCoinsOfVisit(KeyObject building);

    TaxCar? GetFirstCar();

    /// <summary>Moves a car to another place on the road. The car goes on with its lap from there.</summary>
    void TutorialReplaceCar(TaxCar? taxCar, Vector3 newPosition);

    // Nothing in the game uses the members below.

    /// <summary>Raised when a car is hidden because the player visits another city.</summary>
    event Action<TaxCar> OnBankCollectorCarRemoved;

    void AddCars(int count);

    /// <summary>Returns how many coins are in a collector car. 0 for anything else.</summary>
    int GetMoney(KeyObject keyObject);
}

public sealed class TaxCollectorSystem(FleetServices services, ITaxOfficerSystem officers, IBuildingBonusService bonusService, IBuffSystem buffSystem)
    : ServiceFleet<TaxCar>(services, new(COLLECTOR_CAR_ID, GameConst.TAX_OFFICE_TAG_ID, WaypointNames.TaxStand, "taxcar")), ITaxCollectorSystem
{
    const int COLLECTOR_CAR_ID = 2371;

    public event Action<TaxCar, MapObject>? OnTaxingFinished;
    public event Action<TaxCar>? OnFinishRace;
    public event Action<TaxCar>? OnBankCollectorCarCreated;
    public event Action<TaxCar>? OnBankCollectorCarRemoved;

    public int CarCount => Vehicles.Count;

    public void AddCars(int count) => AddVehicles(count);

    public int GetMoney(KeyObject keyObject) => Find(keyObject)?.Money ?? 0;

    public int GetCoinsOfVisit(KeyObject building) =>
        ShopIncome.Of(building.Entity, new(bonusService.GetBonuses(building), buffSystem.GetModifier));

    public TaxCar? GetFirstCar() => CarCount > 0 ? Vehicles[0] : null;

    public void TutorialReplaceCar(TaxCar? taxCar, Vector3 newPosition) => taxCar?.Replace(newPosition);

    protected override TaxCar Create(KeyObject keyObject, TrafficMapPointData stand) => new(Services, keyObject, stand, officers, GetCoinsOfVisit);

    protected override void Added(TaxCar car)
    {
        car.Taxed += building => OnTaxingFinished.CallEach(car, building);
        car.PaidOut += () => OnFinishRace.CallEach(car);
        OnBankCollectorCarCreated.CallEach(car);
    }

    protected override void Hidden(TaxCar car) => OnBankCollectorCarRemoved.CallEach(car);

    protected override IEnumerable<KeyObject> FindBuildings() =>
        Services.MapObjects.FindReachable(GameConst.COMMERCIAL_TAG_ID, Services.Components)
            .Where(building => !Services.Components.HasActiveComponent<ConstructionComponent>(building));
}

public sealed class TaxCar(
    FleetServices services,
    KeyObject keyObject,
    TrafficMapPointData stand,
    ITaxOfficerSystem officers,
    Func<KeyObject, int> coinsOf) : ServiceVehicle(services, keyObject, stand, halfLength: 1.25f)
{
    internal event Action<MapObject>? Taxed;
    internal event Action? PaidOut;

    /// <summary>The coins that the car has fetched in this lap.</summary>
    public int Money { get; private set; }

    /// <summary>
    /// A large city has many shops, and a lap to all of them would take longer than a player wants to wait. So the car drives home after this
    /// time, even if it has not visited every shop.
    /// </summary>
    protected override long SecondsOfLoading => 120;

    protected override void Load(MapObject building, Action driveOn) => officers.CollectCoins(MapObject, building, () =>
    {
        if (building.KeyObject is { } shop && coinsOf(shop) is > 0 and int coins)
        {
            Money += coins;
            Taxed.CallEach(building);
        }

        driveOn();
    });

    protected override List<DropItem> Unload()
    {
        int coins = Money;
        Money = 0;
        return coins > 0 ? [new() { GameItem = Services.Db.GetEntitiesById(GameConst.SOFT_ID)!, Count = coins }] : [];
    }

    protected override void Delivered(List<DropItem> load) => PaidOut.CallEach();
}

public static class TaxCollectorSystemRegistrator
{
    public static void AddBankCollectorSystem(this ServicesSystem services)
    {
        var system = services.New<TaxCollectorSystem>(services.New<FleetServices>());
        services.Add<ITaxCollectorSystem>(system);
        services.AddToLoadSequence(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
