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
    FriendInfo _host = null!;
    bool _isFriend;

    public int GetPriority() => VisitOrder.Traffic;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        _host = city.Info;
        foreach (var (building, entity) in buildings.GetSpawnedBuildings()) clickMap.AddMapping(building.Transform, clicks.CreateForBuilding(entity));
        _isFriend = false;
        FollowFriendship();
        control.Tapped += OnTapped;
        friends.OnFriendsDataChanged += FollowFriendship;
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        control.Tapped -= OnTapped;
        friends.OnFriendsDataChanged -= FollowFriendship;
        Clear();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Lets the parked vehicles answer taps as soon as the host is a friend. When the player removes him from his friends, he may stay, but
    /// nothing in the city answers taps any more.
    /// </summary>
    void FollowFriendship()
    {
        bool isFriend = friends.FriendsData.IsFriend(_host.Uid);
        if (isFriend == _isFriend) return;
        _isFriend = isFriend;
        if (isFriend)
        {
            foreach (var vehicle in parked.GetTransports()) AddVehicle(_host, vehicle);
        }
        else
        {
            Clear();
        }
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

    void Clear()
    {
        shields.Clear();
        clickMap.Clear();
    }
}
