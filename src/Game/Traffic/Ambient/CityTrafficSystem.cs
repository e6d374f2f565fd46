namespace Ostrevia.Game;

/// <summary>
/// The ambient cars and the trains. They move only while this system is active, and are never saved. Methods return null for an unknown id, and
/// -1 for an unknown key object.
/// </summary>
public interface ICityTrafficSystem : IActivatable
{
    /// <summary>Creates the cars on the present roads, and the first train.</summary>
    Task Load();

    Task Unload();
    void Run(float dt);

    IReadOnlyList<TrainData> GetTrains();
    int GetTrainsCount();
    KeyObject? GetTrainKeyObject(int id);
    int GetTrainIndex(KeyObject keyObject);

    /// <summary>
    /// Notes that the player has collected the reward of a train while he visits a friend. The train has a new reward on its next run.
    /// </summary>
    void CollectTrain(int id);

    IReadOnlyList<RoadVehicleData> GetCars();

    /// <summary>Returns the greatest number of cars that there can be, even if there are fewer at present.</summary>
    int GetCarsCount();

    KeyObject? GetCarKeyObject(int id);
    int GetCarIndex(KeyObject keyObject);

    // Nothing in the game uses the members below.
    Node3D? GetTrainTransform(int id);

    Node3D? GetCarTransform(int id);
}

public sealed class CityTraffic2System(AmbientCityMoverSystem carMover, TrainMover trainMover) : ICityTrafficSystem
{
    public bool IsActive { get; private set; }

    public void Activate() => IsActive = true;
    public void Deactivate() => IsActive = false;

    public async Task Load()
    {
        await Unload();
        carMover.CreateCars();
        trainMover.Start();
    }

    public Task Unload()
    {
        carMover.RemoveCars();
        trainMover.RemoveTrains();
        return Task.CompletedTask;
    }

    public void Run(float dt)
    {
        if (!IsActive) return;
        carMover.Run(dt);
        trainMover.Run(dt);
    }

    public IReadOnlyList<TrainData> GetTrains() => trainMover.Trains;
    public int GetTrainsCount() => trainMover.Trains.Count;
    public Node3D? GetTrainTransform(int id) => GetTrainKeyObject(id)?.MapObject?.ViewTransform;
    public KeyObject? GetTrainKeyObject(int id) => trainMover.Trains.ElementAtOrDefault(id)?.KeyObject;
    public int GetTrainIndex(KeyObject keyObject) => trainMover.Trains.FirstOrDefault(train => train.KeyObject == keyObject)?.TrainID ?? -1;
    public void CollectTrain(int id) => trainMover.Trains.ElementAtOrDefault(id)?.Collected = true;

    public IReadOnlyList<RoadVehicleData> GetCars() => carMover.Cars;
    public int GetCarsCount() => AmbientCityMoverSystem.MAX_CARS;
    public Node3D? GetCarTransform(int id) => GetCarKeyObject(id)?.MapObject?.ViewTransform;
    public KeyObject? GetCarKeyObject(int id) => carMover.Cars.ElementAtOrDefault(id)?.KeyObject;
    public int GetCarIndex(KeyObject keyObject) => carMover.Cars.FirstOrDefault(car => car.KeyObject == keyObject)?.Id ?? -1;
}

public static class CityTrafficSystemInstaller
{
    public static void AddCityTrafficSystem(this ServicesSystem services) =>
        services.Add<ICityTrafficSystem>(new CityTraffic2System(services.New<AmbientCityMoverSystem>(), services.New<TrainMover>()));

    public static void ActivateCityTrafficSystem(this ServicesSystem services)
    {
        services.Get<ITimeService>().OnAnimationFrameUpdate += services.Get<ICityTrafficSystem>().Run;
        if (services.Get<Stage>().Display.IsWatched) services.AddToLoadSequence(services.New<SpawnTrafficSystem>());
    }

    sealed class SpawnTrafficSystem(ICityTrafficSystem trafficSystem) : IShouldInitializeOnGameLoad
    {
        public int GetPriority() => LoadOrder.Traffic;

        public async Task<LoadingState> Load()
        {
            await trafficSystem.Load();
            trafficSystem.Activate();
            return LoadingState.Loaded;
        }
    }
}
