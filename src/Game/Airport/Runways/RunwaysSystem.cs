namespace Ostrevia.Game;

/// <summary>
/// Knows which aircraft uses each of the two runways, and each of the four stretches between the runways and the stands. None of this is saved.
/// </summary>
public interface IRunwaysSystem
{
    const int Left = 0, Right = 1;

    /// <summary>The taxiway between the runways and the apron.</summary>
    WayPoint P0 { get; }

    /// <summary>The place where a departing aircraft waits for its runway.</summary>
    WayPoint P2 { get; }

    /// <summary>The lane along the player's stands.</summary>
    WayPoint P3 { get; }

    /// <summary>The lane along the guest stands.</summary>
    WayPoint G0 { get; }

    /// <summary>Whether no aircraft uses a runway. This is also true for a runway that is not built.</summary>
    bool IsFreeRunway(int index);

    /// <summary>Reserves a runway for an aircraft. False when the runway is in use.</summary>
    /// <param name="flyDown">whether the aircraft is landing; the approach lights are then switched on</param>
    bool SetRunwayBusy(int index, KeyObject keyObject, bool flyDown);

    /// <summary>Frees a runway. It is an error to name another aircraft than the one that uses the runway.</summary>
    bool ReleaseRunway(int index, KeyObject keyObject);

    Runway? GetRunway(int index);

    /// <summary>Whether either runway suits an aircraft.</summary>
    bool AllowsRunwayToStartFlight(Entity aircraft);

    bool IsRunwaySuitableForAircraft(int runway, Entity aircraft);

    /// <summary>
    /// Finds a runway whose present level suits an aircraft, whether the runway is free or not. If both runways suit the aircraft, the right
    /// one is returned.
    /// </summary>
    Runway? GetLastPotentialRunwayForAircraft(Entity aircraft);

    /// <summary>Returns the level of a runway. -1 when it is not built.</summary>
    int GetRunwayLevel(int runwayNumber);

    /// <summary>Returns the next level of a runway. Null when there is none.</summary>
    Entity? GetRunwayNextLevelEntity(int runwayNumber);

    // Nothing in the game uses the members below.

    /// <summary>Finds the first runway that is built, not being upgraded, and free.</summary>
    bool TryGetFreeRunway(out int runwayIndex, out int runwayLevel);

    /// <summary>Does the same as <see cref="TryGetFreeRunway"/>, but prefers the right runway.</summary>
    bool TryGetFreeRunwayPreferablySecond(out int runwayIndex, out int runwayLevel);

    Runway? GetRunwayByTransport(KeyObject keyObject);
}

public sealed class RunwaysSystem : IRunwaysSystem, IShouldInitializeOnGameLoad
{
    readonly IDb _db;
    readonly IUpgradeBuildingSystem _upgradeBuildingSystem;
    readonly IComponentsService _componentsService;
    readonly IAirportLightDecorationManager _approachLights;
    readonly Runway[] _runways = [new(IRunwaysSystem.Left), new(IRunwaysSystem.Right)];

    /// <summary>The entities of all levels of each runway, beginning with level 0.</summary>
    List<Entity>[] _levels = [[], []];

    public RunwaysSystem(
        IDb db,
        IUpgradeBuildingSystem upgradeBuildingSystem,
        IKeyObjectEventDispatcher events,
        IComponentsService componentsService,
        IAirportLightDecorationManager approachLights)
    {
        _db = db;
        _upgradeBuildingSystem = upgradeBuildingSystem;
        _componentsService = componentsService;
        _approachLights = approachLights;
        events.OnKeyObjectCreated += Recognise;

        // When a runway is upgraded, its new model appears with all lights off. So the lights are set again.
        events.OnKeyObjectUpgraded += (building, _, _) =>
        {
            if (Array.Find(_runways, runway => runway.KeyObject == building) is { } upgraded) UpdateLight(upgraded);
        };
    }

    public WayPoint P0 { get; } = new();
    public WayPoint P2 { get; } = new();
    public WayPoint P3 { get; } = new();
    public WayPoint G0 { get; } = new();

    public Task<LoadingState> Load()
    {
        _levels = [LevelsFrom(GameConst.LEFT_RUNWAY_ID), LevelsFrom(GameConst.RIGHT_RUNWAY_LEVEL_1_ID)];
        return Task.FromResult(LoadingState.Loaded);

        List<Entity> LevelsFrom(int id) => _upgradeBuildingSystem.GetDbUpgrades(_db.GetEntitiesById(id)!);
    }

