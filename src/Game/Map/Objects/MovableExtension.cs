namespace Ostrevia.Game;

public static class MovableExtension
{
    /// <summary>
    /// Whether the player can move an object. He can move the buildings of the city on his own land, but not those of the airport and the
    /// yards.
    /// </summary>
    public static bool IsMovable(this MapObject mapObject) =>
        mapObject is { Enabled: true, PlacementData.PlaceAsTile: true, KeyObject: { } building } && building.Entity.IsBuilding();
}
