namespace Ostrevia.Art;

/// <summary>The painted places below the crane of the unloading station. Each level has four more.</summary>
public static class UnloadingPlan
{
    const int PlacesInRow = 8;
    const float Pitch = 3.6f;

    /// <summary>From the middle of the station: along its front, and towards it.</summary>
    public static (float Along, float Forwards) Place(int slot) => (slot % PlacesInRow * Pitch - 12.6f, 1.4f - slot / PlacesInRow * Pitch);
}
