using System.Numerics;

namespace Ostrevia.Engine;

// Layout takes two steps, as in most toolkits: a container measures its children, then it arranges them.
//
// Each side of a view has the first of these lengths that there is:
// 1. In a container: what the container gives. That begins with PreferredSize, and may stretch or shrink it.
// 2. What code has set: SizeDelta, Size, Width or Height.
// 3. Where the two anchors differ: the length of the parent between them.
// 4. The length of the content (Measure), within MinSize and MaxSize.
public partial class View
{
    static readonly Vector2 Nowhere = new(float.NaN);

    /// <summary>The size delta that code has set; not a number on sides for which it has set none.</summary>
    Vector2 _ownSize = Nowhere;

    /// <summary>The position that the container gave last. It is written again only when it changes, so a row may bob about it.</summary>
    Vector2 _place = Nowhere;

    Vector2 _preferredSize;

    /// <summary>The width for which the preferred size was measured; not a number when it has to be measured again.</summary>
    float _measuredWidth = float.NaN;

    /// <summary>The children have to be placed again.</summary>
    bool _isStale;

    /// <summary>Limits for the size of the content, and for every preferred size.</summary>
    public Vector2 MinSize { get; set => SetForParent(ref field, value); }
    public Vector2 MaxSize { get; set => SetForParent(ref field, value); } = new(float.PositiveInfinity);

    /// <summary>Share of the room that is left over in a row or column, or is missing there.</summary>
    public float Grow { get; set => SetForParent(ref field, value); }

    /// <summary>In a container, yet placed by its own anchors.</summary>
    public bool Floats { get; set => SetForParent(ref field, value); }

    /// <summary>Called whenever the view, and all that it places, has been laid out.</summary>
    public event Action? LaidOut;

    /// <summary>Gives way when a row or column is too short for all that stands in it.</summary>
    public virtual bool Shrinks => Grow > 0;

    /// <summary>The size that code has set; not a number on sides that are left to the content.</summary>
    protected Vector2 OwnSize => _ownSize;

    /// <summary>Whether a container decides on place and size.</summary>
    protected internal bool IsPlaced => !Floats && Parent is Container;

    bool HasOwnSize => !float.IsNaN(_ownSize.X) && !float.IsNaN(_ownSize.Y);

    internal bool HasOwnLength(bool inRow) => !float.IsNaN(inRow ? _ownSize.X : _ownSize.Y);

    /// <summary>Lays out at once what would wait for the end of the frame, here and elsewhere: before measuring or scrolling.</summary>
    public void LayOutNow()
    {
        if (IsOn)
        {
            Root?.LayOutChanged();
            return;
        }

        var top = this;
        while (top.IsPlaced) top = (View)top.Parent!;
        top.LayOutBelow();
    }

    internal bool WaitsForLayout { get; set; }

    /// <summary>The size of what the view shows, when it may be so wide at most.</summary>
    protected virtual Vector2 Measure(float width) => Vector2.Zero;

    /// <summary>Places the children.</summary>
    protected virtual void Arrange() { }

    /// <summary>To be called when the view may want another size, or its children other places.</summary>
    protected void ContentChanged()
    {
        _measuredWidth = float.NaN;
        if (Active && IsPlaced && !HasOwnSize) ((View)Parent!).ContentChanged();
        ArrangeAgain();
    }

    /// <summary>To be called when the children want other places, yet the view has the size that it wants.</summary>
    protected void ArrangeAgain()
    {
        _isStale = true;
        if (IsOn) Root?.LayOutLater(this);
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        if (_isStale) Root?.LayOutLater(this);
    }

    /// <summary>The size that a container should give to this view when it has so much width.</summary>
    internal Vector2 PreferredSize(float width)
    {
        bool stillFits = width < _measuredWidth && _preferredSize.X <= width;
        if (width == _measuredWidth || stillFits) return _preferredSize;

        float contentWidth = float.IsNaN(_ownSize.X) ? width : _ownSize.X;
        var size = HasOwnSize ? _ownSize : OwnSizeOr(Measure(Math.Min(contentWidth, MaxSize.X)));
        _measuredWidth = width;
        return _preferredSize = Limit(size);
    }

    /// <summary>Takes the place that the container gives: the upper left corner, from that of the container, y down.</summary>
    internal void Place(Vector2 corner, Vector2 size)
    {
        (AnchorMin, AnchorMax) = (Corner.TopLeft, Corner.TopLeft);
        Reshape(ref _sizeDelta, size);
        var place = new Vector2(corner.X + Pivot.X * size.X, -corner.Y - (1 - Pivot.Y) * size.Y);
        if (place != _place) Position = _place = place;
        LayOut();
    }

    internal void LayOut()
    {
        if (!_isStale) return;
        if (!IsPlaced) SizeOutsideContainer();
        _isStale = false;
        Arrange();
        LaidOut.CallEach();
    }

    void LayOutBelow()
    {
        LayOut();
        for (int i = 0; i < Children.Count; i++)
            if (Children[i] is View { Active: true } child) child.LayOutBelow();
    }

    void SizeOutsideContainer()
    {
        // On a side that follows the parent, a size delta of 0 is the whole length.
        bool followsWidth = AnchorMin.X != AnchorMax.X, followsHeight = AnchorMin.Y != AnchorMax.Y;
        var size = HasOwnSize ? _ownSize : followsWidth ? Limit(Measure(_size.X)) : PreferredSize(float.PositiveInfinity);
        if (followsWidth) size.X = 0;
        if (followsHeight) size.Y = 0;
        Reshape(ref _sizeDelta, OwnSizeOr(size));
    }

    Vector2 Limit(Vector2 size) => Vector2.Clamp(size, MinSize, Vector2.Max(MinSize, MaxSize));

    /// <summary>What code has set, and on the other sides this size.</summary>
    Vector2 OwnSizeOr(Vector2 size) => new(float.IsNaN(_ownSize.X) ? size.X : _ownSize.X, float.IsNaN(_ownSize.Y) ? size.Y : _ownSize.Y);

    /// <summary>Code sets a size delta; a side that is not a number stays as it was.</summary>
    void SetOwnSize(Vector2 delta)
    {
        var size = new Vector2(float.IsNaN(delta.X) ? _ownSize.X : delta.X, float.IsNaN(delta.Y) ? _ownSize.Y : delta.Y);
        if (size.Equals(_ownSize)) return;
        _ownSize = size;
        Reshape(ref _sizeDelta, OwnSizeOr(_sizeDelta));
        ChangedForParent();
    }

    /// <summary>Sets something that the container of this view goes by.</summary>
    void SetForParent<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        ChangedForParent();
    }

    void ChangedForParent()
    {
        ContentChanged();
        if (Active && Parent is Container container) ((View)container).ContentChanged();
    }
}
