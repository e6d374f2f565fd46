namespace Ostrevia.Game;

/// <summary>State and logic of one window, from the request to its end. The window's cross ends in <see cref="CloseWindow"/>.</summary>
public abstract class WindowModel
{
    IWindowQueueController? _queue;
    IWindowViewData? _request;

    protected WindowModel() => CloseReceiver.Setup(Close);

    public UIViewButtonReceiver CloseReceiver { get; } = new();

    /// <summary>Told true when the window has come.</summary>
    public BoolReceiver WindowVisibleReceiver { get; } = new();

    /// <summary>While this window is on top, the sides of the main screen slide away.</summary>
    public virtual bool HideHUDElements => false;

    /// <summary>While this window is on top, the back key does nothing.</summary>
    public virtual bool IsBlockWindow => false;

    /// <summary>What the cross and the back key do.</summary>
    public virtual void Close() => CloseWindow();

    public virtual void CloseWindow()
    {
        if (_request is not null) _queue?.CloseWindow(_request);
    }

    /// <summary>A window above covers the whole screen.</summary>
    public virtual void FullScreenHide() { }

    public virtual void FullScreenShow() { }

    internal void SetupDefault(IWindowQueueController queue, IWindowViewData request)
    {
        _queue = queue;
        _request = request;
    }
}
