namespace Ostrevia.Game;

/// <summary>The state and the logic of one window, from the request to its end. The cross of the window leads to <see cref="Close"/>.</summary>
public abstract class WindowModel
{
    IWindowQueueController? _queue;
    IWindowViewData? _request;

    protected WindowModel() => CloseReceiver.Setup(Close);

    public UIViewButtonReceiver CloseReceiver { get; } = new();

    /// <summary>
    /// Called with true when the window has appeared, and with false when it begins to disappear. There may also be a call with false before
    /// the window appears.
    /// </summary>
    public BoolReceiver WindowVisibleReceiver { get; } = new();

    /// <summary>Whether the sides of the main screen slide away while this window is open.</summary>
    public virtual bool HideHUDElements => false;

    /// <summary>Whether the back key does nothing while this window is on top.</summary>
    public virtual bool IsBlockWindow => false;

    /// <summary>Called when the player presses the cross or the back key.</summary>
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
