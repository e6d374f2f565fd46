namespace Ostrevia.Game;

/// <summary>
/// Ends the breakdowns of the fleet when their time is over. The breakdown of a vehicle in the reserve does not end until the vehicle is back
/// in the fleet.
/// </summary>
public sealed class TransportRepairTimeController
{
    readonly ITransportRepairAndDamageController _repairs;

    public TransportRepairTimeController(ITransportRepairAndDamageController repairs, ITransportSystem fleet, ITimeService time)
    {
        _repairs = repairs;
        var vehicles = fleet.Transports.CollectionElements;
        fleet.OnTransportAdded += RepairIfDue;
        time.OnPerSecondUpdate += () =>
        {
            for (int i = 0; i < vehicles.Count; i++) RepairIfDue(vehicles[i]);
        };
    }

    void RepairIfDue(Transport transport)
    {
        if (transport is { Health: <= 0, MaxHealth: > 0 } && _repairs.LeftTimeAfterCompleteBreak(transport) <= 0)
            _repairs.RepairTransportAfterCompleteBreakdown(transport);
    }
}

public static class TransportRepairTimeControllerRegister
{
    public static void AddTransportRepairTimeController(this ServicesSystem services) => services.Add(services.New<TransportRepairTimeController>());
}
