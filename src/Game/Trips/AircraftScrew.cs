using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>An aircraft's propellers: blades that stand, run up and run down, and at full speed a shimmering disc in their place.</summary>
public sealed class AircraftScrew : Node, IUpdated
{
    const float RunUpSeconds = 1.5f, RunDownSeconds = 3.9f;

    /// <summary>Faster than this, four blades would seem to turn backwards.</summary>
    const float DegreesPerSecond = 1000;

    /// <summary>From this height on, the tips of the wings draw trails.</summary>
    const float TrailHeight = 6;

    readonly ModelNode _model;
    readonly MeshNode[] _blades, _discs;
    readonly MeshNode? _trails;
    bool _isOn;

    /// <summary>From 0 to 1.</summary>
    float _speed;

    AircraftScrew(ModelNode model)
    {
        _model = model;
        _blades = [.. model.Pieces.Where(piece => piece.Name == "screw")];
        _discs = [.. model.Pieces.Where(piece => piece.Name == "whirl")];
        _trails = model.Piece("trails");
    }

    /// <summary>It comes into the aircraft's model at the first call. That of a jet has only the trails to care for.</summary>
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
