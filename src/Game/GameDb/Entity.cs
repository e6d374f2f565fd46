namespace Ostrevia.Game;

/// <summary>
/// A kind of thing in the game data: a building, a vehicle, an item, a flight, a quest, a page of the shop, an offer, an event and so on.
/// </summary>
public sealed class Entity
{
    public int Id { get; init; }

    /// <summary>The place of the entity in most lists that the game shows.</summary>
    public int Sortnum { get; init; }

    /// <summary>The name that the designers gave. The game shows it when there is no translation.</summary>
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    public bool Export { get; init; }
    public List<DbTag> Tags { get; init; } = [];
    public List<IBehavior> Behaviors { get; init; } = [];

    /// <summary>The level below this one, if the entity is a level of a building. The database sets this value.</summary>
    internal Entity? LevelBelow { get; set; }

    /// <summary>Finds the first record of this class. Null when the entity has none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var record in Behaviors)
            if (record is T found) return found;
        return null;
    }

    public IEnumerable<T> GetAll<T>() where T : class => Behaviors.OfType<T>();

    public override string ToString() => $"{Name} ({Id})";
}

/// <summary>A tag, which marks a group of entities. Code refers to a tag by its id.</summary>
public sealed class DbTag
{
    public int Id { get; init; }
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
}
