using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Tells plates and speech bubbles whether people can reach a bus.</summary>
public sealed class BusStops(
    IMapObjectSystem mapObjectSystem,
    IComponentsService components,
    ITileMap<MapObject> tileMap,
    IRedirectSystem redirects,
    BuildingDelivery delivery,
    IDb db,
    CityChanges changes)
{
    /// <summary>The distance at which a bus stop is too far away, in tiles along either axis.</summary>
    const int TooFar = 5;

    readonly Func<bool> _haveActiveBusStop = changes.Keep(() =>
        mapObjectSystem.FindByTag(GameConst.BUS_STOP_TAG_ID).Any(stop => !components.HasActiveComponent<FreezeOnRoadMissingComponent>(stop)));

    readonly Func<List<MapObject>> _stops = changes.Keep(() =>
        mapObjectSystem.FindByTag(GameConst.BUS_STOP_TAG_ID).Select(stop => stop.MapObject).OfType<MapObject>().ToList());

    readonly Func<bool> _canBuildStop = changes.Keep(() => FindStop(db) is { } stop && delivery.GetLimits(stop) is not { IsReached: true });

    /// <summary>Whether there is a bus stop with a road, wherever it is.</summary>
    public bool HaveActiveBusStop => _haveActiveBusStop();

    /// <summary>Whether the city may have another bus stop, and the nearest one is too far from the building or does not exist.</summary>
    public bool NeedMoreBusStop(MapObject building)
    {
        if (!_canBuildStop()) return false;
        var nearest = _stops().MinBy(stop => Vector3.DistanceSquared(stop.GetVisualCenter(), building.GetVisualCenter()));
        return nearest is null || !GetCorners(building).Any(own => GetCorners(nearest).Any(other => AreNear(own, other)));
    }

    /// <summary>Leads the player to where he can buy a bus stop.</summary>
    public void ShowBusStop()
    {
        if (FindStop(db) is { } stop) redirects.BuildBuildingById(stop);
    }

    static Entity? FindStop(IDb db) => db.GetEntitiesByTagId(GameConst.BUS_STOP_TAG_ID).FirstOrDefault();

    static bool AreNear((int X, int Y) a, (int X, int Y) b) => Math.Abs(a.X - b.X) < TooFar && Math.Abs(a.Y - b.Y) < TooFar;

    (int X, int Y)[] GetCorners(MapObject mapObject)
    {
        if (tileMap.GetBottomRightCorner(mapObject) is not { } first) return [];
        int lastX = first.X + mapObject.Width - 1;
        int lastY = first.Y + mapObject.Height - 1;
        return [(first.X, first.Y), (lastX, first.Y), (lastX, lastY), (first.X, lastY)];
    }
}
