namespace Ostrevia.Game;

/// <summary>
/// The game data: everything that designers decide. After the start, only one thing in it changes: tutorials shorten some construction times
/// for a while. Its lists are shared, so read them, but never change them.
/// </summary>
public interface IDb
{
    /// <summary>Tells which aircraft may fly which flight.</summary>
    AircraftsFlightContainer AircraftsFlightContainer { get; }

    List<Entity> GetEntities();
    List<Entity> GetEntitiesByTagId(int tagId);
    Entity? GetEntitiesById(int id);

    /// <summary>Returns the words that no player's name may contain.</summary>
    IReadOnlyList<string> GetProfanityFilterListEn();

    // Nothing in the game uses the members below.
    bool IsDbRead { get; }
}

public sealed class DbSystem : IDb, IResolver
{
    static readonly List<Entity> Empty = [];

    readonly Dictionary<int, Entity> _entityDict = [];
    readonly Dictionary<int, List<Entity>> _entityTagDict = [];
    readonly List<DbTag> _tags = [];
    List<Entity> _entities = [];
    string[] _profanityFilterListEn = [];

    /// <summary>Creates an empty database. <see cref="ReadDb"/> fills it.</summary>
    public DbSystem()
    {
    }

    /// <summary>Creates a database of entities that already have their tags and records.</summary>
    public DbSystem(params List<Entity> entities)
    {
        foreach (var entity in entities) _entityDict.Add(entity.Id, entity);
        BuildIndexes(entities);
    }

    public bool IsDbRead { get; private set; }
    public AircraftsFlightContainer AircraftsFlightContainer { get; private set; } = new([], []);

    public List<Entity> GetEntities() => _entities;
    public List<Entity> GetEntitiesByTagId(int tagId) => _entityTagDict.GetValueOrDefault(tagId, Empty);
    public Entity? GetEntitiesById(int id) => _entityDict.GetValueOrDefault(id);
    public IReadOnlyList<string> GetProfanityFilterListEn() => _profanityFilterListEn;

    Entity? IResolver.GetEntityById(int entityId) => GetEntitiesById(entityId);

    /// <summary>Reads the database from JSON with the lists "entity", "tag" and "link_entity_tag".</summary>
    public void ReadDb(ReadOnlySpan<byte> utf8)
    {
        var data = PlainJson.Parse(utf8) as Dictionary<string, object?>;
        var rows = Rows(data, "entity");
        var entities = rows.ConvertAll(row => new Entity
        {
            Id = row.GetInt("id"),
            Sortnum = row.GetInt("sortnum"),
            Name = row.GetString("name") ?? "",
            Description = row.GetString("description") ?? "",
            Export = row.GetBool("export"),
        });
        foreach (var entity in entities) _entityDict.Add(entity.Id, entity);

        FillTags(data);
        for (int i = 0; i < rows.Count; i++) FillBehaviors(entities[i], rows[i].GetString("behavior"));
        BuildIndexes(entities);
    }

    /// <summary>Reads words that are separated by commas. An empty word is left out, since every name would contain it.</summary>
    public void ReadProfanityFilter(string text) =>
        _profanityFilterListEn = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static List<Dictionary<string, object?>> Rows(Dictionary<string, object?>? data, string name) =>
        data.GetList(name)?.ConvertAll(row => row as Dictionary<string, object?> ?? throw new InvalidDataException($"A row of \"{name}\" is no object."))
        ?? throw new InvalidDataException($"The database has no list \"{name}\".");

    void FillTags(Dictionary<string, object?>? data)
    {
        var tags = new Dictionary<int, DbTag>();
        foreach (var row in Rows(data, "tag"))
        {
            var tag = new DbTag { Id = row.GetInt("id"), Name = row.GetString("name") ?? "", Description = row.GetString("description") ?? "" };
            tags.TryAdd(tag.Id, tag);
            _tags.Add(tag);
        }

        foreach (var link in Rows(data, "link_entity_tag"))
            if (GetEntitiesById(link.GetInt("entity_id")) is { } entity && tags.TryGetValue(link.GetInt("tag_id"), out var tag))
                entity.Tags.Add(tag);
    }

    void FillBehaviors(Entity entity, string? behavior)
    {
        if (string.IsNullOrEmpty(behavior)) return;
        int id = 0;
        try
        {
            if (PlainJson.Parse(behavior) is not List<object?> records) throw new InvalidDataException("The records are no list.");
            foreach (object? record in records)
            {
                var data = record as Dictionary<string, object?>;
                id = data.GetInt("id");
                if (RecordKind.Create((BehaviorsType)id) is not { } created) continue;
                created.Deserialize(data, this);
                entity.Behaviors.Add(created);
            }
        }
        catch (Exception exception)
        {
            throw new InvalidDataException($"Entity {entity}, record {id} ({(BehaviorsType)id}): {exception.Message}", exception);
        }
    }

    void BuildIndexes(List<Entity> entities)
    {
        _entities = entities;
        foreach (var entity in entities)
        {
            if (entity.GetUpgrade() is { } next) next.LevelBelow ??= entity;
            foreach (var tag in entity.Tags)
            {
                if (!_entityTagDict.TryGetValue(tag.Id, out var tagged)) _entityTagDict.Add(tag.Id, tagged = []);
                tagged.Add(entity);
            }
        }

        AircraftsFlightContainer = new(GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID), GetEntitiesByTagId(GameConst.AIRCRAFT_TAG_ID));
        IsDbRead = true;
    }

    // Nothing in the game uses the method below.

    /// <summary>Returns all tags, also those that no entity has.</summary>
    public List<DbTag> GetTags() => _tags;
}

public static class DbRegister
{
    public static void AddDbSystem(this ServicesSystem services)
    {
        var db = new DbSystem();
        services.Add<IDb>(db);
        services.AddToLoadSequence(new LoadDb(db, services.Get<IResourceSystem>()));
    }

    sealed class LoadDb(DbSystem db, IResourceSystem resourceSystem) : IShouldInitializeOnGameLoad
    {
        public int GetPriority() => LoadOrder.GameData;

        public async Task<LoadingState> Load()
        {
            var cipher = await CryptoSystem.Load(resourceSystem);
            db.ReadDb(cipher.DecodeUtf8FromBase64(await resourceSystem.LoadStringAsync("db_entity")));
            db.ReadProfanityFilter(await resourceSystem.LoadStringAsync("profanity_filter_dictionary_en"));
            return LoadingState.Loaded;
        }
    }
}
