using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A sound that is heard while it is switched on. In a world it is heard from the place where it stands, so add it to the node that makes the
/// sound. Outside a world, it is equally loud everywhere.
/// </summary>
public class SoundSource(string clip) : Node3D
{
    Playback? _playback;

    public string Clip => clip;
    public SoundGroup Group { get; init; }
    public bool Loops { get; init; }

    /// <summary>Where the sound begins, as a share of the clip. Equal sounds that begin together would add up.</summary>
    public float Start { get; init; }

    public float Volume { get; set; } = 1;

    /// <summary>How fast the clip is played. This also changes its pitch.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Up to this distance from the camera, in units, the sound is as loud as it can be.</summary>
    public float Near { get; init; } = 10;

    /// <summary>From this distance on, in units, the sound is silent.</summary>
    public float Far { get; init; } = 170;

    /// <summary>
    /// Whether the sound has reached its end, or has faded away after it was switched off. A clip that is missing never ends.
    /// </summary>
    public bool HasEnded => _playback?.HasEnded ?? false;

    /// <summary>Tells the mixer how loud the sound is now, and on which side.</summary>
    internal void Hear()
    {
        if (_playback is null) return;
        _playback.Gain = GainFromCamera() * Volume * Stage!.Mixer.LevelOf(Group);
        _playback.Speed = Speed;
    }

    protected override void SwitchedOn()
    {
        var mixer = Stage!.Mixer;
        if (mixer.ClipOf(clip) is not { } found) return;
        mixer.Add(this);
        _playback = mixer.Start(new(found, Loops) { Start = Start, Speed = Speed });
    }

    protected override void SwitchedOff()
    {
        Stage!.Mixer.Remove(this);
        _playback?.Stopped = true;
    }

    Vector2 GainFromCamera()
    {
        if (World is null) return Vector2.One;

        var camera = World.Camera;
        var way = Position - camera.Position;
        float distance = way.Length();
        float side = distance > 0 ? 0.6f * Vector3.Dot(camera.Right, way) / distance : 0;
        return new Vector2(MathF.Min(1, 1 - side), MathF.Min(1, 1 + side)) * Math.Clamp((Far - distance) / (Far - Near), 0, 1);
    }
}
