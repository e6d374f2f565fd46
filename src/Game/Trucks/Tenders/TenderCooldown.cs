namespace Ostrevia.Game;

/// <summary>Opens a tender again for banknotes. The price does not shrink with the time that is left.</summary>
public sealed class TenderCooldown(
    ITruckTenderService tenders, Till till, Payments payments, IFleetWindows windows, IDb db, ITextPopupService textPopups, ILocalizationService texts)
{
    public void Skip(TruckTender tender)
    {
        var banknotes = db.GetEntitiesById(GameConst.HARD_ID)!;
        int price = tender.TenderBehavior.CooldownAcceleration;
        if (!till.Check(banknotes, price, () => windows.CloseAll(TransportType.Truck))) return;
        payments.Pay(banknotes, price, new SkipTenderCooldownContract(tender.TenderEntity.Id), () => tender.IsCooling, () =>
        {
            tenders.SkipCooldown(tender);
            textPopups.ShowSpent(texts, banknotes, price);
        });
    }
}
