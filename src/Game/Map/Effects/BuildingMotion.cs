using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Moves the model of a building that the player places or moves. The building itself is at its new place at once. Its model follows smoothly,
/// floats above the ground, and swings a little when it has landed.
/// </summary>
public sealed class BuildingMotion : Node, ILateUpdated
{
    public const float LIFT_HEIGHT = 1.6f, LIFT_CANCEL = 25;

    /// <summary>The time in seconds from the moment when the model begins to come down until it stands still.</summary>
    public const float LandingSeconds = PLACE_ANIMATION_DURATION + SettleSeconds;

    const float ANIMATION_DURATION = 0.35f, PLACE_ANIMATION_DURATION = 0.2f, SettleSeconds = 0.25f;
    const float FollowSeconds = 0.045f;

    static readonly Ease EASE = Eases.OutExpo, PLACE_EASE = Eases.InCirc;

    readonly MapObject _mapObject;
    Motion? _rise, _rotate, _swing;

    // How the model differs from the building at the moment: how far it lags behind, its height, its turn and its size.
    Vector3 _behind, _velocity, _scale = Vector3.One, _spring = Vector3.One;
    float _height, _turn;

    BuildingMotion(MapObject mapObject) => _mapObject = mapObject;

    /// <summary>Whether the building cannot stand where it floats. Its model is then red.</summary>
    public bool IsBlocked
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            List<MeshNode> meshes = [];
            _mapObject.ViewTransform?.FindAll(meshes);
            foreach (var mesh in meshes) mesh.IsRed = value;
        }
    }

    Tweens Tweens => Stage!.Tweens;

    /// <summary>Finds the motion of a building, or adds a new one. The motion is removed when the model has landed.</summary>
    public static BuildingMotion Of(MapObject mapObject) =>
        mapObject.Transform.Find<BuildingMotion>() ?? mapObject.Transform.Add(new BuildingMotion(mapObject));

    public void Lift()
    {
        // The model may still be swinging from its last landing.
        _swing?.Kill();
        _scale = _spring = Vector3.One;
        Rise(LIFT_HEIGHT, ANIMATION_DURATION, EASE);
    }

    /// <summary>Makes a change that moves or turns the building. The model then follows smoothly.</summary>
    public void Follow(Action change)
    {
        var (centre, orientation) = (_mapObject.GetVisualCenter(), _mapObject.Orientation);
        change();
        _behind += centre - _mapObject.GetVisualCenter();
        if (_mapObject.Orientation != orientation) Turn(orientation.GetAngle() - _mapObject.Orientation.GetAngle());
    }

    /// <summary>Calls back when the model has finished its last turn.</summary>
    public void WhenTurned(Action callback)
    {
        if (_rotate is not { IsRunning: true } turn)
        {
            callback();
            return;
        }

        turn.OnKill(() =>
        {
            if (_rotate == turn) callback();
            else WhenTurned(callback);
        });
    }

    /// <summary>Lowers the model to the ground. When the model has stopped swinging, this node removes itself.</summary>
    public Motion Land() => Rise(0, PLACE_ANIMATION_DURATION, PLACE_EASE).OnComplete(() =>
    {
        _rotate?.Complete();
        Swing(new(0.12f, -0.25f, 0.12f), SettleSeconds).OnComplete(Destroy);
    });

    /// <summary>Lifts the model while it shrinks to nothing.</summary>
    public Motion FlyAway(float height = LIFT_CANCEL)
    {
        Tweens.To(() => _scale, scale => _scale = scale, Vector3.Zero, ANIMATION_DURATION).Eased(EASE).On(this);
        return Rise(height, ANIMATION_DURATION, EASE);
    }

    void ILateUpdated.LateUpdate(FrameTime time)
    {
        _behind = SmoothDamp.Step(_behind, default, ref _velocity, FollowSeconds, float.MaxValue, time.Delta);
        Show();
    }

    protected override void Destroyed()
    {
        _behind = default;
        _scale = Vector3.One;
        _spring = Vector3.One;
        _height = 0;
        _turn = 0;
        Show();
        base.Destroyed();
    }

    Motion Rise(float height, float seconds, Ease ease)
    {
        _rise?.Kill();
        return _rise = Tweens.To(() => _height, to => _height = to, height, seconds).Eased(ease).On(this);
    }

    /// <summary>Keeps the model at its old angle when the building turns. From there the model follows smoothly.</summary>
    void Turn(float degrees)
    {
        var before = _rotate;
        _turn += MathF.IEEERemainder(degrees, 360);
        _rotate = Tweens.To(() => _turn, turn => _turn = turn, 0, ANIMATION_DURATION).Eased(EASE).On(this);
        before?.Kill();
        Swing(new(0.05f, -0.1f, 0.05f), ANIMATION_DURATION);
    }

    /// <summary>Squeezes or stretches the model for a moment. The model then swings back to its normal size.</summary>
    Motion Swing(Vector3 blow, float seconds)
    {
        _swing?.Complete();
        return _swing = Tweens.Punch(() => _spring, spring => _spring = spring, blow, seconds, vibrato: 1).On(this);
    }

    /// <summary>
    /// Shows the model with its present offset, height, turn and size. The model turns and shrinks about the middle of its ground.
    /// </summary>
    void Show()
    {
        if (_mapObject.ViewTransform is not { Exists: true } view) return;
        var fromWorld = Quaternion.Conjugate(_mapObject.Transform.LocalRotation);
        var toCentre = Vector3.Transform(_mapObject.GetVisualCenter() - _mapObject.Transform.Position, fromWorld);
        view.LocalScale = _scale * _spring;
        view.LocalRotation = Engine.Turn.Yaw(_turn);
        view.LocalPosition = new Vector3(0, _height, 0) + Vector3.Transform(_behind, fromWorld)
            + toCentre - Vector3.Transform(toCentre * view.LocalScale, view.LocalRotation);
    }
}
