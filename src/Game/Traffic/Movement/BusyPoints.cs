using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Lists all vehicles that are on the road, and the points of the road that the game has closed.</summary>
public sealed class BusyPoints
{
    readonly Dictionary<int, object> _points = [];
    int _turns;

    /// <summary>The closed points, each with whoever has closed it.</summary>
    public IReadOnlyDictionary<int, object> Points => _points;

    /// <summary>All vehicles on the road. It is a list, so that looking at all of them in each frame allocates no memory.</summary>
    public List<RightOfWay> Vehicles { get; } = [];

    /// <summary>
    /// The vehicles that would have to drive on at the same moment, so that one of them can. The first is the one that asks. All use this one
    /// list, so that asking allocates no memory.
    /// </summary>
    internal List<Departure> Plan { get; } = [];

    /// <summary>Opens all points.</summary>
    public void Clear() => _points.Clear();

    public bool IsBusy(object ignoredTraveler, int point) => _points.TryGetValue(point, out var holder) && holder != ignoredTraveler;

    /// <summary>Closes a point to everybody else. A vehicle that owns the road there, or was promised it, may still pass.</summary>
    public bool TryTake(object traveler, int point)
    {
        if (IsBusy(traveler, point)) return false;
        _points[point] = traveler;
        return true;
    }

    /// <summary>Opens a point, if this traveller has closed it.</summary>
    public void Release(object traveler, int point)
    {
        if (!IsBusy(traveler, point)) _points.Remove(point);
    }

    /// <summary>Whether all ground within a distance of a place is free: no vehicle owns any of it, and none was promised any of it.</summary>
    public bool HasRoom(Vector3 place, float around) => !Vehicles.Exists(vehicle => vehicle.IsNear(place, around));

    /// <summary>Adds a vehicle. Returns true when the same vehicle was still on the road, at the end of its last trip.</summary>
    internal bool Enter(RightOfWay vehicle)
    {
        int known = Vehicles.RemoveAll(known => known.Traveller == vehicle.Traveller);
        Vehicles.Add(vehicle);
        return known > 0;
    }

    /// <summary>Returns a number for a vehicle that begins to wait. Later vehicles get higher numbers.</summary>
    internal int DrawTurn() => ++_turns;

    internal void Leave(RightOfWay vehicle) => Vehicles.Remove(vehicle);
}
