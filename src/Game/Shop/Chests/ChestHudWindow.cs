/*
 * Builds and shows the three groups of chest cards: owned, on offer, and brought by events. The
 * model makes the lists in its constructor and, while subscribed, again when the count of a chest
 * changes. The binder passes them to the window, which gives each list to the row's group of the
 * same index. When the window becomes visible, the binder scrolls to the start card and later lets
 * the model send the arrow message. Lists, headings and tabs are matched by index alone, so their
 * order must stay the same everywhere.
 */
namespace Ostrevia.Game;

public sealed class ChestHudWindowModel : WindowModel, ISubscribing
{
    readonly IDb _db;
    readonly IShopService _shops;
    readonly IInventoryService _inventory;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly ChestSlots _slots;
    readonly IMessageService _messages;
    Entity? _focusableChest;

    public ChestHudWindowModel(
        ChestHudWindowMessage request,
        IMessageService messages,
        IDb db,
        IShopService shops,
        IInventoryService inventory,
        IInventoryEventsDispatcher inventoryEvents,
        IIndicatorUISystem indicators,
        CurrencyPanels panels,
        Func<Action, ChestSlots> makeSlots)
    {
        _db = db;
        _shops = shops;
        _inventory = inventory;
        _inventoryEvents = inventoryEvents;
        _messages = messages;
        _focusableChest = request.Chest;
        ChestHudIndicator = indicators.GetModel(IndicatorID.ChestHud);
        Hard = panels.Hard();
        // The cards get the means to close this window, because a button that leads the player
        // elsewhere has to close it first.
        _slots = makeSlots(CloseWindow);
        // This must come last: building the cards reads the services, the card factory and the
        // focused chest set above.
        BuildCards();
    }

    /// <summary>Three lists: the chests that the player has, the chests that he can get, and the chests that events will bring.</summary>
    public ObservableAnnoyingValue<IReadOnlyList<ChestSlotModel>[]> ChestSlots { get; } = new([]);

    public CurrencyPanelModel Hard { get; }
    public IndicatorModel ChestHudIndicator { get; }

    /// <summary>The group and the card that the player sees first.</summary>
    public (int Group, int Card) Start
    {
        get
        {
            // The first marked card wins, in the order of the groups. If the second card of the
            // shop's group is marked, the result is (1, 1).
            for (int group = 0; group < ChestSlots.Value.Length; group++)
                for (int card = 0; card < ChestSlots.Value[group].Count; card++)
                    if (ChestSlots.Value[group][card].IsFocused) return (group, card);
            // Without a marked card, the row starts at the player's own chests, or at the shop's
            // group if he has none. This relies on the lists from the constructor, since the
            // initial empty array has no element 0.
            return (ChestSlots.Value[0].Count > 0 ? 0 : 1, 0);
        }
    }

    public void Subscribe() => _inventoryEvents.OnItemCountChanged += OnItemCountChanged;

    public void Unsubscribe() => _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    /// <summary>
    /// Lets an arrow point at the button of the chest that the player is looking for, if the card of this chest has a button. This happens only
    /// once. After the next change of the chests, the card is no longer marked.
    /// </summary>
    public void PointAtFocusedChest()
    {
        // The chest is forgotten before the search, so a second call ends here. The search still
        // works, because it looks at the mark on the existing cards and not at this field.
        if (_focusableChest is null) return;
        _focusableChest = null;
        if (ChestSlots.Value.SelectMany(group => group).FirstOrDefault(slot => slot.IsFocused) is { Buttons.Count: > 0 } focused)
            _messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, focused.ButtonRectTransform, this));
    }

    void OnItemCountChanged(Entity item)
    {
        // One changed count can move a chest to another group, for example from the player's own
        // chests back to the offers when the last one is used. That is why all three lists are
        // built anew.
        if (item.HasTag(GameConst.CHEST_TAG_ID)) BuildCards();
    }

    /// <summary>
    /// Puts a chest into one group only. Owned chests are left out of the other two groups, and
    /// chests on offer are left out of the event group. If a chest is owned, on offer and part of
    /// an event, it appears just among the owned ones. Where several offers sell the same chest,
    /// the one with the lowest sort number is kept.
    /// </summary>
    void BuildCards()
    {
        var mine = _inventory.GetEntityByTagId(GameConst.CHEST_TAG_ID)
            .Where(line => line.Count > 0)
            .Select(line => line.Entity)
            .OrderBy(chest => chest.Sortnum)
            .ToList();
        var offers = GetOffers();
        var special = GetEventChests().Except(offers.Select(offer => offer.GoodsGameItem)).OrderBy(chest => chest.Sortnum);
        ChestSlots.Value =
        [
            [.. mine.Select(_slots.MyChestSlot).Select(Focus)],
            [.. offers.Where(offer => !mine.Contains(offer.GoodsGameItem)).Select(_slots.GetChestSlot).Select(Focus)],
            [.. special.Except(mine).Select(_slots.SoonChestSlot).Select(Focus)],
        ];
    }

    /// <summary>
    /// The marked card is a copy, but it shares the place of its button with the unmarked one,
    /// since copying a record copies the reference. When no chest is looked for, the card comes
    /// back unchanged.
    /// </summary>
    ChestSlotModel Focus(ChestSlotModel slot) => slot.Chest == _focusableChest ? slot with { IsFocused = true } : slot;

    /// <summary>Finds the offers on the shop's page for chests. The offers of the running events are included.</summary>
    List<StorePage.StorePageItem> GetOffers() =>
        _shops.GetShop(GameConst.CHEST_STORE_ID)?.Categories.Find(tab => tab.Entity.Id == GameConst.CHEST_STORE_TAB_ID)?.Subcategories is [var page]
            ? [.. page.Items.OrderBy(offer => offer.SortNumber).DistinctBy(offer => offer.GoodsGameItem)]
            : [];

    /// <summary>Finds the chests that events add to the shop's page for chests.</summary>
    IEnumerable<Entity> GetEventChests() =>
        from each in _db.GetEntitiesByTagId(GameConst.GAME_EVENT_TAG_ID)
        let addition = each.Get<StorePageModifierMetaBeh>()?.Items.Find(line => line.StorePage.Id == (int)StorePageType.Chest)
        where addition is not null
        from offer in addition.OfferPage.Get<StorePage>()?.Items ?? []
        select offer.GoodsGameItem;
}

