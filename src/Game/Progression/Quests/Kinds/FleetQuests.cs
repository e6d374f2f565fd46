namespace Ostrevia.Game;

/// <summary>Counts how often the player buys a certain model of aircraft or truck, or takes one out of the warehouse.</summary>
public sealed class BuyPlaneQuest(Entity entity, ITransportSystem fleet) : GameQuest(entity)
{
    public override void Subscribe() => fleet.OnNewTransportAdded += Count;
    public override void Unsubscribe() => fleet.OnNewTransportAdded -= Count;

    void Count(Transport vehicle) => TryAddProgress(vehicle.KeyObject.Entity.Id, 1);
}

/// <summary>
/// Counts the vehicles of the task's group that the player already has, in the fleet or in the reserve, and each one that he later buys or
/// takes out of the warehouse. Selling a vehicle does not lower the count.
/// </summary>
public sealed class CountOfTransportQuest(Entity entity, TransportType reserveType, ITransportSystem fleet, ITransportReserveSystem reserve)
    : GameQuest(entity)
{
    public override void Activate()
    {
        foreach (var vehicle in fleet.Transports.CollectionElements.Concat(reserve.GetVehicles(reserveType))) Count(vehicle);
    }

    public override void Subscribe() => fleet.OnNewTransportAdded += Count;
    public override void Unsubscribe() => fleet.OnNewTransportAdded -= Count;

    void Count(Transport vehicle) => AddToGroups(vehicle.KeyObject.Entity);
}

/// <summary>
/// Counts the upgrades of a model, of a group of models, or of any aircraft or truck. The count begins with the upgrades that the player's
/// vehicles already have, since a vehicle with all its stars cannot get another one.
/// </summary>
public sealed class TransportUpgradesQuest(Entity entity, ITransportSystem fleet, ITransportReserveSystem reserve) : GameQuest(entity)
{
    readonly List<(TransportUpgrades Upgrades, Action Handler)> _watched = [];

    public override void Activate()
    {
        if (Tasks is not [var first, ..]) return;
        var group = first.Item.GetGroup();
        var owned = fleet.Transports.CollectionElements
            .Concat(reserve.GetVehicles(TransportType.Aircraft))
            .Concat(reserve.GetVehicles(TransportType.Truck));
        var meant = owned.Where(vehicle => group.Contains(vehicle.KeyObject.Entity) || first.Id == GetId(first, vehicle));
        TryRaiseProgress(first, meant.Sum(vehicle => vehicle.TransportUpgrades.Upgrades.Count));
    }

    public override void Subscribe()
    {
        fleet.OnTransportsChanged += WatchFleet;
        WatchFleet();
    }

    public override void Unsubscribe()
    {
        fleet.OnTransportsChanged -= WatchFleet;
        StopWatching();
    }

    void WatchFleet()
    {
        StopWatching();
        foreach (var vehicle in fleet.Transports.CollectionElements)
        {
            Action handler = () => Count(vehicle);
            vehicle.TransportUpgrades.OnCharacteristicsUpdated += handler;
            _watched.Add((vehicle.TransportUpgrades, handler));
        }
    }

    void StopWatching()
    {
        foreach (var (upgrades, handler) in _watched) upgrades.OnCharacteristicsUpdated -= handler;
        _watched.Clear();
    }

    void Count(Transport vehicle)
    {
        if (Tasks is not [var first, ..]) return;
        if (first.Item.HasBehaviour<ItemsGroup>()) AddToGroupsAndItem(vehicle.KeyObject.Entity);
        else TryAddProgress(GetId(first, vehicle), 1);
    }

    /// <summary>
    /// Returns the id under which a vehicle counts for the task. If the task asks for any aircraft or any truck, all vehicles of this type
    /// share one id. Otherwise the id is that of the model.
    /// </summary>
    static int GetId(IGameTask task, Transport vehicle)
    {
        int anyOfType = vehicle.TransportType is TransportType.Truck ? GameConst.ANY_TRUCK_ID : GameConst.ANY_AIRCRAFT_ID;
        return task.Id == anyOfType ? anyOfType : vehicle.KeyObject.Entity.Id;
    }
}
