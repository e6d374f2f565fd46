using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Draws the hint arrow. The arrow moves away from its target and back, again and again. When the player must tap this target, invisible
/// buttons take every tap on the screen.
/// </summary>
public sealed class ArrowController : Canvas
{
    const float MoveLength = 50, ShortestMove = 12, MoveSeconds = 0.5f, SquashSeconds = 0.2f, Squashed = 0.9f;

    /// <summary>The room that a moving arrow needs beside its target, in points.</summary>
    const float SidewaysReach = 205;

    static readonly Vector2 ArrowSize = new(90, 100);

    readonly RootCanvas _root;
    readonly View _tip = new() { TakesTaps = false };
    readonly Image _arrow = new(Bubbles.Arrow) { Pivot = Corner.Bottom, Size = ArrowSize };
    Func<ArrowPlace?>? _where;
    ArrowType _askedType;
    ArrowType? _drawnType;
    Motion? _bobbing;
    bool _wasHeld;

    public ArrowController(RootCanvas root)
    {
        _root = root;
        Name = "hint arrow";
        Inset = 0;
        Order = LayerOrder.Arrow;
        Active = false;
        Add(Buttons, _tip);
        _tip.Add(_arrow);
        root.Settled += Follow;
    }

    /// <summary>Raised each time the player presses anywhere on the screen while the arrow is shown.</summary>
    public event Action? OnPointerClickedEvent;

    public ForcedTap Buttons { get; } = new();

    /// <summary>The middle of the area for the expected tap, measured from the place at which the arrow points.</summary>
    public Vector2 TargetButtonOffset { get; set; }

    /// <summary>The place of the resting tip. Null while no arrow is visible.</summary>
    public Vector2? Tip => Active && _tip.Active ? _tip.ScreenPosition : null;

    /// <param name="where">tells where the arrow points, and is called in each frame; while it returns null, no arrow is drawn</param>
    public void ShowArrow(ArrowType type, Func<ArrowPlace?> where, bool showButtons)
    {
        _where = where;
        _wasHeld = _root.Pointer.IsHeld;
        Active = true;
        Buttons.Active = showButtons;
        _askedType = type;
        _drawnType = null;
        Place();
    }

    public void Hide()
    {
        _bobbing?.Kill();
        _where = null;
        TargetButtonOffset = Vector2.Zero;
        Buttons.Target.Size = ForcedTap.UsualSize;
        Active = false;
    }

    /// <summary>Returns the part of the screen over which an arrow moves back and forth.</summary>
    public static Rect WayAt(ArrowType type, Vector2 tip) => BodyAt(type, tip).Include(BodyAt(type, tip + WayBack(type) * MoveLength));

    /// <summary>Returns the part of the screen that an arrow covers when its tip is at this point.</summary>
    public static Rect BodyAt(ArrowType type, Vector2 tip)
    {
        var back = Vector2.Normalize(WayBack(type));
        var arrow = StretchOf(type) * ArrowSize;
        var size = Vector2.Abs(back) * arrow.Y + Vector2.Abs(new(back.Y, back.X)) * arrow.X;
        return new(tip + back * arrow.Y / 2 - size / 2, size);
    }

    /// <summary>Whether an arrow from the left or the right has room to move on a screen of this width. Other arrows always have.</summary>
    public static bool HasRoomAside(ArrowType type, Vector2 tip, float screenWidth)
    {
        float side = MathF.Sign(WayBack(type).X);
        float tail = tip.X + side * SidewaysReach;
        return side == 0 || (tail >= 0 && tail <= screenWidth);
    }

    /// <summary>Returns the direction in which the arrow moves away from its target.</summary>
    static Vector2 WayBack(ArrowType type) => type switch
    {
        ArrowType.Up => new(0, -1),
        ArrowType.Down => new(0, 1),
        ArrowType.Right => new(-1.5f, 0.5f),
        ArrowType.Left => new(1.5f, 0.5f),
        ArrowType.LeftFlip => new(1.5f, -0.5f),
        _ => Vector2.Zero,
    };

    static float StretchOf(ArrowType type) => type is ArrowType.Up or ArrowType.Down ? 1 : 1.1f;

    void Follow()
    {
        if (!Active) return;
        Place();
        bool isPress = _root.Pointer.IsHeld && !_wasHeld;
        _wasHeld = _root.Pointer.IsHeld;
        if (isPress) OnPointerClickedEvent.CallEach();

        // The back key must not end a lesson, so it counts as a tap beside the target.
        if (Buttons.Active && _root.Keyboard.IsPressed(Key.Escape)) Buttons.Miss.Press();
    }

    void Place()
    {
        var place = _where?.Invoke();
        _tip.Active = place is not null;
        if (place is not { } target) return;
        Buttons.Target.ScreenPosition = target.Point + TargetButtonOffset;
        var type = FitOnScreen(_askedType, target.TipFor(_askedType));
        _tip.ScreenPosition = target.TipFor(type);
        if (type != _drawnType) Bob(type);
    }

    /// <summary>
    /// Returns the direction of the arrow. If there is no room for the arrow beside its target, the arrow comes from above or below.
    /// </summary>
    ArrowType FitOnScreen(ArrowType type, Vector2 tip)
    {
        if (HasRoomAside(type, tip, _root.Size.X)) return type;
        return tip.Y + SidewaysReach <= _root.Size.Y ? ArrowType.Down : ArrowType.Up;
    }

    void Bob(ArrowType type)
    {
        _drawnType = type;
        var back = WayBack(type);
        float stretched = StretchOf(type);

        // Below a button at the foot of the screen, the arrow has less room.
        float way = type is ArrowType.Up ? Math.Clamp(_tip.ScreenPosition.Y - ArrowSize.Y, ShortestMove, MoveLength) : MoveLength;
        _bobbing?.Kill();
        _arrow.Active = type is not ArrowType.None;
        _arrow.Position = Vector2.Zero;
        _arrow.Scale = new(stretched);
        _arrow.Rotation = float.RadiansToDegrees(MathF.Atan2(-back.X, back.Y));
        _bobbing = Stage!.Tweens.Sequence()
            .Append(_arrow.ScaleTo(Squashed, SquashSeconds).Eased(Eases.Linear))
            .Append(_arrow.ScaleTo(stretched, SquashSeconds).Eased(Eases.Linear))
            .Append(_arrow.MoveTo(back * way, MoveSeconds).Eased(Eases.OutQuad))
            .Append(_arrow.MoveTo(Vector2.Zero, MoveSeconds).Eased(Eases.InQuad))
            .Looped()
            .On(this);
    }
}
