using System.Numerics;

namespace Ostrevia.Engine;

// Layout takes two steps, as in most toolkits: a container measures its children, then it arranges them.
//
// Each of these rules can give a view its width. The first rule that applies decides, and the same holds for the height:
// 1. In a container: what the container gives. The container begins with PreferredSize, and may stretch or shrink the view.
// 2. What code has set: SizeDelta, Size, Width or Height.
// 3. Where the two anchors differ: the length of the parent between them.
// 4. The length of the content (Measure), within MinSize and MaxSize.
public partial class View
{
    static readonly Vector2 Nowhere = new(float.NaN);

    /// <summary>The size delta that code has set. A width or height that code has not set is not a number.</summary>
    Vector2 _ownSize = Nowhere;

    /// <summary>
    /// The place that the container gave last. The view is moved there only when this place changes, so that a motion can take the view
    /// elsewhere.
    /// </summary>
    Vector2 _place = Nowhere;

    Vector2 _preferredSize;

    /// <summary>The width for which the preferred size was measured. It is not a number when the size has to be measured again.</summary>
    float _measuredWidth = float.NaN;

    /// <summary>Whether the children have to be placed again.</summary>
    bool _isStale;

    /// <summary>
    /// The smallest size that the view can get from its content. In a container, this limit also holds for a size that code has set.
    /// </summary>
    public Vector2 MinSize { get; set => SetForParent(ref field, value); }
    public Vector2 MaxSize { get; set => SetForParent(ref field, value); } = new(float.PositiveInfinity);

    /// <summary>
    /// The share that this view takes of the room that is left over in a row or column. A view with a share also becomes shorter when room is
    /// missing.
    /// </summary>
    public float Grow { get; set => SetForParent(ref field, value); }

    /// <summary>Whether the view is placed by its own anchors although it stands in a container.</summary>
    public bool Floats { get; set => SetForParent(ref field, value); }

    /// <summary>Raised whenever the view and all that it places have been laid out.</summary>
    public event Action? LaidOut;

    /// <summary>Whether the view becomes shorter when a row or column has too little room for everything in it.</summary>
    public virtual bool Shrinks => Grow > 0;

    /// <summary>The size delta that code has set. A width or height that code has not set is not a number.</summary>
    protected Vector2 OwnSize => _ownSize;

    /// <summary>Whether a container decides on the place and size of this view.</summary>
    protected internal bool IsPlaced => !Floats && Parent is Container;

    bool HasOwnSize => !float.IsNaN(_ownSize.X) && !float.IsNaN(_ownSize.Y);

    internal bool HasOwnLength(bool inRow) => !float.IsNaN(inRow ? _ownSize.X : _ownSize.Y);

    /// <summary>Lays out at once what would otherwise wait for the end of the frame. Call it before you measure or scroll.</summary>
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

    /// <summary>Returns the size of what the view shows, at this width at most.</summary>
    protected virtual Vector2 Measure(float width) => Vector2.Zero;

    /// <summary>Places the children.</summary>
    protected virtual void Arrange() { }

    /// <summary>Call this when the view may want another size, or its children other places.</summary>
    protected void ContentChanged()
    {
        _measuredWidth = float.NaN;
        if (Active && IsPlaced && !HasOwnSize) ((View)Parent!).ContentChanged();
        ArrangeAgain();
    }

    /// <summary>Call this when the children want other places, but the view keeps its size.</summary>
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

    /// <summary>Returns the size that a container should give to this view if it has this width to spare.</summary>
    internal Vector2 PreferredSize(float width)
    {
        bool stillFits = width < _measuredWidth && _preferredSize.X <= width;
        if (width == _measuredWidth || stillFits) return _preferredSize;

        float contentWidth = float.IsNaN(_ownSize.X) ? width : _ownSize.X;
        var size = HasOwnSize ? _ownSize : OwnSizeOr(Measure(Math.Min(contentWidth, MaxSize.X)));
        _measuredWidth = width;
        return _preferredSize = Limit(size);
    }

    /// <summary>
    /// Takes the place that the container gives. The upper left corner of the view is measured from that of the container, and y points down.
    /// </summary>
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
        // On a side that follows the parent, a size delta of 0 fills the whole length between the anchors.
        bool followsWidth = AnchorMin.X != AnchorMax.X, followsHeight = AnchorMin.Y != AnchorMax.Y;
        var size = HasOwnSize ? _ownSize : followsWidth ? Limit(Measure(_size.X)) : PreferredSize(float.PositiveInfinity);
        if (followsWidth) size.X = 0;
        if (followsHeight) size.Y = 0;
        Reshape(ref _sizeDelta, OwnSizeOr(size));
    }

    Vector2 Limit(Vector2 size) => Vector2.Clamp(size, MinSize, Vector2.Max(MinSize, MaxSize));

    /// <summary>Returns the size that code has set. Where code has set no width or no height, the given one counts.</summary>
    Vector2 OwnSizeOr(Vector2 size) => new(float.IsNaN(_ownSize.X) ? size.X : _ownSize.X, float.IsNaN(_ownSize.Y) ? size.Y : _ownSize.Y);

    /// <summary>Keeps a size delta that code has set. A width or height that is not a number stays as it was.</summary>
    void SetOwnSize(Vector2 delta)
    {
        var size = new Vector2(float.IsNaN(delta.X) ? _ownSize.X : delta.X, float.IsNaN(delta.Y) ? _ownSize.Y : delta.Y);
        if (size.Equals(_ownSize)) return;
        _ownSize = size;
        Reshape(ref _sizeDelta, OwnSizeOr(_sizeDelta));
        ChangedForParent();
    }

    /// <summary>Sets a property that matters to the container of this view.</summary>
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
