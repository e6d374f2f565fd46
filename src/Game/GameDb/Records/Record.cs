namespace Ostrevia.Game;

/// <summary>A record: game data of one kind that belongs to an entity.</summary>
public interface IBehavior
{
    BehaviorsType Id { get; }

    void Deserialize(Dictionary<string, object?>? data, IResolver resolver);

    // Nothing in the game uses the members below.

    /// <summary>Whether the record refers to this entity. A reference that is marked as optional does not count.</summary>
    bool HasLinksTo(Entity targetEntity);

    string Name { get; }
    string Description { get; }

    Dictionary<string, object?> Serialize();
}

/// <summary>Finds the entities for the ids in records.</summary>
public interface IResolver
{
    Entity? GetEntityById(int entityId);
}

/// <summary>
/// The base of all records. A record only declares its keys. Each property with a <see cref="JsonAttribute"/> is read from its key. The type of
/// the property decides in which form, unless the attribute names another form. A property for an entity always has a value unless it is marked
/// as nullable: the content build makes sure of that.
/// </summary>
public abstract class Record : IBehavior
{
    public BehaviorsType Id => RecordKind.Of(GetType()).Id;
    public string Name => RecordKind.Of(GetType()).Name;
    public string Description => RecordKind.Of(GetType()).Description;

    public void Deserialize(Dictionary<string, object?>? data, IResolver resolver) =>
        RecordLayout.Of(GetType()).Read(this, data, resolver);

    public Dictionary<string, object?> Serialize()
    {
        var data = new Dictionary<string, object?> { ["id"] = (long)Id };
        RecordLayout.Of(GetType()).Write(this, data);
        return data;
    }

    public virtual bool HasLinksTo(Entity targetEntity) => RecordLayout.Of(GetType()).Links(this, targetEntity.Id);
}
