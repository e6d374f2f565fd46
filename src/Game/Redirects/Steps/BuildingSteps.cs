namespace Ostrevia.Game;

/// <summary>The steps that show something on the map.</summary>
public sealed class BuildingSteps(IMapObjectSystem map, IComponentsService components, ITraceableService camera, IMessageService messages)
{
    /// <summary>The camera goes there, it is marked, and an arrow points at it.</summary>
    public Action? TraceMarkArrow(KeyObject? thing) => thing is null ? null : () => messages.SendMessage(new ShowKeyObjectMessage(thing, ArrowType.Down));

    /// <summary>The camera follows it, without mark and arrow.</summary>
    public Action? Follow(KeyObject? vehicle) => vehicle is null ? null : () => camera.TraceThis(vehicle);

    public Action? OnMap(Entity? kind) => kind is null ? null : TraceMarkArrow(map.FindByEntityId(kind.Id).FirstOrDefault());

    /// <summary>A building that is being upgraded is still of the level before.</summary>
    public Action? WithConstructionInProgress(Entity kind) => FirstToFinish(map.FindByEntityId((kind.GetPrevUpgrade() ?? kind).Id), GetConstruction);

    public Action? WithConstructionInProgress(int tagId) => FirstToFinish(map.FindByTag(tagId), GetConstruction);
    public Action? WithContractInProgress(Entity kind) => FirstToFinish(map.FindByEntityId(kind.Id), GetProduction);
    public Action? WithContractInProgress(int tagId) => FirstToFinish(map.FindByTag(tagId), GetProduction);
    public Action? WithCompletedContract(Entity kind) => FirstCompleted(map.FindByEntityId(kind.Id));
    public Action? WithCompletedContract(int tagId) => FirstCompleted(map.FindByTag(tagId));

    Action? FirstCompleted(IEnumerable<KeyObject> buildings) => TraceMarkArrow(buildings.FirstOrDefault(building => GetProduction(building).IsCompleted()));

    Action? FirstToFinish(IEnumerable<KeyObject> buildings, Func<KeyObject, ITimeContract?> getWork) =>
        TraceMarkArrow(buildings.Where(building => getWork(building).IsRunning()).MinBy(building => getWork(building)!.FinishUtcUnixTime));

    ITimeContract? GetConstruction(KeyObject building) =>
        components.GetComponent<ConstructionComponent>(building)?.Contract ?? components.GetComponent<UpgradeBuildingComponent>(building)?.Contract;

    ITimeContract? GetProduction(KeyObject building) => components.GetComponent<GenerationComponent>(building)?.Contract;
}
