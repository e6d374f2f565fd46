namespace Ostrevia.Game;

/// <summary>A row of a table of levels: its entity, which carries the reward, and the total of points that it asks for.</summary>
public sealed record Threshold(Entity Entity, int Points);

/// <summary>The entities with one tag, by their sort numbers. A row that asks for nothing ends the table.</summary>
public sealed class ThresholdTable
{
    public static readonly ThresholdTable Empty = new([]);

    readonly List<Threshold> _rows = [];

    public ThresholdTable(IEnumerable<Entity> entities)
    {
        foreach (var entity in entities.OrderBy(entity => entity.Sortnum))
        {
            if (entity.Get<RequirementItems>()?.Items is not [var points, ..]) break;
            _rows.Add(new(entity, points.Count));
        }
    }

    public int Count => _rows.Count;

    /// <summary>Counted from 1; null outside the table.</summary>
    public Threshold? this[int row] => row >= 1 && row <= Count ? _rows[row - 1] : null;

    /// <summary>How many rows, from the first on, ask for no more than these points.</summary>
    public int CountReached(int points) => _rows.TakeWhile(row => row.Points <= points).Count();
}
