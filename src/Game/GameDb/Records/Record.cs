namespace Ostrevia.Game;

/// <summary>Game data of one kind that an entity carries.</summary>
public interface IBehavior
{
    BehaviorsType Id { get; }
    string Name { get; }
    string Description { get; }
    void Deserialize(Dictionary<string, object?>? data, IResolver resolver);
    Dictionary<string, object?> Serialize();

    /// <summary>Whether the record refers to this entity.</summary>
    bool HasLinksTo(Entity targetEntity);
}

/// <summary>Turns ids in records into entities.</summary>
public interface IResolver
{
    Entity? GetEntityById(int entityId);
}

/// <summary>
/// The base of all records. A record only declares its keys: each property with a <see cref="JsonAttribute"/> is read
/// from that key, by its type. An entity that is not marked as nullable is there in every database that the content
/// build lets pass.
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
