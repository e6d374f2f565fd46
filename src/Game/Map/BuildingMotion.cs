using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// How a building looks while the player handles it. The building itself is at once where it is put and turned as it is
/// told; its model follows, floats above the ground, and comes down with a thud.
/// </summary>
public sealed class BuildingMotion : Node, IUpdated
{
    public const float LIFT_HEIGHT = 5, LIFT_CANCEL = 25;

    const float ANIMATION_DURATION = 0.35f, PLACE_ANIMATION_DURATION = 0.2f;
    const float FollowSeconds = 0.045f;

    static readonly Ease EASE = Eases.OutExpo, PLACE_EASE = Eases.InCirc;

    readonly MapObject _mapObject;
    Vector3 _behind, _velocity, _scale = Vector3.One, _spring = Vector3.One;
    float _height, _turn;
    Motion? _rise, _rotate, _swing;

    BuildingMotion(MapObject mapObject) => _mapObject = mapObject;

    /// <summary>The motion of a building, which it keeps until it has come down.</summary>
    public static BuildingMotion Of(MapObject mapObject) =>
        mapObject.Transform.Find<BuildingMotion>() ?? mapObject.Transform.Add(new BuildingMotion(mapObject));

    public void Lift()
    {
        // It may not have come to rest since it was put down.
        _swing?.Kill();
        _scale = _spring = Vector3.One;
        Rise(LIFT_HEIGHT, ANIMATION_DURATION, EASE);
    }

    /// <summary>The building is somewhere else after this change; its model still has the way before it.</summary>
    public void Follow(Action change)
    {
        var (centre, orientation) = (_mapObject.GetVisualCenter(), _mapObject.Orientation);
        change();
        _behind += centre - _mapObject.GetVisualCenter();
        Turn(orientation.GetAngle() - _mapObject.Orientation.GetAngle());
        Show();
    }

    /// <summary>Calls when the last turn is over.</summary>
    public void WhenTurned(Action callback)
    {
        if (_rotate is { IsRunning: true }) _rotate.OnKill(callback);
        else callback();
    }

    /// <summary>Down to the ground; the model then stands as if nothing had been.</summary>
    public Motion Land() => Rise(0, PLACE_ANIMATION_DURATION, PLACE_EASE).OnComplete(() =>
    {
        _rotate?.Complete();
        (_behind, _turn) = (default, 0);
        Swing(new(0.12f, -0.25f, 0.12f), 0.25f).OnComplete(Destroy);
    });

    /// <summary>Shrinks to nothing on the way up.</summary>
    public Motion FlyAway(float height = LIFT_CANCEL)
    {
        Tweens.To(() => _scale, scale => _scale = scale, Vector3.Zero, ANIMATION_DURATION).Eased(EASE).On(this);
        return Rise(height, ANIMATION_DURATION, EASE);
    }

    void IUpdated.Update(FrameTime time)
    {
        if (_behind == default) return;
        _behind = SmoothDamp.Step(_behind, default, ref _velocity, FollowSeconds, float.MaxValue, time.Delta);
        if (_behind.LengthSquared() < 1e-6f) (_behind, _velocity) = (default, default);
        Show();
    }

    Tweens Tweens => Stage!.Tweens;

    Motion Rise(float height, float seconds, Ease ease)
    {
        _rise?.Kill();
        return _rise = Tweens.To(() => _height, to => Show(_height = to), height, seconds).Eased(ease).On(this);
    }

    /// <summary>The model is this far behind the building's turn.</summary>
    void Turn(float degrees)
    {
        if (degrees == 0) return;
        _rotate?.Kill();
        _turn += MathF.IEEERemainder(degrees, 360);
        _rotate = Tweens.To(() => _turn, turn => Show(_turn = turn), 0, ANIMATION_DURATION).Eased(EASE).On(this);
        Swing(new(0.05f, -0.1f, 0.05f), ANIMATION_DURATION);
    }

    /// <summary>Gives way like rubber, and comes back.</summary>
    Motion Swing(Vector3 blow, float seconds)
    {
        _swing?.Complete();
        return _swing = Tweens.Punch(() => _spring, spring => Show(_spring = spring), blow, seconds, vibrato: 1).On(this);
    }

    void Show<T>(T _) => Show();

    /// <summary>Puts the model where it is seen. It turns and shrinks about the middle of its ground.</summary>
    void Show()
    {
        if (_mapObject.ViewTransform is not { } view) return;
        var toWorld = _mapObject.Transform.LocalRotation;
        var toCentre = Vector3.Transform(_mapObject.GetVisualCenter() - _mapObject.Transform.Position, Quaternion.Conjugate(toWorld));
        view.LocalScale = _scale * _spring;
        view.LocalRotation = Engine.Turn.Yaw(_turn);
        view.LocalPosition = toCentre + new Vector3(0, _height, 0)
            + Vector3.Transform(_behind, Quaternion.Conjugate(toWorld))
            - Vector3.Transform(toCentre * view.LocalScale, view.LocalRotation);
    }
}
