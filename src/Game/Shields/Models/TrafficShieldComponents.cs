namespace Ostrevia.Game;

/// <summary>
/// Shows the passengers at a bus stop or in a bus. If there are several kinds of passengers, a tap lists the kinds for a moment. Otherwise the
/// tap counts as a tap on the stop or the bus.
/// </summary>
public sealed class PassengersShieldComponent : ShieldModelComponent
{
    const float ListSeconds = 3;

    readonly KeyObject _place;
    readonly IPassagerWalkerContainer _passengers;
    readonly ITimeService _time;
    readonly Action _tap;
    float _foldsAt;

    public PassengersShieldComponent(KeyObject place, IPassagerWalkerContainer passengers, ITimeService time, IClickInstructionSystem clicks)
    {
        _place = place;
        _passengers = passengers;
        _time = time;
        _tap = () =>
        {
            if (CountAll().OnlyType is not null) clicks.ClickByMapObject(place);
            else if (!IsUnfolded) _foldsAt = time.GameTime + ListSeconds;
        };
    }

    bool IsUnfolded => _time.GameTime < _foldsAt;

    public override ShieldDescriptionData? Describe()
    {
        var counts = CountAll();
        if (counts.Total <= 0) return null;
        return new(ShieldIconKeys.Passengers, ShieldBackground.Transport, _tap) { CitizenData = counts, FullList = IsUnfolded && counts.OnlyType is null };
    }

    PassengerCounts CountAll() => new(Count(PassengerType.Common), Count(PassengerType.Medic), Count(PassengerType.Tourist), Count(PassengerType.Engineer));

    int Count(PassengerType type) => _passengers.GetCount(_place.MapObject!, type);
}

/// <summary>Shows the coins in a collector car. A tap lets the camera follow the car.</summary>
public sealed class BankCollectorCarShieldComponent(
    KeyObject keyObject, ITaxCollectorSystem collectors, IClickInstructionSystem clicks, ILocalizationService texts) : ShieldModelComponent
{
    readonly TaxCar _car = collectors.Vehicles.First(car => car.KeyObject == keyObject);
    ShieldDescriptionData _plate = new(ShieldIconKeys.Coins, ShieldBackground.Profitability, () => clicks.DoubleClickByMapObject(keyObject));
    int _money;

    public override ShieldDescriptionData? Describe()
    {
        if (_car.Money != _money) _plate = _plate with { Text = texts.LocalizeCount(_car.Money) };
        _money = _car.Money;
        return _money > 0 ? _plate : null;
    }
}

/// <summary>Marks a delivery truck that still has its gift. A tap shows what the gift may contain.</summary>
public sealed class IdleTruckShieldComponent(KeyObject keyObject, IIdleTruckSystem deliveries, IClickInstructionSystem clicks) : ShieldModelComponent
{
    readonly IdleTruck _truck = deliveries.Trucks.First(truck => truck.KeyObject == keyObject);
    readonly ShieldDescriptionData _plate = new(ShieldIconKeys.DeliveryTruck, ShieldBackground.White, () => clicks.ClickByMapObject(keyObject))
    {
        FillBackground = ShieldBackground.CheckGreen,
    };

    public override ShieldDescriptionData? Describe() => _truck.State switch
    {
        IdleTruckState.Driving => _plate,
        IdleTruckState.Unloading => _plate with { Icon = ShieldIconKeys.Timer },
        _ => null,
    };
}

/// <summary>Marks a gift at the unloading station, if there is room for the plate.</summary>
public sealed class ContainerShieldComponent(KeyObject container, IIdleTruckSystem deliveries, IClickInstructionSystem clicks) : ShieldModelComponent
{
    readonly ShieldDescriptionData _plate = new(ShieldIconKeys.Delivery, ShieldBackground.White, () => clicks.ClickByMapObject(container))
    {
        FillBackground = ShieldBackground.City,
    };

    public override ShieldDescriptionData? Describe() => deliveries.Station.HasRoomForPlate(container) ? _plate : null;
}
