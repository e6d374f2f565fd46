/*
 * Builds a chest and its mirror image from prefabs, and animates both with one sequence of tweens.
 * The tweens write to four properties, whose setters move the chest and the reflection together or
 * move the camera. Each call of Play discards the previous models, sets the starting pose and
 * returns the new sequence. The view must be on a stage by then, since the tweens come from there.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Plays the opening of a chest in a small world of its own: the chest falls to the floor, bounces, and its lid flies open.</summary>
public sealed class ChestPresentment : WorldView
{
    /// <summary>The seconds from the start of the fall until the chest rests, and until it opens.</summary>
    public const float RestsAt = FallSeconds + 2 * BounceSeconds, OpensAt = RestsAt + 1;

    /// <summary>
    /// With these values the chest lands at 0.45 seconds, rests at 0.73 and opens at 1.73; the lid
    /// has finished at 2.23.
    /// </summary>
    const float FallSeconds = 0.45f, BounceSeconds = 0.14f, ApproachSeconds = 0.6f, OpenSeconds = 0.5f;
    const float FallHeight = 7, BounceHeight = 0.5f, OpenAngle = -115;

    static readonly Vector3 Hinge = new(0, 0.95f, -0.65f);

    readonly Node3D _chest, _reflection;
    readonly List<MeshNode> _meshes = [];
    Node3D? _lid, _lidBelow;

    public ChestPresentment()
    {
        _chest = World.Add(new Node3D());
        // The outer node flips the height, so the inner one can take the same values as the chest:
        // at a lift of 7, the chest is at 7 and its image at -7.
        _reflection = World.Add(new Node3D { LocalScale = new(1, -1, 1) }).Add(new Node3D());
        World.Add(new ShadowGround());
        World.Camera.Heading = 205;
        World.Camera.FieldOfView = 28;
    }

    /// <param name="isMirrored">whether the floor shows a reflection of the chest</param>
    public Sequence Play(Entity chest, bool isMirrored)
    {
        foreach (var part in (Node[])[.. _chest.Children, .. _reflection.Children]) part.Destroy();
        _reflection.Active = isMirrored;
        _lid = Build(_chest, chest);
        _lidBelow = Build(_reflection, chest);
        // Drops the meshes of the previous chest, which were destroyed above.
        _meshes.Clear();
        _reflection.FindAll(_meshes);
        foreach (var mesh in _meshes)
        {
            mesh.SeeThrough = true;
            mesh.Shadow = Shadow.None;
        }

        // The starting pose is set through the properties, so that the models and the camera are
        // in place before the first tween runs.
        Lift = FallHeight;
        Roll = 0;
        LidAngle = -12;
        Distance = 13;
        const float landed = FallSeconds;
        // The parts overlap in time. After landing, the chest rises until 0.59 seconds and is down
        // again at 0.73. Meanwhile it rolls to -5 degrees by 0.52, to 5 by 0.66, and back to 0 by
        // 0.73.
        return Stage!.Tweens.Sequence()
            .Insert(0, To(() => Lift, y => Lift = y, 0, FallSeconds).Eased(Eases.InQuad))
            .Insert(landed, To(() => Lift, y => Lift = y, BounceHeight, BounceSeconds))
            .Insert(landed + BounceSeconds, To(() => Lift, y => Lift = y, 0, BounceSeconds).Eased(Eases.InQuad))
            .Insert(landed, To(() => Roll, angle => Roll = angle, -5, BounceSeconds / 2))
            .Insert(landed + BounceSeconds / 2, To(() => Roll, angle => Roll = angle, 5, BounceSeconds))
            .Insert(RestsAt - BounceSeconds / 2, To(() => Roll, angle => Roll = angle, 0, BounceSeconds / 2))
            .Insert(landed, To(() => LidAngle, angle => LidAngle = angle, -24, BounceSeconds))
            .Insert(landed + BounceSeconds, To(() => LidAngle, angle => LidAngle = angle, 0, BounceSeconds))
            .Insert(RestsAt, To(() => Distance, distance => Distance = distance, 11, ApproachSeconds))
            .Insert(OpensAt, To(() => LidAngle, angle => LidAngle = angle, OpenAngle, OpenSeconds).Eased(Eases.OutBack));
    }

    float Lift
    {
        get;
        set
        {
            field = value;
            _chest.LocalPosition = _reflection.LocalPosition = new(0, value, 0);
        }
    }

    float Roll
    {
        get;
        set
        {
            field = value;
            _chest.LocalRotation = _reflection.LocalRotation = Turn.Degrees(0, 0, value);
        }
    }

    float LidAngle
    {
        get;
        set
        {
            field = value;
            // Both lids come from the same prefab path, so they are either both there or both
            // missing. Without a lid, the right side is not evaluated.
            _lid?.LocalRotation = _lidBelow!.LocalRotation = Turn.Degrees(value, 0, 0);
        }
    }

    float Distance
    {
        get;
        set
        {
            field = value;
            World.Camera.Distance = value;
            // Moving closer also raises the tilt: 12 at a distance of 13, and 18 at a distance of
            // 11.
            World.Camera.Tilt = 12 + (13 - value) * 3;
            World.Camera.Pivot = new(0, 0.8f, 0);
        }
    }

    Motion To(Func<float> read, Action<float> write, float to, float seconds) => Stage!.Tweens.To(read, write, to, seconds);

    /// <summary>Builds the chest, and returns its lid.</summary>
    static Node3D? Build(Node3D into, Entity chest)
    {
        if (Assets.Build<Node3D>($"Prefabs/Chest/chest_bottom_{chest.Id}") is { } bottom) into.Add(bottom);
        if (Assets.Build<Node3D>($"Prefabs/Chest/chest_top_{chest.Id}") is not { } lid) return null;
        // A node turns about its own origin, so placing the lid at the hinge makes it swing open
        // there.
        lid.LocalPosition = Hinge;
        return into.Add(lid);
    }
}
