/*
 * Turns taps on the map into changes of the road network. Resume starts listening to taps and Halt
 * stops it; in between, Place lays a road, lifts one or refuses with a message. The roads service
 * holds the network, and the road view answers its events by adding or removing pieces. Lay
 * therefore animates a piece after the service has changed, while Lift takes the piece from the
 * view before that.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Lays a road on each free tile that is tapped, and lifts each road. That costs nothing and is done at once: there is
/// nothing to save or to cancel.
/// </summary>
public sealed class RoadBuilder(
    IMapControlSystem controlSystem,
    IRoadsService roadsService,
    RoadView view,
    ITileMap<MapObject> map,
    IKeyObjectEventRaiser mapEvent,
    IUISoundsSystem sounds,
    IMessageService messages,
    ILocalizationService texts,
    Tweens tweens) : ICityBuilder
{
    const float ROAD_ANIMATION_DURATION = 0.1f, FallHeight = 5, LIFT_CANCEL = 25;

    public event Action TargetChanged { add { } remove { } }

    public bool IsContinuous => false;

    public void StartPlacingBuilding(Action commit, Action abort) => Resume();

    public void Resume()
    {
        // Without this, a second Resume would subscribe twice, and one tap would lay a road and
        // lift it again.
        Halt();
        controlSystem.OnTileClick += Place;
        controlSystem.OnMapObjectClick += Refuse;
    }

    public void Halt()
    {
        controlSystem.OnTileClick -= Place;
        controlSystem.OnMapObjectClick -= Refuse;
    }

    public bool CanFinishPlacing() => true;
    public void FinishPlacing() => Halt();
    public void Cancel() => Halt();
    public bool CanRotate() => false;
    public void Rotate(Action callback) => callback();
    public bool CanStore() => false;
    public void Store() => throw new InvalidOperationException("A road cannot be stored.");
    public bool CanSell() => false;
    public void Sell() => throw new InvalidOperationException("A road cannot be sold.");
    public string GetPrice() => "0";
    public Vector2? GetScreenPosition() => null;

    /// <summary>
    /// Lifting needs X and Y of at least 0, so a tap never lifts the main road at X -1.
    /// </summary>
    void Place(Tile tile)
    {
        if (CanLay(tile)) Lay(tile);
        else if (tile is { X: >= 0, Y: >= 0 } && roadsService.HasRoadTile(tile)) Lift(tile);
        else Refuse(null);
    }

    /// <summary>On free land of the player's own, and anywhere beside the highway.</summary>
    bool CanLay(Tile tile) => map.CanPlaceOnTile(tile) || (tile is { X: 0, Y: >= 0 } && !map.GetContent(tile, out _));

    void Lay(Tile tile)
    {
        roadsService.AddRoads([tile]);
        // AddRoads has raised its event by now, so the view has already put its piece on the tile.
        if (map.GetContent(tile, out var piece) && piece.ViewTransform is { } road)
        {
            road.LocalPosition = new(0, FallHeight, 0);
            Move(road, 0).OnComplete(sounds.PlayBuildingStand);
        }

        mapEvent.RoadUpdated();
    }

    void Lift(Tile tile)
    {
        // Release must come before RemoveRoad, whose event would make the view destroy the piece
        // at once, without the motion.
        if (view.Release(tile) is { } piece) Move(piece.Transform, LIFT_CANCEL).OnKill(piece.Transform.Destroy);
        sounds.PlayBuildingStand();
        roadsService.RemoveRoad(tile);
        mapEvent.RoadUpdated();
    }

    Motion Move(Node3D node, float height) =>
        tweens.To(() => node.LocalPosition, position => node.LocalPosition = position, node.LocalPosition with { Y = height }, ROAD_ANIMATION_DURATION).On(node);

    void Refuse(MapObject? _) => messages.SendMessage(new ToastMessage(texts.Localize("text_toaster_cant_build")));
}
