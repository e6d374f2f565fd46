using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Creates the key objects of buildings and vehicles with their ids, models and components, and removes them again.</summary>
public sealed class KeyObjectFactory(
    World world,
    IKeyObjectManager keyObjects,
    IViewManager views,
    IMapObjectMapper mapper,
    IComponentsService components,
    IContractService contracts,
    IBuildingTypeResolver buildingTypes,
    ITileMap<MapObject> map)
{
    public KeyObject CreateMovable(Entity entity, Vector3 position, Orientation orientation, bool isVirtual)
    {
        var keyObject = isVirtual ? keyObjects.CreateKeyObjectVirtual(entity, mapObject: null) : keyObjects.CreateKeyObject(entity, mapObject: null);
        var mapObject = Embody(keyObject, entity.ToString());
        mapObject.Place(position);
        mapObject.SetOrientation(orientation);
        return keyObject;
    }

    /// <summary>Restores a saved vehicle, which keeps its id.</summary>
    public KeyObject RestoreMovable(Entity entity, int id)
    {
        var keyObject = keyObjects.CreateKeyObject(id, entity);
        Embody(keyObject, $"E_{entity.Id}_T_{id}");
        return keyObject;
    }

    /// <summary>Creates the key object of a building whose map object already stands in its place.</summary>
    /// <param name="type">the zone of the building; when this is null, the entity decides the zone</param>
    public KeyObject CreateBuilding(Entity entity, MapObject mapObject, DispatchType? type = null)
    {
        var building = keyObjects.CreateKeyObject(entity, mapObject);
        AddComponents(building, type ?? buildingTypes.GetBuildingType(entity));
        mapObject.SetKeyObject(building);
        return building;
    }

    /// <summary>Gives a saved building its model and its components. The building already has its id and its place.</summary>
    public void Equip(KeyObject building, MapObject mapObject, BuildingData saved)
    {
        mapper.AddMapping(mapObject);
        AddComponents(building, saved.DispatchType);
        RestoreComponents(building, saved);
        if (!components.IsSite(building)) ShowModel(building);
    }

    public void ShowModel(KeyObject keyObject) => views.UpdateView(keyObject, keyObject.Entity.GetEntityPrefabName());

    /// <summary>
    /// Removes a key object, but not its map object. After an upgrade, the next level of the building uses the same map object.
    /// </summary>
    public void Remove(KeyObject keyObject)
    {
        contracts.RemoveAllContracts(keyObject);
        components.RemoveAllComponents(keyObject);
        keyObjects.RemoveKeyObject(keyObject);
    }

    /// <summary>Removes a map object, and frees its ground.</summary>
    public void Remove(MapObject mapObject)
    {
        if (map.GetTile(mapObject) is { } tile && map.GetContent(tile, out var standing) && standing == mapObject)
            map.TryRemove(mapObject, tile, new NoConstraints());
        mapper.RemoveMapping(mapObject);
        mapObject.Destroy();
    }

    MapObject Embody(KeyObject keyObject, string name)
    {
        var mapObject = new MapObject(world, name, (1, 1));
        keyObject.SetMapData(mapObject);
        mapObject.SetKeyObject(keyObject);
        ShowModel(keyObject);
        mapper.AddMapping(mapObject);
        return mapObject;
    }

    void AddComponents(KeyObject building, DispatchType type)
    {
        if (type is DispatchType.City) components.CreateCityComponents(building);
        else components.CreateAirportComponents(building);
    }

    /// <summary>Restores the state of each component. A state that no component takes stays with the building, and is saved again.</summary>
    void RestoreComponents(KeyObject building, BuildingData saved)
    {
        var takers = components.GetComponents<ISavedComponent>(building);
        saved.Components?.RemoveAll(state => state is null || takers.Exists(component => component.TryDeserialize(state)));
    }
}
