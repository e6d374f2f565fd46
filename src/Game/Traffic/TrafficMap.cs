using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Creates vehicles and figures, and finds buildings, for all kinds of traffic.</summary>
public static class TrafficMap
{
    /// <summary>Creates a thing that is never saved, such as a vehicle.</summary>
    public static KeyObject AddVirtual(this IMapObjectSystem mapObjectSystem, Entity entity, Vector3 position)
    {
        KeyObject? added = null;
        mapObjectSystem.Add(entity, position, Orientation.NoTurn, isVirtual: true, keyObject => added = keyObject);
        return added!;
    }

    /// <summary>
    /// Finds the buildings with this tag that stand on the player's land and can be reached from the main road. The oldest building comes
    /// first. A building counts as new again after an upgrade.
    /// </summary>
    public static IEnumerable<KeyObject> FindReachable(this IMapObjectSystem mapObjectSystem, int tagId, IComponentsService componentsService) =>
        from building in mapObjectSystem.FindByTag(tagId)
        where building.MapObject is { Enabled: true } && !componentsService.HasActiveComponent<FreezeOnRoadMissingComponent>(building)
        orderby building.Id
        select building;
}
