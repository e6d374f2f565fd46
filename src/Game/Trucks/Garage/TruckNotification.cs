/*
 * Announces a truck's completed trip, and becomes outdated once the fleet no longer has the truck
 * or its contract is no longer completed.
 */
namespace Ostrevia.Game;

public sealed class TruckNotification(KeyObject truck, TruckTender tender, ITransportSystem fleet, ILocalizationService texts, IMessageService messages)
    : Notification(tender.RewardEntity, "text_notification_trip_complete", tender.TenderEntity, texts, () =>
        messages.SendMessage(new OpenTruckContractWindowOnTransportMessage(truck)))
{
    public override bool IsOutdated => fleet.GetTransport(truck) is not { } owned || !owned.Contract.Value.IsCompleted();
}
