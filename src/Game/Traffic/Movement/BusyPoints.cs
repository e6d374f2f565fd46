using System.Numerics;

namespace Ostrevia.Game;

/// <summary>All vehicles that are on the road, and the points of it that the game keeps closed.</summary>
public sealed class BusyPoints
{
    readonly Dictionary<int, object> _points = [];
    int _turns;

    /// <summary>The closed points, each with the traveller that may pass nevertheless.</summary>
    public IReadOnlyDictionary<int, object> Points => _points;

    /// <summary>A list, so that a look at all of them in each frame costs no memory.</summary>
    public List<RightOfWay> Vehicles { get; } = [];

    /// <summary>For a vehicle that looks whether others wait for it in a ring: one list for all, so that it costs no memory.</summary>
    internal List<RightOfWay> Ring { get; } = [];

    /// <summary>Opens all points.</summary>
    public void Clear() => _points.Clear();

    public bool IsBusy(object ignoredTraveler, int point) => _points.TryGetValue(point, out var holder) && holder != ignoredTraveler;

    /// <summary>Closes the point to all others. A vehicle that owns the road there already still passes.</summary>
    public bool TryTake(object traveler, int point)
    {
        if (IsBusy(traveler, point)) return false;
        _points[point] = traveler;
        return true;
    }

    /// <summary>Only if the traveller holds it.</summary>
    public void Release(object traveler, int point)
    {
        if (!IsBusy(traveler, point)) _points.Remove(point);
    }

    /// <summary>No vehicle owns ground so near to the place.</summary>
    public bool HasRoom(Vector3 place, float around) => !Vehicles.Exists(vehicle => vehicle.IsNear(place, around));

    /// <summary>True if the vehicle takes over the place on which its last trip ended.</summary>
    internal bool Enter(RightOfWay vehicle)
    {
        int known = Vehicles.RemoveAll(known => known.Traveller == vehicle.Traveller);
        Vehicles.Add(vehicle);
        return known > 0;
    }

    /// <summary>A number for one that begins to wait.</summary>
    internal int DrawTurn() => ++_turns;

    internal void Leave(RightOfWay vehicle) => Vehicles.Remove(vehicle);
}
