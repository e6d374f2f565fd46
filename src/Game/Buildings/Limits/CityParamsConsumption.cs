namespace Ostrevia.Game;

/// <summary>Counts the citizens and the electricity that the buildings on the player's land need.</summary>
public sealed class CityParamsConsumption : ICityParamsConsumption, IShouldInitializeOnGameLoad
{
    static readonly BuildingConsumptionTypes[] Types = Enum.GetValues<BuildingConsumptionTypes>();

    readonly HashSet<KeyObject> _counted = [];
    readonly int[] _sums = new int[Types.Length];
    bool _isLoaded;

    public CityParamsConsumption(IKeyObjectEventDispatcher events)
    {
        events.OnKeyObjectCreated += Add;
        events.OnKeyObjectEnabled += Add;
        events.OnKeyObjectRemoved += building =>
        {
            if (_counted.Remove(building)) Count(building.Entity, -1);
        };
    }

    public event Action<BuildingConsumptionTypes, int>? ConsumptionChanged;

    public int BuildingPopulationConsumption => _sums[(int)BuildingConsumptionTypes.CitizensConsumption];
    public int ElectricityConsumption => _sums[(int)BuildingConsumptionTypes.ElectricityConsumption];

    /// <summary>
    /// This service loads when all buildings have come back from the save, so that the needs of the city are announced only once.
    /// </summary>
    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        foreach (var type in Types) ConsumptionChanged.CallEach(type, _sums[(int)type]);
        return Task.FromResult(LoadingState.Loaded);
    }

    void Add(KeyObject building)
    {
        if (building.MapObject is not { Enabled: false } && _counted.Add(building)) Count(building.Entity, 1);
    }

    void Count(Entity building, int sign)
    {
        foreach (var type in Types)
        {
            int change = sign * building.GetConsumption(type);
            _sums[(int)type] += change;
            if (change != 0 && _isLoaded) ConsumptionChanged.CallEach(type, _sums[(int)type]);
        }
    }
}

public static class ConsumptionExtensions
{
    public static int GetConsumption(this Entity? building, BuildingConsumptionTypes type) =>
        building?.Get<Building>()?.AdditionalParams.Where(param => param.BuildingConsumptionType == type).Sum(param => param.Value) ?? 0;
}

public static class RegisterCityParamsConsumption
{
    public static void AddCityParamsConsumption(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<ICityParamsConsumption, CityParamsConsumption>());
}
