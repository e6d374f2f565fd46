namespace Ostrevia.Art;

/// <summary>The painted places below the crane of the unloading station. Each level has four more.</summary>
public static class UnloadingPlan
{
    const int PlacesInRow = 8;
    const float Pitch = 3.6f;

    /// <summary>From the middle of the station: along its front, and towards it. The first places are those that no leg of the crane hides.</summary>
    public static (float Along, float Forwards) Place(int slot) => (12.6f - slot % PlacesInRow * Pitch, 1.4f - slot / PlacesInRow * Pitch);
}
