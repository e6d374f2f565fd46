using System.Numerics;

namespace Ostrevia.Engine;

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
