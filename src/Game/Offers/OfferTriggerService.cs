namespace Ostrevia.Game;

/// <summary>Offers that come when the player needs them. Both operations answer true when an offer is shown.</summary>
public interface IOfferTriggerService
{
    bool ItemShortageTrigger(Entity item);

    /// <param name="items">all that is needed, with the counts</param>
    bool ItemShortageTrigger(IReadOnlyList<IInventoryItem> items);
}

/// <summary>Until there are offers.</summary>
public sealed class StandInOfferTriggers : IOfferTriggerService
{
    public bool ItemShortageTrigger(Entity item) => false;

    public bool ItemShortageTrigger(IReadOnlyList<IInventoryItem> items) => false;
}

public static class OfferTriggerServiceRegister
{
    public static void AddOfferTriggerService(this ServicesSystem services) => services.Add<IOfferTriggerService, StandInOfferTriggers>();
}
