namespace Ostrevia.Game;

/// <summary>Opens a tender again for banknotes. The price does not shrink with the time that is left.</summary>
public sealed class TenderCooldown(ITruckTenderService tenders, Till till, IFleetWindows windows, IDb db, IMessageService messages)
{
    public void Skip(TruckTender tender)
    {
        var banknotes = db.GetEntitiesById(GameConst.HARD_ID)!;
        int price = tender.TenderBehavior.CooldownAcceleration;
        if (!till.Check(banknotes, price, () => windows.CloseAll(TransportType.Truck))) return;
        messages.ConfirmSpending(banknotes, price, () =>
        {
            if (tender.IsCooling && till.TryPay(banknotes, price, new SkipTenderCooldownContract(tender.TenderEntity.Id))) tenders.SkipCooldown(tender);
        });
    }
}
