using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Gives what stands or drives in the city its id, its model and its components, and takes them away again.</summary>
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

    /// <summary>A vehicle from the save keeps its id.</summary>
    public KeyObject RestoreMovable(Entity entity, int id)
    {
        var keyObject = keyObjects.CreateKeyObject(id, entity);
        Embody(keyObject, $"E_{entity.Id}_T_{id}");
        return keyObject;
    }

    /// <summary>Keeps the model that stands there.</summary>
    /// <param name="type">null for that of the entity</param>
    public KeyObject CreateBuilding(Entity entity, MapObject mapObject, DispatchType? type = null)
    {
        var building = keyObjects.CreateKeyObject(entity, mapObject);
        AddComponents(building, type ?? buildingTypes.GetBuildingType(entity));
        mapObject.SetKeyObject(building);
        return building;
    }

    /// <summary>A building from the save has its id and its place already.</summary>
    public void Equip(KeyObject building, MapObject mapObject, BuildingData saved)
    {
        mapper.AddMapping(mapObject);
        AddComponents(building, saved.DispatchType);
        RestoreComponents(building, saved);
        if (!components.IsSite(building)) ShowModel(building);
    }

    public void ShowModel(KeyObject keyObject) => views.UpdateView(keyObject, keyObject.Entity.GetEntityPrefabName());

    /// <summary>Its place and model stay, for the next level.</summary>
    public void Remove(KeyObject keyObject)
    {
        contracts.RemoveAllContracts(keyObject);
        components.RemoveAllComponents(keyObject);
        keyObjects.RemoveKeyObject(keyObject);
    }

    /// <summary>Frees the ground.</summary>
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

    /// <summary>Hands each saved state to its component; what none takes stays with the building and is saved again.</summary>
    void RestoreComponents(KeyObject building, BuildingData saved)
    {
        var takers = components.GetComponents<ISavedComponent>(building);
        saved.Components?.RemoveAll(state => state is null || takers.Exists(component => component.TryDeserialize(state)));
    }
}
