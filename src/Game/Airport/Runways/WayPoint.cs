namespace Ostrevia.Game;

/// <summary>A stretch of the apron or the taxiway with room for one aircraft.</summary>
public sealed class WayPoint
{
    /// <summary>
    /// The aircraft that wait for this stretch, the one that has waited longest first. The first aircraft may already use the stretch.
    /// </summary>
    readonly List<KeyObject> _queue = [];

    public KeyObject? Holder { get; private set; }

    /// <summary>Whether an aircraft may enter the stretch. This is also true for the aircraft that has reserved it.</summary>
    public bool IsFreeFor(KeyObject aircraft) => Holder is null || Holder == aircraft;

    /// <summary>Reserves all of these stretches or none of them, so that no aircraft keeps one while it waits for another.</summary>
    public static bool TryTakeAll(KeyObject aircraft, params ReadOnlySpan<WayPoint> points)
    {
        foreach (var point in points)
            if (!point.IsFreeFor(aircraft)) return false;
        foreach (var point in points) point.Holder = aircraft;
        return true;
    }

    /// <summary>
    /// Reserves the stretch when it is the aircraft's turn. The first call puts the aircraft into the queue, where it stays until it releases
    /// the stretch.
    /// </summary>
    public bool TryTakeInTurn(KeyObject aircraft)
    {
        if (!_queue.Contains(aircraft)) _queue.Add(aircraft);
        return _queue[0] == aircraft && TryTakeAll(aircraft, this);
    }

    /// <summary>Takes the aircraft out of the queue, and releases the stretch if this aircraft has reserved it.</summary>
    public void Release(KeyObject aircraft)
    {
        _queue.Remove(aircraft);
        if (Holder == aircraft) Holder = null;
    }
}
