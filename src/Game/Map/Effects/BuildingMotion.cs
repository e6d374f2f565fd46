using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Moves the model of a building that the player places or moves. The model floats above the ground, turns smoothly, and swings a little when
/// it has landed.
/// </summary>
public sealed class BuildingMotion : Node, ILateUpdated
{
    public const float LIFT_HEIGHT = 5, LIFT_CANCEL = 25;

    /// <summary>The longest time in seconds from the moment when the model begins to come down until it stands still.</summary>
    public const float LandingSeconds = ANIMATION_DURATION + SettleSeconds;

    const float ANIMATION_DURATION = 0.35f, PLACE_ANIMATION_DURATION = 0.2f, SettleSeconds = 0.25f;

    static readonly Ease EASE = Eases.OutExpo, PLACE_EASE = Eases.InCirc;

    readonly MapObject _mapObject;
    Motion? _rise, _rotate, _swing;

    // How the model differs from the building at the moment: its height, its turn and its size.
    Vector3 _scale = Vector3.One, _spring = Vector3.One;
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

    /// <summary>Lets the model follow the building, which has just made a quarter turn.</summary>
    /// <param name="callback">is called when the model has turned; if the building turns again before that, only the last callback is called</param>
    public void Turn(Action callback)
    {
        var before = _rotate;
        _turn = -90;
        var turn = _rotate = Tweens.To(() => _turn, turn => _turn = turn, 0, ANIMATION_DURATION).Eased(EASE).On(this);
        turn.OnKill(() =>
        {
            if (_rotate == turn) callback();
        });
        before?.Kill();
    }

    /// <summary>Lowers the model to the ground. When the model has stopped swinging, this node removes itself.</summary>
    /// <param name="isNew">whether the building has not stood in the city before; it then comes down more slowly</param>
    public Motion Land(bool isNew) =>
        (isNew ? Rise(0, ANIMATION_DURATION, EASE) : Rise(0, PLACE_ANIMATION_DURATION, PLACE_EASE)).OnComplete(() =>
        {
            _rotate?.Complete();
            _swing = Tweens.Punch(() => _spring, spring => _spring = spring, new(0.12f, -0.25f, 0.12f), SettleSeconds, vibrato: 1).On(this);
            _swing.OnComplete(Destroy);
        });

    /// <summary>Lifts the model while it shrinks to nothing.</summary>
    public Motion FlyAway(float height = LIFT_CANCEL)
    {
        Tweens.To(() => _scale, scale => _scale = scale, Vector3.Zero, ANIMATION_DURATION).Eased(EASE).On(this);
        return Rise(height, ANIMATION_DURATION, EASE);
    }

    void ILateUpdated.LateUpdate(FrameTime time) => Show();

    protected override void Destroyed()
    {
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

    /// <summary>Shows the model with its present height, turn and size. The model turns and shrinks about the middle of its ground.</summary>
    void Show()
    {
        if (_mapObject.ViewTransform is not { Exists: true } view) return;
        var fromWorld = Quaternion.Conjugate(_mapObject.Transform.LocalRotation);
        var toCentre = Vector3.Transform(_mapObject.GetVisualCenter() - _mapObject.Transform.Position, fromWorld);
        view.LocalScale = _scale * _spring;
        view.LocalRotation = Engine.Turn.Yaw(_turn);
        view.LocalPosition = new Vector3(0, _height, 0) + toCentre - Vector3.Transform(toCentre * view.LocalScale, view.LocalRotation);
    }
}
