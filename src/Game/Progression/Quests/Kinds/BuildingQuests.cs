namespace Ostrevia.Game;

/// <summary>Counts the finished buildings on the map that are the task's item or one of its later levels. Each building counts once.</summary>
public sealed class BuildGameQuest(
    Entity entity,
    IConstructionBuildingSystem constructions,
    IMapObjectSystem map,
    IComponentsService components,
    IUpgradeBuildingSystem upgrades,
    IKeyObjectEventDispatcher keyObjectEvents) : GameQuest(entity)
{
    readonly List<Tally> _tallies = [];

    public override void Activate()
    {
        foreach (var task in Tasks) _tallies.Add(new(task, task.Item is { } item ? upgrades.GetDbUpgrades(item) : [], []));
        foreach (var building in map.Buildings.ToArray()) CountIfFinished(building);
    }

    public override void Subscribe()
    {
        constructions.OnConstructionEnd += OnConstructionEnd;
        map.OnKeyObjectUpdate += CountIfFinished;
        keyObjectEvents.OnKeyObjectRemoved += Discount;
    }

    public override void Unsubscribe()
    {
        constructions.OnConstructionEnd -= OnConstructionEnd;
        map.OnKeyObjectUpdate -= CountIfFinished;
        keyObjectEvents.OnKeyObjectRemoved -= Discount;
    }

    void OnConstructionEnd(KeyObject building, bool isAccelerated) => Count(building);

    /// <summary>
    /// Counts a building if it is finished. The method is also called for buildings from the warehouse, and for the new key object after an
    /// upgrade.
    /// </summary>
    void CountIfFinished(KeyObject building)
    {
        if (!components.IsSite(building)) Count(building);
    }

    void Count(KeyObject building)
    {
        foreach (var (task, levels, counted) in _tallies)
            if (levels.Contains(building.Entity) && counted.Add(building)) TryRaiseProgress(task, counted.Count);
    }

    void Discount(KeyObject building)
    {
        foreach (var (task, _, counted) in _tallies)
            if (counted.Remove(building) && counted.Count < task.CurrentProgress) TryAddProgress(task, -1);
    }

    sealed record Tally(IGameTask Task, List<Entity> Levels, HashSet<KeyObject> Counted);
}

/// <summary>Counts how often the production of a building in the task's group is collected.</summary>
public sealed class BuildingClickQuest(Entity entity, IShieldClickQuestService clicks) : GameQuest(entity)
{
    public override void Activate() => ReportTasksWithoutGroup();
    public override void Subscribe() => clicks.OnShieldOfBuildingClick += Count;
    public override void Unsubscribe() => clicks.OnShieldOfBuildingClick -= Count;

    void Count(KeyObject building) => AddToGroups(building.Entity);
}

/// <summary>Counts orders that were delivered to a building, to a group of buildings, or to any building.</summary>
public sealed class CompleteOrderQuest(Entity entity, IBureauSystem bureau) : GameQuest(entity)
{
    public override void Subscribe() => bureau.OnBureauOrderFinished += Count;
    public override void Unsubscribe() => bureau.OnBureauOrderFinished -= Count;

    void Count(Entity building)
    {
        AddToGroupsAndItem(building);
        TryAddProgress(GameConst.ANY_ORDER_ID, 1);
    }
}
