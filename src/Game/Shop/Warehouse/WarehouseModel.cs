/*
 * Fills the common shop window from the inventory instead of from a list of goods. The tabs and
 * pages come from the given shop, but only a page's id is used: DataOf finds the settings with
 * that id, and the page filler selects and builds the cards by them. The controller calls the Show
 * methods to choose a page, also before the window is shown.
 */
namespace Ostrevia.Game;

/// <summary>Shows what the player has stored, and follows the inventory.</summary>
public sealed class WarehouseModel(
    Shop warehouse,
    WarehouseSettings settings,
    WarehousePageFiller pageFiller,
    IIndicatorUISystem indicators,
    IWarehouseInvocator badges,
    ShopWindowServices services) : ShopWindowModel(warehouse, services)
{
    public override Picture Background => Backdrops.EveningSky;
    public override string EmptyContentText { get; } = services.Texts.Localize("text_empty_storage");

    public override void CloseWindow()
    {
        base.CloseWindow();
        badges.RaiseOnWindowClosed();
    }

    public void ShowItem(Entity item, bool useArrow)
    {
        // The first matching page in the order of the settings wins. If none lists the thing, as
        // with a chest, the model stays where it is.
        if (settings.PageOf(item) is not { } page) return;
        OpenPage(page.PageId);
        ShowConcreteCard(item, useArrow);
    }

    public void ShowItemByTag(int tagId)
    {
        // A page without tags accepts any tag, so its place in the settings matters. With pages
        // for tags [1, 2] and then [], tag 7 opens the second, but in the reverse order tag 1
        // would open the page without tags too.
        if (settings.Settings.Find(page => page.ListsTag(tagId)) is { } page) OpenPage(page.PageId);
    }

    /// <summary>Scrolls to the first thing on the open page that is marked as new.</summary>
    public void ShowNewItem()
    {
        if (AllCards.FirstOrDefault(card => IsNew(card.Item)) is { } wanted) ScrollTo(wanted);
    }

    /// <summary>
    /// Uses the same query as BuildCards, so both agree on what the page holds and in which order.
    /// </summary>
    protected override List<Entity> GetListed(Subcategory page) => [.. pageFiller.GetItems(DataOf(page.Entity.Id)).Select(item => item.Entity)];

    protected override List<CardData> BuildCards(Subcategory page) => pageFiller.FillCards(this, DataOf(page.Entity.Id));

    /// <summary>
    /// The defaults apply both to a page without data and to one whose data has no settings of its
    /// own.
    /// </summary>
    protected override StorePageSettings GetSettings(int pageId) => DataOf(pageId)?.Settings ?? settings.DefaultSettings;

    protected override IndicatorModel GetTabIndicator(Entity category) => indicators.GetModel(IndicatorID.ForItemWarehouseStoreTab(category.Id));

    protected override IndicatorModel GetPageIndicator(Entity page) => indicators.GetModel(IndicatorID.ForItemWarehouseStorePage(page.Id));

    WarehousePageSettingsData? DataOf(int pageId) => settings.Settings.Find(page => page.PageId == pageId);

    /// <summary>
    /// Reads the same indicator that the page filler puts on the card. A missing value counts as
    /// not new.
    /// </summary>
    bool IsNew(Entity item) => indicators.GetModel(IndicatorID.ForItem(item)).Value is { Active: true, Acknowledged: false };
}
