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

    protected PlacedChildren Placed => new(this, reversed: false);

    protected sealed override Vector2 Measure(float width) =>
        MeasureChildren(width - Padding.Width) + new Vector2(Padding.Width, Padding.Height);

    protected sealed override void Arrange() =>
        ArrangeChildren(new(Padding.Left, Padding.Top), Vector2.Max(Vector2.Zero, Size - new Vector2(Padding.Width, Padding.Height)));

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

    /// <summary>The children that the container places, in order.</summary>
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

/// <summary>Places its children beside each other, from the left.</summary>
public class Row : Line
{
    public Row(params ReadOnlySpan<View> children) : base(children, isRow: true) => Align = Corner.Left;
}

/// <summary>Places its children below each other, from the top.</summary>
public class Column(params ReadOnlySpan<View> children) : Line(children, isRow: false);

/// <summary>
/// Places its children in one direction. Room that is left over goes to children that grow. Where room is missing, children that grow or shrink
/// become shorter.
/// </summary>
public abstract class Line(ReadOnlySpan<View> children, bool isRow) : Container(children)
{
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Whether the last child stands first.</summary>
    public bool Reversed { get; set => Set(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var room = new Vector2(width, float.PositiveInfinity);
        var shares = ShareOut(room);
        shares = shares with { Free = Math.Min(0, shares.Free) };
        Vector2 size = default;
        foreach (var child in Placed) size = Lengthen(size, SizeOf(child, room, shares));
        return size + Gap * Math.Max(0, shares.Count - 1);
    }

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        var shares = ShareOut(room);
        if (shares is { Free: > 0, Growing: 0 }) corner += Shift(isRow ? new(shares.Free, 0) : new(0, shares.Free));
        foreach (var child in new PlacedChildren(this, Reversed))
        {
            var size = SizeOf(child, room, shares);
            child.Place(corner + Shift(isRow ? new(0, room.Y - size.Y) : new(room.X - size.X, 0)), size);
            corner += Gap + (isRow ? new Vector2(size.X, 0) : new Vector2(0, size.Y));
        }
    }

    Vector2 Gap => isRow ? new(Spacing, 0) : new(0, Spacing);

    Vector2 Lengthen(Vector2 size, Vector2 by) =>
        isRow ? new(size.X + by.X, Math.Max(size.Y, by.Y)) : new(Math.Max(size.X, by.X), size.Y + by.Y);

    Shares ShareOut(Vector2 room)
    {
        var shares = new Shares(isRow ? room.X : room.Y, 0, 0, 0);
        foreach (var child in Placed)
        {
            float length = PreferredLength(child, room);
            shares = new(shares.Free - length, shares.Growing + child.Grow, shares.Shrinking + (GivesWay(child) ? length : 0), shares.Count + 1);
        }

        float free = shares.Free - Spacing * Math.Max(0, shares.Count - 1);
        return shares with { Free = float.IsFinite(free) ? free : 0 };
    }

    /// <summary>Whether a child may become shorter. A child that was given a length keeps it, unless the child can also grow.</summary>
    bool GivesWay(View child) => child.Grow > 0 || (child.Shrinks && !child.HasOwnLength(isRow));

    /// <summary>Returns the length that a child takes when there is enough room.</summary>
    float PreferredLength(View child, Vector2 room) => isRow ? child.PreferredSize(float.PositiveInfinity).X : child.PreferredSize(room.X).Y;

    Vector2 SizeOf(View child, Vector2 room, Shares shares)
    {
        float length = PreferredLength(child, room);
        if (shares is { Free: > 0, Growing: > 0 }) length += shares.Free * child.Grow / shares.Growing;
        if (shares is { Free: < 0, Shrinking: > 0 } && GivesWay(child))
            length = Math.Max(isRow ? child.MinSize.X : child.MinSize.Y, length + shares.Free * length / shares.Shrinking);

        var size = isRow ? new Vector2(length, child.PreferredSize(length).Y) : new Vector2(child.PreferredSize(room.X).X, length);
        if (!Stretch) return size;
        return isRow ? size with { Y = float.IsFinite(room.Y) ? room.Y : size.Y } : size with { X = float.IsFinite(room.X) ? room.X : size.X };
    }

    readonly record struct Shares(float Free, float Growing, float Shrinking, int Count);
}

/// <summary>Places its children in cells of equal size, row by row.</summary>
public class Grid(params ReadOnlySpan<View> children) : Container(children)
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>The number of columns. 0 makes as many as there is room for.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>The number of rows. When it is set, the grid is filled column by column and grows to the right.</summary>
    public int Rows { get; set => Set(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var (columns, rows) = Count(width);
        return Vector2.Max(Vector2.Zero, new Vector2(columns, rows) * (CellSize + Spacing) - Spacing);
    }

    protected override void ArrangeChildren(Vector2 corner, Vector2 room)
    {
        var (columns, _) = Count(room.X);
        corner += Shift(room - MeasureChildren(room.X));
        int i = 0;
        foreach (var child in Placed)
        {
            var cell = Rows > 0 ? new Vector2(i / Rows, i % Rows) : new Vector2(i % columns, i / columns);
            child.Place(corner + cell * (CellSize + Spacing), CellSize);
            i++;
        }
    }

    (int Columns, int Rows) Count(float width)
    {
        int count = 0;
        foreach (var _ in Placed) count++;
        if (count == 0) return (1, 0);
        if (Rows > 0) return ((count + Rows - 1) / Rows, Math.Min(count, Rows));
        float fitting = Math.Clamp((width + Spacing.X) / (CellSize.X + Spacing.X), 1, count);
        int columns = Columns > 0 ? Math.Min(Columns, count) : (int)fitting;
        return (columns, (count + columns - 1) / columns);
    }
}
