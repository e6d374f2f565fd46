/*
 * The model holds the open tab and its cards, and the view lays them out beside the quest, the
 * loyalty block and the code. UpdateCards is the centre: it asks the card builder for the people
 * of the tab, lets the search narrow them, and has the builder fit the cards to the result.
 * Changes to friends or free gifts lead there directly, while the search gets there through
 * ShowAnew, which starts the list from the top. ShowTab and ShowFriend prepare the model before
 * the window opens, and Subscribe then fills the cards. FriendsWindowViewModel binds the model to
 * the view.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows three tabs: the friends, people whom the player can invite, and requests. Beside the tabs are the friend quest, the loyalty and the
/// player's own code.
/// </summary>
public sealed class FriendsWindowModel : WindowModel, ISubscribing, ISettlesNotifications
{
    /// <summary>
    /// A null Indicator means a tab without a badge.
    /// </summary>
    sealed record TabData(string TabName, string SpriteName, string NoFriendsText, IndicatorID? Indicator);

    // The tabs, in the order of FriendWindowTab.
    static readonly TabData[] TabsData =
    [
        new("text_friend_my_friends", "IconsClean/Ico_Friends_List", "text_friend_no_friends", IndicatorID.MyFriendsTab),
        new("text_friend_add_friends", "IconsClean/Ico_Add_Friend", "text_friend_no_recommended", null),
        new("text_friend_requests", "IconsClean/Ico_Friends", "text_friend_no_requests", IndicatorID.RequestsToMe),
    ];

    readonly FriendsCardBuilder _cardBuilder;
    readonly IFriendsSystem _friends;
    readonly IFriendsInvocator _invocator;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;
    /// <summary>
    /// Begins at zero, the first row of TabsData, and selects the people, the kind of card and the
    /// text for an empty list.
    /// </summary>
    FriendWindowTab _currentTab;
    /// <summary>
    /// Only remembered by ShowFriend, because the cards that the arrow needs are first built in
    /// Subscribe.
    /// </summary>
    FriendInfo? _friendToPointAt;

    public FriendsWindowModel(
        IFriendsSystem friends,
        IFriendsInvocator invocator,
        IIndicatorUISystem indicators,
        IPlayerData player,
        IClipboardService clipboard,
        IMessageService messages,
        ILocalizationService texts,
        FriendsResourcePanelBuilder counters,
        Func<FriendsCardBuilder> makeBuilder,
        Func<Action, FriendsWindowSearchContainerModel> makeSearch,
        Func<FriendsQuestModel> makeQuest,
        Func<FriendsLoyaltyBlockModel> makeLoyalty)
    {
        _friends = friends;
        _invocator = invocator;
        _messages = messages;
        _texts = texts;
        _cardBuilder = makeBuilder();
        Counters = [counters.Friends(), counters.Visits(), counters.Gifts()];
        // The search model receives ShowAnew as its way to have the list built again. SelectTab
        // relies on this too, since it does not touch the cards itself.
        SearchContainerModel = makeSearch(ShowAnew);
        QuestContainerModel = makeQuest();
        LoyaltyBlockModel = makeLoyalty();
        FriendCode = player.UserId;
        CopyButton.Setup(() => clipboard.CopyText(FriendCode));

        // The values come in ascending order, so the position of a tab in Tabs equals its enum
        // value, which ShowTab depends on. A new member of FriendWindowTab needs its own row in
        // TabsData, or the lookup below throws.
        foreach (var tab in Enum.GetValues<FriendWindowTab>())
        {
            var data = TabsData[(int)tab];
            var indicator = data.Indicator is { } id ? indicators.GetModel(id) : null;
            Tabs.Add(texts.Localize(data.TabName), () => SelectTab(tab), Assets.Picture(data.SpriteName), indicator);
        }
    }

    public TabsModel Tabs { get; } = new();
    public IReadOnlyList<CurrencyPanelModel> Counters { get; }
    public FriendsWindowSearchContainerModel SearchContainerModel { get; }
    public FriendsQuestModel QuestContainerModel { get; }
    public FriendsLoyaltyBlockModel LoyaltyBlockModel { get; }
    public string FriendCode { get; }
    public UIViewButtonReceiver CopyButton { get; } = new();

    public ObservableCollection<FriendCardModel> CardModels { get; } = new();

    /// <summary>The index of the card to which the window scrolls.</summary>
    public AnnoyingInt CardScroll { get; } = new();

    /// <summary>A text for a tab without cards. Empty while the tab has cards.</summary>
    public ObservableString NoFriendsText { get; } = new();

    public bool Settles(INotificationProvider notification) => notification is FriendQuestNotification;

    /// <summary>
    /// Uses the enum value as the index, so Requests picks the third tab.
    /// </summary>
    public void ShowTab(FriendWindowTab tab) => Tabs.Select(Tabs.All.CollectionElements[(int)tab]);

    /// <summary>Lets an arrow point at this friend's gift button when the window opens.</summary>
    public void ShowFriend(FriendInfo friend) => _friendToPointAt = friend;

    /// <summary>
    /// The cards must be filled before PointAt, which searches among them. Filling them here also
    /// covers changes made before the model began to listen.
    /// </summary>
    public void Subscribe()
    {
        _friends.OnFriendsDataChanged += UpdateCards;
        _friends.GiftsData.OnFreeGiftsAmountChanged += UpdateCards;
        UpdateCards();
        if (_friendToPointAt is not null) PointAt(_friendToPointAt);
    }

    /// <summary>
    /// Both events must be released here, or they would go on updating the cards of a closed
    /// window.
    /// </summary>
    public void Unsubscribe()
    {
        _friends.OnFriendsDataChanged -= UpdateCards;
        _friends.GiftsData.OnFreeGiftsAmountChanged -= UpdateCards;
    }

    /// <summary>
    /// The tab is stored before the search model is set up, so that a call of ShowAnew from there
    /// already finds the new tab.
    /// </summary>
    void SelectTab(FriendWindowTab tab)
    {
        _currentTab = tab;
        SearchContainerModel.Setup(tab);
    }

    /// <summary>
    /// With the old cards gone, FillCards creates all of them in the order of the list. Otherwise
    /// people who remain would keep their former places, which suits a small change but not a new
    /// tab or search.
    /// </summary>
    void ShowAnew()
    {
        CardModels.Clear();
        UpdateCards();
        CardScroll.Value = 0;
    }

    void UpdateCards()
    {
        // The order of the steps counts: the tab's people are chosen and sorted, then filtered,
        // and only then matched with the cards. Somebody whom the search leaves out thus loses his
        // card.
        _cardBuilder.FillCards(CardModels, SearchContainerModel.Apply(_cardBuilder.GetFriendsDataForTab(_currentTab)), _currentTab);
        // An active search takes precedence, so an empty result is not mistaken for a tab that has
        // nobody on it.
        string key = SearchContainerModel.IsFiltering ? "text_friend_no_search_results" : TabsData[(int)_currentTab].NoFriendsText;
        NoFriendsText.Value = CardModels.CollectionElements.Count == 0 ? _texts.Localize(key) : "";

        // The player has seen everybody on the open tab. So the badges are told of the open tab whenever the cards change.
        _invocator.RaiseFriendsWindowOpenedOnTab(_currentTab);
    }

    void PointAt(FriendInfo friend)
    {
        // For the third card this gives index 2. If the friend has no card on the open tab, the
        // default is index 0 with a null card, so the list scrolls to the top and no arrow
        // appears.
        var (index, card) = CardModels.CollectionElements.Index().FirstOrDefault(place => place.Item.FriendInfo.Uid == friend.Uid);
        CardScroll.Value = index;
        if (card is not null) _messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Right, card.GiftButtonRectTransformProvider, this));
    }
}

public sealed class FriendsWindow : WindowView
{
    public readonly CounterStrip Counters;
    public readonly PoolViewProvider<TabButton> Tabs;
    public readonly FriendsWindowSearchContainer SearchContainer = new();
    public readonly PoolViewProvider<FriendCard> Cards;
    public readonly ScrollView CardScroll;
    public readonly Label NoFriendsText = Labels.Heading(align: TextAlign.Centre);
    public readonly FriendsQuestView QuestContainer = new();
    public readonly FriendsLoyaltyBlock LoyaltyBlock = new();
    public readonly Label FriendCode = Labels.Value();
    public readonly Button CopyButton = Buttons.Square(ButtonColour.Blue, "symbol_copy", 60);

    /// <summary>
    /// The strip must exist before the base constructor runs, because the frame contains it.
    /// Passing it through the private constructor lets Counters refer to that same strip.
    /// </summary>
    public FriendsWindow() : this(new CounterStrip()) { }

    FriendsWindow(CounterStrip counters) : base(Frames.FullScreen("caption_friends", null, counters))
    {
        Counters = counters;
        var tabs = new Row { Spacing = 14 };
        Tabs = new(tabs, () => new TabButton());
        var cards = new Column { Spacing = 12, Stretch = true };
        Cards = new(cards, () => new FriendCard());
        // The list claims no height of its own and grows into the space that the search container
        // leaves on the sheet.
        var list = new RowList(cards, float.PositiveInfinity) { Height = 0, Grow = 1 };
        CardScroll = list.Scroll;
        // The label is added to the list itself and not to the column of cards, whose children
        // belong to the pool.
        list.Add(NoFriendsText);
        NoFriendsText.Inset = 0;
        var sheet = new Column(SearchContainer, list)
        {
            Surface = Backgrounds.Paper(30), Padding = new(28, 28, 40, 24), Spacing = 20, Stretch = true, Grow = 1,
        };

        var code = new Row(new Column(Labels.Second("text_friend_code"), FriendCode) { Grow = 1, Stretch = true }, CopyButton)
        {
            Surface = Backgrounds.Paper(30),
            Padding = new(28, 20),
        };
        // This column has a fixed width, while the one with the tabs grows, so the cards take up
        // any extra width.
        var side = new Column(code, LoyaltyBlock, QuestContainer) { Width = 500, Spacing = 22, Stretch = true };
        Body.Add(new Row(new Column(tabs, sheet) { Spacing = 22, Stretch = true, Grow = 1 }, side) { Spacing = 28, Stretch = true, Grow = 1 });
    }
}

public sealed class FriendsWindowViewModel : ZCViewBinder<FriendsWindowModel, FriendsWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Set once without a binder, because the code is a plain string that is fixed when the
        // model is built.
        View.FriendCode.Text = Model.FriendCode;
        return
        [
            View.Counters.BinderOf(Model.Counters),
            new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.Tabs),
            new FriendsWindowSearchContainerViewModel().Setup(Model.SearchContainerModel, View.SearchContainer),
            new ViewBinder<FriendCardModel, FriendCard, FriendCardViewModel>(Model.CardModels, View.Cards),
            new IntBinder(Model.CardScroll, View.CardScroll.ScrollTo),
            new ValueBinder<string?>(Model.NoFriendsText, View.NoFriendsText.ShowOrHide),
            new FriendsQuestViewModel().Setup(Model.QuestContainerModel, View.QuestContainer),
            new FriendsLoyaltyBlockViewModel().Setup(Model.LoyaltyBlockModel, View.LoyaltyBlock),
            new ButtonBinder(View.CopyButton, Model.CopyButton),
        ];
    }
}
