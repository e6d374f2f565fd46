/*
 * Checks how places in the world map to tiles and how a turned building covers them. The first
 * test goes from a place to its tile and back, the second compares a footprint's tiles, centres
 * and membership for the four turns.
 */
using System.Numerics;
using static Ostrevia.Game.Orientation;

namespace Ostrevia.Game.Tests;

public sealed class TileMapTests
{
    readonly TileMap _map = new();

    /// <summary>
    /// A tile is 6 units wide and its x runs against the world's: x 57 gives -57 / 6 = -9.5,
    /// rounded down to -10, and z -39 gives -6.5, so -7.
    /// </summary>
    [Theory]
    [InlineData(-3, 3, 0, 0)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(-6, 6, 1, 1)]
    [InlineData(-5.99f, 5.99f, 0, 0)]
    [InlineData(0.5f, -0.5f, -1, -1)]
    [InlineData(57, -39, -10, -7)]
    public void APlaceLiesOnOneTile(float x, float z, int tileX, int tileY)
    {
        Assert.True(_map.TryGetTile(new(x, 7, z), out var tile));
        Assert.Equal(new Tile(tileX, tileY), tile);
        Assert.True(_map.TryGetTile(_map.TileToWorld(tile), out var same) && same == tile);
    }

    [Theory]
    [InlineData(NoTurn, "10;5 10;6 11;5 11;6 12;5 12;6", "11;5")]
    [InlineData(Turn90, "9;5 9;6 9;7 10;5 10;6 10;7", "10;6")]
    [InlineData(Turn180, "8;4 8;5 9;4 9;5 10;4 10;5", "9;5")]
    [InlineData(Turn270, "10;3 10;4 10;5 11;3 11;4 11;5", "10;4")]
    public void ABuildingTurnsAboutItsBaseTile(Orientation orientation, string tiles, string centre)
    {
        var footprint = new Footprint((10, 5), orientation, (3, 2));
        var covered = new List<Tile>();
        foreach (var tile in footprint) covered.Add(tile);

        Assert.Equal(tiles, string.Join(' ', covered).Replace("; ", ";"));
        Assert.Equal(centre, footprint.CenterTile.ToString().Replace("; ", ";"));
        // The visual centre is the mean of the covered tiles, the rotation centre lies on one
        // tile. Unturned, these are 11;5.5 and 11;5.
        Assert.Equal(covered.Aggregate(Vector3.Zero, (sum, tile) => sum + TileMap.ToWorld(tile)) / covered.Count, footprint.VisualCenter);
        Assert.Equal(TileMap.ToWorld(footprint.CenterTile), footprint.RotationCenter);
        Assert.All(covered, tile => Assert.True(footprint.Contains(tile)));
        // Without a tile that must be refused, a Contains that accepts everything would pass.
        Assert.False(footprint.Contains(footprint.Corner + (footprint.Width, 0)));
    }
}
