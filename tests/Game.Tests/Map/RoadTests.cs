/*
 * Covers roads from the bare service up to the city: which tiles are active, which piece and turn
 * each one shows, where a new building is placed, and where people can walk. The first tests use
 * RoadsService or RoadConfig alone, and the later ones lay out a TestCity and edit it by messages
 * and taps. East is towards lower X and South towards lower Y, and the walking matrix has three
 * cells to a tile along each axis.
 */
using static Ostrevia.Game.RoadTileConnection;
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

public sealed class RoadTests
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so no roads carry over from one to another.
    /// </summary>
    readonly RoadsService _roads = new();

    [Fact]
    public void RoadsThatLeadNowhereAreNotActive()
    {
        _roads.AddRoads([(-2, 9), (-1, 5), (0, 5), (1, 5), (3, 5)]);
        Assert.Equal("-2; 9 -1; 5 0; 5 1; 5", Active());
        _roads.AddRoads([(2, 5)]);
        // Tile (2, 5) closes the gap, so (3, 5) becomes active as well. The list keeps the order
        // of adding, which puts 3; 5 before 2; 5.
        Assert.Equal("-2; 9 -1; 5 0; 5 1; 5 3; 5 2; 5", Active());
        _roads.RemoveRoad((0, 5));
        // Without (0, 5) the row loses its link to (-1, 5), and all three tiles behind it go
        // inactive.
        Assert.Equal("-2; 9 -1; 5", Active());

        string Active() => string.Join(' ', _roads.GetAllRoads().Where(road => road.Active).Select(road => road.Tile));
    }

    [Theory]
    [InlineData(NoConnection, RoadTileType.No, 0)]
    [InlineData(South, RoadTileType.End, 2)]
    [InlineData(CanNotEdit | North | South, RoadTileType.Pass, 0)]
    [InlineData(South | East, RoadTileType.Turn, 1)]
    [InlineData(North | West, RoadTileType.Turn, 3)]
    [InlineData(South | East | West, RoadTileType.ThreeWay, 2)]
    [InlineData(AllSides, RoadTileType.Crossroad, 0)]
    public void EachRoadHasItsPiece(RoadTileConnection open, RoadTileType type, int turns) =>
        Assert.Equal(new RoadTileDescription(type, (Orientation)turns), RoadConfig.GetTileDescription(open));

    [Fact]
    public void TheHighwayGoesOnBeyondTheMap()
    {
        _roads.AddRoads([(-1, 0), (-1, 1), (0, 1), (-1, 13), (-4, 12), (-5, 12), (-8, 13)]);

        // The first road, (-1, 0), is open to the South although no road was added at (-1, -1).
        // Seven tiles go in and five come back.
        Assert.Equal(
            [CanNotEdit | South | North, CanNotEdit | South | West, East, CanNotEdit | East, East],
            _roads.GetAllRoads().Select(road => road.TileConnection));
    }

    [Fact]
    public void APieceFollowsItsNeighbours()
    {
        using var city = new TestCity(new RoadsStorageV1 { Roads = [(0, 5), (1, 6)] });
        city.Services.Get<IMessageService>().SendMessage(new StartCityEditorRoadBuilding(null));
        // Tile (1, 6) touches (0, 5) only at a corner, which is no connection, so it is shown as
        // inactive.
        Assert.True(Piece(1, 6).ViewTransform!.Find<MeshNode>()!.SeeThrough);

        // The new tile touches both roads, and so links (1, 6) to the active one.
        city.Control.Tap((1, 5));
        Assert.False(Piece(1, 6).ViewTransform!.Find<MeshNode>()!.SeeThrough);
        Assert.Equal(("RoadTurn", Orientation.NoTurn), (Piece(1, 5).ViewTransform!.Name, Piece(1, 5).Orientation));
        Assert.Equal(("RoadEnd", Orientation.Turn270), (Piece(0, 5).ViewTransform!.Name, Piece(0, 5).Orientation));

        // In the road editor a tap on a road takes it away again, which leaves (1, 6) without
        // neighbours.
        city.Control.Tap((1, 5));
        Assert.False(city.Map.GetContent((1, 5), out _));
        Assert.Equal("RoadQuad", Piece(1, 6).ViewTransform!.Name);

        // Looks the piece up again at each call, since an edit nearby may change what stands on
        // the tile.
        MapObject Piece(int x, int y) => city.Map.GetContent((x, y), out var piece) ? piece : throw new InvalidOperationException("No road.");
    }

    [Fact]
    public void ANewBuildingIsOfferedAPlaceAtTheRoad()
    {
        using var city = new TestCity(
            new RoadsStorageV1 { Roads = [(0, 6), (1, 6)] },
            new MapStorageV1 { Buildings = [Placed(1, Cottage, 0, 5), Placed(2, Cottage, 2, 5)] });
        city.Control.CameraFocus = TileMap.ToWorld((4, 1));
        city.Build(Flats);
        city.Hud.Save.Press();
        city.Wait(1);

        // Upright, the building does not fit between the cottages; beside them it touches the end of the road.
        var flats = city.Building(3).MapObject!;
        // The new building gets id 3 after the two placed ones. Any place will do as long as its
        // footprint touches a road.
        Assert.True(city.Roads.TryGetConnectedRoad(flats.FootprintAt(flats.PlacementData!.Tile), out _));
    }

    [Theory]
    [InlineData("3,4", " ..#.. .###. ##.## .###. ..#..")]
    [InlineData("3,3 3,4 3,5", " ..#.. ##### ##.## ##### ..#..")]
    [InlineData("2,4 3,4 4,4", " .###. .###. ##.## .###. .###.")]
    public void PeopleWalkAlongRoadsAndToTheTilesBeside(string roads, string picture)
    {
        using var city = new TestCity(new RoadsStorageV1 { Roads = [.. roads.Split(' ').Select(pair => (pair[0] - '0', pair[2] - '0'))] });
        bool[,] matrix = city.Services.Get<IRoadMatrixSystem>().Matrix;

        // This draws the nine cells of the middle tile and those around them, with a line for each step along X.
        string seen = "";
        // The middle cell of tile (3, 4) is (40, 43), so its nine cells are 39 to 41 by 42 to 44,
        // and the loops go one cell further on each side.
        for (int x = 38; x < 43; x++)
        {
            seen += ' ';
            for (int y = 41; y < 46; y++) seen += matrix[x, y] ? '#' : '.';
        }

        Assert.Equal(picture, seen);
    }

    [Fact]
    public void AWalkerFindsTheDoorOfABuilding()
    {
        using var city = new TestCity(new MapStorageV1 { Buildings = [Placed(1, Flats, 4, 4), Placed(2, Cottage, 7, 7)] });
        var matrix = city.Services.Get<IRoadMatrixSystem>();
        // Kept from before the road is laid. It must still show the old state at the end, so an
        // update may not write into an array already handed out.
        bool[,] before = matrix.Matrix;
        city.Services.Get<IMessageService>().SendMessage(new StartCityEditorRoadBuilding(null));
        city.Control.Tap((3, 4));

        // Cell (42, 43) is the one in tile (4, 4) that borders the road tile (3, 4). The cottage
        // at (7, 7) has no road beside it and gets no point.
        Assert.Equal((42, 43), matrix.GetPoint(city.Building(1).MapObject!));
        Assert.Null(matrix.GetPoint(city.Building(2).MapObject!));
        Assert.False(before[42, 43]);
        Assert.Equal(TileMap.ToWorld((3, 4)), matrix.GetPosition(40, 43));
        Assert.Equal((40, 43), matrix.GetMyPoint(TileMap.ToWorld((3, 4))));
    }
}
