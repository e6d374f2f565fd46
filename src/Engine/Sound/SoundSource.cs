using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Is heard as long as it is switched on. In a world it is heard from where it stands: hang it on what moves. Anywhere
/// else it is heard everywhere.
/// </summary>
public class SoundSource(string clip) : Node3D
{
    /// <summary>More engines at once are only noise.</summary>
    const int MostOfOneKind = 3;

    Playback? _playback;
    float _distance;

    public string Clip => clip;
    public SoundGroup Group { get; init; }
    public bool Loops { get; init; }

    /// <summary>Where it begins, as a part of the clip: equal sounds that begin together add up.</summary>
    public float Start { get; init; }

    public float Volume { get; set; } = 1;

    /// <summary>Also moves its pitch.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Up to this distance from the camera it is as loud as it can be.</summary>
    public float Near { get; init; } = 10;

    /// <summary>From this distance on it is silent.</summary>
    public float Far { get; init; } = 170;

    /// <summary>It was heard to its end. What is missing never ends.</summary>
    public bool HasEnded => _playback?.HasEnded ?? false;

    /// <summary>Tells the mixer how it is heard now.</summary>
    internal void Hear(List<SoundSource> all)
    {
        if (_playback is null) return;
        var gain = GainFromCamera() * Volume * Stage!.Mixer.LevelOf(Group);
        _playback.Gain = IsAmongNearest(all) ? gain : Vector2.Zero;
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
        _distance = 0;
        if (World is null) return Vector2.One;

        var camera = World.Camera;
        var way = Position - camera.Position;
        _distance = way.Length();
        float side = _distance > 0 ? 0.6f * Vector3.Dot(camera.Right, way) / _distance : 0;
        return new Vector2(MathF.Min(1, 1 - side), MathF.Min(1, 1 + side)) * Math.Clamp((Far - _distance) / (Far - Near), 0, 1);
    }

    bool IsAmongNearest(List<SoundSource> all)
    {
        if (World is null) return true;
        int nearer = 0;
        foreach (var other in all)
            if (other != this && other.World == World && other.Clip == clip && other._distance < _distance) nearer++;
        return nearer < MostOfOneKind;
    }
}
