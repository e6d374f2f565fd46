namespace Ostrevia.Game;

/// <summary>A row in a table of levels: the entity with the reward, and the number of points that the level needs.</summary>
public sealed record Threshold(Entity Entity, int Points);

/// <summary>A table of levels: the entities with one tag, in the order of their sort numbers. A row without points ends the table.</summary>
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

    /// <summary>The row with this number, counted from 1. Null when there is no such row.</summary>
    public Threshold? this[int row] => row >= 1 && row <= Count ? _rows[row - 1] : null;

    /// <summary>Counts the rows, from the first on, that need no more than these points.</summary>
    public int CountReached(int points) => _rows.TakeWhile(row => row.Points <= points).Count();
}
