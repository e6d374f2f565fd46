namespace Ostrevia.Game;

/// <summary>Lets the buildings of a visited city answer taps, and in a friend's city also the vehicles on their stands.</summary>
public sealed class VisitClickSystem(
    BuildingPlacement buildings,
    TransportPlacement parked,
    ClickActionFactory clicks,
    GuestShields shields,
    VisitClickMap clickMap,
    IClickTransportSystem clickTransport,
    IFriendsSystem friends,
    IPlayerControl control,
    IRaycastSystem raycast) : IOnOtherProfileSystem
{
    FriendInfo? _host;

    public int GetPriority() => VisitOrder.Traffic;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        _host = city.Info;
        foreach (var (building, entity) in buildings.GetSpawnedBuildings()) clickMap.AddMapping(building.Transform, clicks.CreateForBuilding(entity));
        if (friends.FriendsData.IsFriend(city.Info.Uid))
        {
            foreach (var vehicle in parked.GetTransports()) AddVehicle(city.Info, vehicle);
        }

        control.Tapped += OnTapped;
        friends.OnFriendRemoved += OnFriendRemoved;
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        control.Tapped -= OnTapped;
        friends.OnFriendRemoved -= OnFriendRemoved;
        Clear();
        return Task.CompletedTask;
    }

    void AddVehicle(FriendInfo friend, TransportPlacementData vehicle)
    {
        if (clickTransport.IsClicked(friend.IntoPlayerID(), vehicle.TransportData.ID)) LeaveInfoOnly();
        else shields.AddParked(vehicle, clicks.CreateForTransport(friend, vehicle, LeaveInfoOnly));

        void LeaveInfoOnly()
        {
            shields.Remove(vehicle.View);
            clickMap.AddMapping(vehicle.View.Transform, clicks.CreateForBuilding(vehicle.Entity));
        }
    }

    void OnTapped()
    {
        if (raycast.RaycastAt(control.Position).TryGet<VisitClick>(out var click)) click.Execute();
    }

    /// <summary>When the player removes his host from his friends, he may stay, but nothing in the city answers taps any more.</summary>
    void OnFriendRemoved(FriendInfo friend)
    {
        if (friend.Uid == _host?.Uid) Clear();
    }

    void Clear()
    {
        shields.Clear();
        clickMap.Clear();
    }
}
