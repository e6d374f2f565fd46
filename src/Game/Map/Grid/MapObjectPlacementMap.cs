using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Knows what stands on each tile. For each change the caller names a rule. A change that breaks the rule does not happen.</summary>
public interface ITileMap<T> where T : class
{
    event Action<T, Tile> ObjectPlaced;
    event Action<T, Tile> ObjectRemoved;

    ITileMap Tiles { get; }

    bool TryPlace(T item, Tile tile, ITileMapConstraints constraints);
    bool CanPlace(T item, Tile tile, ITileMapConstraints constraints);
    bool TryRemove(T item, Tile tile, ITileMapConstraints constraints);

    /// <summary>Returns the base tile of an item: the corner of its ground from which its footprint is measured.</summary>
    Tile? GetTile(T item);

    bool GetContent(Tile tile, [NotNullWhen(true)] out T? item);

    /// <summary>Returns the tile with the smallest X and Y among those of the item.</summary>
    Tile? GetBottomRightCorner(T item);

    /// <summary>Whether a tile belongs to the player and is free.</summary>
    bool CanPlaceOnTile(Tile tile);

    /// <summary>Lists all objects. An object that covers several tiles is listed once for each tile.</summary>
    IEnumerable<T> GetObjects();
}

public sealed class MapObjectPlacementMap : ITileMap<MapObject>
{
    readonly Dictionary<Tile, MapObject> _mapObjects = [];
    readonly TileIsAvailableConstraints _constraints;

    public MapObjectPlacementMap(ITileMap tiles, IExpansionsSystem expansionsSystem)
    {
        Tiles = tiles;
        _constraints = new(expansionsSystem, this);
    }

    public event Action<MapObject, Tile>? ObjectPlaced;
    public event Action<MapObject, Tile>? ObjectRemoved;

    public ITileMap Tiles { get; }

    public bool TryPlace(MapObject item, Tile tile, ITileMapConstraints constraints)
    {
        if (!CanPlace(item, tile, constraints)) return false;
        foreach (var covered in item.FootprintAt(tile)) _mapObjects[covered] = item;
        ObjectPlaced.CallEach(item, tile);
        return true;
    }

    public bool CanPlace(MapObject item, Tile tile, ITileMapConstraints constraints) => constraints.IsValid((tile, item));

    public bool TryRemove(MapObject item, Tile tile, ITileMapConstraints constraints)
    {
        if (!constraints.IsValid((tile, item))) return false;
        foreach (var covered in item.FootprintAt(tile)) _mapObjects.Remove(covered);
        ObjectRemoved.CallEach(item, tile);
        return true;
    }

    public Tile? GetTile(MapObject item) => Tiles.TryGetTile(item.Transform.Position, out var tile) ? tile : null;

    public bool GetContent(Tile tile, [NotNullWhen(true)] out MapObject? item) => _mapObjects.TryGetValue(tile, out item);

    public Tile? GetBottomRightCorner(MapObject item) => GetTile(item) is { } tile ? item.FootprintAt(tile).Corner : null;

    public bool CanPlaceOnTile(Tile tile) => _constraints.IsValid((tile, null));

    public IEnumerable<MapObject> GetObjects() => _mapObjects.Values;
}

/// <summary>Finds the map object to which a node of the world belongs.</summary>
public interface IMapObjectMapper
{
    /// <summary>Finds the map object of a node or of its nearest parent that has one. A collider, for example, leads to its building.</summary>
    MapObject? GetMapObject(Node? node);

    void RemoveMapping(MapObject mapObject);
    void AddMapping(MapObject mapObject);
}

public sealed class MapObjectsMapper : IMapObjectMapper
{
    readonly Dictionary<Node, MapObject> _mappings = [];

    public MapObjectsMapper(IMapObjectDispatcher dispatcher)
    {
        dispatcher.DefaultCreated += (_, mapObject, _) => AddMapping(mapObject);
        dispatcher.Created += (_, mapObject, _) => AddMapping(mapObject);
        dispatcher.RestoreFromWarehouse += (_, mapObject, _) => AddMapping(mapObject);
        dispatcher.Removed += RemoveMapping;
    }

    public MapObject? GetMapObject(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (_mappings.TryGetValue(node, out var found)) return found;
        return null;
    }

    public void RemoveMapping(MapObject mapObject) => _mappings.Remove(mapObject.Transform);

    public void AddMapping(MapObject mapObject) => _mappings[mapObject.Transform] = mapObject;
}

public static class MapObjectMapperRegister
{
    public static void AddMapObjectMapper(this ServicesSystem services) =>
        services.Add<IMapObjectMapper, MapObjectsMapper>();
}
