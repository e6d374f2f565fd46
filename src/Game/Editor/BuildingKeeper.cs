using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Puts buildings into the warehouse after they were taken off the map.</summary>
public interface ICityBuilderStore
{
    /// <summary>Whether a building can be stored. A building that is being built or upgraded cannot.</summary>
    bool CanStore([NotNullWhen(true)] MapObject? mapObject);

    bool TryStore(MapObject mapObject);
}

public sealed class BuildingKeeper(IInventoryService inventory, IMapObjectDispatcher dispatcher, IComponentsService components) : ICityBuilderStore
{
    public bool CanStore([NotNullWhen(true)] MapObject? mapObject) =>
        mapObject?.KeyObject is { MapObject: not null } building
        && building.Entity.Get<Building>() is { CanBeStored: true }
        && !components.IsSite(building);

    public bool TryStore(MapObject mapObject)
    {
        if (!CanStore(mapObject)) return false;
        var building = mapObject.KeyObject!;
        dispatcher.DispatchMapObjectRemoved(mapObject);
        inventory.AddItem(building.Entity, 1, new StoreBuildingInInventoryContext(building.Id, building.Entity.Id));
        return true;
    }
}
