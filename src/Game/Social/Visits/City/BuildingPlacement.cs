using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Places things of another player's city. They are only scenery: they have no key object, and stand on no tile of the player's map.
/// </summary>
public static class FriendsScenery
{
    /// <summary>Places a thing. Null when the thing has no model.</summary>
    /// <param name="savedId">decides the colours, so that they are the same as in the owner's game</param>
    public static MapObject? Place(this IViewManager views, World world, Entity entity, int savedId, Vector3 position, Orientation orientation)
    {
        if (views.CreateView(entity.GetEntityPrefabName(), entity, savedId) is not { } view) return null;
        var mapObject = new MapObject(world, $"friend's {entity.Id}", (1, 1));
        mapObject.UpdateViewTransform(view);
        mapObject.Place(position);
        mapObject.SetOrientation(orientation);
        return mapObject;
    }
}

/// <summary>Places the buildings of a visited city. All of them look as if they were working.</summary>
public sealed class BuildingPlacement(World world, Stage stage, IViewManager views, IDb db) : IOnOtherProfileSystem
{
    /// <summary>How many buildings are placed in one frame. The loading bar moves between the frames.</summary>
    const int BuildingsInFrame = 20;

    readonly Dictionary<MapObject, Entity> _placedBuildings = [];

    public IReadOnlyDictionary<MapObject, Entity> GetSpawnedBuildings() => _placedBuildings;

    public int GetPriority() => VisitOrder.City;

    public async Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        Queue<BuildingData> waiting = new(city.Map.Buildings);
        foreach (var building in waiting) loadingQueue.Enqueue(building);
        try
        {
            await ResourcePreloader.Preload(waiting.Select(building => building.GetPrefabName()));
            while (waiting.TryDequeue(out var building))
            {
                loadingQueue.Dequeue(building);
                Place(building);
                if (waiting.Count % BuildingsInFrame == 0) await stage.Tasks.NextFrame();
            }
        }
        finally
        {
            // After a failure, the buildings that were not placed are taken off the queue. Otherwise the loading screen would wait for them for
            // ever.
            foreach (var building in waiting) loadingQueue.Dequeue(building);
        }
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        foreach (var placed in _placedBuildings.Keys) placed.Destroy();
        _placedBuildings.Clear();
        return Task.CompletedTask;
    }

    void Place(BuildingData building)
    {
        var entity = db.GetEntitiesById(building.EntityID)!;
        if (views.Place(world, entity, building.KeyObjectID, building.Position.ToVector3(), building.Orientation) is not { } placed) return;
        _placedBuildings.Add(placed, entity);
        placed.PlayAnimations();
    }
}
