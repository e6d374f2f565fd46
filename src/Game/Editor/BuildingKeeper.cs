using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Moves buildings from the city into the warehouse.</summary>
public interface ICityBuilderStore
{
    /// <summary>
    /// Whether a building can be stored. False for some kinds of buildings, and for every building that is being built or upgraded.
    /// </summary>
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
