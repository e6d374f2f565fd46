using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Tells where people can walk: a fine grid with 3 x 3 cells for each tile. Pavements run along the roads. Beside the middle of each pavement,
/// one cell of the next tile is open, too, so that people can reach a building there. Rows follow X, columns follow Y.
/// </summary>
public interface IRoadMatrixSystem
{
    /// <summary>Raised when the roads or the buildings of the city have changed.</summary>
    event Action OnUpdatedMatrix;

    /// <summary>
    /// The grid of cells, which is true where people can walk. A grid never changes: when the roads change, a new grid replaces it. So a search
    /// on another thread can go on with the old one.
    /// </summary>
    bool[,] Matrix { get; }

    Vector3 GetPosition(int x, int y);

    /// <summary>Finds the cell from which people enter a building. Null when no road leads to the building.</summary>
    (int X, int Y)? GetPoint(MapObject building);

    (int X, int Y) GetMyPoint(Vector3 worldPosition);
}

public sealed class RoadMatrixSystem(
    IRoadsService roadsService,
    ITileMap<MapObject> map,
    IKeyObjectEventDispatcher mapEvent) : IRoadMatrixSystem, IShouldInitializeOnGameLoad
{
    const int Size = 1000, CellsOfTile = 3, First = 30;

    public event Action? OnUpdatedMatrix;

    public bool[,] Matrix { get; private set; } = new bool[0, 0];

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.Pavements;

    Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        FollowRoads();
        roadsService.OnRoadAdded += FollowRoads;
        roadsService.OnRemoveRoad += FollowRoads;
        mapEvent.OnMapChanged += () => OnUpdatedMatrix.CallEach();
        return Task.FromResult(LoadingState.Loaded);
    }

    public Vector3 GetPosition(int x, int y)
    {
        // The distance in units by which the outer cells of a tile are moved towards its edge.
        const float outwards = 0.7f;
        return new(59 - 2 * x + outwards * (1 - x % CellsOfTile), 0, 2 * y - 59 + outwards * (y % CellsOfTile - 1));
    }

    public (int X, int Y)? GetPoint(MapObject building)
    {
        if (map.GetTile(building) is not { } baseTile) return null;
        foreach (var tile in building.FootprintAt(baseTile))
        {
            var (x, y) = FirstCellOf(tile);
            for (int i = 0; i < CellsOfTile * CellsOfTile; i++)
            {
                var (row, column) = (x + i / CellsOfTile, y + i % CellsOfTile);
                if (IsInside(row, column) && Matrix[row, column]) return (row, column);
            }
        }

        return null;
    }

    public (int X, int Y) GetMyPoint(Vector3 worldPosition) => ((int)MathF.Round((59 - worldPosition.X) / 2), (int)MathF.Round((worldPosition.Z + 59) / 2));

    void FollowRoads()
    {
        bool[,] matrix = new bool[Size, Size];
        foreach (var road in roadsService.GetAllRoads())
        {
            var (type, orientation) = RoadConfig.GetTileDescription(road.TileConnection);
            bool alongY = type is not RoadTileType.Pass || orientation is Orientation.NoTurn or Orientation.Turn180;
            bool alongX = type is not RoadTileType.Pass || !alongY;
            var (x, y) = FirstCellOf(road.Tile);

            // The pavements on both sides run along the whole tile.
            for (int i = 0; i < CellsOfTile; i++)
            {
                if (alongY) Open(x, y + i, x + 2, y + i);
                if (alongX) Open(x + i, y, x + i, y + 2);
            }

            // The cell beside the middle of each pavement is open, too. It lies on the tile next to the road, where a building may stand.
            if (alongY) Open(x - 1, y + 1, x + 3, y + 1);
            if (alongX) Open(x + 1, y - 1, x + 1, y + 3);
        }

        Matrix = matrix;

        void Open(int x, int y, int otherX, int otherY)
        {
            if (IsInside(x, y)) matrix[x, y] = true;
            if (IsInside(otherX, otherY)) matrix[otherX, otherY] = true;
        }
    }

    static (int X, int Y) FirstCellOf(Tile tile) => (CellsOfTile * tile.X + First, CellsOfTile * tile.Y + First);

    static bool IsInside(int x, int y) => x is >= 0 and < Size && y is >= 0 and < Size;
}

public static class RoadMatrixSystemRegistrator
{
    public static void AddRoadMatrixSystem(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IRoadMatrixSystem, RoadMatrixSystem>());
}
