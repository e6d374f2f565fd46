using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The one hint arrow. Unless a method says otherwise it blocks the screen: a tap on the target calls back, and every other tap is a
/// miss. It stays until <see cref="Hide"/>, which callers also call before they point at something else. Screen positions, offsets and
/// sizes are in layout points.
/// </summary>
public interface IArrowService
{
    bool IsArrowActive { get; }

    /// <summary>From the arrow to the area that takes the expected tap, until the arrow is hidden.</summary>
    void SetTargetButtonOffset(Vector2 offset);

    /// <summary>Of the area that takes the expected tap, until the arrow is hidden.</summary>
    void SetTargetButtonSize(Vector2 size);

    /// <summary>Only points, and calls back on a press anywhere.</summary>
    void ShowScreenWithoutBlockScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);

    /// <summary>The same for a place that is asked for in each frame. No arrow is drawn while there is none.</summary>
    void ShowScreenWithoutBlockScreen(ArrowType arrowType, Func<ArrowPlace?> screenPosition, Action? callback);

    void ShowScreen(ArrowType arrowType, Vector2 screenPosition, Action? callback);

    /// <summary>Follows a view, or a node of the world.</summary>
    void ShowTarget(ArrowType arrowType, Node target, Vector2 offset, Action? callback);

    /// <summary>Follows a position in the world.</summary>
    void ShowByProvider(ArrowType arrowType, Func<Vector3> positionProvider, Vector2 offset, Action? callback);

    /// <summary>Points at a position in the world, wherever the camera goes.</summary>
    void ShowObject(ArrowType arrowType, Vector3 position, Action? callback);

    /// <summary>Points at the plate that floats above a position in the world.</summary>
    void ShowShield(ArrowType arrowType, Vector3 position, Action? callback);

    void ShowButton(ArrowType arrowType, View button, Action? callback);

    /// <summary>Adds to what a missed tap does, until the arrow is hidden.</summary>
    void HandleMissClick(Action onMissClick);

    /// <summary>Also forgets all callbacks.</summary>
    void Hide();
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

    /// <summary>The callback of an arrow that only pointed would hide this one at the first press, and with it its buttons.</summary>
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
