using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>The room between the edge of a container and its children.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }

    public float Width => Left + Right;
    public float Height => Top + Bottom;

    public static implicit operator Padding(float all) => new(all, all, all, all);
}

/// <summary>
/// A view that places its children. The container is as large as its children need, unless it was given a size. Children that are switched off,
/// or that float, get no place.
/// </summary>
public abstract class Container : View
{
    protected Container(ReadOnlySpan<View> children)
    {
        foreach (var child in children) Add(child);
    }

    public Padding Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children stand when the container is larger than they need.</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = Corner.Top;

    /// <summary>Whether each child fills the container: the height of a row, the width of a column, or the whole of a box.</summary>
    public bool Stretch { get; set => Set(ref field, value); }

    public override bool Shrinks
    {
        get
        {
            if (base.Shrinks) return true;
            foreach (var child in Placed)
                if (child.Shrinks) return true;
            return false;
        }
    }

    /// <summary>Switches one child on and all others off: for pages, or for the states of something.</summary>
    public void ShowOnly(int child)
    {
        for (int i = 0; i < Children.Count; i++) Children[i].Active = i == child;
    }

    /// <summary>Switches the first children on and the others off: for a row of stars.</summary>
    public void ShowFirst(int count)
    {
        for (int i = 0; i < Children.Count; i++) Children[i].Active = i < count;
    }

    /// <summary>The room inside the padding.</summary>
    protected Vector2 Room => Vector2.Max(Vector2.Zero, Size - new Vector2(Padding.Width, Padding.Height));

    protected PlacedChildren Placed => new(this, reversed: false);

    protected sealed override Vector2 Measure(float width) =>
        MeasureChildren(width - Padding.Width) + new Vector2(Padding.Width, Padding.Height);

    protected sealed override void Arrange() => ArrangeChildren(new(Padding.Left, Padding.Top), Room);

    protected abstract Vector2 MeasureChildren(float width);

    /// <summary>Places the children in the room inside the padding. Places are counted from the upper left corner, y down.</summary>
    protected abstract void ArrangeChildren(Vector2 corner, Vector2 room);

    protected override void Resized()
    {
        base.Resized();
        ArrangeAgain();
    }

    protected override void ChildrenChanged()
    {
        base.ChildrenChanged();
        ContentChanged();
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        ContentChanged();
    }

    /// <summary>Returns how far a child has to move to be aligned in the free room, y down.</summary>
    protected Vector2 Shift(Vector2 free) => new(free.X * Align.X, free.Y * (1 - Align.Y));

    /// <summary>The children that the container places: those that are switched on and do not float.</summary>
    protected ref struct PlacedChildren(Container container, bool reversed)
    {
        int _next = 0;

        public View Current { get; private set; } = container;

        public readonly PlacedChildren GetEnumerator() => this;

        public bool MoveNext()
        {
            while (_next < container.Children.Count)
            {
                int at = _next++;
                if (container.Children[reversed ? container.Children.Count - 1 - at : at] is not View { Active: true, Floats: false } view) continue;
                Current = view;
                return true;
            }

            return false;
        }
    }
}

/// <summary>Places its children on top of each other, such as a plate and what stands on it.</summary>
public class Box : Container
{
    public Box(params ReadOnlySpan<View> children) : base(children) => Align = Corner.Middle;

    protected override Vector2 MeasureChildren(float width)
    {
        var size = Vector2.Zero;
        foreach (var child in Placed) size = Vector2.Max(size, child.PreferredSize(width));
        return size;
    }

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        foreach (var child in Placed)
        {
            var size = Stretch || child.Grow > 0 ? room : child.PreferredSize(room.X);
            child.Place(corner + Shift(room - size), size);
        }
    }
}
