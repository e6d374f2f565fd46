namespace Ostrevia.Game;

/// <summary>
/// The drawing order of all parts of the interface, from back to front. Windows lie between the two layers of rewards, and each new window lies
/// a little above the last one. Two kinds of windows lie above <see cref="Tutorial"/> instead: the guide's dialogs and the window of a sponsor.
/// </summary>
public static class LayerOrder
{
    public const int Shields = -30, CityLocker = -25, Hud = -20, WorldDrop = -10, Windows = 0, WindowsDrop = 250;
    public const int Tutorial = 300, Dialog = 301, Arrow = 303, MuteButton = 304, Notifications = 400, DebugInfo = 500, InputLocker = 600, BlackFade = 700;
}

/// <summary>The layers of the interface.</summary>
public interface IOverlayController
{
    /// <summary>The layer for plates and speech bubbles over the city.</summary>
    Canvas ShieldsParent { get; }

    /// <summary>
    /// The layer of the main screen. Hide this layer, and that of the plates, with <see cref="Canvas.HideFor"/>, since other parts of the game
    /// may hide the same layer at the same time.
    /// </summary>
    Canvas HUDParent { get; }

    /// <summary>The layer for rewards that fly out of the city.</summary>
    Canvas WorldDropParent { get; }

    Canvas WindowsParent { get; }

    /// <summary>The layer for rewards that fly out of windows, and for words that rise on the screen.</summary>
    Canvas WindowsDropParent { get; }

    /// <summary>The layer for arrows, for what lessons show above the windows, and for the wait screen.</summary>
    Canvas TutorialParent { get; }

    Canvas NotificationParent { get; }
    Canvas DebugInfoParent { get; }

    /// <summary>Stops every tap, or lets taps through again. Taps are stopped while a window appears.</summary>
    void BlockInput(bool value);

    /// <summary>
    /// Stops taps on the city and its plates, or lets them through again. They are stopped while a window disappears. The main screen, the other
    /// windows and drags of the map work meanwhile.
    /// </summary>
    void BlockCity(bool value);

    /// <summary>
    /// Ignores the second click of a double click whose first click has just closed something. The second click is not meant for what appears
    /// behind the closed thing.
    /// </summary>
    void TakeSecondClick();

    /// <summary>
    /// Ignores all clicks for a moment when something has appeared by itself. The player may still want to click on what lay there before.
    /// </summary>
    void TakeLateClick();

    /// <summary>Tells whether the back key has to wait: true while all taps are stopped, or those on the city.</summary>
    event Action<bool> OnInputBlocked;

    // Nothing in the game uses the member below.

    /// <summary>Hides all layers and stops every tap, or shows the layers again.</summary>
    void Block(bool value);
}

public sealed class OverlayController : IOverlayController
{
    const float DoubleClickSeconds = 0.3f, DoubleClickSize = 2 * Pointer.DragDistance;

    /// <summary>How long the player needs to see something new and to hold back a click, in seconds.</summary>
    const float SurpriseSeconds = 0.35f;

    readonly RootCanvas _root;
    readonly View _layers;
    readonly Canvas _locker, _cityLocker, _lateClick, _secondClick;
    Motion? _forgetting, _surprise;
    bool _isBlocked;
    bool _inputIsBlocked;

    public OverlayController(RootCanvas root, ILocalizationService texts)
    {
        _root = root;
        _layers = root.Add(new TranslatedView(texts) { Name = "overlay", Inset = 0 });
        ShieldsParent = AddLayer("shields", LayerOrder.Shields);
        _cityLocker = AddLayer("city locker", LayerOrder.CityLocker);
        (_cityLocker.Solid, _cityLocker.Covers, _cityLocker.Active) = (true, Covering.Taps, false);
        HUDParent = AddLayer("hud", LayerOrder.Hud);
        WorldDropParent = AddLayer("world drops", LayerOrder.WorldDrop);
        WindowsParent = AddLayer("windows", LayerOrder.Windows);
        WindowsDropParent = AddLayer("window drops", LayerOrder.WindowsDrop);
        TutorialParent = AddLayer("tutorial", LayerOrder.Tutorial);
        NotificationParent = AddLayer("notifications", LayerOrder.Notifications);
        DebugInfoParent = AddLayer("debug", LayerOrder.DebugInfo);
        _locker = root.Add(new Canvas { Name = "input locker", Inset = 0, Order = LayerOrder.InputLocker, Solid = true, Active = false });
        _lateClick = root.Add(new Canvas { Name = "late click", Inset = 0, Order = LayerOrder.InputLocker, Solid = true, Active = false });
        _secondClick = root.Add(new Canvas
        {
            Name = "second click", At = Corner.BottomLeft, Size = new(DoubleClickSize), Order = LayerOrder.InputLocker, Solid = true, Active = false,
        });
    }

    public Canvas ShieldsParent { get; }
    public Canvas HUDParent { get; }
    public Canvas WorldDropParent { get; }
    public Canvas WindowsParent { get; }
    public Canvas WindowsDropParent { get; }
    public Canvas TutorialParent { get; }
    public Canvas NotificationParent { get; }
    public Canvas DebugInfoParent { get; }

    public event Action<bool>? OnInputBlocked;

    public void Block(bool value)
    {
        _isBlocked = value;
        _layers.Opacity = value ? 0 : 1;
        _locker.Active = _isBlocked || _inputIsBlocked;
    }

    public void BlockInput(bool value)
    {
        _inputIsBlocked = value;
        _locker.Active = _isBlocked || _inputIsBlocked;
        TellBackKey();
    }

    public void BlockCity(bool value)
    {
        _cityLocker.Active = value;
        TellBackKey();
    }

    public void TakeSecondClick()
    {
        if (!_root.Pointer.IsClicking) return;
        _secondClick.Position = _root.Pointer.PressedAt - _secondClick.Size / 2;
        _secondClick.Active = true;
        _forgetting?.Kill();
        _forgetting = _root.Stage!.Tweens.Call(DoubleClickSeconds, () => _secondClick.Active = false);
    }

    public void TakeLateClick()
    {
        if (_root.Pointer.IsClicking) return;
        _lateClick.Active = true;
        _surprise?.Kill();
        _surprise = _root.Stage!.Tweens.Call(SurpriseSeconds, () => _lateClick.Active = false);
    }

    void TellBackKey() => OnInputBlocked.CallEach(_inputIsBlocked || _cityLocker.Active);

    Canvas AddLayer(string name, int order) => _layers.Add(new Canvas { Name = name, Inset = 0, Order = order });
}

public static class OverlayControllerRegister
{
    public static void AddOverlayController(this ServicesSystem services) =>
        services.Add<IOverlayController, OverlayController>();
}
