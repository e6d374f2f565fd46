namespace Ostrevia.Game;

/// <summary>A stretch of apron or taxiway with room for one aircraft.</summary>
public sealed class WayPoint
{
    /// <summary>Those who have asked to take it in turn, in the order of asking. The first of them may hold it already.</summary>
    readonly List<KeyObject> _queue = [];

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

    /// <summary>The first call puts the aircraft into the queue, where it stays until it releases the way point.</summary>
    public bool TryTakeInTurn(KeyObject aircraft)
    {
        if (!_queue.Contains(aircraft)) _queue.Add(aircraft);
        return _queue[0] == aircraft && TryTakeAll(aircraft, this);
    }

    /// <summary>Another aircraft that holds it keeps it.</summary>
    public void Release(KeyObject aircraft)
    {
        _queue.Remove(aircraft);
        if (Holder == aircraft) Holder = null;
    }
}
