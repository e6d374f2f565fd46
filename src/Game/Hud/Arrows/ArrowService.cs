using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows the hint arrow, of which there is only one. Unless a method says otherwise, the arrow blocks the screen: a tap on the target calls
/// back, and every other tap counts as a miss. The arrow stays until <see cref="Hide"/> is called. Call <see cref="Hide"/> also before the
/// arrow points at something else. All two-dimensional places and sizes are in points of the interface.
/// </summary>
public interface IArrowService
{
    bool IsArrowActive { get; }

    /// <summary>The place at which the arrow points. Null while no arrow is visible.</summary>
    Vector2? Tip { get; }

    /// <summary>
    /// Moves the area for the expected tap away from the place at which the arrow points. The offset is valid until the arrow is hidden.
    /// </summary>
    void SetTargetButtonOffset(Vector2 offset);

    /// <summary>Sets the size of the area for the expected tap. It is valid until the arrow is hidden.</summary>
    void SetTargetButtonSize(Vector2 size);

    /// <summary>
    /// Points at a place that may change, without blocking the screen. Calls back each time the player presses anywhere. The function for the
    /// place is called in each frame. While it returns null, no arrow is drawn.
    /// </summary>
    void ShowScreenWithoutBlockScreen(ArrowType arrowType, Func<ArrowPlace?> screenPosition, Action? callback);

    /// <summary>Points at a view or at a node of the world, and follows it.</summary>
    void ShowTarget(ArrowType arrowType, Node target, Vector2 offset, Action? callback);

    /// <summary>Points at a place in the world, and follows it.</summary>
    void ShowByProvider(ArrowType arrowType, Func<Vector3> positionProvider, Vector2 offset, Action? callback);

    /// <summary>Points at a fixed place in the world, wherever the camera moves.</summary>
    void ShowObject(ArrowType arrowType, Vector3 position, Action? callback);

    /// <summary>Points at the plate above a place in the world.</summary>
    void ShowShield(ArrowType arrowType, Vector3 position, Action? callback);

    void ShowButton(ArrowType arrowType, View button, Action? callback);

    /// <summary>Adds a callback for taps beside the target. It is valid until the arrow is hidden.</summary>
    void HandleMissClick(Action onMissClick);

    /// <summary>Hides the arrow and forgets all callbacks.</summary>
    void Hide();

    // Nothing in the game uses the members below.
    void ShowScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);

    /// <summary>Points at a place without blocking the screen. Calls back when the player presses anywhere.</summary>
    void ShowScreenWithoutBlockScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);
}

public sealed class ArrowService : IArrowService
{
    static readonly Vector3 ShieldOffset = new(0, 5, 0);

    readonly IArrowServiceUtils _utils;
    readonly ArrowController _controller;
    Action? _callback, _onMissClick, _onPointerClick;

    public ArrowService(RootCanvas root, IOverlayController overlay, IArrowServiceUtils utils)
    {
        _utils = utils;
        _controller = overlay.TutorialParent.Add(new ArrowController(root));
        _controller.Buttons.Target.Clicked += () => _callback?.Invoke();
        _controller.Buttons.Miss.Clicked += () => _onMissClick.CallEach();
        _controller.OnPointerClickedEvent += () => _onPointerClick?.Invoke();
    }

    public bool IsArrowActive => _controller.Active;
    public Vector2? Tip => _controller.Tip;

    public void SetTargetButtonOffset(Vector2 offset) => _controller.TargetButtonOffset = offset;

    public void SetTargetButtonSize(Vector2 size) => _controller.Buttons.Target.Size = size;

    public void ShowScreenWithoutBlockScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback) =>
        ShowScreenWithoutBlockScreen(arrowType, () => screenPosition, callback);

    public void ShowScreenWithoutBlockScreen(ArrowType arrowType, Func<ArrowPlace?> screenPosition, Action? callback)
    {
        _onPointerClick = callback;
        _controller.ShowArrow(arrowType, screenPosition, showButtons: false);
    }

    public void ShowScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback) => Force(arrowType, () => screenPosition, callback);

    public void ShowTarget(ArrowType arrowType, Node target, Vector2 offset, Action? callback)
    {
        ArrowPlace? last = null;
        Force(arrowType, () => last = target.Exists ? _utils.FindPlace(target, offset) : last, callback);
    }

    public void ShowByProvider(ArrowType arrowType, Func<Vector3> positionProvider, Vector2 offset, Action? callback) =>
        Force(arrowType, () => _utils.ConvertWorldPosToScreenPos(positionProvider()) + offset, callback);

    public void ShowObject(ArrowType arrowType, Vector3 position, Action? callback) => ShowByProvider(arrowType, () => position, Vector2.Zero, callback);

    public void ShowShield(ArrowType arrowType, Vector3 position, Action? callback) => ShowObject(arrowType, position + ShieldOffset, callback);

    public void ShowButton(ArrowType arrowType, View button, Action? callback) =>
        ShowTarget(arrowType, button, _utils.GetButtonOffset(arrowType, button), callback);

    public void HandleMissClick(Action onMissClick) => _onMissClick += onMissClick;

    public void Hide()
    {
        _controller.Hide();
        _callback = null;
        _onMissClick = null;
        _onPointerClick = null;
    }

    /// <summary>
    /// Shows an arrow that blocks the screen. An earlier arrow may have left a callback for a press anywhere on the screen. That callback is
    /// forgotten first, since it would hide the new arrow at the first press.
    /// </summary>
    void Force(ArrowType arrowType, Func<ArrowPlace?> where, Action? callback)
    {
        _callback = callback;
        _onPointerClick = null;
        _controller.ShowArrow(arrowType, where, showButtons: true);
    }
}

public static class ArrowServiceRegister
{
    public static void AddArrowService(this ServicesSystem services)
    {
        services.Add<IArrowServiceUtils, ArrowServiceUtils>();
        services.Add<IArrowService, ArrowService>();
        services.Get<IOfferPopupWindowLockerContainer>().Add(services.New<ArrowOfferPopupWindowLocker>());
    }
}
