namespace Ostrevia.Game;

/// <summary>
/// Lets the player pay banknotes, so that the next round of a <see cref="TruckTender"/> begins at once. Each tender has a fixed price, which
/// does not fall while the player waits.
/// </summary>
public sealed class TenderCooldown(ITruckTenderService tenders, Till till, IFleetWindows windows, IDb db)
{
    public void Skip(TruckTender tender)
    {
        var banknotes = db.GetEntitiesById(GameConst.HARD_ID)!;
        int price = tender.TenderBehavior.CooldownAcceleration;
        if (!till.Check(banknotes, price, () => windows.CloseAll(TransportType.Truck))) return;
        var context = new SkipTenderCooldownContract(tender.TenderEntity.Id);
        till.TakeWhenConfirmed(banknotes, price, context, isStillWanted: () => tender.IsCooling, () => tenders.SkipCooldown(tender));
    }
}
