using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A tile of the map. X counts to the west (-x in the world), Y to the north (+z). The land that the player can own begins at X 0 and Y 0.
/// </summary>
public readonly record struct Tile(int X, int Y)
{
    public static implicit operator Tile((int X, int Y) tile) => new(tile.X, tile.Y);
    public static Tile operator +(Tile a, Tile b) => new(a.X + b.X, a.Y + b.Y);
    public static Tile operator -(Tile a, Tile b) => new(a.X - b.X, a.Y - b.Y);

    public override string ToString() => $"{X}; {Y}";
}

public static class TileExtension
{
    // Nothing in the game uses the method below, since such pairs turn into tiles by themselves.
    public static Tile ToVector2Int(this (int X, int Y) tile) => tile;
}

/// <summary>A tile that a search has found. Null stands for a search that has found nothing.</summary>
public sealed record TileRef(Tile Tile);

/// <summary>Converts between tiles and places in the world. There are tiles everywhere, also outside the city.</summary>
public interface ITileMap
{
    /// <summary>Finds the tile under a place, whatever its height is.</summary>
    bool TryGetTile(Vector3 worldPosition, out Tile tile);

    /// <summary>Returns the middle of a tile, on the ground.</summary>
    Vector3 TileToWorld(Tile tile);
}

public sealed class TileMap : ITileMap
{
    public bool TryGetTile(Vector3 worldPosition, out Tile tile)
    {
        tile = new(Floor(-worldPosition.X), Floor(worldPosition.Z));
        return true;

        static int Floor(float way) => (int)MathF.Floor(way / TileMapSettings.TileSize);
    }

    public Vector3 TileToWorld(Tile tile) => ToWorld(tile);

    public static Vector3 ToWorld(Tile tile) => TileMapSettings.Offset + TileMapSettings.TileSize * new Vector3(-tile.X, 0, tile.Y);
}

public static class TileMapRegister
{
    public static void AddTileMapSystem(this ServicesSystem services) => services.Add<ITileMap>(new TileMap());

    public static void AddTileMapPlacementSystem(this ServicesSystem services) =>
        services.Add<ITileMap<MapObject>, MapObjectPlacementMap>();
}
