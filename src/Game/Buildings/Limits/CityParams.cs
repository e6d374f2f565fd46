namespace Ostrevia.Game;

/// <summary>
/// Freezes buildings that have no road, so that they add nothing to the limits of the city. At present this never happens: only the city hall
/// could be frozen here, and the city hall needs no road.
/// </summary>
public interface ICityParamsFrozen
{
    void Freeze(KeyObject building);
    void UnFreeze(KeyObject building);
}

public sealed class CityParams : ICityParams, ICityParamsFrozen
{
    static readonly int ParameterCount = Enum.GetValues<GameParamsModifiersTypes>().Length;

    readonly HashSet<KeyObject> _finished = [];
    readonly HashSet<KeyObject> _frozen = [];
    int[] _parameters = new int[ParameterCount];

    public event Action<int>? LimitChanged;

    public int BuildingPopulationLimit => Get(GameParamsModifiersTypes.BuildingPopulationLimit);
    public int Electricity => Get(GameParamsModifiersTypes.Electricity);
    public int CargoStorageCapacity => Get(GameParamsModifiersTypes.CargoStorageSize);
    public int AircraftFuelLimit => Get(GameParamsModifiersTypes.MaxAircraftFuel);
    public int DieselFuelLimit => Get(GameParamsModifiersTypes.MaxDieselFuel);
    public int MaxPassengers => Get(GameParamsModifiersTypes.MaxPassengers);
    public int MaxEngineers => Get(GameParamsModifiersTypes.MaxEngineers);
    public int MaxMedics => Get(GameParamsModifiersTypes.MaxMedics);
    public int MaxTourists => Get(GameParamsModifiersTypes.MaxTourists);

    /// <summary>Sets the services that are created later. The map needs the inventory, and the inventory needs these limits.</summary>
    public void SetDependency(IMapObjectSystem map, IComponentsService components)
    {
        map.OnKeyObjectUpdate += Add;
        components.OnConstractionComplete += mapObject => Add(mapObject.KeyObject!);
        map.OnRemoveKeyObject += building =>
        {
            _frozen.Remove(building);
            if (_finished.Remove(building)) Recompute();
        };

        void Add(KeyObject building)
        {
            if (!building.Entity.HasBehaviour<GameParamsModifiers>() || components.HasActiveComponent<ConstructionComponent>(building)) return;
            if (_finished.Add(building)) Recompute();
        }
    }

    public int GetParameter(int parameter) => (uint)parameter < ParameterCount ? _parameters[parameter] : 0;

    public void Freeze(KeyObject building)
    {
        if (_frozen.Add(building)) Recompute();
    }

    public void UnFreeze(KeyObject building)
    {
        if (_frozen.Remove(building)) Recompute();
    }

    int Get(GameParamsModifiersTypes parameter) => _parameters[(int)parameter];

    void Recompute()
    {
        int[] sums = new int[ParameterCount];
        foreach (var parameter in _finished.Except(_frozen).SelectMany(building => building.Entity.Get<GameParamsModifiers>()!.Parameters))
            if (Enum.IsDefined(parameter.ParameterId)) sums[(int)parameter.ParameterId] += parameter.Value;

        int[] before = _parameters;
        _parameters = sums;
        for (int id = 0; id < ParameterCount; id++)
            if (sums[id] != before[id]) LimitChanged.CallEach(id);
    }
}

public static class CityParamsRegistrator
{
    public static void AddCityParams(this ServicesSystem services)
    {
        var cityParams = services.Add(new CityParams());
        services.Add<ICityParams>(cityParams);
        services.Add<ICityParamsFrozen>(cityParams);
    }

    public static void CityParamsSetDependency(this ServicesSystem services) =>
        services.Get<CityParams>().SetDependency(services.Get<IMapObjectSystem>(), services.Get<IComponentsService>());
}
