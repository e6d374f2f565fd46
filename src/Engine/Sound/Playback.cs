using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A clip that is being played. The main thread sets how loud it is. The thread that mixes the sounds changes the loudness gradually, so that
/// no click is heard.
/// </summary>
sealed class Playback(SoundClip clip, bool loops)
{
    double _at;
    Vector2 _heard;
    bool _begun;
    volatile bool _ended;

    public SoundClip Clip => clip;

    /// <summary>The loudness on the left and on the right. 1 is as loud as the recording.</summary>
    public Vector2 Gain { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>The place in the clip at which it begins to play: 0 is the first sample, and 1 is the end.</summary>
    public double Start { init => _at = value * clip.Frames; }

    /// <summary>Whether the clip has to fade away within the next few milliseconds.</summary>
    public bool Stopped { get; set; }

    public bool HasEnded => _ended;

    /// <summary>Adds the next samples of the clip to the mix of all sounds.</summary>
    public void AddTo(Span<Vector2> mix)
    {
        var goal = Stopped ? Vector2.Zero : Gain;
        if (!_begun) _heard = goal;
        _begun = true;
        var step = (goal - _heard) / mix.Length;
        var samples = clip.Samples;
        foreach (ref var sum in mix)
        {
            if (_ended) return;
            _heard += step;
            int frame = (int)_at, next = frame + 1 < clip.Frames ? frame + 1 : loops ? 0 : frame;
            sum += Vector2.Lerp(At(samples, frame), At(samples, next), (float)(_at - frame)) * _heard;
            Advance(Speed);
        }

        _heard = goal;
        _ended |= Stopped;
    }

    /// <summary>Moves the clip on without playing it.</summary>
    public void Skip(double seconds)
    {
        Advance(seconds * Mixer.Rate * Speed);
        _ended |= Stopped;
    }

    void Advance(double frames)
    {
        _at += frames;
        if (_at < clip.Frames) return;
        if (loops) _at %= clip.Frames;
        else _ended = true;
    }

    Vector2 At(ReadOnlySpan<short> samples, int frame) =>
        (clip.Channels == 1 ? new Vector2(samples[frame]) : new(samples[2 * frame], samples[2 * frame + 1])) / 32768;
}
