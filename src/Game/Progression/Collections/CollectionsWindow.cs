/*
 * Fills a window with one card for each collection of the selected tab, and brings one card into
 * view. The constructor sorts the collections, creates the tabs and settles which collection is
 * asked for; each tab's action rebuilds Cards through ShowTab. When the window becomes visible,
 * Focus searches the cards of the present tab only. Cards claim through the collections service
 * and close the window through CloseWindow, which also tells the invocator.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows all collections, or those of one tab. The window scrolls to the requested collection, or else to the first collection with a new item.
/// </summary>
public sealed class CollectionsWindowModel : WindowModel, ISettlesNotifications
{
    static readonly TabColours TabColours = new(Controls.SelectedTab, Controls.Tab, SelectedText: Palette.Ink, OtherText: Colour.White);

    readonly Func<Collection, Action<Collection>, Action, CollectionCardModel> _makeCard;
    readonly ICollectionInvocator _invocator;
    readonly IMessageService _messages;
    readonly List<Collection> _collections;
    readonly Action<Collection> _claim;

    public CollectionsWindowModel(
        CollectionsWindowMessage request,
        Func<Collection, Action<Collection>, Action, CollectionCardModel> makeCard,
        IDb db,
        ICollectionsService collections,
        ICollectionInvocator invocator,
        IIndicatorUISystem indicators,
        IMessageService messages,
        ILocalizationService texts)
    {
        _makeCard = makeCard;
        _invocator = invocator;
        _messages = messages;
        // The lambda drops the returned bool; the method itself does not fit Action<Collection>,
        // which returns nothing.
        _claim = collection => collections.ClaimCollection(collection);
        // OrderBy is stable, so collections with equal Sortnum keep the order of the service.
        _collections = [.. collections.Collections.OrderBy(collection => collection.Entity.Sortnum)];
        // The fields above must be set first, because the tab actions created here read them
        // through ShowTab.
        CreateTabs(db, indicators, texts);

        // The id is kept in a local because ClearLatestReady resets it to 0. If 57 was announced
        // last, this window focuses on 57, and the next request for the latest gets 0 unless
        // another collection has been announced since.
        int askedFor = request.FocusOnLatestReady ? collections.GetLatestReadyToClaimCollection() : request.ShowCollectionId;
        if (request.FocusOnLatestReady) collections.ClearLatestReady();
        WindowVisibleReceiver.Setup(isVisible =>
        {
            if (isVisible) Focus(askedFor, request.UseArrow);
        });
    }

    public TabsModel Tabs { get; } = new();
    public ObservableCollection<CollectionCardModel> Cards { get; } = new();

    /// <summary>The number of the card to which the window scrolls.</summary>
    public AnnoyingInt CardScrollPosition { get; } = new();

    public bool Settles(INotificationProvider notification) => notification is CollectionNotification;

    public override void CloseWindow()
    {
        base.CloseWindow();
        _invocator.RaiseOnWindowClosed();
    }

    void CreateTabs(IDb db, IIndicatorUISystem indicators, ILocalizationService texts)
    {
        var tabs = db.GetEntitiesByTagId(GameConst.COLLECTION_TAB_TAG_ID);
        // Only ShowTab fills Cards, so without this tab nothing would be selected at the start.
        // The window then gets no tabs at all.
        if (!tabs.Exists(tab => tab.Id == GameConst.COLLECTION_TAB_ALL_ID))
        {
            Log.Error(tabs.Count == 0 ? "check db. require COLLECTION_TAB_TAG_ID" : "check db. require COLLECTION_TAB_ALL_ID");
            return;
        }

        foreach (var entity in tabs.OrderBy(tab => tab.Sortnum))
        {
            var badge = indicators.GetModel(IndicatorID.ForCollectionTab(entity.Id));
            var tab = Tabs.Add(entity.LocalizeName(texts), () => ShowTab(entity), entity.GetPicture(), badge);
            tab.Colours = TabColours;
            if (entity.Id == GameConst.COLLECTION_TAB_ALL_ID) Tabs.Select(tab);
        }
    }

    void ShowTab(Entity tab)
    {
        Cards.Clear();
        // The loop runs over the sorted list and not over the tab's group, so each tab keeps the
        // Sortnum order.
        foreach (var collection in _collections)
        {
            if (tab.Id == GameConst.COLLECTION_TAB_ALL_ID || tab.GetGroup().Contains(collection.Entity))
                Cards.Add(_makeCard(collection, _claim, CloseWindow));
        }
    }

    void Focus(int collectionId, bool useArrow)
    {
        // 0 means that no collection is asked for. The first card with a new item is then scrolled
        // to, without animation or arrow.
        if (collectionId == 0)
        {
            ScrollTo(card => card.Items.Any(item => item.IsNew));
            return;
        }

        // A collection that has no card in this tab ends the search here; there is no fallback to
        // new items.
        if (ScrollTo(card => card.Collection.Entity.Id == collectionId) is not { } target) return;
        target.CardAnimation.Value = true;
        if (useArrow) _messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, target.ButtonRectTransformProvider, this));
    }

    CollectionCardModel? ScrollTo(Func<CollectionCardModel, bool> matches)
    {
        // Without a match, FirstOrDefault gives (0, null). Position 0 is also that of the first
        // card, so only the null card tells that nothing was found. A match on the third card
        // gives position 2.
        var (position, card) = Cards.CollectionElements.Index().FirstOrDefault(shown => matches(shown.Item));
        if (card is not null) CardScrollPosition.Value = position;
        return card;
    }
}

public sealed class CollectionsWindow : WindowView
{
    public readonly PoolViewProvider<TabButton> TopButtons = new(new Row { Spacing = 14 }, () => new TabButton());
    public readonly CardRow Cards = new(new Row { Spacing = 24 });
    public readonly PoolViewProvider<CollectionCardView> CollectionCardPool;

    public CollectionsWindow() : base(Frames.FullScreen("caption_collections"))
    {
        // Created here because a field initializer cannot read Cards, another instance field.
        CollectionCardPool = new(Cards.Cards, () => new CollectionCardView());
        Cards.Scroll.ElementsBefore = 1;
        Cards.Scroll.Overhang = new(48, 16, 48, 30);
        Body.Add(TopButtons.Parent, Cards);
    }
}

public sealed class CollectionsWindowViewModel : ZCViewBinder<CollectionsWindowModel, CollectionsWindow>
{
    /// <summary>
    /// Selecting another tab changes Model.Cards, and the second binder, given the card pool,
    /// builds on CollectionCardViewModel for each card. The last one passes the zero-based position
    /// from ScrollTo to ShowCard.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.TopButtons),
        new ViewBinder<CollectionCardModel, CollectionCardView, CollectionCardViewModel>(Model.Cards, View.CollectionCardPool),
        new IntBinder(Model.CardScrollPosition, View.Cards.ShowCard),
    ];
}

public static class CollectionsWindowControllerRegister
{
    public static void AddCollectionsWindowController(this ServicesSystem services) =>
        services.AddWindow<CollectionsWindowMessage, CollectionsWindow, CollectionsWindowModel, CollectionsWindowViewModel>();
}
