namespace Ostrevia.Game;

/// <summary>
/// Checks whether a flight or a trip by road can begin, and takes the payment. A method that refuses a trip tells the player why, and returns
/// true.
/// </summary>
public sealed class TripChecks(
    IFleetWindows windows,
    FleetQuestions questions,
    IMessageService messages,
    Till till,
    IParkingSystem parkings,
    IParkingPopupSystem parkingPopups,
    ITransportRepairAndDamageController repairs)
{
    /// <summary>Refuses a vehicle that is still on a trip. The trip lasts until its reward is collected.</summary>
    public bool RefuseUnderWay(Transport transport)
    {
        if (transport.IsFree) return false;
        messages.SendMessage(new OkPopupKeyMessage(FleetActionKind.Of(transport).LockedKey));
        return true;
    }

    public bool RefuseWornOut(Transport transport) => repairs.TryShowPopup(transport);

    public bool RefuseWithoutStand(Transport transport)
    {
        var stand = parkings.FindParkingWithTransport(transport.KeyObject) ?? parkings.GetAvailableParking(transport.KeyObject.Entity);
        if (stand is null) parkingPopups.ShowPopupNoFreeStand(transport.TransportType, () => windows.CloseAll(transport.TransportType));
        return stand is null;
    }

    /// <param name="whenBought">is called when no goods are missing any more; money may still be missing then</param>
    public bool RefuseWithoutItems(Transport transport, List<IInventoryItem> items, Action whenBought) =>
        !till.Check(items, () => windows.CloseAll(transport.TransportType), whenBought);

    /// <summary>Goes on with the trip. If the vehicle would break down after the trip, the player is asked first.</summary>
    public void ConfirmLastTrip(Transport transport, Entity trip, Action goOn)
    {
        if (repairs.CheckEnoughTransportHealth(transport, trip.Get<RepairAndDamage>()))
        {
            goOn();
            return;
        }

        var goOnAnyway = questions.Answer(GameConst.BTN_CONTINUE_ANYWAY, goOn);
        questions.Ask("text_last_vehicle_trip", "last_vehicle_trip", goOnAnyway, questions.Answer(GameConst.BTN_REPAIR, () =>
        {
            windows.CloseTripChoice(transport.TransportType);
            Repair(transport);
        }));
    }

    public void Repair(Transport transport)
    {
        if (!RefuseUnderWay(transport)) repairs.TryShowWindow(transport);
    }

    /// <summary>
    /// Takes the items for a trip and wears the vehicle down. If an item is missing, nothing is taken, and the player is shown what he lacks.
    /// </summary>
    public bool TryPay(Transport transport, Entity trip, List<IInventoryItem> items)
    {
        if (!till.TryTake(items, new StartContractContext(transport.KeyObject.Entity.Id, trip.Id))) return false;
        repairs.TakeHealthPoints(transport, trip.Get<RepairAndDamage>()?.DamageValue ?? 0);
        return true;
    }
}
