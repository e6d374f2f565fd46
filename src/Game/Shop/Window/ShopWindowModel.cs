namespace Ostrevia.Game;

/// <summary>
/// Tells the row of cards to scroll until the place with this index is in the middle of the visible part, or as near to it as possible. A place
/// holds one large card or two small ones.
/// </summary>
/// <param name="OnShown">is called when the card is there and the window no longer moves</param>
public sealed record CardScroll(int Index, Action? OnShown);

public sealed record ShopWindowServices(
    IInventoryEventsDispatcher InventoryEvents,
    IGameConditionsService Conditions,
    CurrencyPanels Panels,
    ILocalizationService Texts,
    IMessageService Messages);

/// <summary>What the shop and the warehouse have in common: tabs at the top, the pages of a tab on the left, and the cards of a page.</summary>
public abstract class ShopWindowModel(Shop shop, ShopWindowServices services) : WindowModel, ISubscribing
{
    Category? _category;
    StorePageSettings? _counters;

    public string Caption => shop.Entity.LocalizeName(services.Texts);
    public abstract Picture Background { get; }

    /// <summary>The text on a page without cards.</summary>
    public virtual string EmptyContentText => "";

    public ObservableCollection<ShopToggleModel> TopButtons { get; } = new();
    public ObservableCollection<ShopToggleModel> LeftButtons { get; } = new();
    public ObservableBool LeftButtonsVisibility { get; } = new();
    public ObservableCollection<CurrencyPanelModel> ResourcePanel { get; } = new();
    public ObservableValue<IReadOnlyList<CardData>> Cards { get; } = new([]);
    public ObservableValue<CardScroll?> CardScroll { get; } = new(null);

    /// <summary>How far the row is scrolled. The view writes this value, and reads it when it is bound or gets another page.</summary>
    public ObservableVector2 CardScrollVector { get; } = new();

    /// <summary>The open page. Null until a page was opened.</summary>
    public ObservableValue<Subcategory?> Page { get; } = new(null);

    protected Shop Shop => shop;
    protected IEnumerable<ShopCardModel> AllCards => Cards.Value.SelectMany(place => place.Cards);

    public void Subscribe()
    {
        services.InventoryEvents.OnItemCountChanged += OnItemCountChanged;
        services.Conditions.ConditionsMayHaveChanged += RefreshCards;

        // The cards may have changed while this window waited for other windows to close.
        RefreshCards();
    }

    public void Unsubscribe()
    {
        services.InventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        services.Conditions.ConditionsMayHaveChanged -= RefreshCards;
    }

    /// <summary>Opens a page. Nothing changes when there is no such page.</summary>
    public void OpenPage(int pageId)
    {
        if (shop.Pages.FirstOrDefault(page => page.Entity.Id == pageId) is { } wanted) Open(wanted);
    }

    /// <summary>Opens the first page, unless a page is already open.</summary>
    public void OpenFirstPage()
    {
        if (Page.Value is null && shop.Pages.FirstOrDefault() is { } first) Open(first);
    }

    public bool HasCardWithItemId(int itemId) => AllCards.Any(card => card.Item.Id == itemId);

    /// <summary>Scrolls to a card of the open page and marks it. False when there is no such card.</summary>
    public bool ShowConcreteCard(Entity item, bool useArrow)
    {
        if (AllCards.FirstOrDefault(card => card.Item == item) is not { } wanted) return false;
        ScrollTo(wanted, () =>
        {
            wanted.CardAnimation.AnimationShow();
            if (useArrow) services.Messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, wanted.BuyButtonRectTransform, this));
        });
        return true;
    }

    /// <summary>Finds everything that has a card on a page at present, in the order of the cards.</summary>
    protected abstract List<Entity> GetListed(Subcategory page);

    protected abstract List<CardData> BuildCards(Subcategory page);
    protected abstract StorePageSettings GetSettings(int pageId);

    protected virtual IndicatorModel? GetTabIndicator(Entity category) => null;
    protected virtual IndicatorModel? GetPageIndicator(Entity page) => null;

    protected void ScrollTo(ShopCardModel card, Action? onShown = null) =>
        CardScroll.Value = new(Cards.Value.TakeWhile(place => !place.Cards.Contains(card)).Count(), onShown);

    void OnItemCountChanged(Entity item) => RefreshCards();

    /// <summary>Updates the cards. They are created anew only when a card is added or removed. The row keeps its scroll position.</summary>
    void RefreshCards()
    {
        if (Page.Value is not { } page) return;
        if (GetListed(page).SequenceEqual(AllCards.Select(card => card.Item)))
        {
            foreach (var card in AllCards) card.Refresh();
            return;
        }

        CardScroll.Value = null;
        Cards.Value = BuildCards(page);
    }

    void Open(Subcategory page)
    {
        if (page == Page.Value) return;
        Select(shop.Categories.First(category => category.Subcategories.Contains(page)));
        foreach (var button in LeftButtons.CollectionElements) button.Tab.IsSelected.Value = button.Entity == page.Entity;

        CardScroll.Value = null;
        Cards.Value = BuildCards(page);
        CardScrollVector.Value = default;
        Page.Value = page;
        ShowCounters(GetSettings(page.Entity.Id));
    }

    void Select(Category category)
    {
        if (category == _category) return;
        if (_category is null) AddTabs();
        _category = category;
        foreach (var tab in TopButtons.CollectionElements) tab.Tab.IsSelected.Value = tab.Entity == category.Entity;

        LeftButtons.Clear();
        foreach (var page in category.Subcategories) LeftButtons.Add(new(page.Entity, GetPageIndicator(page.Entity), services.Texts, () => Open(page)));
        LeftButtonsVisibility.Value = category.Subcategories.Count > 1;
    }

    void AddTabs()
    {
        foreach (var category in shop.Categories.Where(category => category.Subcategories.Count > 0))
            TopButtons.Add(new(category.Entity, GetTabIndicator(category.Entity), services.Texts, () =>
            {
                if (category != _category) Open(category.Subcategories[0]);
            }));
    }

    void ShowCounters(StorePageSettings counters)
    {
        if (counters == _counters) return;
        _counters = counters;
        var panels = services.Panels;
        ResourcePanel.Clear();
        if (counters.ElectricityLimit) ResourcePanel.Add(panels.Electricity());
        if (counters.Kerosene) ResourcePanel.Add(panels.Kerosene());
        if (counters.Diesel) ResourcePanel.Add(panels.Diesel());
        if (counters.Passengers) ResourcePanel.Add(panels.Passengers());
        ResourcePanel.Add(panels.Hard());
        ResourcePanel.Add(panels.Soft());
    }
}
