using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Something of a friend's that is only scenery: it has no key object, and stands on no tile of the player's map.</summary>
public static class FriendsScenery
{
    /// <summary>Null when its model is missing.</summary>
    /// <param name="savedId">gives it the colours that it has in the friend's own game</param>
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

/// <summary>Puts up a friend's buildings, all of them at work.</summary>
public sealed class BuildingPlacement(World world, Stage stage, IViewManager views, IDb db) : IOnOtherProfileSystem
{
    /// <summary>The loading bar moves on between the frames.</summary>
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
            // The loading screen would wait for what a failure has left out.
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
