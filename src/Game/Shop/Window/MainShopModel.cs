namespace Ostrevia.Game;

/// <summary>Shows the offers of the main shop, and finds the card to which the player is led.</summary>
public sealed class MainShopModel(
    Shop shop,
    ShopSettings settings,
    ShopCardBuilder cardBuilder,
    ShopCardsFilter filter,
    ShopWindowServices services) : ShopWindowModel(shop, services)
{
    public override Picture Background => Backdrops.ShopSky;

    /// <summary>
    /// Shows the card of an item. The item may have no card yet, for example because an earlier level comes first. The first card of its kind
    /// is then shown.
    /// </summary>
    public void ShowItem(Entity item, bool useArrow = false)
    {
        if (Shop.Pages.FirstOrDefault(page => page.Items.Exists(offer => offer.GoodsGameItem == item)) is not { } page) return;
        OpenPage(page.Entity.Id);
        if (ShowConcreteCard(item, useArrow) || item.Tags is not [var kind, ..]) return;
        if (FindByTag(page, kind.Id) is { } other) ShowConcreteCard(other, useArrow);
    }

    public void ShowItemByTag(int tagId, bool useArrow = false)
    {
        foreach (var page in Shop.Pages)
        {
            if (FindByTag(page, tagId) is not { } goods) continue;
            OpenPage(page.Entity.Id);
            ShowConcreteCard(goods, useArrow);
            return;
        }
    }

    protected override List<Entity> GetListed(Subcategory page) => [.. GetOffers(page).Select(offer => offer.GoodsGameItem)];

    protected override List<CardData> BuildCards(Subcategory page) => [.. GetOffers(page).Select(offer => cardBuilder.Build(this, offer))];

    protected override StorePageSettings GetSettings(int pageId) => settings.Of(pageId);

    IEnumerable<StorePage.StorePageItem> GetOffers(Subcategory page) =>
        page.Items.Where(offer => cardBuilder.HasCard(offer.GoodsGameItem) && filter.Filter(offer.GoodsGameItem)).OrderBy(offer => offer.SortNumber);

    Entity? FindByTag(Subcategory page, int tagId) => GetListed(page).Find(goods => goods.HasTag(tagId));
}
