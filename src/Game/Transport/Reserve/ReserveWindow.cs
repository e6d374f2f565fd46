/*
 * Ties the reserve system to a window with one tab for aircraft and one for trucks. The model
 * holds the chosen type in Tab; a change of tab and the SlotUpdated event both lead to
 * UpdateCards, which renews the cards, the scroll position and the hint together. The view model
 * binds these values to the view, where ShowHint decides whether the row of cards, the hint or
 * both are visible. The window is registered for OpenReserveWindowMessage, whose vehicle type
 * picks the first tab.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows the places of the reserve hangar and the reserve garage, and offers the building or the upgrade that brings more places.
/// </summary>
public sealed class ReserveWindowModel : WindowModel, ISubscribing
{
    readonly ITransportReserveSystem _reserve;
    readonly IDb _db;
    readonly ILocalizationService _texts;
    readonly ReserveCardsBuilder _builder;

    public ReserveWindowModel(
        OpenReserveWindowMessage request,
        ITransportReserveSystem reserve,
        CurrencyPanels panels,
        IComponentsService components,
        IMapObjectSystem map,
        IDb db,
        ILocalizationService texts,
        IMessageService messages,
        Func<Action, ReserveCardsBuilder> makeBuilder)
    {
        _reserve = reserve;
        _db = db;
        _texts = texts;
        // The builder gets CloseWindow so that the buttons of its cards can close this window. It
        // must be set before a tab is selected, since Show goes on to UpdateCards, which uses it.
        _builder = makeBuilder(CloseWindow);
        ResourcePanel = panels.Hard();

        Tabs.Add(texts.Localize("text_reserve_tab_aircraft"), () => Show(TransportType.Aircraft), Assets.Picture("IconsClean/Ico_Logo_Planes"));
        var trucks = Tabs.Add(texts.Localize("text_reserve_tab_trucks"), () => Show(TransportType.Truck), Assets.Picture("IconsClean/Ico_Logo_Trucks"));
        // Tab already starts as Aircraft, so only a request for another type has to select a tab.
        if (request.TransportType is not TransportType.Aircraft) Tabs.Select(trucks);

        // The player is not led to the building on the map, since a tap on the building would open this window again.
        ShowBuilding.Setup(() =>
        {
            // This runs at the click and reads Tab then, so one setup serves both tabs.
            CloseWindow();
            // The `!` relies on how the reserve system counts: a reserve is built only if it has
            // offers, and it has offers only if its building was found among the levels.
            if (reserve.IsReserveHangarBuild(Tab.Value)) OfferNextLevel(map.FindByEntityId(reserve.GetBuilding(Tab.Value)!.Id).First());
            else messages.SendMessage(new ShowShopEntityMessage(FirstLevel));
        });

        // OpenSite gets the first try. Only if it returns false and the building has a next level
        // is the upgrade window opened.
        void OfferNextLevel(KeyObject building)
        {
            if (!components.OpenSite(building) && NextLevel is not null) messages.SendMessage(new BuildingInfoWindowMapUpgradeMessage(building));
        }
    }

    public TabsModel Tabs { get; } = new();
    public ObservableValue<TransportType> Tab { get; } = new(TransportType.Aircraft);
    public CurrencyPanelModel ResourcePanel { get; }
    public ObservableCollection<ReserveCardModel> CardModels { get; } = new();
    public AnnoyingInt CardScroll { get; } = new();

    /// <summary>Tells the player how he gets more places. Null when the building has its last level.</summary>
    public ObservableValue<ReserveBuildingHint?> Hint { get; } = new(null);

    public UIViewButtonReceiver ShowBuilding { get; } = new();

    bool IsHangar => Tab.Value is TransportType.Aircraft;
    /// <summary>
    /// Worked out from Tab at each access, so it follows the selected tab without being reset.
    /// </summary>
    Entity FirstLevel => _db.GetEntitiesById(IsHangar ? GameConst.RESERVE_HANGAR_LEVEL_1_ID : GameConst.RESERVE_GARAGE_LEVEL_1_ID)!;
    /// <summary>
    /// Null both when the city has no building or site and when the building has no further level.
    /// MakeHint therefore checks first whether the reserve is built.
    /// </summary>
    Entity? NextLevel => _reserve.GetBuilding(Tab.Value)?.GetUpgrade();

    /// <summary>
    /// Changes made before the subscription raise no update here, so the cards are filled once at
    /// the end.
    /// </summary>
    public void Subscribe()
    {
        _reserve.SlotUpdated += UpdateCards;
        UpdateCards();
    }

    /// <summary>
    /// Must mirror Subscribe, or the reserve system would keep this model alive and go on updating
    /// it.
    /// </summary>
    public void Unsubscribe() => _reserve.SlotUpdated -= UpdateCards;

    void Show(TransportType type)
    {
        Tab.Value = type;
        UpdateCards();
    }

    /// <summary>
    /// Rebuilds everything instead of changing single cards, since one purchase also moves the buy
    /// button to the next offer. The scroll position is reset after the new cards are in, so the
    /// row returns to its start after each change.
    /// </summary>
    void UpdateCards()
    {
        CardModels.Clear();
        foreach (var card in _builder.MakeCards(Tab.Value)) CardModels.Add(card);
        CardScroll.Value = 0;
        Hint.Value = MakeHint();
    }

    ReserveBuildingHint? MakeHint()
    {
        // Counts the places the player owns, whether they hold a vehicle or not.
        int slots = _reserve.GetPlayerSlots(Tab.Value).Count;
        if (!_reserve.IsReserveHangarBuild(Tab.Value))
        {
            string key = IsHangar ? "text_reserve_no_reserve_hangar" : "text_reserve_no_reserve_garage";
            string descriptionKey = IsHangar ? "text_reserve_no_reserve_hangar_desc" : "text_reserve_no_reserve_garage_desc";
            // Saved places are loaded even when the city lacks the building. The cards are hidden
            // only if there are none, so that stored vehicles stay within reach.
            return new(FirstLevel, _texts.Localize(key), _texts.Localize(descriptionKey), HidesCards: slots == 0);
        }

        if (NextLevel is not { } next) return null;
        // Compares owned places with those offered up to the present level. Three owned places out
        // of five offers read "3/5", even if all three are empty.
        string fullness = $"{_texts.Localize("text_reserve_capacity")}: {slots}/{_reserve.GetDbSlots(Tab.Value).Count}";
        return new(next, _texts.Localize("text_reserve_increase_capacity"), fullness, HidesCards: false);
    }
}

/// <summary>Tells the player to build the reserve building, or its next level.</summary>
/// <param name="HidesCards">whether the row of cards is hidden, since the player has no place yet</param>
public sealed record ReserveBuildingHint(Entity Building, string Title, string Description, bool HidesCards);

public sealed class ReserveWindow : WindowView
{
    /// <summary>
    /// The row is 530 + 44 = 574 high. With the gap of 24 and the hint of 104, the column in the
    /// constructor gets a fixed height of 702.
    /// </summary>
    const float RowHeight = ReserveCardView.CardHeight + 44, HintHeight = 104, Gap = 24;

    public readonly PoolViewProvider<TabButton> TopButtons;
    public readonly CounterStrip ResourcePanel = new(isOverCity: true);
    public readonly CardRow Row = new(new Row { Spacing = 24 }, isOnSky: false) { Grow = 0, Height = RowHeight };
    public readonly PoolViewProvider<ReserveCardView> Cards;
    public readonly TextButton ShowBuilding = Buttons.Orange(GameConst.BTN_SHOW_ME, 64);

    readonly Image _building = new();
    readonly Label _hintTitle = Labels.Heading();
    readonly Label _hintText = Labels.Body();
    readonly Column _hintTexts;
    readonly Row _hint;

    public ReserveWindow() : base(Frames.Popup("caption_reserve", 1560))
    {
        var tabs = new Row { Spacing = 14, Grow = 1, Align = Corner.Left };
        TopButtons = new(tabs, () => new TabButton());
        Cards = new(Row.Cards, () => new ReserveCardView());
        Row.Scroll.Overhang = new(24, 16, 38, 44);
        _hintTexts = new(_hintTitle, _hintText) { Stretch = true };
        _hint = new(_building, _hintTexts, ShowBuilding) { Surface = Backgrounds.Well(20), Padding = new(20, 8), Grow = 1, Align = Corner.Middle };

        // The height stays the same for both tabs, so that the tabs do not move away from the pointer.
        Body.Add(new Row(tabs, ResourcePanel), new Column(Row, _hint) { Height = RowHeight + Gap + HintHeight, Spacing = Gap, Stretch = true });
    }

    /// <summary>
    /// Handles three cases: no hint shows only the cards, a normal hint stands as a strip below
    /// them, and a hint with HidesCards takes their place with a large picture. Both Active flags
    /// are set before the early return, so a hint from the other tab does not linger.
    /// </summary>
    public void ShowHint(ReserveBuildingHint? hint)
    {
        bool isAlone = hint is { HidesCards: true };
        Row.Active = !isAlone;
        _hint.Active = hint is not null;
        if (hint is null) return;

        // Each of these values is set for both layouts, since the same view is reused when the
        // player changes tabs.
        _hint.Spacing = isAlone ? 48 : 20;
        _hintTexts.Grow = isAlone ? 0 : 1;
        _building.Size = new(isAlone ? 440 : 88);
        _building.Picture = isAlone ? Assets.Picture(hint.Building.GetBigSpriteResourceName()) : hint.Building.GetPicture();
        _hintTitle.Text = hint.Title;
        _hintText.Text = hint.Description;
    }
}

public sealed class ReserveWindowViewModel : ZCViewBinder<ReserveWindowModel, ReserveWindow>
{
    /// <summary>
    /// Hint goes through ShowHint as one value, so the texts, the picture and the visibility of the
    /// cards change in one step.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.TopButtons),
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new ViewBinder<ReserveCardModel, ReserveCardView, ReserveCardViewModel>(Model.CardModels, View.Cards),
        new IntBinder(Model.CardScroll, View.Row.ShowCard),
        new ValueBinder<ReserveBuildingHint?>(Model.Hint, View.ShowHint),
        new ButtonBinder(View.ShowBuilding, Model.ShowBuilding),
    ];
}

public static class ReserveWindowControllerRegister
{
    public static void AddReserveWindowController(this ServicesSystem services) =>
        services.AddWindow<OpenReserveWindowMessage, ReserveWindow, ReserveWindowModel, ReserveWindowViewModel>(WindowPlace.InTurn);
}
