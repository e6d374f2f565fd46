using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows the arrows of "show me". These arrows do not block the screen. They disappear at the first press, with the back key, or when another
/// window opens.
/// </summary>
public interface IRedirectsArrowService
{
    void ShowObject(ArrowType arrowType, Vector3 position);
    void ShowButton(ArrowType arrowType, View button);

    /// <summary>
    /// Points at an object from above as soon as the camera has arrived there. The arrow does not appear if the player has meanwhile pressed on
    /// the map, moved the view with the keys, or pressed the back key.
    /// </summary>
    void ShowObjectAfterTrace(ArrowType arrowType, KeyObject keyObject);

    void ShowPositionAfterTrace(Vector3 position);
    void Cancel();

    // Nothing in the game uses the method below.
    void ShowScreenPosition(ArrowType arrowType, Vector2 screenPosition);
}

public sealed class RedirectsArrowService : IRedirectsArrowService
{
    /// <summary>How long the arrow waits until a window has opened, in seconds.</summary>
    const float ButtonDelay = 0.5f;

    /// <summary>How long the arrow waits for the camera at most, in seconds. The thing to which the camera moves may have vanished.</summary>
    const float LongestTrace = 10;

    /// <summary>The highest place for the tip, as a share of the screen's height. Further up, the arrow would have no room to move.</summary>
    const float HighestTip = 0.78f;

    readonly IArrowService _arrow;
    readonly IArrowServiceUtils _utils;
    readonly IShieldManager _shields;
    readonly IWindowQueueController _windows;
    readonly Stage _stage;
    Action? _afterTrace;
    double _traceEndsAt;
    Motion? _beforeButton;
    WindowModel? _currentWindow;

    public RedirectsArrowService(
        IArrowService arrow,
        IArrowServiceUtils utils,
        IShieldManager shields,
        IVisitServiceProvider visits,
        ITraceableService tracing,
        IMessageService messages,
        IPlayerControl control,
        IWindowQueueController windows,
        GameState state,
        Stage stage)
    {
        _arrow = arrow;
        _utils = utils;
        _shields = shields;
        _windows = windows;
        _stage = stage;
        messages.AddListener<ShowArrowOnButtonMessage>(ShowButtonSoon);
        messages.AddListener<ShowArrowOnObjectAfterTraceMessage>(message => ShowObjectAfterTrace(message.ArrowType, message.KeyObject));
        messages.AddListener<CancelArrowMessage>(_ => Cancel());
        tracing.OnFocusOnObject += OnCameraArrived;
        tracing.OnFocusLost += () => _afterTrace = null;
        visits.OnVisitFriend += Cancel;

        control.OnCancel += CancelElsewhere;
        windows.OnWindowActivated += _ => CancelElsewhere();

        // A lesson that has taken over the screen waits for a tap on its arrow. So neither the back key nor a new window hides that arrow. The
        // back key may also have closed a window behind which the one with the arrow has waited.
        void CancelElsewhere()
        {
            var top = windows.TopWindow?.GetModel();
            if (!state.TutorialLeads && (top is null || top != _currentWindow)) Cancel();
        }
    }

    public void ShowScreenPosition(ArrowType arrowType, Vector2 screenPosition) => Point(arrowType, () => screenPosition);

    public void ShowObject(ArrowType arrowType, Vector3 position) => Point(arrowType, () => _utils.ConvertWorldPosToScreenPos(position));

    public void ShowButton(ArrowType arrowType, View button)
    {
        var side = _windows.TopWindow?.GetView() is { } window && _utils.FindPlace(button, Vector2.Zero) is { } place
            ? ArrowSide.Choose(arrowType, window, place)
            : new(arrowType, Depth: 0);
        Point(side.Type, () => _utils.FindButton(side.Type, button) is { } found ? side.Reach(found) : null);
    }

    public void ShowObjectAfterTrace(ArrowType arrowType, KeyObject keyObject) => AfterTrace(() =>
    {
        var bearer = _utils.GetShieldBearer(keyObject);
        if (bearer.MapObject is { } place) Point(arrowType, () => FindTop(bearer, place.GetShieldPosition()));
    });

    public void ShowPositionAfterTrace(Vector3 position) => AfterTrace(() => ShowObject(ArrowType.Down, position));

    public void Cancel()
    {
        _afterTrace = null;
        _currentWindow = null;
        _beforeButton?.Kill();
        _arrow.Hide();
    }

    void Point(ArrowType arrowType, Func<ArrowPlace?> where)
    {
        if (arrowType is not ArrowType.None) _arrow.ShowScreenWithoutBlockScreen(arrowType, where, _arrow.Hide);
    }

    /// <summary>
    /// Finds the upper edge of the object's plate, or its roof while it has no plate. Further up, the arrow would point at the house behind.
    /// When the camera is near, this place may lie too high on the screen or above it. The arrow then points at the wall below it.
    /// </summary>
    Vector2? FindTop(KeyObject bearer, Vector3 roof)
    {
        if (_utils.ConvertWorldPosToScreenPos(roof) is not { } tip) return null;
        if (_utils.ConvertWorldPosToScreenPos(roof with { Y = 0 }) is not { } ground) return null;
        float top = _shields.GetShield(bearer).Select(plate => plate.ScreenBounds.Max.Y).Append(tip.Y).Max();
        float highest = Math.Max(ground.Y, _utils.ConvertViewportToScreen(new(0, HighestTip)).Y);
        return top <= highest ? tip with { Y = top } : ground with { Y = highest };
    }

    void ShowButtonSoon(ShowArrowOnButtonMessage message)
    {
        _currentWindow = message.WindowModel;
        _beforeButton?.Kill();
        _beforeButton = _stage.Tweens.Call(ButtonDelay, () =>
        {
            if (message.RectTransformProvider.View is { } button) ShowButton(message.ArrowType, button);
            else if (!message.RectTransformProvider.WasBound) Log.Error("[RedirectsArrowService::ReceiveMessage] Can't show arrow");
        });
    }

    void AfterTrace(Action show)
    {
        _afterTrace = show;
        _traceEndsAt = _stage.Now + LongestTrace;
    }

    void OnCameraArrived()
    {
        var show = _afterTrace;
        _afterTrace = null;
        if (_stage.Now <= _traceEndsAt) show?.Invoke();
    }
}

public static class RedirectsArrowServiceRegister
{
    public static void AddRedirectsArrowService(this ServicesSystem services) => services.Add<IRedirectsArrowService, RedirectsArrowService>();
}
