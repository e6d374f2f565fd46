using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Darkens the screen except for a hole over the target. A tap on the hole calls back. The dark part does not stop taps: during a lesson,
/// <see cref="IScreenBlockSystem"/> does that. Places and sizes are in points of the interface.
/// </summary>
public interface IBlackoutService
{
    void ShowScreen(Vector2 screenPosition, Action? onClick);

    /// <summary>Shows the hole over a view or a node of the world, and follows it.</summary>
    void ShowTarget(Node target, Action? onClick);

    void Hide();

    // Nothing in the game uses the members below.

    /// <summary>Shows the hole over a place of the world. The hole does not move when the camera moves.</summary>
    void ShowObject(Vector3 worldPosition, Action? onClick);

    /// <param name="viewportPosition">the place as shares of the screen's width and height</param>
    void ShowViewport(Vector2 viewportPosition, Action? onClick);

    /// <summary>Sets the size of the hole, from the next call of a Show method on.</summary>
    void SetNewBlackoutSize(Vector2 size);

    void ClearBlackoutSize();
}

public sealed class BlackoutService : IBlackoutService
{
    static readonly Vector2 BaseSize = new(96);

    readonly IArrowServiceUtils _utils;
    readonly BlackoutController _controller;
    Vector2 _size = BaseSize;

    public BlackoutService(RootCanvas root, IOverlayController overlay, IArrowServiceUtils utils)
    {
        _utils = utils;
        _controller = overlay.TutorialParent.Add(new BlackoutController(root));
    }

    public void ShowObject(Vector3 worldPosition, Action? onClick) => ShowScreen(_utils.ConvertWorldPosToScreenPos(worldPosition) ?? default, onClick);

    public void ShowViewport(Vector2 viewportPosition, Action? onClick) => ShowScreen(_utils.ConvertViewportToScreen(viewportPosition), onClick);

    public void ShowScreen(Vector2 screenPosition, Action? onClick) => _controller.Show(() => screenPosition, _size, onClick);

    public void ShowTarget(Node target, Action? onClick) => _controller.Show(() => _utils.FindPlace(target, Vector2.Zero)?.Point, _size, onClick);

    public void Hide() => _controller.Hide(_size);

    public void SetNewBlackoutSize(Vector2 size) => _size = size;

    public void ClearBlackoutSize() => _size = BaseSize;
}

/// <summary>The dark layer with the hole. The hole takes taps, and the dark part lets them through.</summary>
public sealed class BlackoutController : Canvas
{
    const float Duration = 0.6f, MaxScale = 40;

    static readonly Colour Dark = Palette.Shade.Fade(0.7f);

    Func<Vector2?>? _where;
    Motion? _scaling;

    public BlackoutController(RootCanvas root)
    {
        Inset = 0;
        Active = false;
        Add(Cutout);
        root.Settled += Follow;
    }

    public Button Cutout { get; } = new() { PressedScale = 1 };

    /// <param name="where">returns where the hole is, and is asked in each frame; while it returns null, the hole stays where it is</param>
    public void Show(Func<Vector2?> where, Vector2 size, Action? onClick)
    {
        _where = where;
        Cutout.Action = onClick;
        Cutout.Size = MaxScale * size;
        Active = true;
        ScaleCutout(size).Eased(Eases.OutCubic);
    }

    public void Hide(Vector2 size)
    {
        if (!Active) return;
        _where = null;
        Cutout.Action = null;
        ScaleCutout(MaxScale * size).Eased(Eases.InQuad).OnComplete(() => Active = false);
    }

    protected override void Paint(Painter painter)
    {
        var all = Bounds;
        var hole = new Rect(all.Min + Cutout.ScreenBounds.Min - ScreenBounds.Min, Cutout.Size).Intersect(all);
        painter.Draw(Rect.Between(all.Min, new(all.Right, hole.Bottom)), Dark);
        painter.Draw(Rect.Between(new(all.Left, hole.Top), all.Max), Dark);
        painter.Draw(Rect.Between(new(all.Left, hole.Bottom), new(hole.Left, hole.Top)), Dark);
        painter.Draw(Rect.Between(new(hole.Right, hole.Bottom), new(all.Right, hole.Top)), Dark);
    }

    Motion ScaleCutout(Vector2 size)
    {
        _scaling?.Kill();
        return _scaling = Stage!.Tweens.To(() => Cutout.Size, now => Cutout.Size = now, size, Duration).On(this);
    }

    void Follow()
    {
        if (_where?.Invoke() is { } place) Cutout.ScreenPosition = place;
    }
}

public static class BlackoutServiceInstaller
{
    public static void AddBlackoutService(this ServicesSystem services) => services.Add<IBlackoutService, BlackoutService>();
}
