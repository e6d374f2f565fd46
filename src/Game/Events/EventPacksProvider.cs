namespace Ostrevia.Game;

/// <summary>
/// Removes the packs with the currency of an event from the bank while the event does not run, since the player could not spend that currency.
/// </summary>
public sealed class EventPacksProvider(IEventsService events) : ICardProvider
{
    public void UpdatePages(List<BankPage> pages)
    {
        var inUse = events.ActiveEvents
            .SelectMany(running => running.EventEntity.Get<ItemWriteOffListMetaBeh>()?.Items ?? [])
            .Select(item => item.GameItem)
            .ToHashSet();
        foreach (var page in pages) page.Cards.RemoveAll(card => GoodsOf(card).Any(IsOutOfSeason));

        bool IsOutOfSeason(Entity item) => item.HasTag(GameConst.EVENT_CURRENCY_MESSAGE_GROUP_TAG_ID) && !inUse.Contains(item);
    }

    static IEnumerable<Entity> GoodsOf(IBankCard card) =>
        (card as BankStorePageItemCard)?.PageItem.GoodsGameItem.Get<Drop>()?.Items.Select(item => item.GameItem) ?? [];
}

public static class EventPacksRegister
{
    public static void AddEventPacks(this ServicesSystem services)
    {
        var cards = services.Get<IBankCardService>();
        cards.AddCardProvider(services.New<EventPacksProvider>());
        services.Get<IEventsService>().OnEventsChange += cards.RequestUpdatePages;
    }
}
