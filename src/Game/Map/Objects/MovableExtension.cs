namespace Ostrevia.Game;

public static class MovableExtension
{
    /// <summary>City buildings on the player's own land; what belongs to the airport and the yards stays where it is.</summary>
    public static bool IsMovable(this MapObject mapObject) =>
        mapObject is { Enabled: true, PlacementData.PlaceAsTile: true, KeyObject: { } building } && building.Entity.IsBuilding();
}
