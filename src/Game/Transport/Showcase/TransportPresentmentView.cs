namespace Ostrevia.Game;

/// <summary>
/// The showcase of the hangar and the garage: a vehicle on a shining floor. The player turns the vehicle by dragging. The view fills its
/// window.
/// </summary>
public sealed class TransportPresentmentView : View, IDragged, IUpdated
{
    const float Horizon = 70, PointsPerPitch = 4;
    const float StageHeight = 940, StageY = -70;
    const float SparksHiding = 7, SparksShowing = 0.5f;

    static readonly SparkKind Glitter =
        new(Lights.Star) { Size = (12, 28), Seconds = (2, 4), Speed = (10, 30), Direction = (70, 110), Spin = (-30, 30), Drag = 0 };

    readonly View _floor;
    readonly ShowcaseStage _mirror = new(isMirror: true) { Opacity = 0.14f };
    readonly Sparks _sparks = new(Glitter) { Size = new(900, 440), Rate = 4, Opacity = 0 };
    Turntable _turntable = new();
    bool _isFirst = true;

    /// <param name="light">the colour of the light that falls on the shaded sides of the vehicles</param>
    public TransportPresentmentView(Colour light)
    {
        Inset = 0;
        Solid = true;
        _floor = new View { Surface = Showroom.Floor, AnchorMin = Corner.BottomLeft, AnchorMax = Corner.Right, Pivot = Corner.Top };
        _floor.SizeDelta = new(0, FloorTop(Turntable.LowestPitch));
        foreach (var stage in (ShowcaseStage[])[_mirror, Exhibits])
        {
            stage.AnchorMin = Corner.Left;
            stage.AnchorMax = Corner.Right;
            stage.SizeDelta = new(0, StageHeight);
            stage.Position = new(0, StageY);
            stage.World.Ambient = light;
        }

        Add(_floor, _mirror, _sparks, Exhibits);
        PlaceFloor();
    }

    public ShowcaseStage Exhibits { get; } = new(isMirror: false);

    /// <summary>
    /// Shows a vehicle, or an empty floor for null. The first vehicle after <see cref="Reset"/> appears at once. Later vehicles swing in.
    /// </summary>
    public void Show(Entity? vehicle)
    {
        _turntable = new();
        _mirror.Active = _sparks.Active = Stage is { Display.Quality: Quality.High };
        Exhibits.Show(vehicle, swings: !_isFirst);
        _mirror.Show(_mirror.Active ? vehicle : null, swings: !_isFirst && _mirror.Active);
        _isFirst = false;
    }

    public void Reset()
    {
        Exhibits.Show(null, swings: false);
        _mirror.Show(null, swings: false);
        _isFirst = true;
    }

    void IDragged.DragBegan(Pointer pointer) => _turntable.IsDragged = true;
    void IDragged.Dragged(Pointer pointer) => _turntable.Drag(pointer.Moved);
    void IDragged.DragEnded(Pointer pointer) => _turntable.IsDragged = false;

    void IUpdated.Update(FrameTime time)
    {
        _turntable.Advance(time.Delta);
        Exhibits.Yaw = _mirror.Yaw = _turntable.Yaw;
        PlaceFloor();
        _sparks.Opacity = Math.Clamp(_sparks.Opacity + time.Delta * (_turntable.IsDragged ? -SparksHiding : SparksShowing), 0, 1);
    }

    void PlaceFloor() => _floor.Position = new(0, FloorTop(_turntable.Pitch));

    /// <summary>Returns the height of the upper edge of the floor's picture above the middle of the window, in points.</summary>
    static float FloorTop(float pitch) => Horizon + Showroom.SkylineHeight - pitch * PointsPerPitch;
}
