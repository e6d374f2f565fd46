using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A rectangle of the interface. Lengths are in points, and y points up. Two anchors tie the view to a part of its parent. If the anchors are
/// equal, the view keeps its own size. If they differ, the view grows with the parent.
/// </summary>
public partial class View : Node
{
    Vector2 _size;
    Vector2 _sizeDelta;
    Matrix3x2 _pose;
    bool _posed;

    /// <summary>
    /// The lower left anchor, as a share of the parent: (0, 0) is the parent's lower left corner, (1, 1) the upper right one.
    /// </summary>
    public Vector2 AnchorMin { get; set => Reshape(ref field, value); } = Corner.Middle;

    /// <summary>The upper right anchor, as a share of the parent.</summary>
    public Vector2 AnchorMax { get; set => Reshape(ref field, value); } = Corner.Middle;

    /// <summary>The point of the view at which it is placed, turned and scaled, as a share of its size.</summary>
    public Vector2 Pivot { get; set => Reshape(ref field, value); } = Corner.Middle;

    /// <summary>How much larger the view is than the part of the parent between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => SetOwnSize(value);
    }

    /// <summary>Where the pivot stands, seen from the anchors.</summary>
    public Vector2 Position { get; set => Move(ref field, value); }

    public Vector2 Scale { get; set => Move(ref field, value); } = Vector2.One;

    /// <summary>The rotation in degrees, counter-clockwise.</summary>
    public float Rotation { get; set => Move(ref field, value); }

    /// <summary>Scales the view about its middle, in addition to its own scale: for pressed buttons.</summary>
    internal float Squeeze { get; set => Move(ref field, value); } = 1;

    /// <summary>Moves all children without changing their own places, for example while a button is pressed.</summary>
    protected Vector2 ContentOffset { get; set => Move(ref field, value); }

    /// <summary>Ties the view to one point of the parent, even inside a container: <c>At = Corner.TopRight</c>.</summary>
    public Vector2 At
    {
        set => (AnchorMin, AnchorMax, Pivot, Floats) = (value, value, value, true);
    }

    /// <summary>Fills the parent up to a margin on each side, even inside a container. Set the pivot before the inset.</summary>
    public Padding Inset
    {
        set
        {
            AnchorMin = Vector2.Zero;
            AnchorMax = Vector2.One;
            Floats = true;
            SizeDelta = new(-value.Width, -value.Height);
            Position = new Vector2(value.Left, value.Bottom) + Pivot * SizeDelta;
        }
    }

    /// <summary>The size that the view has after its layout. Setting it leaves the anchors as they are.</summary>
    public Vector2 Size
    {
        get => _size;
        set => SetOwnSize(value - Span);
    }

    /// <summary>The width of the view. When code sets only the width, the height follows from the content.</summary>
    public float Width
    {
        get => _size.X;
        set => SetOwnSize(new(value - Span.X, float.NaN));
    }

    public float Height
    {
        get => _size.Y;
        set => SetOwnSize(new(float.NaN, value - Span.Y));
    }

    /// <summary>The rectangle of the view, seen from its pivot.</summary>
    public Rect Bounds => new(-Pivot * Size, Size);

    /// <summary>Where the pivot stands, seen from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get => Position + Origin;
        set => Position = value - Origin;
    }

    /// <summary>Where the pivot stands, in points from the lower left corner of the screen.</summary>
    public Vector2 ScreenPosition
    {
        get => Pose.Translation;
        set => LocalPosition = Parent is View parent ? parent.FromScreen(value) : value;
    }

    /// <summary>The upright rectangle around the view on the screen.</summary>
    public Rect ScreenBounds => Bounds.Transform(Pose);

    /// <summary>The matrix that leads from the view's own space, seen from its pivot, to the screen.</summary>
    public Matrix3x2 Pose
    {
        get
        {
            if (_posed) return _pose;
            _pose = Matrix3x2.CreateScale(Scale);
            if (Rotation != 0) _pose *= Matrix3x2.CreateRotation(float.DegreesToRadians(Rotation));
            _pose.Translation = LocalPosition;
            if (Squeeze != 1) _pose = Matrix3x2.CreateScale(Squeeze, Bounds.Centre) * _pose;
            if (Parent is View parent) _pose *= parent.Pose;
            _posed = true;
            return _pose;
        }
    }

    /// <summary>The interface to which the view belongs.</summary>
    public RootCanvas? Root
    {
        get
        {
            Node? node = this;
            while (node is not null and not RootCanvas) node = node.Parent;
            return (RootCanvas?)node;
        }
    }

    /// <summary>The size of the part of the parent between the anchors.</summary>
    Vector2 Span => Parent is View parent ? (AnchorMax - AnchorMin) * parent._size : Vector2.Zero;

    /// <summary>The point between the anchors to which the pivot is tied, seen from the parent's pivot.</summary>
    Vector2 Origin => Parent is View parent
        ? (AnchorMin + (AnchorMax - AnchorMin) * Pivot - parent.Pivot) * parent._size + parent.ContentOffset
        : Vector2.Zero;

    /// <summary>Moves the pivot, while the rectangle stays where it is.</summary>
    public void MovePivot(Vector2 pivot)
    {
        var way = (pivot - Pivot) * Size * Scale;
        if (Rotation != 0) way = Vector2.Transform(way, Matrix3x2.CreateRotation(float.DegreesToRadians(Rotation)));
        var place = LocalPosition + way;
        Pivot = pivot;
        LocalPosition = place;
    }

    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, Pose);

    /// <summary>
    /// Returns where a point of the screen lies, seen from the pivot. A view that is scaled to nothing returns the pivot itself.
    /// </summary>
    public Vector2 FromScreen(Vector2 point) =>
        Matrix3x2.Invert(Pose, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>Returns the upright rectangle around another view, seen from the pivot of this view.</summary>
    public Rect BoundsOf(View other) =>
        Matrix3x2.Invert(Pose, out var back) ? other.Bounds.Transform(other.Pose * back) : default;

    protected virtual void Resized() { }

    protected override void ParentChanged()
    {
        base.ParentChanged();
        _place = Nowhere;
        UpdateSize();
        LosePose();
        ContentChanged();
    }

    void Move<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        LosePose();
    }

    void Reshape(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        UpdateSize();
        LosePose();
    }

    void UpdateSize()
    {
        var size = Vector2.Max(Vector2.Zero, Span + _sizeDelta);
        if (size == _size) return;
        _size = size;
        for (int i = 0; i < Children.Count; i++) (Children[i] as View)?.UpdateSize();
        LosePose();
        Resized();
    }

    /// <summary>
    /// Marks the poses of this view and of all views below it as out of date. Everything below a marked view is marked already, so the method
    /// can stop there.
    /// </summary>
    void LosePose()
    {
        if (!_posed) return;
        _posed = false;
        for (int i = 0; i < Children.Count; i++) (Children[i] as View)?.LosePose();
    }
}

/// <summary>Points of a rectangle, for anchors and pivots: its corners, its middle, and the middles of its edges.</summary>
public static class Corner
{
    public static readonly Vector2 BottomLeft = new(0, 0), Bottom = new(0.5f, 0), BottomRight = new(1, 0);
    public static readonly Vector2 Left = new(0, 0.5f), Middle = new(0.5f, 0.5f), Right = new(1, 0.5f);
    public static readonly Vector2 TopLeft = new(0, 1), Top = new(0.5f, 1), TopRight = new(1, 1);
}
