namespace Ostrevia.Game;

/// <summary>Shows the places of reserve hangar and reserve garage, and leads to the building that brings more.</summary>
public sealed class ReserveWindowModel : WindowModel, ISubscribing
{
    readonly ITransportReserveSystem _reserve;
    readonly ILocalizationService _texts;
    readonly ReserveCardsBuilder _builder;

    public ReserveWindowModel(
        OpenReserveWindowMessage request,
        ITransportReserveSystem reserve,
        CurrencyPanels panels,
        IRedirectSystem redirects,
        IDb db,
        ILocalizationService texts,
        IMessageService messages,
        ServicesSystem services)
    {
        _reserve = reserve;
        _texts = texts;
        _builder = services.New<ReserveCardsBuilder>((Action)CloseWindow);
        ResourcePanel = panels.Hard();

        Tabs.Add(texts.Localize("text_reserve_tab_aircraft"), () => Show(TransportType.Aircraft), Assets.Picture("IconsClean/Ico_Logo_Planes"));
        var trucks = Tabs.Add(texts.Localize("text_reserve_tab_trucks"), () => Show(TransportType.Truck), Assets.Picture("IconsClean/Ico_Logo_Trucks"));
        if (request.TransportType is not TransportType.Aircraft) Tabs.Select(trucks);

        ShowBuilding.Setup(() =>
        {
            CloseWindow();
            int firstLevelId = IsHangar ? GameConst.RESERVE_HANGAR_LEVEL_1_ID : GameConst.RESERVE_GARAGE_LEVEL_1_ID;
            if (reserve.IsReserveHangarBuild(Tab.Value) && NextLevel is { } next) redirects.BuildBuildingById(next);
            else messages.SendMessage(new ShowShopEntityMessage(db.GetEntitiesById(firstLevelId)!));
        });
    }

    public TabsModel Tabs { get; } = new();
    public ObservableValue<TransportType> Tab { get; } = new(TransportType.Aircraft);
    public CurrencyPanelModel ResourcePanel { get; }
    public ObservableCollection<ReserveCardModel> CardModels { get; } = new();

    /// <summary>Null when the building has its last level.</summary>
    public ObservableValue<ReserveBuildingHint?> Hint { get; } = new(null);

    public UIViewButtonReceiver ShowBuilding { get; } = new();

    bool IsHangar => Tab.Value is TransportType.Aircraft;
    Entity? NextLevel => _reserve.GetBuilding(Tab.Value)?.GetUpgrade();

    public void Subscribe()
    {
        _reserve.SlotUpdated += UpdateCards;
        UpdateCards();
    }

    public void Unsubscribe() => _reserve.SlotUpdated -= UpdateCards;

    void Show(TransportType type)
    {
        Tab.Value = type;
        UpdateCards();
    }

    void UpdateCards()
    {
        CardModels.Clear();
        foreach (var card in _builder.MakeCards(Tab.Value)) CardModels.Add(card);
        Hint.Value = MakeHint();
    }

    ReserveBuildingHint? MakeHint()
    {
        var picture = NextLevel?.GetPicture();
        if (!_reserve.IsReserveHangarBuild(Tab.Value))
        {
            return IsHangar
                ? new(picture, _texts.Localize("text_reserve_no_reserve_hangar"), _texts.Localize("text_reserve_no_reserve_hangar_desc"))
                : new(picture, _texts.Localize("text_reserve_no_reserve_garage"), _texts.Localize("text_reserve_no_reserve_garage_desc"));
        }

        if (NextLevel is null) return null;
        string fullness = $"{_reserve.GetPlayerSlots(Tab.Value).Count}/{_reserve.GetDbSlots(Tab.Value).Count}";
        return new(picture, _texts.Localize("text_reserve_increase_capacity"), $"{_texts.Localize("text_reserve_capacity")}: {fullness}");
    }
}

/// <summary>Asks for the reserve building, or for its next level.</summary>
public sealed record ReserveBuildingHint(Picture? Picture, string Title, string Description);

public sealed class ReserveWindow : WindowView
{
    public readonly PoolViewProvider<TabButton> TopButtons;
    public readonly CounterStrip ResourcePanel = new(isOverCity: true);
    public readonly CardRow Row = new(new Row { Spacing = 24 }, isOnSky: false) { Grow = 0, Height = ReserveCardView.CardHeight + 44 };
    public readonly PoolViewProvider<ReserveCardView> Cards;
    public readonly TextButton ShowBuilding = Buttons.Orange("btn_show_me", 64);

    readonly Image _building = new() { Size = new(88) };
    readonly Label _hintTitle = Labels.Heading();
    readonly Label _hintText = Labels.Second();
    readonly Row _hint;

    public ReserveWindow() : base(Frames.Popup("caption_reserve", 1560))
    {
        var tabs = new Row { Spacing = 14, Grow = 1, Align = Corner.Left };
        TopButtons = new(tabs, () => new TabButton());
        Cards = new(Row.Cards, () => new ReserveCardView());
        Row.Scroll.Overhang = new(14, 16, 36, 30);
        var texts = new Column(_hintTitle, _hintText) { Grow = 1, Stretch = true };
        _hint = new(_building, texts, ShowBuilding) { Surface = Backgrounds.Well(20), Padding = new(16, 8, 20, 8), Spacing = 20, Height = 104 };
        Body.Add(new Row(tabs, ResourcePanel), Row, _hint);
    }

    public void ShowHint(ReserveBuildingHint? hint)
    {
        _hint.Active = hint is not null;
        _building.ShowOrHide(hint?.Picture);
        _hintTitle.ShowOrHide(hint?.Title);
        _hintText.ShowOrHide(hint?.Description);
    }
}

public sealed class ReserveWindowViewModel : ZCViewBinder<ReserveWindowModel, ReserveWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ViewBinder<TabModel, TabButton, TabBinder>(Model.Tabs.All, View.TopButtons),
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new ViewBinder<ReserveCardModel, ReserveCardView, ReserveCardViewModel>(Model.CardModels, View.Cards),
        new ValueBinder<TransportType>(Model.Tab, _ => View.Row.ShowCard(0)),
        new ValueBinder<ReserveBuildingHint?>(Model.Hint, View.ShowHint),
        new ButtonBinder(View.ShowBuilding, Model.ShowBuilding),
    ];
}

public static class ReserveWindowControllerRegister
{
    public static void AddReserveWindowController(this ServicesSystem services) =>
        services.AddWindow<OpenReserveWindowMessage, ReserveWindow, ReserveWindowModel, ReserveWindowViewModel>(WindowPlace.InTurn);
}
