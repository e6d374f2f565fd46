namespace Ostrevia.Game;

/// <summary>
/// Saves and restores the buildings. A building that the player is moving is saved at its old place. A saved building that this version of the
/// game does not know is kept in the save without a change.
/// </summary>
public sealed class MapSaver(
    MapStorageV1 storage,
    MapObjectSystem mapObjectSystem,
    ITerritoryCreatorSystem territoryCreator,
    IKeyObjectManager keyObjectManager,
    IInventoryService inventory,
    IDb db,
    IComponentsService componentsService) : ISaver
{
    readonly List<BuildingData> _unknown = [];

    // The models are loaded on other threads from the start, while the other services are created.
    readonly Task _models = ResourcePreloader.Preload(storage.Buildings.Select(building => building.GetPrefabName()));

    public Task Serialize()
    {
        var buildings = new List<BuildingData>(storage.Buildings.Count);
        foreach (var building in mapObjectSystem.Buildings)
        {
            if (building.MapObject is { PlacementData: { } placement } mapObject) buildings.Add(ToData(building, mapObject, placement));
            else Log.Error($"MapObjectService::SerializeBuildings:: PlacementData is null! EntityId: {building.Entity.Id}");
        }

        buildings.AddRange(_unknown);
        storage.Buildings = buildings;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    public async Task Deserialize()
    {
        await _models;
        // A building that goes back to its first place comes before the others, so that whatever stands there now makes way.
        foreach (var data in storage.Buildings.OrderBy(MapLoader.IsInWorld)) Load(data);
        storage.SetDirty();
        mapObjectSystem.FinishRestoring();
    }

    BuildingData ToData(KeyObject building, MapObject mapObject, BuildingData placement) => new()
    {
        KeyObjectID = building.Id,
        EntityID = building.Entity.Id,
        Position = (placement.PlaceAsTile ? TileMap.ToWorld(placement.Tile) : mapObject.Transform.Position).ToTuple(),
        Tile = placement.Tile,
        Orientation = placement.PlaceAsTile ? placement.Orientation : mapObject.Orientation,
        DispatchType = placement.DispatchType,
        PlaceAsTile = placement.PlaceAsTile,
        Components = ComponentsOf(building, placement),
    };

    List<IBuildingComponentData?> ComponentsOf(KeyObject building, BuildingData placement)
    {
        var components = componentsService.GetComponents(building);
        var saved = new List<IBuildingComponentData?>();
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ISavedComponent component) saved.Add(component.Serialize());
        if (placement.Components is { } unknown) saved.AddRange(unknown);
        return saved;
    }

    void Load(BuildingData data)
    {
        if (db.GetEntitiesById(data.EntityID) is not { } entity || !Enum.IsDefined(data.Orientation) || !Enum.IsDefined(data.DispatchType))
        {
            Log.Error($"Deserialize error. Can't  Load MapObject entity: {data.EntityID}id: {data.KeyObjectID}");
            _unknown.Add(data);
            keyObjectManager.Reserve(data.KeyObjectID);
            return;
        }

        if (!(MapLoader.IsInWorld(data) || TryTakeBack(data, entity)) || !territoryCreator.TryLoadMapObject(data, out var mapObject))
        {
            inventory.AddItem(entity, 1, new EmergencyStoreBuildingInInventoryContext(data.KeyObjectID, data.EntityID));
            return;
        }

        mapObjectSystem.Restore(keyObjectManager.CreateKeyObject(data.KeyObjectID, entity), mapObject);
    }

    /// <summary>
    /// Takes a building back that stands outside the world. False when it can be stored: then it waits in the warehouse. Any other building goes
    /// back to its first place.
    /// </summary>
    bool TryTakeBack(BuildingData data, Entity building)
    {
        Log.Error($"Mended the save: building {data.KeyObjectID} ({building.Id}) stood outside the world.");
        if (building.Get<Building>() is { CanBeStored: true } || FindFirstPlace(building) is not { } first) return false;
        (data.Position, data.Tile, data.PlaceAsTile) = (first.Position, first.Tile, first.PlaceAsTile);
        (data.Orientation, data.DispatchType) = (first.Orientation, first.DispatchType);
        return true;
    }

    /// <summary>Finds the place at which the first level of a building stood in a new city, or else a free place of its kind in a camp.</summary>
    BuildingData? FindFirstPlace(Entity building)
    {
        // The taxiways change their form without an upgrade.
        var forms = building.HasTag(GameConst.TAG_TAXIWAY) ? db.GetEntitiesByTagId(GameConst.TAG_TAXIWAY) : building.GetPrevUpgrades().Prepend(building);
        List<int> levels = [.. forms.Select(form => form.Id)];
        return levels.Select(MapLoader.FindStartingBuilding).FirstOrDefault(start => start is not null)
            ?? FestivalSquare.All.SelectMany(camp => camp.Buildings.Prepend(camp.Ground))
                .Where(spot => levels.Contains(spot.EntityId))
                .Select(spot => spot.ToBuildingData())
                .FirstOrDefault(spot => !storage.Buildings.Exists(other => other.Position == spot.Position));
    }
}
