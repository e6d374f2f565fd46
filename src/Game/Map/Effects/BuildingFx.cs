using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>The dust, the streaks of air, the arrows and the sound around one building that the player places or moves.</summary>
public sealed class BuildingFx(IVfxSystem vfxSystem, IUISoundsSystem sounds, Tweens tweens) : IDisposable
{
    const string
        Start = "Prefabs/FX/Environment/p_vfx_edit_start",
        Drag = "Prefabs/FX/Environment/p_vfx_edit_move",
        Ground = "Prefabs/FX/Environment/p_vfx_edit_move_ground_fake",
        Finish = "Prefabs/FX/Environment/p_vfx_edit_finish";

    readonly List<PooledInstance<IVfx>> _handles = [];

    /// <summary>Registers the effects as assets.</summary>
    public static void Register()
    {
        Colour dust = new("EFE3CC"), stone = new("C4AF92");
        Assets.Add(Start, () => new GroundBurst(new("puff", 0.9f, 0.6f), dust, 0.9f, outwards: 3, upwards: 1.5f));
        Assets.Add(Finish, () =>
        {
            var finish = new Node3D();
            finish.Add(new GroundBurst(new("puff", 1.4f, 0.8f), dust, 1.2f, outwards: 9, upwards: 1));
            finish.Add(new GroundBurst(new("", 0.3f, 0.7f, Weight: 30), stone, 0.5f, outwards: 9, upwards: 9));
            return finish;
        });
        Assets.Add(Drag, () => new AirStreaks());
        Assets.Add(Ground, () => new GroundArrows());
    }

    public void Lift(MapObject mapObject) => Play(Start, mapObject);

    public void Move(MapObject mapObject)
    {
        Play(Drag, mapObject, mapObject.ViewTransform);
        Play(Ground, mapObject, mapObject.Transform);
    }

    public void Land(MapObject mapObject)
    {
        Play(Finish, mapObject);
        sounds.PlayBuildingStand();
        tweens.Call(1, Dispose);
    }

    public void Dispose()
    {
        _handles.ForEach(handle => handle.Dispose());
        _handles.Clear();
    }

    /// <summary>Plays an effect, made as large as the ground of the building.</summary>
    /// <param name="carrier">the node that carries the effect along; null for an effect that stays in its place</param>
    void Play(string effect, MapObject mapObject, Node3D? carrier = null)
    {
        if (vfxSystem.GetEffect(effect, out var vfx) is not { } handle) return;
        _handles.Add(handle);
        carrier?.Add(vfx!.Transform);
        vfx!.Transform.Rotation = Quaternion.Identity;
        vfx.Transform.Scale = new(mapObject.Width, 1, mapObject.Height);
        vfx.Transform.Position = mapObject.GetVisualCenter();
        vfx.Play();
    }
}

/// <summary>Streaks of air behind a building that is moved quickly.</summary>
public sealed class AirStreaks : Node3D, ILateUpdated
{
    const float FullSpeed = 40, FadeTime = 0.12f;

    /// <summary>
    /// The places where the streaks begin. X is the distance to the side, as a share of the building's longer side. Y is the height above the
    /// foot of the building, and Z moves the streak further back. Y and Z are in units.
    /// </summary>
    static readonly Vector3[] Places = [new(-0.42f, 1, 1.5f), new(0.4f, 1.6f, 0.3f), new(-0.12f, 2.4f, 2), new(0.2f, 3.4f, 1), new(-0.3f, 4, 0)];

    Vector3 _last, _way;

    public AirStreaks()
    {
        foreach (var _ in Places) Add(new MeshNode(Models.Build("bits").Piece("streak")!.Mesh) { Shadow = Shadow.None });
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        _last = Position;
        _way = default;
    }

    void ILateUpdated.LateUpdate(FrameTime time)
    {
        if (time.Delta <= 0) return;
        var speed = (Position - _last).ToX0Z() / time.Delta;
        _last = Position;
        _way *= MathF.Exp(-time.Delta / FadeTime);
        if (speed.Length() > _way.Length()) _way = speed;

        float share = MathF.Min(_way.Length() / FullSpeed, 1);
        bool isSeen = share > 0.02f && Turn.TryAlong(_way, out _);
        for (int i = 0; i < Places.Length; i++)
        {
            var streak = (MeshNode)Children[i];
            streak.Active = isSeen;
            if (isSeen) Show(streak, Places[i], share);
        }
    }

    void Show(MeshNode streak, Vector3 place, float share)
    {
        Turn.TryAlong(_way, out var rotation);
        float length = 2 + 3 * share, ground = MathF.Max(Scale.X, Scale.Z) * TileMapSettings.TileSize;
        streak.Rotation = rotation;
        streak.Scale = new(1, 1, length);
        streak.Position = Position + Vector3.Transform(new(place.X * ground, place.Y, -ground / 3 - length / 2 - place.Z), rotation);
        streak.TintA = Colour.White.Fade(0.7f * share);
    }
}

/// <summary>Arrows on the ground around a building that is lifted. They show that the building can be pulled in all directions.</summary>
public sealed class GroundArrows : Node3D, ILateUpdated
{
    const float Gap = 1.1f, Length = 0.9f, Thickness = 0.45f;

    public GroundArrows()
    {
        for (int side = 0; side < 4; side++)
        {
            var arrow = Add(new Node3D());
            foreach (float wing in (ReadOnlySpan<float>)[-Length, Length])
            {
                var bar = GroundMark.Line(Vector3.Zero, new(wing, 0, -Length), Thickness, Colour.White);
                bar.Corner = Thickness / 2;
                arrow.Add(bar);
            }
        }
    }

    /// <summary>Places the arrows at the sides of the building. The arrows keep their size, however large the building is.</summary>
    void ILateUpdated.LateUpdate(FrameTime time)
    {
        var reach = Scale.ToXZ() * TileMapSettings.TileSize / 2 + new Vector2(Gap);
        for (int side = 0; side < 4; side++)
        {
            var arrow = (Node3D)Children[side];
            arrow.Scale = Vector3.One;
            arrow.Rotation = Rotation * Turn.Yaw(90 * side);
            arrow.Position = Position + Vector3.Transform(new(0, 0, side % 2 == 0 ? reach.Y : reach.X), arrow.Rotation);
        }
    }
}
