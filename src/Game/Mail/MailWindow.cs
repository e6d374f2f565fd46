/*
 * Runs the mail window, from the message that opens it to the tab remembered when it closes.
 * Nearly everything goes through SelectPage: a tab, a page button, a change in MailContents or an
 * expired countdown calls it, and it reads the mail again, merges it into _entries and refreshes
 * the observable values. MailWindowViewModel binds those values and the buttons to the controls of
 * MailWindow. The model must be subscribed to follow changes in the mail, and unsubscribed to let
 * go of the longer-lived MailContents.
 */
namespace Ostrevia.Game;

/// <summary>Shows gifts on one tab, letters and prizes on the other. Each page has up to four cards.</summary>
public sealed class MailWindowModel : WindowModel, ISubscribing
{
    /// <summary>
    /// Sets both how the entries are split into pages and the numbers on the page buttons.
    /// </summary>
    const int MESSAGES_PER_PAGE = 4;

    readonly Action<MailWindowTab> _rememberTab;
    readonly MailCardsBuilder _cardsBuilder;
    readonly MailContents _contents;
    readonly INetworkSystem _network;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;

    /// <summary>
    /// What lies on the open tab. Things that come while the mail is open are added at the end, so that no card moves away under the pointer.
    /// </summary>
    List<IMessageInfo> _entries = [];

    /// <summary>
    /// Counts from 0. SelectPage keeps it within the existing pages, and at 0 when there are none.
    /// </summary>
    int _currentPage;

    public MailWindowModel(
        Action<MailWindowTab> rememberTab,
        MailClaims claims,
        MailContents contents,
        INetworkSystem network,
        IIndicatorUISystem indicators,
        IMessageService messages,
        ILocalizationService texts,
        Func<Action, MailCardsBuilder> makeBuilder)
    {
        _rememberTab = rememberTab;
        _contents = contents;
        _network = network;
        _messages = messages;
        _texts = texts;
        // The builder needs a callback into this very model, so it is made here by a factory
        // instead of being passed in ready.
        _cardsBuilder = makeBuilder(UpdateWindow);

        PrevPageButton.Setup(() => SelectPage(_currentPage - 1));
        NextPageButton.Setup(() => SelectPage(_currentPage + 1));
        // If another claim is still running, ClaimNotes.Run returns at once, and IsClaimingAll
        // stays false.
        ClaimAllButton.Setup(() => claims.ClaimAllGifts(IsClaimingAll));
        EmptyStateButton.Setup(FindFriends);
        // The tabs must be added in the order of the MailWindowTab values, because SetTab uses the
        // value as an index.
        AddTab(MailWindowTab.Gifts, "text_tab_gifts", "IconsClean/Ico_Gift", IndicatorID.Gifts);
        AddTab(MailWindowTab.Messages, "text_tab_messages", "IconsClean/Ico_Mailbox", IndicatorID.Messages);

        void AddTab(MailWindowTab tab, string nameKey, string icon, IndicatorID badge) =>
            Tabs.Add(texts.Localize(nameKey), () => SelectTab(tab), Assets.Picture(icon), indicators.GetModel(badge));
    }

    public TabsModel Tabs { get; } = new();
    public ObservableValue<MailWindowTab> CurrentTab { get; } = new(MailWindowTab.Gifts);
    public ObservableCollection<MailMessageModel> MessagesCards { get; } = new();

    /// <summary>The page buttons: "1 - 4", "5 - 8" and so on.</summary>
    public ObservableCollection<TabModel> PageElements { get; } = new();

    public AnnoyingInt PageScroll { get; } = new();
    public ObservableBool HasPrevPage { get; } = new();
    public ObservableBool HasNextPage { get; } = new();
    public UIViewButtonReceiver PrevPageButton { get; } = new();
    public UIViewButtonReceiver NextPageButton { get; } = new();

    public ObservableString UnreadMessagesText { get; } = new();
    public UIViewButtonReceiver ClaimAllButton { get; } = new();
    public ObservableBool IsClaimingAll { get; } = new();

    public ObservableBool IsEmpty { get; } = new();
    public ObservableString EmptyStateTitle { get; } = new();
    public ObservableString EmptyStateDescription { get; } = new();
    public UIViewButtonReceiver EmptyStateButton { get; } = new();

    /// <summary>
    /// Messages has the value 1, for example, so it selects the second tab that the constructor
    /// added.
    /// </summary>
    public void SetTab(MailWindowTab tab) => Tabs.Select(Tabs.All.CollectionElements[(int)tab]);

    public void Subscribe()
    {
        _contents.Changed += UpdateWindow;
        // Catches up with changes that came after the model was filled but before it listened.
        UpdateWindow();
    }

    public void Unsubscribe() => _contents.Changed -= UpdateWindow;

    public override void CloseWindow()
    {
        base.CloseWindow();
        _rememberTab(CurrentTab.Value);
    }

