using static Ostrevia.Game.BankStorePageMetaBeh;

namespace Ostrevia.Game;

/// <summary>A card on a page of the bank. New cards are created each time that the cards of the bank are listed.</summary>
public interface IBankCard
{
    /// <summary>The place of the card. Lower numbers stand further to the left.</summary>
    int SortIndex { get; }
}

public sealed record BankPage(Entity PageEntity, List<IBankCard> Cards);

public static class BankPages
{
    public static BankPage? FindPage(this IEnumerable<BankPage> pages, Entity? entity) => pages.FirstOrDefault(page => page.PageEntity == entity);
}

/// <summary>A pack that the bank itself sells.</summary>
public record BankStorePageItemCard(BankStorePageItem PageItem) : IBankCard
{
    public int SortIndex => PageItem.SortNumber;
}

/// <summary>A gift for watching a video.</summary>
public sealed record AdsCard(AdvPlace AdvPlace, AdsCardMetaBeh Behavior) : IBankCard
{
    public int SortIndex => Behavior.PositionNumber;
}

/// <summary>A pack from an offer. While the offer runs, its packs replace the bank's own packs on a page.</summary>
public sealed record BankStorePageItemOfferCard(BankStorePageItem PageItem, IOffer Offer, bool TimerVisibility) : BankStorePageItemCard(PageItem);

public interface IBankCardWithOffer : IBankCard
{
    IOffer Offer { get; }
}

/// <summary>The card of a running offer. The type of <paramref name="Behavior"/> decides what the card looks like.</summary>
public sealed record OfferCard(IOffer Offer, OfferCardRecord Behavior) : IBankCardWithOffer
{
    public int SortIndex => Behavior.PositionNumber;
}

/// <summary>A card with several packs of one offer, each with its own price.</summary>
public sealed record MultipleOfferCard(IOffer Offer, MultiOfferComponent Component) : IBankCardWithOffer
{
    public int SortIndex => Component.GetActiveInApps().FirstOrDefault()?.Get<OfferArtCardMetaBeh>()?.PositionNumber ?? 0;
}
