namespace Ostrevia.Art;

/// <summary>The painted places for boxes below the crane of the unloading station. Each level of the station adds four of them.</summary>
public static class UnloadingPlan
{
    const int PlacesInRow = 8;
    const float Pitch = 3.6f;

    /// <summary>
    /// Returns the middle of a place, measured from the middle of the station: how far along the station's front, and how far towards that
    /// front. The first places lie where no leg of the crane hides them.
    /// </summary>
    public static (float Along, float Forwards) Place(int slot) => (12.6f - slot % PlacesInRow * Pitch, 1.4f - slot / PlacesInRow * Pitch);

    /// <summary>Whether a place would be light on a chessboard. No two light places share a side.</summary>
    public static bool IsLight(int slot) => (slot % PlacesInRow + slot / PlacesInRow) % 2 == 0;

    /// <summary>Whether two places share a side.</summary>
    public static bool AreNeighbours(int slot, int other) =>
        Math.Abs(slot % PlacesInRow - other % PlacesInRow) + Math.Abs(slot / PlacesInRow - other / PlacesInRow) == 1;
}
