namespace Ostrevia.Game;

/// <summary>The services that every event's window needs.</summary>
public sealed record EventWindowServices(
    IEventsService Events,
    IBattlePassService Passes,
    IIndicatorUISystem Indicators,
    CurrencyPanels Panels,
    ILocalizationService Texts,
    IMessageService Messages,
    IWindowQueueController Windows);

/// <summary>
/// The base of the windows of running events. It shows the name, the remaining time, counters and tabs, and has the contents of the tabs for
/// the explanation and the pass. The constructor of a derived class adds all tabs and counters, and then selects a tab. The window closes when
/// the event ends.
/// </summary>
public abstract class TabbedEventWindowModel : WindowModel, ISubscribing, IAnalyticStartEventWindowProvider, ISettlesNotifications
{
    readonly EventWindowServices _services;
    readonly Dictionary<EventWindowTab, TabModel> _tabs = [];
    readonly ValueBinder<int> _timeLeft;
    Action? _showPlus;

    protected TabbedEventWindowModel(IGameEvent gameEvent, EventLook look, EventWindowServices services)
    {
        _services = services;
        _timeLeft = new(gameEvent.LeftTime, seconds => Timer.Value = services.Texts.LocalizeTime(seconds));
        GameEvent = gameEvent;
        Look = look;
        Caption = gameEvent.EventEntity.LocalizeName(services.Texts);
        Title = look.TitleKey is null ? Caption : services.Texts.Localize(look.TitleKey);
        BattlePass = services.Passes.GetBattlePass(gameEvent.EventEntity.Id);
        if (BattlePass is not null) BattlePassTab = new(BattlePass, look, services.Texts, services.Messages);
        else Log.Warning($"battle pass is null {gameEvent.EventEntity.Id}");
    }

    public IGameEvent GameEvent { get; }
    public EventLook Look { get; }

    /// <summary>The name of the event.</summary>
    public string Caption { get; }

    /// <summary>The text beside the remaining time: the kind of event, or its name again.</summary>
    public string Title { get; }

    public ObservableString Timer { get; } = new();

    /// <summary>The counters from left to right.</summary>
    public ObservableCollection<CurrencyPanelModel> Counters { get; } = new();

    public ObservableCollection<TabModel> TabButtons { get; } = new();
    public ObservableValue<EventWindowTab?> SelectedTab { get; } = new(null);
    public IBattlePass? BattlePass { get; }

    /// <summary>The contents of the tab that explains the event. Null in a window without this tab.</summary>
    public EventAboutTabModel? AboutTab { get; private set; }

    /// <summary>The contents of the tab for the pass. Null for an event without a pass.</summary>
    public EventBattlePassTabModel? BattlePassTab { get; }

    public string EventId => $"{GameEvent.EventEntity.Id}";
    public bool FirstShow { get; private set; }

    /// <summary>Whether the window is shown: between <see cref="Subscribe"/> and <see cref="Unsubscribe"/>.</summary>
    protected bool IsShown { get; private set; }

    public void SetFirstShow(bool firstShow) => FirstShow = firstShow;

    /// <summary>Selects a tab. Nothing changes when the window does not have this tab.</summary>
    /// <param name="reward">the reward at which the tab of the pass points; other tabs ignore it</param>
    public void SelectTab(EventWindowTab tab, Entity? reward = null)
    {
        if (!_tabs.ContainsKey(tab)) return;
        bool isNew = SelectedTab.Value != tab;
        foreach (var (other, button) in _tabs) button.IsSelected.Value = other == tab;
        SelectedTab.Value = tab;
        _showPlus?.Invoke();
        if (tab is EventWindowTab.BattlePass)
        {
            BattlePassTab?.UpdateScroll();
            if (reward is not null) BattlePassTab?.ShowItem(reward);
        }

        if (isNew && IsShown) OnTabShown(tab);
    }

    public virtual bool Settles(INotificationProvider notification) => notification switch
    {
        EventNotification news => news.Event == GameEvent,
        BattlePassNotification news => news.BattlePass == BattlePass && SelectedTab.Value is EventWindowTab.BattlePass,
        _ => false,
    };

    public virtual void Subscribe()
    {
        IsShown = true;
        _timeLeft.Bind();
        _services.Events.OnEventsChange += CloseIfOver;
        if (GameEvent.IsFinished) CloseWindow(); // the event has ended while the window waited for its turn
        else if (SelectedTab.Value is { } tab) OnTabShown(tab);
    }

    public virtual void Unsubscribe()
    {
        IsShown = false;
        _timeLeft.Unbind();
        _services.Events.OnEventsChange -= CloseIfOver;
    }

    /// <summary>Adds a tab. Tabs stand in the order in which they are added, and the first one is selected.</summary>
    /// <param name="badge">the event's badge that the button of the tab shows</param>
    protected void AddTab(EventWindowTab tab, string captionKey, GameEventIndicatorChainTag? badge = null)
    {
        var button = new TabModel
        {
            Text = { Value = _services.Texts.Localize(captionKey) },
            Icon = { Value = Assets.Picture(IconOf(tab)) },
            Colours = Look.TabColours,
            Indicator = badge is { } tag ? _services.Indicators.GetModel(IndicatorID.ForGameEvent(GameEvent.EventEntity, tag)) : null,
        };
        button.Button.Setup(() => SelectTab(tab));
        _tabs.Add(tab, button);
        TabButtons.Add(button);
        if (tab is EventWindowTab.About) AboutTab = EventAboutTabModel.Of(GameEvent.EventEntity, _services.Texts);
        if (SelectedTab.Value is null) SelectTab(tab);
    }

