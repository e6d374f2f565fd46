using System.Numerics;

namespace Ostrevia.Engine;

public enum ScrollDirection { Horizontal, Vertical }

/// <summary>
/// Shows a part of larger content. The player drags the content or moves it with the wheel. Content that fits rests at its start.
/// </summary>
public class ScrollView : Container, IDragged, IScrolled, IUpdated
{
    const float WheelStep = 160;
    const float SpeedKeptAfterSecond = 0.135f;
    const float PullBack = 14;

    /// <summary>Content that is larger than its room by less than this fits. Such a difference comes from rounding.</summary>
    const float LeastHidden = 0.5f;

    Vector2 _offset;
    Motion? _glide;
    Motion? _jump;
    Vector2 _grip;
    Vector2 _goal;
    Vector2 _before;
    int _target = -1;

    public ScrollView(View content) : base([content])
    {
        Content = content;
        Content.Pivot = Corner.TopLeft;
        Clips = true;
        Solid = true;
    }

    public View Content { get; }

    public ScrollDirection Direction { get; set => Set(ref field, value); }

    /// <summary>How many elements stay in view before the one to which the view scrolls.</summary>
    public int ElementsBefore { get; set; } = 2;

    public bool IsDragged { get; private set; }

    /// <summary>Whether the content is on its way after <see cref="GlideTo"/> or a turn of the wheel.</summary>
    public bool IsGliding => _glide is not null;

    /// <summary>The speed of the content in points a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Raised when the content has moved.</summary>
    public event Action? Moved;

    /// <summary>Raised when the player begins a drag (true) or ends it (false).</summary>
    public event Action<bool>? DragChanged;

