using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// The places of the unloading station. Each place holds one gift until the player claims it. What is in a gift depends on the kind of truck
/// that has brought it. All places are empty after each start of the game.
/// </summary>
public sealed class IdleTruckStation(
    IdleTruckContainerSpawner spawner, IDropProviderService dropProviders, IDropSystem dropSystem, WaitingRewards rewards) : IActivatable
{
    readonly Dictionary<int, Gift> _gifts = [];
    MapObject? _mapObject;

    /// <summary>Raised with the container of a new gift.</summary>
    public event Action<KeyObject>? OnGiftAdded;

    /// <summary>The number of places. 0 when there is no station.</summary>
    public int Count { get; private set; }

    public int CountFilled => _gifts.Count;

    /// <summary>Whether the containers are shown.</summary>
    public bool IsActive { get; private set; }

    public void Activate() => ShowContainers(true);

    public void Deactivate() => ShowContainers(false);

    /// <summary>Sets the station. A station of a higher level has additional places, which come after the old ones.</summary>
    public void SetStation(KeyObject? station)
    {
        _mapObject = station?.MapObject;
        Count = station?.Entity.Get<TruckIdleSlotsMetaBeh>()?.Count ?? 0;
    }

    public bool HasGift(Entity truck) => _gifts.Values.Any(gift => gift.Truck == truck);

    public KeyObject? GetContainer(int index) => _gifts.GetValueOrDefault(index)?.Container;

    /// <summary>Returns the number of a container's place. -1 for anything else.</summary>
    public int GetContainerIndex(KeyObject keyObject) => _gifts.Keys.FirstOrDefault(index => _gifts[index].Container == keyObject, -1);

    /// <summary>
    /// Whether a container can have a plate. The plates of two neighbours would hide each other. So the containers on every second place have a
    /// plate only while they have no neighbours. A tap on the container itself always claims it.
    /// </summary>
    public bool HasRoomForPlate(KeyObject container)
    {
        foreach (var (index, gift) in _gifts)
        {
            if (gift.Container == container) return UnloadingPlan.IsLight(index) || !HasNeighbour(index);
        }
        return false;
    }

    /// <summary>Puts a gift into the first free place. If no place is free, the gift is lost.</summary>
    public void AddGift(Entity truck)
    {
        int index = Enumerable.Range(0, Count).FirstOrDefault(slot => !_gifts.ContainsKey(slot), -1);
        if (index < 0) return;
        var container = spawner.Spawn(truck, GetPosition(index));
        container.MapObject!.Transform.Active = IsActive;
        _gifts[index] = new(truck, container);
        rewards.Add(truck);
        OnGiftAdded.CallEach(container);
    }

    /// <summary>Pays a gift, and frees its place. Boosts add nothing to gifts.</summary>
    public void Claim(int index)
    {
        if (!_gifts.Remove(index, out var gift)) return;
        rewards.Remove(gift.Truck);
        spawner.Despawn(gift.Container);
        dropSystem.DropWorld(dropProviders.GetRolledDropItems(gift.Truck), gift.Container.MapObject!.Transform.Position, new IdleTruckContext());
    }

    bool HasNeighbour(int index)
    {
        foreach (int other in _gifts.Keys)
        {
            if (UnloadingPlan.AreNeighbours(index, other)) return true;
        }
        return false;
    }

    /// <summary>Returns the position of a place in the world. The front of the station's model looks towards -x.</summary>
    Vector3 GetPosition(int index)
    {
        var (along, forwards) = UnloadingPlan.Place(index);
        return _mapObject!.Transform.ToWorld(new(-forwards, 0, along));
    }

    void ShowContainers(bool areShown)
    {
        IsActive = areShown;
        foreach (var gift in _gifts.Values) gift.Container.MapObject!.Transform.Active = areShown;
    }

    sealed record Gift(Entity Truck, KeyObject Container);
}

public sealed class IdleTruckContainerSpawner(VirtualObjectPool containers, IDb db)
{
    public KeyObject Spawn(Entity truck, Vector3 position)
    {
        var container = containers.Take(db.GetEntitiesById(GetContainerByTruck(truck.Id))!, position);
        container.MapObject!.Transform.Appear();
        return container;
    }

    public void Despawn(KeyObject container) => containers.Release(container);

    /// <summary>Returns the id of the container that has the same colour as its truck.</summary>
    static int GetContainerByTruck(int truckId) => truckId switch
    {
        1349 => 1679,
        1436 => 1678,
        1437 => 1677,
        _ => 1676,
    };
}
