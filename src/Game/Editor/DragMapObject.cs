namespace Ostrevia.Game;

/// <summary>A building in the player's hands: it floats over a tile and may be moved and turned.</summary>
public sealed class DragMapObject(MapObject flyingBuilding, Tile baseTile)
{
    public MapObject FlyingBuilding { get; } = flyingBuilding;
    public Tile BaseTile { get; private set; } = baseTile;
    public Footprint Footprint => FlyingBuilding.FootprintAt(BaseTile);
    public BuildingMotion Motion { get; } = BuildingMotion.Of(flyingBuilding);

    public void Place(Tile tile) => Place(tile, FlyingBuilding.Orientation);

    public void Place(Tile tile, Orientation orientation) => Motion.Follow(() =>
    {
        BaseTile = tile;
        FlyingBuilding.SetOrientation(orientation);
        FlyingBuilding.Place(TileMap.ToWorld(tile));
    });

    /// <summary>A quarter to the right; after four it is where it was.</summary>
    public void Rotate()
    {
        var (width, height) = (Footprint.Width, Footprint.Height);
        var next = FlyingBuilding.Orientation.Next();
        Tile way = next switch
        {
            Orientation.Turn90 => (width - 1, 0),
            Orientation.Turn180 => (0, height - 1),
            Orientation.Turn270 => (1 - width, 0),
            _ => (0, 1 - height),
        };
        Place(BaseTile + way, next);
    }
}