    void SelectTab(MailWindowTab tab)
    {
        bool isGifts = tab is MailWindowTab.Gifts;
        CurrentTab.Value = tab;
        EmptyStateTitle.Value = _texts.Localize(isGifts ? "text_giftbox_empty_title" : "text_message_box_empty_title");
        EmptyStateDescription.Value = _texts.Localize(isGifts ? "text_giftbox_empty_description" : "text_message_box_empty_description");
        // Entries of the tab just left need no clearing: SelectPage drops whatever the new tab
        // does not contain.
        SelectPage(0);
    }

    void UpdateWindow() => SelectPage(_currentPage);

    /// <summary>Opens a page, or the nearest one if there is no such page.</summary>
    void SelectPage(int page)
    {
        var present = _contents.GetEntries(CurrentTab.Value);
        // With A, B, C shown and D, A, C present, the result is A, C, D. Entries are compared by
        // Equals, and the object already held is the one that stays. For a letter, the same id and
        // number of items count as equal, so a letter that is sent again keeps its place.
        _entries = [.. _entries.Where(present.Contains), .. present.Except(_entries)];
        var pages = _entries.Chunk(MESSAGES_PER_PAGE).ToList();
        // If nine entries shrink to eight while the third page is open, index 2 becomes 1. The
        // inner Max is needed for an empty mail: Clamp throws when its upper bound, here -1, is
        // below the lower one.
        _currentPage = Math.Clamp(page, 0, Math.Max(0, pages.Count - 1));

        var cards = (pages.ElementAtOrDefault(_currentPage) ?? []).Select(_cardsBuilder.CreateCard);
        // The comparison lets Replace recognise cards that are already shown. This matters during
        // a claim: IsCollecting belongs to the model, so a fresh model for an unchanged entry
        // would not show that the claim is running.
        MessagesCards.Replace([.. cards], (shown, card) => shown.LooksLike(card));
        // The labels are built anew because their range and selection are set only when they are
        // created.
        PageElements.Clear();
        for (int number = 0; number < pages.Count; number++) PageElements.Add(CreatePageLabel(number));
        HasPrevPage.Value = _currentPage > 0;
        // Without pages this compares 0 with -1, so both arrows are off.
        HasNextPage.Value = _currentPage < pages.Count - 1;
        // Set after the labels are in place, since the view scrolls to a label by this index.
        PageScroll.Value = _currentPage;

        IsEmpty.Value = _entries.Count == 0;

        // A letter with a friend code stays after its present was collected.
        int waiting = _entries.Count(entry => entry is not TechnicalMessageInfo { Items.Count: 0 });
        // The count covers all pages of the open tab, so six entries, one of them a letter without
        // items, give 5.
        UnreadMessagesText.Value = _texts.LocalizeFormat("text_you_have_gifts", $"<color=#FFA901>{waiting}</color>");
    }

    TabModel CreatePageLabel(int page)
    {
        // Page 1 gives 1 * 4 + 1 = 5 and 2 * 4 = 8, so "5 - 8".
        var label = new TabModel
        {
            Text = { Value = $"{page * MESSAGES_PER_PAGE + 1} - {(page + 1) * MESSAGES_PER_PAGE}" },
            IsSelected = { Value = page == _currentPage },
        };
        // Captures the parameter, so each button keeps its own number. The loop variable in
        // SelectPage would be shared by all the buttons.
        label.Button.Setup(() => SelectPage(page));
        return label;
    }

    void FindFriends()
    {
        if (!_network.GetSession().IsActive)
        {
            // CloseWindow is handed over, not called, so this method itself leaves the mail open.
            _messages.AskToSignIn(_texts, CloseWindow);
            return;
        }

        _messages.SendMessage(new OpenFriendWindowMessage());
        CloseWindow();
    }
}

