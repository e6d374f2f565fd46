namespace Ostrevia.Game;

/// <summary>Anything the game knows: a building, vehicle, item, flight, quest, shop page, offer, event and more.</summary>
public sealed class Entity
{
    public int Id { get; init; }

    /// <summary>Many lists of the game show their entities in this order.</summary>
    public int Sortnum { get; init; }

    /// <summary>The designers' own name, shown when no translation exists.</summary>
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    public bool Export { get; init; }
    public List<DbTag> Tags { get; init; } = [];
    public List<IBehavior> Behaviors { get; init; } = [];

    /// <summary>Of which this is the next level. The database fills it in.</summary>
    internal Entity? LevelBelow { get; set; }

    /// <summary>The first record of this class, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var record in Behaviors)
            if (record is T found) return found;
        return null;
    }

    public IEnumerable<T> GetAll<T>() where T : class => Behaviors.OfType<T>();

    public override string ToString() => $"{Name} ({Id})";
}

/// <summary>Groups entities; code names a tag by its id.</summary>
public sealed class DbTag
{
    public int Id { get; init; }
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
}
