using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A way over the pavements, and the building at its end.</summary>
/// <param name="Cells">the cells of the <see cref="IRoadMatrixSystem"/> over which the way leads</param>
public sealed record HashPathData(MapObject FinishMapObject, List<Vector3> Path, List<(int X, int Y)> Cells);

/// <summary>Finds the way to the nearest of several buildings. Ways that begin at a house are remembered until the map changes.</summary>
public sealed class WalkerPaths(IRoadMatrixSystem roadMatrixSystem, IAsyncPathFinder pathFinder)
{
    /// <summary>How far away somebody without pavement looks for it, in cells. Three cells are a tile.</summary>
    const int FarthestPavement = 90;

    readonly Dictionary<MapObject, List<HashPathData>> _known = [];
    int _mapVersion;

    /// <summary>Forgets all ways. Searches that are still waiting are never answered, so the walkers must ask again.</summary>
    public void ForgetAll()
    {
        _mapVersion++;
        _known.Clear();
        pathFinder.Clear();
    }

    /// <summary>
    /// Finds a way from a house. If a way to one of the destinations is already known, the answer comes at once, even if another destination is
    /// nearer.
    /// </summary>
    public void Find(MapObject house, IReadOnlyList<MapObject> destinations, Action<HashPathData?> answer)
    {
        if (!_known.TryGetValue(house, out var ways)) _known[house] = ways = [];
        if (ways.Find(way => destinations.Contains(way.FinishMapObject)) is { } known)
        {
            answer(known);
            return;
        }

        Search(roadMatrixSystem.GetPoint(house), destinations, way =>
        {
            if (way is not null) ways.Add(way);
            answer(way);
        });
    }

    /// <summary>Finds a way from a place in the city. If there is no pavement, the way begins at the nearest one.</summary>
    public void Find(Vector3 position, IReadOnlyList<MapObject> destinations, Action<HashPathData?> answer) =>
        Search(FindPavement(roadMatrixSystem.GetMyPoint(position)), destinations, answer);

    /// <summary>
    /// Whether a way can still be used. All its pavement must still be there, and the building at its end must not have moved.
    /// </summary>
    public bool IsStillOpen(HashPathData way) =>
        roadMatrixSystem.GetPoint(way.FinishMapObject) == way.Cells[^1] && way.Cells.Skip(1).All(cell => roadMatrixSystem.Matrix[cell.X, cell.Y]);

    void Search((int X, int Y)? start, IReadOnlyList<MapObject> destinations, Action<HashPathData?> answer)
    {
        if (start is null)
        {
            answer(null);
            return;
        }

        int mapVersion = _mapVersion;
        var doors = destinations.Select(roadMatrixSystem.GetPoint).ToList();
        pathFinder.FindPath(roadMatrixSystem.Matrix, start.Value, [.. doors.OfType<(int X, int Y)>()], cells =>
        {
            if (mapVersion == _mapVersion) answer(cells is null ? null : new(destinations[doors.IndexOf(cells[^1])], cells.ConvertAll(PositionOf), cells));
        });
    }

    (int X, int Y)? FindPavement((int X, int Y) middle)
    {
        var matrix = roadMatrixSystem.Matrix;
        var pavement =
            from distance in Enumerable.Range(0, FarthestPavement)
            from x in Enumerable.Range(-distance, 2 * distance + 1)
            let y = distance - Math.Abs(x)
            from cell in ((int X, int Y)[])[(middle.X + x, middle.Y + y), (middle.X + x, middle.Y - y)]
            where cell.X >= 0 && cell.Y >= 0 && cell.X < matrix.GetLength(0) && cell.Y < matrix.GetLength(1) && matrix[cell.X, cell.Y]
            select ((int X, int Y)?)cell;
        return pavement.FirstOrDefault();
    }

    Vector3 PositionOf((int X, int Y) cell) => roadMatrixSystem.GetPosition(cell.X, cell.Y) + FollowPointsPathSequence.Pavement;
}
