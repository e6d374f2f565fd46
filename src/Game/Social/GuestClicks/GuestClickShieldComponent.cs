/*
 * A plate with a friend's portrait is kept ready for each thing that can be tapped, and a second
 * class decides which vehicles carry a shield at all. The component computes its plate when taps
 * or friends change, and Describe only decides whether it may be seen now.
 * GuestClickVehicleShields listens to the same tap event and compares the tapped vehicles with
 * those of its last refresh. It leaves parking stands out.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Shows the portrait of a friend who has tapped this stand, train or car.</summary>
public sealed class GuestClickShieldComponent : ShieldModelComponent, IDisposable
{
    readonly KeyObject _owner;
    readonly IGuestClicksSystem _clicks;
    readonly IFriendsSystem _friends;
    readonly GameState _state;
    readonly ClickType _type;
    readonly int _id;
    readonly Action _tap;
    /// <summary>
    /// Null while the thing has no tap or the system is switched off.
    /// </summary>
    ShieldDescriptionData? _plate;

    public GuestClickShieldComponent(KeyObject owner, IGuestClicksSystem clicks, ICityTrafficSystem traffic, IFriendsSystem friends, GameState state)
    {
        _owner = owner;
        _clicks = clicks;
        _friends = friends;
        _state = state;
        (_type, _id) = IsStand(owner) ? (ClickType.Parking, owner.Id)
            : owner.Entity.HasTag(TRAFFIC_TRAIN_TAG_ID) ? (ClickType.Train, traffic.GetTrainIndex(owner))
            : (ClickType.Car, traffic.GetCarIndex(owner));
        _tap = () => clicks.Click(_type, _id);
        clicks.OnDataChanged += Recalculate;
        friends.OnFriendsDataChanged += Recalculate;
        // Comes last, since it needs the type and id found above.
        Recalculate();
    }

    public static bool IsStand(KeyObject thing) => thing.Entity.HasTagFromList(AIRCRAFT_PARKING_TAG_ID, GUEST_STAND_TAG_ID, TRUCK_PARKING_TAG_ID);

    /// <summary>
    /// The plate is hidden during the tutorial and while the shield position has a Y below zero.
    /// Without a MapObject the comparison with null is false, so the plate is still returned.
    /// </summary>
    public override ShieldDescriptionData? Describe() =>
        _plate is null || _state.TutorialIsActive || _owner.MapObject?.GetShieldPosition().Y < 0 ? null : _plate;

    /// <summary>
    /// Both systems would otherwise keep this component alive and go on calling it.
    /// </summary>
    public void Dispose()
    {
        _clicks.OnDataChanged -= Recalculate;
        _friends.OnFriendsDataChanged -= Recalculate;
    }

    /// <summary>
    /// The portrait comes from the list of friends, which is why a change there also leads here.
    /// </summary>
    void Recalculate() => _plate = _clicks.IsActive && _clicks.HasActiveClick(_type, _id)
        ? new(_clicks.GetAvatar(_type, _id), ShieldBackground.City, _tap) { IsDone = true }
        : null;
}

/// <summary>Adds plates to cars and trains while a friend's tap is on them.</summary>
public sealed class GuestClickVehicleShields(IGuestClicksSystem clicks, IShieldManager shields)
{
    /// <summary>
    /// The vehicles that got a shield at the last refresh.
    /// </summary>
    List<KeyObject> _vehicles = [];

    public void Activate() => clicks.OnDataChanged += Refresh;

    void Refresh()
    {
        // A switched-off system gives an empty list, so every shield is removed below. OfType
        // drops taps whose vehicle is not found.
        var clicked = clicks.GetActiveClicks()
            .Where(click => clicks.IsActive && click.Type is not ClickType.Parking)
            .Select(click => clicks.GetKeyObject(click.Type, click.Id))
            .OfType<KeyObject>()
            .ToList();
        // If A and B had shields and now B and C are tapped, A loses its shield, and AddShield is
        // called for B again as well as for C.
        foreach (var vehicle in _vehicles.Except(clicked)) shields.RemoveShield(vehicle);
        clicked.ForEach(shields.AddShield);
        _vehicles = clicked;
    }
}

public static class GuestClickVehicleShieldsRegister
{
    public static void AddGuestClickVehicleShields(this ServicesSystem services) => services.New<GuestClickVehicleShields>().Activate();
}
