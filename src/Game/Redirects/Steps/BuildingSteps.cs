using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Steps that show something on the map.</summary>
public sealed class BuildingSteps(
    IMapObjectSystem map,
    IComponentsService components,
    IGameConditionsService conditions,
    IMessageService messages)
{
    /// <summary>Moves the camera to a building or a vehicle, marks it, and lets an arrow point at it.</summary>
    public Redirect? PointAt(KeyObject? thing, Nearness nearness) =>
        thing is null ? null : new(nearness, () => messages.SendMessage(new ShowKeyObjectMessage(thing)));

    /// <summary>Lets the camera follow a vehicle. The vehicle gets no mark and no arrow.</summary>
    public Redirect? Follow(KeyObject? vehicle, Nearness nearness) =>
        vehicle is null ? null : new(nearness, () => messages.SendMessage(new FollowMessage(vehicle)));

    /// <summary>
    /// Shows a building that is under construction. During an upgrade, the building still has the entity of the level before, so that entity is
    /// searched for.
    /// </summary>
    public Redirect? UnderConstruction(Entity kind) => FirstToFinish(map.FindByEntityId((kind.GetPrevUpgrade() ?? kind).Id), GetConstruction);

    public Redirect? UnderConstruction(int tagId) => FirstToFinish(map.FindByTag(tagId), GetConstruction);

    /// <summary>
    /// Shows a building with finished goods that the player can take. If there is none, shows the building whose goods will be finished first.
    /// </summary>
    public Redirect? AtWork(IEnumerable<KeyObject> makers) =>
        PointAt(makers.FirstOrDefault(maker => GetFinishedGoods(maker).Any()), Ready) ?? FirstToFinish(makers, GetProduction);

    /// <summary>
    /// Shows a building from which the player can take the item, or else the first building that produces it. Buildings on land that the player
    /// does not own do not work yet, so one of them is shown only when there is no other.
    /// </summary>
    public Redirect? ThatMakes(Entity item, IEnumerable<KeyObject> makers)
    {
        var own = makers.Where(IsOnOwnLand).ToList();
        if (own.Count > 0) return PointAt(own.Find(maker => GetFinishedGoods(maker).Contains(item)), Ready) ?? PointAt(own[0], Startable);
        return makers.FirstOrDefault() is { } asleep ? PointAt(asleep, Later)!.WithLockOf(asleep.Entity, conditions) : null;
    }

    public Redirect? WithFinished(int itemId) =>
        PointAt(map.Buildings.FirstOrDefault(building => GetFinishedGoods(building).Any(item => item.Id == itemId)), Ready);

    // Nothing in the game uses the two methods below.

    /// <summary>Opens the window of the first building that could work but has nothing to do.</summary>
    public Redirect? WithoutContract(IEnumerable<KeyObject> makers) => makers
        .Where(maker => !components.IsSite(maker))
        .Select(components.GetComponent<GenerationComponent>)
        .FirstOrDefault(work => work is { Contract: null }) is { } idle ? new(Startable, idle.OpenWindow) : null;

    /// <summary>Moves the camera to the first building of a kind. The building gets no mark and no arrow.</summary>
    public Redirect? ShowOnMap(Entity kind) => Follow(map.FindByEntityId(kind.Id).FirstOrDefault(), Startable);

    static bool IsOnOwnLand(KeyObject building) => building.MapObject is { Enabled: true };

    Redirect? FirstToFinish(IEnumerable<KeyObject> buildings, Func<KeyObject, ITimeContract?> getWork) =>
        PointAt(buildings.Where(building => getWork(building).IsRunning()).MinBy(building => getWork(building)!.FinishUtcUnixTime), Startable);

    IEnumerable<Entity> GetFinishedGoods(KeyObject building) =>
        components.GetComponents<IGoodsComponent>(building).SelectMany(component => component.FinishedGoods);

    ITimeContract? GetConstruction(KeyObject building) =>
        components.GetComponent<ConstructionComponent>(building)?.Contract ?? components.GetComponent<UpgradeBuildingComponent>(building)?.Contract;

    ITimeContract? GetProduction(KeyObject building) => components.GetComponent<GoodsProductionComponent>(building)?.Contract;
}
