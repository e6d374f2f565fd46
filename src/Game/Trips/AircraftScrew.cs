using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// The propellers of an aircraft. Their blades start and stop turning gradually. At full speed, a shimmering disc replaces them.
/// </summary>
public sealed class AircraftScrew : Node, IUpdated
{
    const float RunUpSeconds = 1.5f, RunDownSeconds = 3.9f;

    /// <summary>
    /// The highest speed at which the blades are shown, in degrees a second. At a much higher speed, the four blades would seem to turn
    /// backwards.
    /// </summary>
    const float DegreesPerSecond = 1000;

    /// <summary>The height above which the tips of the wings leave trails, in units.</summary>
    const float TrailHeight = 6;

    readonly ModelNode _model;
    readonly MeshNode[] _blades, _discs;
    readonly MeshNode? _trails;
    bool _isOn;

    /// <summary>How fast the propellers turn, from 0 to 1.</summary>
    float _speed;

    AircraftScrew(ModelNode model)
    {
        _model = model;
        _blades = [.. model.Pieces.Where(piece => piece.Name == "screw")];
        _discs = [.. model.Pieces.Where(piece => piece.Name == "whirl")];
        _trails = model.Piece("trails");
    }

    /// <summary>
    /// Returns the node that turns the propellers of an aircraft. The first call adds this node to the aircraft's model. A jet has such a node,
    /// too, since the node also shows the trails of the wings. Null when the aircraft has no model.
    /// </summary>
    public static AircraftScrew? Of(KeyObject aircraft) =>
        aircraft.MapObject?.ViewTransform is ModelNode model
            ? model.Children.OfType<AircraftScrew>().FirstOrDefault() ?? model.Add(new AircraftScrew(model))
            : null;

    public void ShowAnimationOn() => Show(isOn: true, _speed);
    public void ShowAnimationAsAlreadyWorking() => Show(isOn: true, speed: 1);
    public void ShowAnimationOff() => Show(isOn: false, _speed);
    public void ShowScrew() => Show(isOn: false, speed: 0);

    public void Update(FrameTime time)
    {
        Show(_isOn, Math.Clamp(_speed + time.Delta / (_isOn ? RunUpSeconds : -RunDownSeconds), 0, 1));
        if (_speed >= 1) return;
        var turn = Turn.About(Vector3.UnitZ, DegreesPerSecond * _speed * time.Delta);
        foreach (var blades in _blades) blades.LocalRotation = Quaternion.Normalize(blades.LocalRotation * turn);
    }

    void Show(bool isOn, float speed)
    {
        _isOn = isOn;
        _speed = speed;
        foreach (var blades in _blades) blades.Active = speed < 1;
        foreach (var disc in _discs) disc.Active = speed >= 1;
        _trails?.Active = isOn && _model.Position.Y > TrailHeight;
        Active = isOn || speed > 0;
    }
}
