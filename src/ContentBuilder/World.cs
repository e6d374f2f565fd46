using System.Text;

namespace Ostrevia.ContentBuilder;

/// <summary>The finished database as the game itself reads it, and the city and the items with which a new player begins.</summary>
public sealed class World
{
    readonly DbSystem _db = new();

    public World(string json)
    {
        _db.ReadDb(Encoding.UTF8.GetBytes(json));
        var map = (MapStorageV1)new MapLoader().Default();
        StartCity = map.Buildings.Select(building => this[building.EntityID]).OfType<Entity>().CountBy(building => building).ToDictionary();
        MissingStart = map.Buildings.Select(building => building.EntityID).Where(id => this[id] is null).Distinct().ToList();
        var inventory = (InventoryStorageV1)new InventoryLoader().Default();
        StartItems = inventory.Items.Where(item => this[item.ID] is not null).ToDictionary(item => this[item.ID]!, item => item.Count);
    }

    public IDb Db => _db;
    public List<Entity> Entities => _db.GetEntities();
    public Entity? this[int id] => _db.GetEntitiesById(id);

    public IReadOnlyDictionary<Entity, int> StartCity { get; }
    public IReadOnlyList<int> MissingStart { get; }
    public IReadOnlyDictionary<Entity, int> StartItems { get; }

    public List<Entity> Tagged(int tag) => _db.GetEntitiesByTagId(tag);

    /// <summary>Lists a building and all its later levels.</summary>
    public static List<Entity> Levels(Entity building) => [building, .. building.GetUpgrades()];

    /// <summary>Returns the player level that an entity needs; 0 when it needs none.</summary>
    public static int OpensAt(Entity entity) => WaitsFor(entity, GameConditionType.PlayerLevel);

    /// <summary>Returns the value that the first condition of this kind asks for; 0 without such a condition.</summary>
    public static int WaitsFor(Entity entity, GameConditionType kind) =>
        entity.TryGetAccessibilityConditionByType(kind, out var condition) ? condition.ValueIntFirst : 0;

    /// <summary>Lists the pages of a shop.</summary>
    public IEnumerable<Entity> Pages(int store) =>
        from section in this[store].GetGroup()
        from page in section.GetGroup()
        select page;

    public static bool Sells(Entity? page, Entity goods) => page?.Get<StorePage>()?.Items.Exists(line => line.GoodsGameItem == goods) is true;
}
