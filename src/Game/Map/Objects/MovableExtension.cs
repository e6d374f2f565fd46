namespace Ostrevia.Game;

public static class MovableExtension
{
    /// <summary>
    /// Whether the player can move an object. That is true for buildings of the city on the player's land, but not for those of the airport and
    /// the yards.
    /// </summary>
    public static bool IsMovable(this MapObject mapObject) =>
        mapObject is { Enabled: true, PlacementData.PlaceAsTile: true, KeyObject: { } building } && building.Entity.IsBuilding();
}
