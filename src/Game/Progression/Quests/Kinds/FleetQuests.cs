namespace Ostrevia.Game;

/// <summary>
/// Counts the vehicles of the task's model or group in the fleet and in the reserve, and each that is bought: nobody should have to
/// buy the same aircraft again. A sale lowers nothing.
/// </summary>
public sealed class CountOfTransportQuest(Entity entity, ITransportSystem fleet, ITransportReserveSystem reserve) : GameQuest(entity)
{
    public override void Activate()
    {
        var slots = reserve.GetPlayerSlots(TransportType.Aircraft).Concat(reserve.GetPlayerSlots(TransportType.Truck));
        foreach (var vehicle in fleet.Transports.CollectionElements.Concat(slots.Select(slot => slot.Transport).OfType<Transport>())) Count(vehicle);
    }

    public override void Subscribe() => fleet.OnNewTransportAdded += Count;
    public override void Unsubscribe() => fleet.OnNewTransportAdded -= Count;

    void Count(Transport vehicle) => AddToGroupsAndItem(vehicle.KeyObject.Entity);
}

/// <summary>Counts the upgrade steps that are bought for a model, for a group of models, or for any aircraft or truck.</summary>
public sealed class TransportUpgradesQuest(Entity entity, ITransportSystem fleet) : GameQuest(entity)
{
    readonly List<(TransportUpgrades Upgrades, Action Handler)> _watched = [];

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
        var model = vehicle.KeyObject.Entity;
        int anyOfType = vehicle.TransportType is TransportType.Truck ? GameConst.ANY_TRUCK_ID : GameConst.ANY_AIRCRAFT_ID;
        if (first.Item.HasBehaviour<ItemsGroup>()) AddToGroupsAndItem(model);
        else TryAddProgress(first.Id == anyOfType ? anyOfType : model.Id, 1);
    }
}
