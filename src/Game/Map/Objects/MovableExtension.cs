namespace Ostrevia.Game;

public static class MovableExtension
{
    /// <summary>
    /// Whether the player can move an object. He can move buildings that stand on the tiles of his own land, but not those of the airport, for
    /// example.
    /// </summary>
    public static bool IsMovable(this MapObject mapObject) =>
        mapObject is { Enabled: true, PlacementData.PlaceAsTile: true, KeyObject: { } building } && building.Entity.IsBuilding();
}
