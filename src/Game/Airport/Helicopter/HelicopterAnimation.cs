using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// A helicopter that the player can only look at. It rests on its pad, flies away, hovers, comes back and lands, again and again.
/// </summary>
public sealed class HelicopterAnimation : Node3D
{
    const float Cooldown = 5, FlyAwayCooldown = 15, RotorSeconds = 4;

    /// <summary>The speeds of flying and climbing in units a second, and of turning in degrees a second.</summary>
    const float Speed = 10, ClimbingSpeed = 5, RotationSpeed = 25;

    const float SpeedUpTime = 5, TiltTime = 1, SpeedUpTilt = 7, SpeedDownTilt = -9;
    const float RestingHeading = 108;

    /// <summary>The height of the flight, in units. It is below the two balloons that drift past the pad.</summary>
    const float Altitude = 17;

    static readonly Vector3 Pad = AirfieldPlan.Helipad.ToX0Y() + 0.08f * Vector3.UnitY;
    static readonly Vector3 AbovePad = Pad with { Y = Altitude };

    /// <summary>The goal of the flight. It lies to the south, away from the apron and beside the line on which aircraft climb.</summary>
    static readonly Vector3 FlyAwayPosition = AbovePad - 200 * Vector3.UnitZ;

    readonly Node3D _tilt;
    readonly ShakeAnimation _shake;
    readonly PropController _rotors;

    public HelicopterAnimation()
    {
        var model = Models.Build("helicopter");
        _tilt = Add(new Node3D());
        _shake = _tilt.Add(new ShakeAnimation());
        _shake.Add(model);
        _rotors = Add(new PropController(model.Piece("main rotor")!, model.Piece("tail rotor")!, RotorSeconds));
        LocalPosition = Pad;
        LocalRotation = Turn.Yaw(RestingHeading);
    }

    Tweens Tweens => Stage!.Tweens;

    protected override void Entered() => Tweens.Call(Cooldown, LiftOff).On(this);

    void LiftOff()
    {
        _rotors.IsRunning = true;
        Tweens.Sequence()
            .Pause(RotorSeconds)
            .Then(_shake.Play)
            .Append(MoveTo(AbovePad, Altitude / ClimbingSpeed).Eased(Eases.InOutSine))
            .Join(TurnTo(180, RestingHeading).After(1))
            .Append(FlyTo(FlyAwayPosition, AbovePad))
            .Append(TurnTo(0, 180).After(FlyAwayCooldown - 180 / RotationSpeed))
            .Append(FlyTo(AbovePad, FlyAwayPosition))
            .On(this).OnComplete(Land);
    }

    void Land()
    {
        _shake.Stop();
        Tweens.Sequence()
            .Append(TurnTo(RestingHeading, 0))
            .Join(MoveTo(Pad, 2 * Altitude / ClimbingSpeed).Eased(Eases.InOutSine))
            .Then(() => _rotors.IsRunning = false)
            .Pause(RotorSeconds + Cooldown)
            .On(this).OnComplete(LiftOff);
    }

    /// <summary>Flies to a place. The helicopter lowers its nose to get faster, and raises it to stop.</summary>
    Sequence FlyTo(Vector3 target, Vector3 from)
    {
        var speedingUp = Vector3.Normalize(target - from) * Speed * SpeedUpTime * 2 / MathF.PI;
        float cruising = (Vector3.Distance(from, target) - 2 * speedingUp.Length()) / Speed;
        return Tweens.Sequence()
            .Append(MoveTo(from + speedingUp, SpeedUpTime).Eased(Eases.InSine))
            .Join(Tweens.Sequence().Append(TiltTo(2 * SpeedUpTilt)).Append(TiltTo(SpeedUpTilt)))
            .Append(MoveTo(target - speedingUp, cruising).Eased(Eases.Linear))
            .Append(MoveTo(target, SpeedUpTime).Eased(Eases.OutSine))
            .Join(Tweens.Sequence().Pause(SpeedUpTime - 3 * TiltTime).Append(TiltTo(SpeedDownTilt)).Pause(TiltTime).Append(TiltTo(0)));
    }

    Motion MoveTo(Vector3 target, float seconds) => Tweens.To(() => LocalPosition, place => LocalPosition = place, target, seconds);

    Motion TurnTo(float heading, float from) =>
        Tweens.To(() => from, yaw => LocalRotation = Turn.Yaw(yaw), heading, MathF.Abs(heading - from) / RotationSpeed).Eased(Eases.InOutSine);

    Motion TiltTo(float degrees) =>
        Tweens.To(() => _tilt.LocalRotation, tilt => _tilt.LocalRotation = tilt, Turn.Degrees(degrees, 0, 0), TiltTime).Eased(Eases.InOutSine);
}

/// <summary>Rocks its child nodes a little, as moving air would.</summary>
sealed class ShakeAnimation : Node3D
{
    const float MostDegrees = 2.5f, Seconds = 2;

    public void Play() => RockTo(Turn.Degrees(AnyAngle(), AnyAngle(), AnyAngle())).OnComplete(Play);

    public void Stop() => RockTo(Quaternion.Identity);

    float AnyAngle() => MostDegrees * (2 * Stage!.Random.NextSingle() - 1);

    Motion RockTo(Quaternion target)
    {
        Stage!.Tweens.KillAll(this);
        return Stage.Tweens.To(() => LocalRotation, turn => LocalRotation = turn, target, Seconds).Eased(Eases.InOutSine).On(this);
    }
}

/// <summary>Turns the two rotors.</summary>
/// <param name="seconds">the time in seconds until the rotors turn at full speed, or stop</param>
sealed class PropController(Node3D rotor, Node3D tailRotor, float seconds) : Node, IUpdated
{
    const float DegreesPerSecond = 780;

    /// <summary>How fast the rotors turn, from 0 to 1.</summary>
    float _speed;

    public bool IsRunning { get; set; }

    public void Update(FrameTime time)
    {
        _speed = Math.Clamp(_speed + (IsRunning ? time.Delta : -time.Delta) / seconds, 0, 1);
        if (_speed == 0) return;
        float degrees = _speed * DegreesPerSecond * time.Delta;
        rotor.LocalRotation = Quaternion.Normalize(rotor.LocalRotation * Turn.About(Vector3.UnitY, degrees));
        tailRotor.LocalRotation = Quaternion.Normalize(tailRotor.LocalRotation * Turn.About(Vector3.UnitX, degrees));
    }
}

public static class HelicopterRegister
{
    public static void AddHelicopter(this ServicesSystem services) => services.Get<IMainScene>().World.Add(new HelicopterAnimation());
}