/// <summary>Shows all chests in one long row.</summary>
public sealed class ChestHudWindow : WindowView
{
    static readonly TextStyle TitleStyle = Bars.Text(40);
    /// <summary>
    /// The order is that of the model's lists, and the number of keys must equal the number of
    /// groups in the row, which indexes the headings by group.
    /// </summary>
    static readonly string[] Keys = ["text_cat_my", "text_cat_get", "text_cat_special"];

    public readonly CurrencyPanelView Hard;
    public readonly ChestHudRow Row;
    public readonly IndicatorView ChestHudIndicator;
    readonly TabButton[] _tabs;
    readonly Box _noneOfMine = Empty("text_chest_hub_my_empty"), _noneSpecial = Empty("text_chest_of_festivals");

    public ChestHudWindow() : this(new CurrencyPanelView()) { }

    /// <summary>
    /// Takes the currency panel as a parameter so that the same instance can go to the frame and be
    /// kept in the field for the binder.
    /// </summary>
    ChestHudWindow(CurrencyPanelView hard) : base(Frames.FullScreen("text_title_chests_hub", Backdrops.Sky, hard))
    {
        Hard = hard;
        // There is one sky fewer than there are groups, as the first group shows the window's own
        // backdrop. Both start invisible, and the row sets their opacity as it scrolls.
        View[] skies = [.. new[] { Backdrops.ShopSky, Backdrops.EveningSky }.Select(sky => Ground!.Add(new View { Surface = sky, Inset = 0, Opacity = 0 }))];
        Label[] titles = [.. Keys.Select(key => new KeyLabel(key, TitleStyle) { Floats = true, Width = 520, Height = 50 })];
        Row = new ChestHudRow(titles, skies);
        _tabs = [.. Keys.Select((key, group) => new TabButton(key) { Action = () => Row.ScrollTo(group) })];
        ChestHudIndicator = _tabs[0].Indicator;
        Row.GroupShown += shown =>
        {
            for (int i = 0; i < _tabs.Length; i++) _tabs[i].IsSelected = i == shown;
        };
        Body.Add(new Row([.. _tabs]) { Spacing = 12 });
        Body.Add(new Box([.. titles]) { Height = 50 });
        Body.Add(Row);
        Row.Cards.Children[0].Add(_noneOfMine);
        Row.Cards.Children[^1].Add(_noneSpecial);
    }

    /// <summary>
    /// Runs for each new set of lists. The array must not be empty, because its first and last
    /// elements decide whether the notes for empty groups appear. The middle group has no such
    /// note.
    /// </summary>
    public void Show(IReadOnlyList<ChestSlotModel>[] groups)
    {
        for (int i = 0; i < groups.Length; i++) Row.Show(i, groups[i]);
        _noneOfMine.Active = groups[0].Count == 0;
        _noneSpecial.Active = groups[^1].Count == 0;
    }

    static Box Empty(string key) => new(Labels.Heading(key, TextAlign.Centre))
    {
        At = Corner.Middle,
        Surface = Backgrounds.Paper(30),
        Size = ChestSlotView.CardSize,
        Padding = 40,
        Opacity = 0.7f,
    };
}

public sealed class ChestHudWindowViewModel : ZCViewBinder<ChestHudWindowModel, ChestHudWindow>
{
    /// <summary>How long the arrow waits until the row has scrolled to its card, in seconds.</summary>
    const float SecondsBeforeArrow = 0.8f;

    Motion? _pointing;

    public override void Unbind()
    {
        // The pending arrow call is stopped as well, or it could still run after the window has
        // been unbound.
        base.Unbind();
        _pointing?.Kill();
        View.Row.Release();
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new CurrencyPanelViewModel().Setup(Model.Hard, View.Hard),
        new IndicatorViewBinder(Model.ChestHudIndicator, View.ChestHudIndicator),
        new ValueBinder<IReadOnlyList<ChestSlotModel>[]>(Model.ChestSlots, View.Show),
        new ObservableBinder<bool>(View.IsWindowVisible, isVisible =>
        {
            if (!isVisible) return;
            View.Row.ScrollTo(Model.Start.Group, Model.Start.Card);
            // The row glides at 0.25 seconds per screen width, so a wait of 0.8 seconds covers a
            // glide of up to 3.2 widths.
            _pointing = View.Stage!.Tweens.Call(SecondsBeforeArrow, Model.PointAtFocusedChest);
        }),
    ];
}
