/*
 * Puts together the screen of a visit from the host's panel, the player's own counters and the
 * bottom bar, and shows it for as long as the visit lasts. VisitHUDSystem creates the view at the
 * first visit and reuses it, but makes a new model and binder for each city. Load activates and
 * binds them, and Unload hides the view and unbinds.
 */
namespace Ostrevia.Game;

/// <summary>Replaces the main screen in another player's city.</summary>
public sealed class GuestHUDModel(
    FriendInfo host,
    Func<FriendInfo, GuestPlayerModel> makePlayer,
    Func<FriendInfo, GuestBottomPanelModel> makeBottomPanel,
    CurrencyPanels panels,
    FriendsResourcePanelBuilder counters)
{
    public GuestPlayerModel Player { get; } = makePlayer(host);
    public GuestBottomPanelModel BottomPanel { get; } = makeBottomPanel(host);

    /// <summary>The counters of the player himself: banknotes, free visits and free gifts.</summary>
    public CurrencyPanelModel[] ResourcePanel { get; } = [panels.Hard(), counters.Visits(), counters.Gifts()];
}

public sealed class GuestHUDView : View
{
    const float Margin = HudLook.Margin;

    public readonly GuestPlayerView Player = new() { At = Corner.TopLeft, Position = new(Margin, -Margin) };
    /// <summary>
    /// Sits 6 lower than the host's panel on the left, which uses the plain margin.
    /// </summary>
    public readonly CounterStrip ResourcePanel = new(isOverCity: true) { At = Corner.TopRight, Position = new(-Margin, -Margin - 6) };
    public readonly GuestBottomPanelView BottomPanel = new() { At = Corner.Bottom, Position = new(0, Margin) };

    public GuestHUDView()
    {
        Name = "guest HUD";
        Inset = 0;
        Add(Player, ResourcePanel, BottomPanel);
    }
}

public sealed class GuestHUDViewModel : ZCViewBinder<GuestHUDModel, GuestHUDView>
{
    /// <summary>
    /// Each part brings its own binder, so VisitHUDSystem has a single binder to handle.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new GuestBottomPanelViewModel().Setup(Model.BottomPanel, View.BottomPanel),
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new GuestPlayerViewModel().Setup(Model.Player, View.Player),
    ];
}

/// <summary>Shows the screen of a visit while the player is in another player's city.</summary>
public sealed class VisitHUDSystem(Func<FriendInfo, GuestHUDModel> makeModel, IOverlayController overlay, IMainScreen hud) : IOnOtherProfileSystem
{
    /// <summary>
    /// Stays set after the first visit, whereas the binder exists only between Load and Unload.
    /// </summary>
    GuestHUDView? _view;
    IZCBinder? _binder;

    public int GetPriority() => VisitOrder.City;

    public Task Load(PlayerMapData city, ILoadingQueue loadingQueue)
    {
        _view ??= overlay.HUDParent.Add(new GuestHUDView());
        _view.Active = true;
        // The model is tied to one host from its constructor on, so it cannot be reused for the
        // next city. Unload has to run before another Load, or the earlier binder would be
        // overwritten while still bound.
        _binder = new GuestHUDViewModel().Setup(makeModel(city.Info), _view);
        _binder.Bind();
        hud.GuestPlace = _view.BottomPanel.HomeButton.LeftIconView;
        return Task.CompletedTask;
    }

    /// <summary>
    /// VisitMapSwitcher also unloads before the first visit, when view and binder are still null,
    /// and it may unload twice in a row. Hence the null checks.
    /// </summary>
    public Task Unload(ILoadingQueue loadingQueue)
    {
        hud.GuestPlace = null;
        _view?.Active = false;
        _binder?.Unbind();
        _binder = null;
        return Task.CompletedTask;
    }
}