    public bool TryGetFreeRunway(out int runwayIndex, out int runwayLevel) =>
        Describe(Array.Find(_runways, IsFreeAndWhole), out runwayIndex, out runwayLevel);

    public bool TryGetFreeRunwayPreferablySecond(out int runwayIndex, out int runwayLevel) =>
        Describe(Array.FindLast(_runways, IsFreeAndWhole), out runwayIndex, out runwayLevel);

    public bool IsFreeRunway(int index) => GetRunway(index) is { IsBusy: false };

    public bool SetRunwayBusy(int index, KeyObject keyObject, bool flyDown)
    {
        if (GetRunway(index) is not { IsBusy: false } runway) return false;
        runway.Transport = keyObject;
        runway.IsForLanding = flyDown;
        UpdateLight(runway);
        return true;
    }

    public bool ReleaseRunway(int index, KeyObject keyObject)
    {
        if (GetRunway(index) is not { } runway) return false;
        if (runway.Transport != keyObject)
        {
            Log.Error(runway.IsBusy ? $"runway: {index} is busy other object" : $"runway: {index} is not busy");
            return false;
        }

        runway.Transport = null;
        runway.IsForLanding = false;
        UpdateLight(runway);
        return true;
    }

    public Runway? GetRunway(int index) => index >= 0 && index < _runways.Length ? _runways[index] : null;

    public Runway? GetRunwayByTransport(KeyObject keyObject) => Array.Find(_runways, runway => runway.Transport == keyObject);

    public bool AllowsRunwayToStartFlight(Entity aircraft) => GetLastPotentialRunwayForAircraft(aircraft) is not null;

    public bool IsRunwaySuitableForAircraft(int runway, Entity aircraft) =>
        (GetRunway(runway)?.KeyObject?.Entity).GetGroup().Contains(aircraft);

    public Runway? GetLastPotentialRunwayForAircraft(Entity aircraft) =>
        Array.FindLast(_runways, runway => IsRunwaySuitableForAircraft(runway.Index, aircraft));

    public int GetRunwayLevel(int runwayNumber) => GetRunway(runwayNumber)?.Level ?? 0;

    public Entity? GetRunwayNextLevelEntity(int runwayNumber) =>
        GetRunway(runwayNumber) is { } runway ? _levels[runwayNumber].ElementAtOrDefault(runway.Level + 1) : null;

    static bool Describe(Runway? runway, out int runwayIndex, out int runwayLevel)
    {
        runwayIndex = runway?.Index ?? 0;
        runwayLevel = runway?.Level ?? 0;
        return runway is not null;
    }

    void Recognise(KeyObject building)
    {
        if (!building.Entity.HasTag(GameConst.RUNWAY_TAG_ID)) return;
        foreach (var runway in _runways)
        {
            int level = _levels[runway.Index].IndexOf(building.Entity);
            bool isItsSite = runway.Index is IRunwaysSystem.Right && building.Entity.Id == GameConst.RIGHT_CONSTRUCTION_RUNWAY_ID;
            if (level < 0 && !isItsSite) continue;
            runway.KeyObject = building;
            runway.Level = level;
        }
    }

    bool IsFreeAndWhole(Runway runway) =>
        runway is { IsBought: true, IsBusy: false }
        && _componentsService.GetComponent<UpgradeBuildingComponent>(runway.KeyObject!)?.IsActiveUpgrade() is not true;

    void UpdateLight(Runway runway)
    {
        var busyLights = runway.KeyObject is { } building ? _componentsService.GetComponent<RunwayBusyComponent>(building) : null;
        if (runway.IsBusy) busyLights?.ToggleOn();
        else busyLights?.ToggleOff();

        if (runway.IsForLanding) _approachLights.TurnOnLights(runway.Index);
        else _approachLights.TurnOffLights(runway.Index);
    }
}

public static class RunwaysSystemRegistrator
{
    public static void AddRunwaysSystem(this ServicesSystem services)
    {
        services.AddToLoadSequence(services.Add<IRunwaysSystem, RunwaysSystem>());
        var taxiway = services.New<RunwayMapObjectController>();
        services.Get<IMapObjectSystem>().OnUpgradeKeyObject += (building, _) => taxiway.FitTaxiwayTo(building);
    }
}
