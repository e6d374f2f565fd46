using System.Numerics;

namespace Ostrevia.Engine;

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
