/*
 * Writes rows about vehicles to the flyout table when trips start, are sped up or pay out, and
 * when vehicles break or are sold. The constructor subscribes to the flight, tender, guest, seller
 * and repair services. Trips pass through ReportTrip, which turns the destination into text, and
 * then through Report, which adds the vehicle's present condition and stand. Guest aircraft and
 * sales from the warehouse bypass Report, since their events bring no Transport to read these
 * values from.
 */
namespace Ostrevia.Game;

/// <summary>Reports the trips of aircraft, trucks and guests, and the breakdowns and sales of vehicles.</summary>
public sealed class VehicleReports
{
    const int MostNamedUpgrades = 2;

    /// <summary>
    /// The order of this list is the order of the upgrades in the text that Describe builds.
    /// </summary>
    static readonly (TransportCharacteristic Characteristic, string Name)[] UpgradeNames =
        [(TransportCharacteristic.Speed, "speed"), (TransportCharacteristic.Fuel, "fuelcost"), (TransportCharacteristic.Cargo, "cargo")];

    readonly IAnalytic _analytic;
    readonly ITransportSystem _fleet;
    readonly IParkingSystem _stands;

    public VehicleReports(
        IAnalytic analytic,
        ITransportSystem fleet,
        IParkingSystem stands,
        IAircraftFlightService flights,
        ITruckTenderService tenders,
        IGuestAircraftService guests,
        ITransportSeller seller,
        ITransportRepairAndDamageController repairs)
    {
        _analytic = analytic;
        _fleet = fleet;
        _stands = stands;

        flights.OnFlightStarted += (aircraft, flight) => ReportTrip("started", aircraft, flight);
        flights.OnFlightAccelerated += (aircraft, flight) => ReportTrip("speedup", aircraft, flight);
        flights.OnFlightEnded += (aircraft, flight) => ReportTrip("rewarded", aircraft, flight);

        tenders.OnTenderStarted += (truck, tender) => ReportTrip("started", truck, tender.TenderEntity);
        // The tender may be null here, unlike at the start and end of a trip; ReportTrip then
        // writes an empty destination.
        tenders.OnTenderAccelerated += (truck, tender) => ReportTrip("speedup", truck, tender?.TenderEntity);
        tenders.OnTenderEnded += (truck, tender) => ReportTrip("rewarded", truck, tender.TenderEntity);

        guests.OnAircraftAccepted += guest => ReportGuest("started", guest.AircraftEntity);
        guests.OnAircraftDropCollected += guest => ReportGuest("rewarded", guest.AircraftEntity);

        seller.OnTransportSell += vehicle => Report("sell", vehicle);
        seller.OnTransportSellFromWarehouse += model => analytic.Add(PortTable.flyout, ("id", model.Id), ("action", "sell_from_warehouse"));
        // The repair time is asked for while the breakdown is being handled, and it ends up in the
        // "details" column, which is null for the other actions.
        repairs.OnTransportBroken += vehicle => Report("maintenance", vehicle, repairSeconds: repairs.LeftTimeAfterCompleteBreak(vehicle));
    }

    /// <summary>Lists at most two upgrades of each kind, such as ";speed_1;speed_2;cargo_1;". Empty when there are no upgrades.</summary>
    static string Describe(TransportUpgrades upgrades)
    {
        // With no speed upgrades, five for fuel and one for cargo, the ranges hold 0, 2 and 1
        // numbers, which gives "fuelcost_1;fuelcost_2;cargo_1;". The line after this puts a
        // semicolon in front, so that each name stands between two semicolons.
        string steps = string.Concat(
            from kind in UpgradeNames
            from step in Enumerable.Range(1, Math.Min(upgrades.GetUpgradeCount(kind.Characteristic), MostNamedUpgrades))
            select $"{kind.Name}_{step};");
        return steps == "" ? "" : $";{steps}";
    }

    /// <summary>
    /// Interpolation turns a missing entity into an empty text, so a trip never has a null
    /// destination, whereas a sale or breakdown does.
    /// </summary>
    void ReportTrip(string action, Transport vehicle, Entity? destination) => Report(action, vehicle, destination: $"{destination?.Id}");

    /// <summary>
    /// The fleet and the stands are queried at the time of the event: "stand_total" counts the
    /// vehicles with the same entity id, and "stand_num" is null when the vehicle is on no stand.
    /// </summary>
    void Report(string action, Transport vehicle, string? destination = null, long? repairSeconds = null) => _analytic.Add(
        PortTable.flyout,
        ("tech_type", vehicle.TransportType switch { TransportType.Aircraft => "airplane", TransportType.Truck => "truck", _ => "none" }),
        ("id", vehicle.KeyObject.Entity.Id),
        ("action", action),
        ("durability", vehicle.Health),
        ("star", vehicle.TransportUpgrades.UpgradesAmount),
        ("upgrade", Describe(vehicle.TransportUpgrades)),
        ("stand_total", _fleet.GetTransportAmountByEntityId(vehicle.KeyObject.Entity.Id)),
        ("stand_num", _stands.FindParkingWithTransport(vehicle.KeyObject)?.ParkingIndex),
        ("destination", destination),
        ("details", repairSeconds));

    void ReportGuest(string action, Entity aircraft) =>
        _analytic.Add(PortTable.flyout, ("tech_type", "airplane_transit"), ("id", aircraft.Id), ("action", action), ("destination", $"{aircraft.Id}"));
}
