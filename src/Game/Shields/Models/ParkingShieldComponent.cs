using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// The plate of a stand. It offers the stand for sale, or shows whether the vehicle on the stand is free, busy, or has brought something.
/// </summary>
public sealed class ParkingShieldComponent : ShieldModelComponent, IDisposable
{
    /// <summary>How long the plate is hidden after a claim, in seconds, so that the reward can fly up.</summary>
    const float SecondsAfterClaim = 1;

    readonly IContractService _contracts;
    readonly IActiveShieldBubbleService _bubble;
    readonly IGuestAircraftService _guests;
    readonly ITimeService _time;
    readonly GameState _state;
    readonly Func<(ParkingObject? Parking, bool IsForSale)> _site;
    readonly ShieldDescriptionData _buy, _idle, _waiting, _done;
    float _hiddenUntil;

    public ParkingShieldComponent(
        KeyObject stand,
        IParkingSystem stands,
        IContractService contracts,
        IClickInstructionSystem clicks,
        IGameConditionsService conditions,
        IActiveShieldBubbleService bubble,
        IGuestAircraftService guests,
        CityChanges changes,
        ITimeService time,
        GameState state)
    {
        _contracts = contracts;
        _bubble = bubble;
        _guests = guests;
        _time = time;
        _state = state;

        bool isForTrucks = stand.Entity.HasTag(TRUCK_PARKING_TAG_ID);
        _site = changes.Keep(() => (stands.GetParkingByKeyObject(stand), stands.CanBuy(stand) && IsOpen() && HasLevelForBuiltStand()));

        Action tap = () => clicks.ClickByMapObject(stand);
        _buy = new(ShieldIconKeys.Buy, ShieldBackground.City, tap);
        _idle = new(isForTrucks ? ShieldIconKeys.Truck : ShieldIconKeys.SendAircraft, ShieldBackground.Transport, tap);
        _waiting = new(ShieldIconKeys.HourGlass, ShieldBackground.CheckGreen, tap) { AnimationHourGlassActive = true };
        _done = new(ShieldIconKeys.Check, ShieldBackground.White, tap) { FillBackground = ShieldBackground.CheckGreen, IsDone = true };

        contracts.OnContractClaim += HideAfterClaim;

        // Whether the player meets the conditions of the construction site. For truck stands, these conditions do not count.
        bool IsOpen() => isForTrucks || conditions.CheckAccessibilityConditions(stand.Entity);

        bool HasLevelForBuiltStand() =>
            stand.Entity.GetUpgrade() is not { } built || conditions.CheckAccessibilityCondition(built, GameConditionType.PlayerLevel);
    }

    KeyObject? ParkedVehicle => _site().Parking is { Booking: false } parking ? parking.Transport : null;

    public override ShieldDescriptionData? Describe()
    {
        if (_site().IsForSale) return _state.CurrentTutorial is TutorialType.First ? null : _buy;
        if (ParkedVehicle is not { } vehicle || _bubble.IsActive(vehicle.MapObject) || _time.GameTime < _hiddenUntil) return null;
        if (_guests.TryGetGuestAircraftByKeyObject(vehicle, out var guest)) return guest.HasDrop ? _done : _waiting;

        var trip = _contracts.GetContract<TimeContract>(vehicle);
        return trip.IsRunning() ? _waiting : trip.IsCompleted() ? _done : _idle;
    }

    public void Dispose() => _contracts.OnContractClaim -= HideAfterClaim;

    void HideAfterClaim(KeyObject vehicle, IContract contract)
    {
        if (vehicle == _site().Parking?.Transport) _hiddenUntil = _time.GameTime + SecondsAfterClaim;
    }
}
