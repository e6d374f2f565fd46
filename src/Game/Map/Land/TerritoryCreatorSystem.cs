using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Puts buildings onto the map: those from the save, and those that the game itself adds.</summary>
public interface ITerritoryCreatorSystem
{
    /// <summary>Builds something that the player has not placed himself. Returns false when there is no room for it.</summary>
    bool CreateMapObject(BuildingData data, [NotNullWhen(true)] out MapObject? mapObject);

    /// <summary>Puts a saved building where it stood. Returns false when something else stands there now.</summary>
    bool TryLoadMapObject(BuildingData data, [NotNullWhen(true)] out MapObject? mapObject);
}

public sealed class TerritoryCreatorSystem(
    World world,
    IDb db,
    ITileMap<MapObject> map,
    ITileMapConstraints placeConstraints,
    IMapObjectDispatcher dispatcher,
    IViewManager viewManager) : ITerritoryCreatorSystem
{
    /// <summary>A saved building may stand on land that the player does not own yet, so loading asks only for free tiles.</summary>
    readonly ITileMapConstraints _loadConstraints = new AllTilesAreConstraints(new TileIsFreeConstraints(map));

    public bool CreateMapObject(BuildingData data, [NotNullWhen(true)] out MapObject? mapObject)
    {
        if (!TryPlace(data, placeConstraints, out mapObject)) return false;
        dispatcher.DispatchDefaultMapObjectCreated(data.EntityID, mapObject, data.DispatchType);
        if (mapObject.KeyObject is { } building) viewManager.UpdateView(building, data.GetPrefabName());
        return true;
    }

    public bool TryLoadMapObject(BuildingData data, [NotNullWhen(true)] out MapObject? mapObject) => TryPlace(data, _loadConstraints, out mapObject);

    bool TryPlace(BuildingData data, ITileMapConstraints constraints, [NotNullWhen(true)] out MapObject? mapObject)
    {
        var building = db.GetEntitiesById(data.EntityID)?.Get<Building>();
        mapObject = new MapObject(world, $"[id: {data.EntityID}]", (building?.Width ?? 0, building?.Length ?? 0));
        mapObject.SetMapObjectData(data);
        mapObject.SetOrientation(data.Orientation);
        mapObject.Place(data.PlaceAsTile ? TileMap.ToWorld(data.Tile) : data.Position.ToVector3());
        if (!data.PlaceAsTile || map.TryPlace(mapObject, data.Tile, constraints)) return true;

        Log.Error($"Can not find a way to place a building {data.Tile.X}|{data.Tile.Y}|{data.Orientation}");
        mapObject.Transform.Destroy();
        mapObject = null;
        return false;
    }
}

public static class TerritoryCreatorSystemRegister
{
    public static void AddTerritoryCreatorSystem(this ServicesSystem services) =>
        services.Add<ITerritoryCreatorSystem>(services.New<TerritoryCreatorSystem>(services.New<PlaceCityBuildingConstraints>()));
}
