using System.Numerics;

namespace Ostrevia.Engine;

// How a view gets its size when nobody has set it, and its place when it stands in a container.
public partial class View
{
    static readonly Vector2 Nowhere = new(float.NaN);

    /// <summary>The size delta that code has set; not a number where the content decides.</summary>
    Vector2 _claimed = Nowhere;

    /// <summary>The position that the container gave last. It is written again only when it changes, so a row may bob about it.</summary>
    Vector2 _place = Nowhere;

    Vector2 _wanted;
    float _wantedWithin = float.NaN;
    bool _stale;

    /// <summary>Limits for a size that comes from the content, or from the container.</summary>
    public Vector2 MinSize { get; set => Wish(ref field, value); }
    public Vector2 MaxSize { get; set => Wish(ref field, value); } = new(float.PositiveInfinity);

    /// <summary>Share of the room that is left over in a row or column, or is missing there.</summary>
    public float Grow { get; set => Wish(ref field, value); }

    /// <summary>In a container, yet placed by its own anchors.</summary>
    public bool Floats { get; set => Wish(ref field, value); }

    /// <summary>Called whenever the view, and all that it places, has been laid out.</summary>
    public event Action? LaidOut;

    /// <summary>Gives way when a row or column is too short for all that stands in it.</summary>
    public virtual bool Shrinks => Grow > 0;

    /// <summary>The size that code has set; not a number on sides that are left to the content.</summary>
    protected Vector2 OwnSize => _claimed;

    /// <summary>Whether a container decides on place and size.</summary>
    protected internal bool IsPlaced => !Floats && Parent is Container;

    bool HasOwnSize => !float.IsNaN(_claimed.X) && !float.IsNaN(_claimed.Y);

    internal bool HasOwnLength(bool inRow) => !float.IsNaN(inRow ? _claimed.X : _claimed.Y);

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
        _wantedWithin = float.NaN;
        if (Active && IsPlaced && !HasOwnSize) ((View)Parent!).ContentChanged();
        ArrangeAgain();
    }

    /// <summary>To be called when the children want other places, yet the view has the size that it wants.</summary>
    protected void ArrangeAgain()
    {
        _stale = true;
        if (IsOn) Root?.LayOutLater(this);
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        if (_stale) Root?.LayOutLater(this);
    }

    /// <summary>The size that a container should give to this view when it has so much width.</summary>
    internal Vector2 Wanted(float width)
    {
        if (width == _wantedWithin || (width < _wantedWithin && _wanted.X <= width)) return _wanted;
        float within = Math.Min(float.IsNaN(_claimed.X) ? width : _claimed.X, MaxSize.X);
        var content = HasOwnSize ? _claimed : Measure(within);
        _wantedWithin = width;
        return _wanted = Limit(Claimed(content));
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
        if (!_stale) return;
        if (!IsPlaced) TakeSizeOfContent();
        _stale = false;
        Arrange();
        LaidOut.CallEach();
    }

    void LayOutBelow()
    {
        LayOut();
        for (int i = 0; i < Children.Count; i++)
            if (Children[i] is View { Active: true } child) child.LayOutBelow();
    }

    void TakeSizeOfContent()
    {
        bool ownWidth = AnchorMin.X == AnchorMax.X, ownHeight = AnchorMin.Y == AnchorMax.Y;
        var content = HasOwnSize ? _claimed : ownWidth ? Wanted(float.PositiveInfinity) : Limit(Measure(_size.X));
        Reshape(ref _sizeDelta, Claimed(new(ownWidth ? content.X : 0, ownHeight ? content.Y : 0)));
    }

    Vector2 Limit(Vector2 size) => Vector2.Clamp(size, MinSize, Vector2.Max(MinSize, MaxSize));

    /// <summary>What code has set, and the other sides from elsewhere.</summary>
    Vector2 Claimed(Vector2 otherwise) =>
        new(float.IsNaN(_claimed.X) ? otherwise.X : _claimed.X, float.IsNaN(_claimed.Y) ? otherwise.Y : _claimed.Y);

    /// <summary>Code sets a size delta; a side that is not a number stays as it was.</summary>
    void Claim(Vector2 delta)
    {
        var claimed = new Vector2(float.IsNaN(delta.X) ? _claimed.X : delta.X, float.IsNaN(delta.Y) ? _claimed.Y : delta.Y);
        if (claimed.Equals(_claimed)) return;
        _claimed = claimed;
        Reshape(ref _sizeDelta, Claimed(_sizeDelta));
        WishChanged();
    }

    void Wish<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        WishChanged();
    }

    void WishChanged()
    {
        ContentChanged();
        if (Active && Parent is Container container) ((View)container).ContentChanged();
    }
}
