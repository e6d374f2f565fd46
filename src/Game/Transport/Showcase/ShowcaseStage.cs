using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Shows a vehicle on a turning ring, or only the mirror image of the vehicle. A new vehicle swings in along an arc, while the previous vehicle
/// swings out.
/// </summary>
public sealed class ShowcaseStage : WorldView, IUpdated
{
    const float CameraHeading = 20;
    const float StartYaw = -42;
    const float SwapRadius = 58, SwapDegrees = 70, SwapSeconds = 0.7f;

    readonly bool _isMirror;
    readonly Node3D _floor, _ring;
    Exhibit? _current, _leaving;

    /// <summary>How far the change from one vehicle to the next has come, from 0 to 1. It is 1 while nothing changes.</summary>
    float _swapped = 1;

    public ShowcaseStage(bool isMirror)
    {
        _isMirror = isMirror;
        IsAlwaysSharp = !isMirror;
        KeepsPicture = true;
        TakesTaps = false;
        _floor = World.Add(new Node3D { LocalRotation = Turn.Yaw(CameraHeading + 180), LocalScale = new(1, isMirror ? -1 : 1, 1) });
        _ring = _floor.Add(isMirror ? new Node3D() : Models.Build("turntable"));
        World.Camera.Heading = CameraHeading;
        World.Camera.Tilt = 17;
        World.Camera.Distance = 46;
        World.Camera.FieldOfView = 28.2f;
        World.Camera.Pivot = new(0, 1.6f, 0);
    }

    /// <summary>The vehicles that are visible. During a change there may be two.</summary>
    public IEnumerable<Entity> Vehicles => new[] { _leaving, _current }.OfType<Exhibit>().Select(exhibit => exhibit.Vehicle);

    /// <summary>How far the ring and the vehicle on it have been turned, in degrees.</summary>
    public float Yaw
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Place();
        }
    }

    /// <param name="vehicle">the vehicle to show; null leaves the ring empty</param>
    public void Show(Entity? vehicle, bool swings)
    {
        _leaving?.Destroy();
        _leaving = _current;
        _current = vehicle is not null && Models.Has(vehicle.Id) ? _floor.Add(new Exhibit(vehicle, hasShadow: !_isMirror)) : null;
        Yaw = 0;
        _swapped = swings ? 0 : 1;
        Place();
    }

    void IUpdated.Update(FrameTime time)
    {
        if (_swapped >= 1) return;
        _swapped = MathF.Min(1, _swapped + time.Delta / SwapSeconds);
        Place();
    }

    void Place()
    {
        float toGo = (1 - _swapped) * (1 - _swapped);
        _ring.LocalRotation = Turn.Yaw(Yaw);
        _current?.LocalRotation = Turn.Yaw(StartYaw + Yaw);
        _current?.LocalPosition = OnArc(SwapDegrees * toGo);
        _leaving?.LocalPosition = OnArc(SwapDegrees * (toGo - 1));
        if (_swapped >= 1)
        {
            _leaving?.Destroy();
            _leaving = null;
        }

        Redraw();
    }

    /// <summary>
    /// Returns a point on the arc along which vehicles swing, for an angle in degrees. At 0 degrees the arc touches the middle of the ring. On
    /// both sides of this point, the arc bends away from the camera.
    /// </summary>
    static Vector3 OnArc(float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector3(sin, 0, cos - 1) * SwapRadius;
    }

    /// <summary>A vehicle that is scaled to fit the ring and turns about its own middle.</summary>
    sealed class Exhibit : Node3D
    {
        public Exhibit(Entity vehicle, bool hasShadow)
        {
            Vehicle = vehicle;
            var model = Add(Models.For(vehicle.Id));
            var body = model.Pieces[0].Mesh.Bounds;
            float scale = LengthOf(vehicle.GetVisualTransportType()) / MathF.Max(body.Size.X, body.Size.Z);
            model.LocalScale = new(scale);
            model.LocalPosition = -(body.Centre with { Y = 0 }) * scale;

            // The ground is only as large as the shadow needs, since without a graphics card each of its pixels takes time.
            if (hasShadow) Add(new ShadowGround { LocalScale = new(0.07f) });
        }

        public Entity Vehicle { get; }

        /// <summary>
        /// Returns the length at which a vehicle is shown, in units. Small types remain somewhat smaller than large types. Trucks are shorter,
        /// since they are higher than aircraft of the same length.
        /// </summary>
        static float LengthOf(VisualTransportType type) => type switch
        {
            VisualTransportType.Albatross => 18,
            VisualTransportType.Starling => 19,
            VisualTransportType.Hawk => 20,
            VisualTransportType.Husky => 12,
            VisualTransportType.Buffalo => 13.5f,
            VisualTransportType.Mustang => 15.5f,
            VisualTransportType.Rhino => 16,
            _ => 16.5f,
        };
    }
}
