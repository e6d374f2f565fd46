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
public sealed class BuildingPlacement(World world, IViewManager views, IDb db) : IOnOtherProfileSystem
{
    const int BuildingsInFrame = 20;

    readonly Dictionary<MapObject, Entity> _placedBuildings = [];

    public IReadOnlyDictionary<MapObject, Entity> GetSpawnedBuildings() => _placedBuildings;

    public int GetPriority() => 0;

    public async Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        foreach (var building in city.Map.Buildings) loadingQueue.Enqueue(building);
        await ResourcePreloader.Preload(city.Map.Buildings.Select(building => building.GetPrefabName()));
        foreach (var (number, building) in city.Map.Buildings.Index())
        {
            // The loading bar moves on between the frames.
            if (number % BuildingsInFrame == 0) await Task.Yield();
            loadingQueue.Dequeue(building);
            var entity = db.GetEntitiesById(building.EntityID)!;
            if (views.Place(world, entity, building.KeyObjectID, building.Position.ToVector3(), building.Orientation) is not { } placed) continue;
            _placedBuildings.Add(placed, entity);
            placed.PlayAnimations();
        }
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        foreach (var placed in _placedBuildings.Keys) placed.Destroy();
        _placedBuildings.Clear();
        return Task.CompletedTask;
    }
}
