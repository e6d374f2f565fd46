namespace Ostrevia.Game;

/// <summary>
/// Lays a road on the tile that the player taps, or removes the road that is already there. Roads cost nothing and change at once, so there is
/// nothing to save or to cancel.
/// </summary>
public sealed class RoadBuilder(
    IMapControlSystem controlSystem,
    IRoadsService roadsService,
    RoadView view,
    ITileMap<MapObject> map,
    IKeyObjectEventRaiser mapEvent,
    IUISoundsSystem sounds,
    Action refuse,
    Tweens tweens) : EmptyHandedBuilder
{
    const float ROAD_ANIMATION_DURATION = 0.1f, FallHeight = 5, LIFT_CANCEL = 25;

    public override void Resume()
    {
        Halt();
        controlSystem.OnTileClick += Place;
        controlSystem.OnMapObjectClick += Refuse;
    }

    public override void Halt()
    {
        controlSystem.OnTileClick -= Place;
        controlSystem.OnMapObjectClick -= Refuse;
    }

    void Place(Tile tile)
    {
        if (CanLay(tile)) Lay(tile);
        else if (tile is { X: >= 0, Y: >= 0 } && roadsService.HasRoadTile(tile)) Lift(tile);
        else refuse();
    }

    /// <summary>Whether a road can be laid on a tile: on free land of the player, and on any free tile beside the main road.</summary>
    bool CanLay(Tile tile) => map.CanPlaceOnTile(tile) || (tile is { X: 0, Y: >= 0 } && !map.GetContent(tile, out _));

    void Lay(Tile tile)
    {
        roadsService.AddRoads([tile]);
        if (map.GetContent(tile, out var piece) && piece.ViewTransform is { } road)
        {
            road.LocalPosition = new(0, FallHeight, 0);
            Move(road, 0).OnComplete(sounds.PlayBuildingStand);
        }

        mapEvent.RoadUpdated();
    }

    void Lift(Tile tile)
    {
        if (view.Release(tile) is { } piece) Move(piece.Transform, LIFT_CANCEL).OnKill(piece.Transform.Destroy);
        sounds.PlayBuildingStand();
        roadsService.RemoveRoad(tile);
        mapEvent.RoadUpdated();
    }

    Motion Move(Node3D node, float height) =>
        tweens.To(
            () => node.LocalPosition,
            position => node.LocalPosition = position,
            node.LocalPosition with { Y = height },
            ROAD_ANIMATION_DURATION).On(node);

    void Refuse(MapObject _) => refuse();
}
