namespace Ostrevia.Game;

/// <summary>The state and the logic of one window, from the request to its end. The cross of the window leads to <see cref="Close"/>.</summary>
public abstract class WindowModel
{
    IWindowQueueController? _queue;
    IWindowViewData? _request;

    protected WindowModel() => CloseReceiver.Setup(Close);

    public UIViewButtonReceiver CloseReceiver { get; } = new();

    /// <summary>
    /// Called with true when the window has appeared. There may be a call with false before that, but there is none when the window closes.
    /// </summary>
    public BoolReceiver WindowVisibleReceiver { get; } = new();

    /// <summary>
    /// Whether most of the main screen and the plates over the city are hidden while this window is open. The level and the counters stay.
    /// </summary>
    public virtual bool HideHUDElements => false;

    /// <summary>Whether the back key does nothing while this window is on top.</summary>
    public virtual bool IsBlockWindow => false;

    /// <summary>
    /// Asks the window to close. The player does this with the cross or the back key. The game does it, for example, when it leads him
    /// elsewhere.
    /// </summary>
    public virtual void Close() => CloseWindow();

    public virtual void CloseWindow()
    {
        if (_request is not null) _queue?.CloseWindow(_request);
    }

    /// <summary>Called when a window above covers the whole screen.</summary>
    public virtual void FullScreenHide() { }

    public virtual void FullScreenShow() { }

    internal void SetupDefault(IWindowQueueController queue, IWindowViewData request)
    {
        _queue = queue;
        _request = request;
    }
}