public sealed class MailWindow : WindowView
{
    public readonly PoolViewProvider<TabButton> Tabs, Pages;
    public readonly PoolViewProvider<MailMessageViewComponent> Cards;
    public readonly ScrollView PageScroll;
    public readonly Button PrevPageButton = Buttons.Square(ButtonColour.White, "symbol_caret_left");
    public readonly Button NextPageButton = Buttons.Square(ButtonColour.White, "symbol_caret_right");
    public readonly Label UnreadMessagesText = new("", new(28, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    public readonly TextButton ClaimAllButton = Buttons.Blue("btn_collect_all");
    public readonly Label EmptyStateTitle = Labels.Heading(align: TextAlign.Centre);
    public readonly Label EmptyStateDescription = Labels.Body(align: TextAlign.Centre);
    public readonly TextButton EmptyStateButton = Buttons.Blue("btn_more_friends");

    readonly View _paging, _entries, _empty;

    public MailWindow() : base(Frames.FullScreen("title_mailbox"))
    {
        var tabs = new Row { Spacing = 14, Grow = 1 };
        Tabs = new(tabs, () => new TabButton());
        var pages = new Row { Spacing = 10 };
        Pages = new(pages, () => new TabButton());
        // Only the width is limited; more page buttons than fit into it have to be scrolled.
        PageScroll = new(pages) { MaxSize = new(900, float.PositiveInfinity), Overhang = new(10, 16, 10, 30) };
        _paging = new Row(PrevPageButton, PageScroll, NextPageButton) { Spacing = 10 };

        var cards = new Column { Spacing = 16, Stretch = true, Grow = 1 };
        Cards = new(cards, () => new MailMessageViewComponent());
        var count = new Box(UnreadMessagesText) { Surface = Backgrounds.Plate(Backgrounds.Pill), Height = 64, Padding = new(32, 0) };
        _entries = new Column(cards, new Row(count, new View { Grow = 1 }, ClaimAllButton) { Height = 72 }) { Spacing = 20, Stretch = true, Grow = 1 };

        EmptyStateButton.LeftIcon = Assets.Picture("symbol_add_person");
        var picture = new Box(new Image(Assets.Picture("IconsClean/Ico_Mailbox")) { Size = new(180) });
        var sheet = new Column(picture, EmptyStateTitle, EmptyStateDescription, EmptyStateButton)
        {
            Surface = Backgrounds.Paper(), Width = 620, Padding = 44, Spacing = 20, Stretch = true,
        };
        _empty = new Box(sheet) { Grow = 1 };
        Body.Add(new Row(tabs, _paging), _entries, _empty);
    }

    /// <summary>
    /// Switches between the cards and the empty sheet, which share the same space. The page buttons
    /// go with the cards, while the tabs stay, so the player can still change to the other tab.
    /// </summary>
    public void ShowEmpty(bool isEmpty)
    {
        _entries.Active = _paging.Active = !isEmpty;
        _empty.Active = isEmpty;
    }
}

public sealed class MailWindowViewModel : ZCViewBinder<MailWindowModel, MailWindow>
{
    /// <summary>
    /// Claiming all and finding friends concern gifts, so both buttons depend on CurrentTab. The
    /// friends button lies on the empty sheet, so it also needs IsEmpty to be seen.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.Tabs),
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.PageElements, View.Pages),
        new ViewBinder<MailMessageModel, MailMessageViewComponent, MailMessageViewModel>(Model.MessagesCards, View.Cards),
        new IntBinder(Model.PageScroll, View.PageScroll.ScrollTo),
        new ValueBinder<bool>(Model.HasPrevPage, hasPage => View.PrevPageButton.Enabled = hasPage),
        new ValueBinder<bool>(Model.HasNextPage, hasPage => View.NextPageButton.Enabled = hasPage),
        new ButtonBinder(View.PrevPageButton, Model.PrevPageButton),
        new ButtonBinder(View.NextPageButton, Model.NextPageButton),
        new ValueBinder<MailWindowTab>(Model.CurrentTab, tab => View.ClaimAllButton.Active = View.EmptyStateButton.Active = tab is MailWindowTab.Gifts),
        new StringBinder(Model.UnreadMessagesText, View.UnreadMessagesText),
        new ButtonBinder(View.ClaimAllButton, Model.ClaimAllButton),
        new ValueBinder<bool>(Model.IsClaimingAll, isClaiming => View.ClaimAllButton.Enabled = !isClaiming),
        new ValueBinder<bool>(Model.IsEmpty, View.ShowEmpty),
        new StringBinder(Model.EmptyStateTitle, View.EmptyStateTitle),
        new StringBinder(Model.EmptyStateDescription, View.EmptyStateDescription),
        new ButtonBinder(View.EmptyStateButton, Model.EmptyStateButton),
    ];
}

public static class MailWindowControllerRegister
{
    /// <summary>Adds the window of the mail. It opens at the tab at which the player last closed it.</summary>
    public static void AddMailWindowController(this ServicesSystem services)
    {
        // Captured by the handler below, so it outlives each window but is not saved: a new start
        // of the game begins with gifts.
        var lastTab = MailWindowTab.Gifts;
        services.Add(services.New<MailContents>());
        // The single ClaimNotes is shared by all later windows. Its busy flag therefore still
        // blocks a second claim after the window was closed and opened again.
        services.Add(services.New<MailClaims>(services.New<ClaimNotes>()));
        services.Get<IMessageService>().AddListener<OpenMailWindowMessage>(_ =>
        {
            var model = services.New<MailWindowModel>(new Action<MailWindowTab>(tab => lastTab = tab));
            // Fills the texts and the first page before the window is shown.
            model.SetTab(lastTab);
            services.Get<IWindowQueueController>().Show<MailWindow, MailWindowModel, MailWindowViewModel>(model, WindowPlace.InTurn);
        });
    }
}
