/*
 * Works on frame updates between Load and Unload, and only while the owner of the city is a
 * friend. Each tick runs down two pauses, then may put a plate on a random train or, when no car
 * has one, on a random car. Collecting calls back into Shield, which removes the plate and
 * restarts both pauses.
 */
namespace Ostrevia.Game;

/// <summary>
/// Puts rewards on one car and on every train of a friend's city. After the player has collected a reward, no new rewards come for a while.
/// </summary>
public sealed class VisitCarShieldPlacementSystem(
    ClickActionFactory clicks,
    GuestShields shields,
    ICityTrafficSystem traffic,
    IFriendsSystem friends,
    ITimeService time,
    IDb db,
    Stage stage) : IOnOtherProfileSystem
{
    readonly HashSet<MapObject> _shieldedTrains = [];
    MapObject? _shieldedCar;
    FriendInfo _host = null!;
    float _carPause, _trainPause;

    public int GetPriority() => VisitOrder.CarPlates;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        _host = city.Info;
        _carPause = _trainPause = 0;
        time.OnFrameUpdate += Tick;
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        time.OnFrameUpdate -= Tick;
        _shieldedTrains.Clear();
        _shieldedCar = null;
        return Task.CompletedTask;
    }

    void Tick(float seconds)
    {
        if (!friends.FriendsData.IsFriend(_host.Uid)) return;
        _carPause -= seconds;
        _trainPause -= seconds;
        // One random train is tried in a frame. A pick that already has a plate changes nothing,
        // so the trains get theirs over several frames.
        if (_trainPause <= 0 && traffic.GetTrainsCount() > 0) TryShield(traffic.GetTrains().Random(stage.Random));
        if (_carPause <= 0 && _shieldedCar is null) ShieldCar(stage.Random.Next(traffic.GetCarsCount()));
    }

    void TryShield(TrainData train)
    {
        var vehicle = train.KeyObject.MapObject!;
        // Add returns false for a train already in the set, which prevents a second plate.
        if (!train.Collected && _shieldedTrains.Add(vehicle)) Shield(ClickType.Train, train.TrainID, vehicle);
    }

    void ShieldCar(int id)
    {
        // If no car is found, the field stays null and the next tick tries again.
        _shieldedCar = traffic.GetCarKeyObject(id)?.MapObject;
        if (_shieldedCar is not null) Shield(ClickType.Car, id, _shieldedCar);
    }

    void Shield(ClickType type, int id, MapObject vehicle) => shields.AddMoving(vehicle, clicks.CreateForCityVehicle(_host, type, id, vehicle, () =>
    {
        shields.Remove(vehicle);
        // Being in the set marks the vehicle as a train; otherwise the single place for a car is
        // freed.
        if (_shieldedTrains.Remove(vehicle)) traffic.CollectTrain(id);
        else _shieldedCar = null;
        _carPause = PauseOf(GameConst.TRAFFIC_VISIT_CAR_ID);
        _trainPause = PauseOf(GameConst.TRAFFIC_VISIT_TRAIN_ID);
    }));

    int PauseOf(int entityId) => db.GetEntitiesById(entityId)!.Get<Generation>()!.Interval;
}
