namespace Ostrevia.Autoplayer;

/// <summary>A habit for which the player goes to hangar and garage.</summary>
public abstract class FleetHabit(Player player) : Shopping(player)
{
    /// <summary>How long before the end of a visit the trips may be long, in seconds.</summary>
    protected const int LastMinutes = 150;

    protected IEnumerable<Transport> Fleet => Get<ITransportSystem>().Transports.CollectionElements;

    protected IEnumerable<Transport> FleetOf(TransportType type) => Fleet.Where(vehicle => vehicle.TransportType == type);

    protected static bool IsIdle(Transport vehicle) => vehicle.IsFree;

    protected static int SecondsOf(Entity trip, Transport vehicle) => TransportTools.GetContractDuration(vehicle, trip.GetInterval());

    /// <summary>Whether a vehicle has the fuel for a trip, and will not break down on it.</summary>
    protected bool IsFit(Transport vehicle, Entity trip) =>
        Inventory.CanTakeItems(TransportTools.GetRequirementItems(vehicle, trip))
        && Get<ITransportRepairAndDamageController>().CheckEnoughTransportHealth(vehicle, trip.Get<RepairAndDamage>());

    /// <summary>Opens hangar or garage, and selects a vehicle there.</summary>
    protected FleetWindow Visit(Transport vehicle)
    {
        var home = Map.FindByTag(vehicle.TransportType is TransportType.Truck ? CARGO_TERMINAL_TAG_ID : OPERATIVE_TAG_ID).First();
        var window = Player.Open<FleetWindow>(home);
        var shown = Player.Model<FleetWindowModel>();
        if (shown.SelectedTransport == vehicle) return window;

        var card = window.Transport.Cards.First(card => card.Transport == vehicle);
        Player.Press(Player.ScrollTo(window.Find<RowList>()!.Scroll, () => card), () => shown.SelectedTransport == vehicle);
        return window;
    }
}