    /// <summary>Adds a counter for the tokens of the pass. Nothing happens for an event without a pass.</summary>
    /// <param name="plusLeadsTo">the tab that the plus selects, so there is no plus while it is open; null for a counter without a plus</param>
    /// <param name="isAnimated">whether tokens fly to the counter, and are counted when they arrive</param>
    protected void AddTokenCounter(EventWindowTab? plusLeadsTo = null, bool isAnimated = false)
    {
        if (BattlePass is null) return;
        int token = BattlePass.TokenEntity.Id;
        Action? onPlus = plusLeadsTo is { } tab ? () => SelectTab(tab) : null;
        var counter = isAnimated ? _services.Panels.Animated(token, onPlus) : _services.Panels.Of(token, onPlus);
        Counters.Add(counter);
        _showPlus = () => counter.IsPlusShown.Value = SelectedTab.Value != plusLeadsTo;
        _showPlus();
    }

    /// <summary>Called when the player sees a tab, because the window has opened there or because he has selected it.</summary>
    protected virtual void OnTabShown(EventWindowTab tab) { }

    static string IconOf(EventWindowTab tab) => $"event_tab_{tab}".ToLowerInvariant();

    void CloseIfOver()
    {
        if (!GameEvent.IsFinished) return;
        CloseWindow();

        // The window with the last rewards says the same, and a toast would lie over its button.
        if (_services.Windows.GetWindowModel<BattlePassRewardWindowModel>(window => window.IsFinal) is not null) return;
        _services.Messages.SendMessage(new ToastMessage(_services.Texts.LocalizeFormat("text_event_over", Caption)));
    }
}

/// <summary>The view of an event's window. Each of its pages has at least 1720 x 780 points, and a sky as its background.</summary>
public abstract class TabbedEventWindow : WindowView
{
    const float SheetWidth = 1800, SheetPageHeight = 780;

    public readonly CounterStrip Counters;
    public readonly Label Kind = new("", new(22, TextWeight.Black) { Colour = Palette.SecondOnDark, Wraps = false });
    public readonly Label Timer = new("", new(26, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    public readonly PoolViewProvider<TabButton> TabButtons;
    public readonly EventAboutTabView AboutTab = new();
    public readonly EventBattlePassTabView BattlePassTab = new();

    readonly View _pageRoom = new() { Grow = 1, MinSize = new(0, SheetPageHeight) };
    readonly View _sheetSky = new() { Inset = 6 };
    readonly Dictionary<EventWindowTab, View> _pages = [];

    /// <param name="isFullScreen">whether the window fills the screen; otherwise it is a large sheet above the city</param>
    protected TabbedEventWindow(bool isFullScreen) : this(isFullScreen, new CounterStrip(isOverCity: !isFullScreen)) { }

    TabbedEventWindow(bool isFullScreen, CounterStrip counters)
        : base(isFullScreen ? Frames.FullScreen(counters: counters) : Frames.Popup(width: SheetWidth))
    {
        Counters = counters;
        var tabs = new Row { Spacing = 14, Grow = 1 };
        TabButtons = new(tabs, () => new());
        var clock = new Image(Assets.Picture("symbol_time")) { Size = new(28), Tint = Palette.Amber };
        var time = new Row(Kind, clock, Timer) { Surface = Backgrounds.Plate(Backgrounds.Pill), Height = 52, Padding = new(24, 0), Spacing = 12 };
        var head = new Row(tabs, time) { Spacing = 32 };
        if (!isFullScreen)
        {
            head.Add(counters);
            Body.Padding = new(40, 60, 40, 36);
            Body.Add(_sheetSky);
        }

        Body.Add(head, _pageRoom);
        AddPage(EventWindowTab.About, AboutTab);
        AddPage(EventWindowTab.BattlePass, BattlePassTab);
    }

    public void Show(TabbedEventWindowModel window)
    {
        Title.Text = window.Caption;
        Kind.Text = window.Title;
        (Ground ?? _sheetSky).Surface = window.Look.Sky;
    }

    public void ShowPage(EventWindowTab? tab)
    {
        foreach (var (other, page) in _pages) page.Active = other == tab;
    }

    /// <summary>Adds a page, which fills all the room below the tabs. If the tab already has a page, the new page replaces it.</summary>
    protected void AddPage(EventWindowTab tab, View page)
    {
        _pages.GetValueOrDefault(tab)?.Active = false;
        _pages[tab] = page;
        page.Inset = 0;
        _pageRoom.Add(page);
    }
}

public class TabbedEventWindowViewModel<TModel, TView> : ZCViewBinder<TModel, TView>
    where TModel : TabbedEventWindowModel
    where TView : TabbedEventWindow
{
    protected sealed override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        List<IZCBinder> binders =
        [
            new StringBinder(Model.Timer, View.Timer),
            View.Counters.BinderOf(Model.Counters),
            new ViewBinder<TabModel, TabButton, TabBinder>(Model.TabButtons, View.TabButtons),
            new ValueBinder<EventWindowTab?>(Model.SelectedTab, ShowPage),
        ];
        if (Model.AboutTab is { } about) View.AboutTab.Show(about);
        if (Model.BattlePassTab is { } pass) binders.Add(new EventBattlePassTabViewModel().Setup(pass, View.BattlePassTab));
        return [.. binders, .. CreatePageBinders()];
    }

    /// <summary>Returns the binders for the pages that the derived window has added.</summary>
    protected virtual IReadOnlyList<IZCBinder> CreatePageBinders() => [];

    void ShowPage(EventWindowTab? tab) => View.ShowPage(tab is EventWindowTab.BattlePass && Model.BattlePassTab is null ? null : tab);
}

public static class EventWindowServicesRegister
{
    public static void AddEventWindowServices(this ServicesSystem services) => services.Add(services.New<EventWindowServices>());
}
