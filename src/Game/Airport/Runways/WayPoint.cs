namespace Ostrevia.Game;

/// <summary>A stretch of apron or taxiway with room for one aircraft.</summary>
public sealed class WayPoint
{
    public KeyObject? Holder { get; private set; }

    /// <summary>Also true for the aircraft that holds it.</summary>
    public bool IsFreeFor(KeyObject aircraft) => Holder is null || Holder == aircraft;

    /// <summary>Takes all of the way points or none, so that no aircraft holds one while it waits for another.</summary>
    public static bool TryTakeAll(KeyObject aircraft, params ReadOnlySpan<WayPoint> points)
    {
        foreach (var point in points)
            if (!point.IsFreeFor(aircraft)) return false;
        foreach (var point in points) point.Holder = aircraft;
        return true;
    }

    /// <summary>Only the holder can release it.</summary>
    public void Release(KeyObject aircraft)
    {
        if (Holder == aircraft) Holder = null;
    }
}
