using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>The groups of sounds that have a volume of their own in the settings.</summary>
public enum SoundGroup { Effects, Music }

/// <summary>Adds up all sounds of a stage. Without a <see cref="Speaker"/> nobody hears the sounds, but they last as long as usual.</summary>
public sealed class Mixer
{
    /// <summary>The number of samples in a second.</summary>
    public const int Rate = 44100;

    /// <summary>How many times the same clip may play at once. More would only be louder.</summary>
    const int MostOfOneKind = 4;

    const float ShortestGap = 0.06f;
    const float LessForEachFurther = 0.84f; // makes each further sound softer by 1.5 decibels
    const float MusicUnderFanfares = 0.63f; // makes the music softer by 4 decibels
    const float FadeBack = 0.8f;

    /// <summary>
    /// How long a sound device may ask for no samples before it counts as gone, in seconds. A working device asks many times in a second.
    /// </summary>
    const double LongestSilence = 1;

    readonly Stage _stage;
    readonly Dictionary<string, SoundClip?> _clips = [];
    readonly List<SoundSource> _sources = [];
    readonly List<OneShot> _oneShots = [];
    readonly float[] _volumes = [1, 1];
    readonly Lock _mixing = new();
    readonly List<Playback> _playing = [];
    float _musicLevel = 1;
    double _heardAt = double.NegativeInfinity;
    volatile bool _wasMixed;

    internal Mixer(Stage stage)
    {
        _stage = stage;
        stage.AfterCamera.Add(Update);
    }

    /// <summary>The volume of everything, from 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    internal IReadOnlyList<Playback> Playing => _playing;

    public void SetVolume(SoundGroup group, float volume) => _volumes[(int)group] = volume;

    /// <summary>
    /// Plays a clip once, without stopping any other sound. While a clip has only just begun, the same clip is not started again. When a clip
    /// plays several times at once, each further one is softer.
    /// </summary>
    /// <param name="speed">how fast the clip is played, which also changes its pitch</param>
    /// <param name="isFanfare">whether the music becomes softer for this sound</param>
    public void PlayOnce(string key, float volume = 1, float speed = 1, bool isFanfare = false)
    {
        if (ClipOf(key) is not { } clip) return;
        int others = 0;
        foreach (var shot in _oneShots)
        {
            if (shot.Playback.Clip != clip) continue;
            if (_stage.Now - shot.Since < ShortestGap) return;
            others++;
        }

        if (others >= MostOfOneKind) return;
        volume *= MathF.Pow(LessForEachFurther, others);
        _oneShots.Add(new(Start(new(clip, false) { Speed = speed, Gain = new(volume * LevelOf(SoundGroup.Effects)) }), volume, _stage.Now, isFanfare));
    }

    /// <summary>Writes the next samples, left and right in turn. May be called on any thread.</summary>
    public void Mix(Span<float> samples)
    {
        _wasMixed = true;
        samples.Clear();
        var mix = MemoryMarshal.Cast<float, Vector2>(samples);
        lock (_mixing)
        {
            foreach (var playback in _playing) playback.AddTo(mix);
            RemoveEnded();
        }

        foreach (ref float sample in samples) sample = Round(sample);
    }

    internal void Add(SoundSource source) => _sources.Add(source);

    internal void Remove(SoundSource source) => _sources.Remove(source);

    internal Playback Start(Playback playback)
    {
        lock (_mixing) _playing.Add(playback);
        return playback;
    }

    internal SoundClip? ClipOf(string key)
    {
        if (_clips.TryGetValue(key, out var clip)) return clip;
        try
        {
            clip = Assets.Sound(key) is { } file ? new SoundClip(file) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"{key} stays silent: {exception.Message}");
        }

        return _clips[key] = clip;
    }

    /// <summary>Returns how loud a group is at present.</summary>
    public float LevelOf(SoundGroup group) =>
        _stage.Device.Minimised ? 0 : Volume * _volumes[(int)group] * (group is SoundGroup.Music ? _musicLevel : 1);

    void Update(FrameTime time)
    {
        bool fanfare = false;
        float effects = LevelOf(SoundGroup.Effects);
        for (int i = _oneShots.Count - 1; i >= 0; i--)
        {
            var shot = _oneShots[i];
            shot.Playback.Gain = new(shot.Volume * effects);
            fanfare |= shot.IsFanfare;
            if (shot.Playback.HasEnded) _oneShots.RemoveAt(i);
        }

        float step = (1 - MusicUnderFanfares) * time.Delta / FadeBack;
        _musicLevel = fanfare ? MathF.Max(MusicUnderFanfares, _musicLevel - 8 * step) : MathF.Min(1, _musicLevel + step);
        foreach (var source in _sources) source.Hear();
        if (IsHeard()) return;

        lock (_mixing)
        {
            foreach (var playback in _playing) playback.Skip(time.Delta);
            RemoveEnded();
        }
    }

    /// <summary>
    /// Whether a sound device asks for samples. When no device does, for example after it was pulled out, <see cref="Update"/> lets the clips
    /// go on unheard.
    /// </summary>
    bool IsHeard()
    {
        if (_wasMixed) _heardAt = _stage.Now;
        _wasMixed = false;
        return _stage.Now - _heardAt < LongestSilence;
    }

    void RemoveEnded()
    {
        for (int i = _playing.Count - 1; i >= 0; i--)
            if (_playing[i].HasEnded) _playing.RemoveAt(i);
    }

    /// <summary>Softens high peaks instead of cutting them off (a soft limiter). Such peaks occur where many loud sounds add up.</summary>
    static float Round(float sample)
    {
        const float knee = 0.8f, rest = 1 - knee;
        float loud = MathF.Abs(sample) - knee;
        return loud <= 0 ? sample : MathF.CopySign(knee + rest * MathF.Tanh(loud / rest), sample);
    }

    readonly record struct OneShot(Playback Playback, float Volume, double Since, bool IsFanfare);
}
