using static Ostrevia.Game.BankStorePageMetaBeh;

namespace Ostrevia.Game;

/// <summary>Something on a page of the bank. Cards are made anew at every rebuild.</summary>
public interface IBankCard
{
    /// <summary>The smaller, the further left.</summary>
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
