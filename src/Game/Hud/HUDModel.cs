/*
 * Builds the models behind the main screen and ties them to its views. HUDModel makes one model
 * per widget, passes the player's level on to those that depend on it, and lets the radar button
 * open the tracking panel. HUDViewModel then pairs the widget models with their views and adds
 * binders that slide parts of the screen in and out. Those binders follow the observables of
 * Animations and the active state of the tracking panel, so a change there reaches the view
 * without a call from outside.
 */
namespace Ostrevia.Game;

/// <summary>The models of all parts of the main screen. They are created once, when the game data and the city have loaded.</summary>
public sealed class HUDModel
{
    public HUDModel(ServicesSystem services)
    {
        PlayerLevelWidget = services.New<PlayerLevelWidgetModel>();
        // Both star counters share one model class, and only the id passed here tells flights from
        // cargo. The offer widgets are told apart in the same way, by the icon positions they are
        // given.
        MasteringWidget = services.New<MasteringWidgetModel>(GameConst.FLIGHTS_BATTLE_PASS);
        MasteringCargoWidget = services.New<MasteringWidgetModel>(GameConst.CARGO_BATTLE_PASS);
        EventWidget = services.New<OffersWidgetModel>(new[] { IconPositionType.Event });
        QuestsWidget = services.New<QuestsWidgetModel>();
        OrdersWidget = services.New<OrdersWidgetModel>();
        BuffsWidget = services.New<BuffsWidgetModel>();
        ResourcesWidget = services.New<ResourcesWidgetModel>();
        SimpleOfferWidget = services.New<OffersWidgetModel>(new[] { IconPositionType.SpecialOffer, IconPositionType.OfferCarousel });
        MenuWidget = services.New<MenuWidgetModel>();
        SoundWidget = services.New<SoundWidgetModel>();
        RadarWidget = services.New<RadarWidgetModel>();
        TrackingPanel = services.New<UiViewTransportTrackingPanelContainerModel>();
        // This model has no widget of its own. Its observables drive the slides of several views,
        // which HUDViewModel connects.
        Animations = services.New<HudAnimationsControllerUIModel>();
        // This must come after RadarWidget is assigned. The handler reads TrackingPanel only when
        // the button is tapped, and by then the constructor has finished.
        RadarWidget.RadarButtonReceiver.Setup(OnRadarButtonClick);
    }

    public PlayerLevelWidgetModel PlayerLevelWidget { get; }
    public MasteringWidgetModel MasteringWidget { get; }
    public MasteringWidgetModel MasteringCargoWidget { get; }
    public OffersWidgetModel EventWidget { get; }
    public QuestsWidgetModel QuestsWidget { get; }
    public OrdersWidgetModel OrdersWidget { get; }
    public BuffsWidgetModel BuffsWidget { get; }
    public ResourcesWidgetModel ResourcesWidget { get; }
    public OffersWidgetModel SimpleOfferWidget { get; }
    public MenuWidgetModel MenuWidget { get; }
    public SoundWidgetModel SoundWidget { get; }
    public RadarWidgetModel RadarWidget { get; }
    public UiViewTransportTrackingPanelContainerModel TrackingPanel { get; }
    public HudAnimationsControllerUIModel Animations { get; }

    public void SetLevel(int level)
    {
        PlayerLevelWidget.SetLevel(level);
        // The comparison includes the limit itself, so the cargo stars are allowed from exactly
        // that level on. The flight stars get no rule here, because the tutorial controller sets
        // their IsAllowed.
        MasteringCargoWidget.IsAllowed = level >= GameConst.TRUCK_APPROPRITE_LEVEL;
        ResourcesWidget.Passengers.SetLevel(level);
        MenuWidget.SetLevel(level);
        TrackingPanel.SetLevel(level);
    }

    /// <summary>
    /// Clears the radar's badge before the panel opens. Once the panel's IsActive turns true,
    /// SlideQuests moves the quests out of its way.
    /// </summary>
    void OnRadarButtonClick()
    {
        RadarWidget.RadarIndicator.Acknowledge();
        TrackingPanel.ShowPanel();
    }
}

/// <summary>
/// Setup has to come before Bind, since CreateBinders reads both Model and View.
/// </summary>
public sealed class HUDViewModel : ZCViewBinder<HUDModel, HUDView>
{
    /// <summary>
    /// Elements appears twice because the offers follow it alone, while the quests also depend on
    /// the tracking panel. The two quest binders therefore ignore the value they receive and let
    /// SlideQuests read both sources again. With Elements true and the panel active, for example,
    /// the quests stay away whichever of the two changed last.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new PlayerLevelWidgetViewModel().Setup(Model.PlayerLevelWidget, View.PlayerLevelWidget),
        new MasteringWidgetViewModel().Setup(Model.MasteringWidget, View.MasteringWidget),
        new MasteringWidgetViewModel().Setup(Model.MasteringCargoWidget, View.MasteringCargoWidget),
        new EventWidgetViewModel().Setup(Model.EventWidget, View.EventWidget),
        new QuestsWidgetViewModel().Setup(Model.QuestsWidget, View.QuestsWidget),
        new OrdersWidgetViewModel().Setup(Model.OrdersWidget, View.OrdersWidget),
        new BuffsWidgetViewModel().Setup(Model.BuffsWidget, View.BuffsWidget),
        new ResourcesWidgetViewModel().Setup(Model.ResourcesWidget, View.ResourcesWidget),
        new OfferSimpleWidgetViewModel().Setup(Model.SimpleOfferWidget, View.SimpleOfferWidget),
        new MenuWidgetViewModel().Setup(Model.MenuWidget, View.MenuWidget),
        new SoundWidgetViewModel().Setup(Model.SoundWidget, View.SoundWidget),
        new RadarWidgetViewModel().Setup(Model.RadarWidget, View.RadarWidget),
        new UiViewTransportTrackingPanelContainerViewModel().Setup(Model.TrackingPanel, View.TrackingPanel),
        new ObservableBinder<bool>(Model.Animations.Elements, View.SlideElements),
        new ObservableBinder<bool>(Model.Animations.Radar, View.RadarWidget.Slide),
        new ObservableBinder<bool>(Model.Animations.SettingPanel, View.MenuWidget.Slide),
        new ObservableBinder<bool>(Model.Animations.Elements, _ => SlideQuests()),
        new ObservableBinder<bool>(Model.TrackingPanel.IsActive, _ => SlideQuests()),
    ];

    /// <summary>Shows the quests and the two buttons beside them only while neither a window nor the tracking panel needs their room.</summary>
    void SlideQuests() => View.SlideQuests(Model.Animations.Elements.Value && !Model.TrackingPanel.IsActive.Value);
}