    /// <summary>How far the content has moved from its start, to the left and up.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set
        {
            if (value == _offset) return;
            _offset = value;
            PlaceContent();
            Moved.CallEach();
        }
    }

    /// <summary>The offset at the end of the content.</summary>
    public Vector2 Longest
    {
        get
        {
            var hidden = Content.Size - Room;
            if (hidden.X < LeastHidden) hidden.X = 0;
            if (hidden.Y < LeastHidden) hidden.Y = 0;
            return Direction is ScrollDirection.Vertical ? hidden with { X = 0 } : hidden with { Y = 0 };
        }
    }

    /// <summary>The offset as a share of the longest one. 0 where everything fits.</summary>
    public Vector2 Part
    {
        get => new(Longest.X > 0 ? Offset.X / Longest.X : 0, Longest.Y > 0 ? Offset.Y / Longest.Y : 0);
        set => Offset = value * Longest;
    }

    public override bool Shrinks => true;

    public void StopMoving()
    {
        _glide?.Kill();
        _glide = null;
        Speed = Vector2.Zero;
    }

    /// <summary>Moves the content smoothly. A drag or another movement ends this one.</summary>
    public void GlideTo(Vector2 offset, float seconds = 0.2f)
    {
        StopMoving();
        _goal = Vector2.Clamp(offset, Vector2.Zero, Longest);
        _glide = Stage?.Tweens.To(() => Offset, value => Offset = value, _goal, seconds).On(this).OnComplete(() => _glide = null);
    }

    /// <summary>
    /// Brings a child into view. Inactive children are not counted. The view moves shortly after the call, when the content has been laid out.
    /// </summary>
    public void ScrollTo(int element)
    {
        _target = Math.Max(0, element - ElementsBefore);
        _jump?.Kill();
        _jump = Stage?.Tweens.Call(0.1f, JumpToTarget).On(this);
    }

    /// <summary>Returns the offset at which a child stands at the start of the view. Inactive children are not counted.</summary>
    public Vector2 OffsetOf(int element)
    {
        bool reversed = Content is Line { Reversed: true };
        View? first = null, last = null, wanted = null;
        int count = 0;
        for (int i = 0; i < Content.Children.Count; i++)
        {
            if (Content.Children[i] is not View { Active: true, Floats: false } child) continue;
            first ??= child;
            last = child;
            if (count++ == element) wanted = child;
        }

        if (element <= 0 || wanted is null) return Vector2.Zero;
        var way = StartOf(wanted) - StartOf(reversed ? last! : first!);
        return Vector2.Min(Vector2.Abs(way), Longest);
    }

    public virtual void Update(FrameTime time)
    {
        if (time.Delta <= 0) return;
        if (IsDragged)
        {
            var speed = (Offset - _before) / time.Delta;
            Speed = Vector2.Lerp(Speed, speed, Math.Min(1, time.Delta * 10));
            _before = Offset;
            return;
        }

        if (_glide is not null) return;
        var inside = Vector2.Clamp(Offset, Vector2.Zero, Longest);
        if (Speed == Vector2.Zero && inside == Offset) return;
        Speed *= MathF.Pow(SpeedKeptAfterSecond, time.Delta);
        if (Speed.Length() < 5) Speed = Vector2.Zero;
        var offset = Offset + Speed * time.Delta;
        inside = Vector2.Clamp(offset, Vector2.Zero, Longest);
        if (offset != inside) Speed *= MathF.Exp(-time.Delta * PullBack * 2);
        offset = Vector2.Lerp(offset, inside, 1 - MathF.Exp(-time.Delta * PullBack));
        Offset = Vector2.Distance(offset, inside) < 0.5f ? inside : offset;
    }

    public bool TakesDrag(Vector2 way)
    {
        bool sideways = Math.Abs(way.X) >= Math.Abs(way.Y);
        return sideways ? Longest.X > 0 : Longest.Y > 0;
    }

    public bool TakesWheel => Longest != Vector2.Zero;

    public virtual void DragBegan(Pointer pointer)
    {
        StopMoving();
        IsDragged = true;
        _before = _grip = Offset;
        DragChanged.CallEach(true);
    }

    public virtual void Dragged(Pointer pointer)
    {
        var way = FromScreen(pointer.Position) - FromScreen(pointer.PressedAt);
        var offset = _grip + new Vector2(-way.X, way.Y);
        var inside = Vector2.Clamp(offset, Vector2.Zero, Longest);
        Offset = inside + Pull(offset - inside);
    }

    public virtual void DragEnded(Pointer pointer)
    {
        IsDragged = false;
        DragChanged.CallEach(false);
    }

    public virtual void Scrolled(Pointer pointer)
    {
        var from = _glide is null ? Offset : _goal;
        GlideTo(from - new Vector2(Longest.Y > 0 ? 0 : pointer.Wheel, pointer.Wheel) * WheelStep);
    }

    protected override Vector2 MeasureChildren(float width) =>
        Content.PreferredSize(Direction is ScrollDirection.Vertical ? width : float.PositiveInfinity);

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        var size = Direction is ScrollDirection.Vertical
            ? Content.PreferredSize(room.X) with { X = room.X }
            : Content.PreferredSize(float.PositiveInfinity) with { Y = room.Y };
        Content.Place(corner, size);
        PlaceContent();
        if (!IsDragged) Offset = Vector2.Clamp(Offset, Vector2.Zero, Longest);
    }

    protected override void SwitchedOff()
    {
        IsDragged = false;
        StopMoving();
        base.SwitchedOff();
    }

    protected override void Entered()
    {
        base.Entered();
        if (_target >= 0) ScrollTo(_target + ElementsBefore);
    }

    protected virtual void JumpToTarget()
    {
        StopMoving();
        LayOutNow();
        Offset = OffsetOf(_target);
        _target = -1;
    }

    void PlaceContent() => Content.Position = new(Padding.Left - _offset.X, _offset.Y - Padding.Top);

    /// <summary>Returns the upper left corner of a child, whatever its scale is.</summary>
    static Vector2 StartOf(View child) => child.LocalPosition + new Vector2(-child.Pivot.X, 1 - child.Pivot.Y) * child.Size;

    /// <summary>
    /// Returns how far the content really moves when it is pulled beyond its end. The further it is pulled, the less it follows.
    /// </summary>
    Vector2 Pull(Vector2 over)
    {
        static float One(float over, float room) => Math.Sign(over) * room * (1 - 1 / (Math.Abs(over) * 0.55f / Math.Max(1, room) + 1));
        return new(Longest.X > 0 ? One(over.X, Room.X) : 0, Longest.Y > 0 ? One(over.Y, Room.Y) : 0);
    }
}
