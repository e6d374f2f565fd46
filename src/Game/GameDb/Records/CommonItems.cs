namespace Ostrevia.Game;

/// <summary>A line of a record that names an entity.</summary>
public sealed class EntityItem
{
    [Json("id")] public Entity GameItem { get; init; } = null!;
}

/// <summary>A line of a record that names an entity and a number of pieces.</summary>
public class CountedItem
{
    [Json("id")] public virtual Entity GameItem { get; init; } = null!;
    [Json("count")] public int Count { get; init; }
}
