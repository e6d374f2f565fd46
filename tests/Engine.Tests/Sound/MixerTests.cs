/*
 * Runs a Stage with its Mixer and checks loudness, endings and clicks without any real sound
 * device. Time passes in two ways: Play only runs frames, as if there were no device, while Listen
 * also takes the mixed samples of each frame and measures them. Some tests therefore judge by
 * samples and others by the gains and the list of playing sounds. Every test gets its own stage,
 * which Dispose ends.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public class MixerTests : IDisposable
{
    const string Hum = "Audio/airplane_idle", Click = "Audio/btn_click", Fanfare = "Audio/levelup", Music = "Audio/Ambient_Emotional";

    readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The cases fit a straight fall from 10 to 170: at 90, half of that way, half the level is
    /// left.
    /// </summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 1)]
    [InlineData(90, 0.5f)]
    [InlineData(170, 0)]
    [InlineData(400, 0)]
    public void WhatStandsFurtherAwayIsSofter(float distance, float expected)
    {
        var world = _stage.Root.Add(new World());
        var source = world.Add(new SoundSource(Hum) { Loops = true, Position = world.Camera.Position });
        float near = Listen(2).Level;
        source.Position = world.Camera.Position + world.Camera.Forward * distance;
        // This result is dropped so that the change from the old distance to the new one is not
        // measured.
        Listen(0.1f);
        Assert.Equal(expected, Listen(2).Level / near, 0.05f);
    }

    [Fact]
    public void TheSameSoundAgainIsSofterAndAtLastSilent()
    {
        _stage.Mixer.PlayOnce(Fanfare);
        _stage.Mixer.PlayOnce(Fanfare);
        // Two calls within the same frame make a single playback.
        Assert.Single(_stage.Mixer.Playing);
        for (int i = 0; i < 6; i++)
        {
            Play(0.1f);
            _stage.Mixer.PlayOnce(Fanfare);
        }

        float[] levels = [.. _stage.Mixer.Playing.Select(playback => playback.Gain.X)];
        // Seven moments asked for the sound within 0.6 seconds, too short for the first to have
        // ended, yet only four playbacks exist. Later requests add nothing.
        Assert.Equal(4, levels.Length);
        Assert.Equal(levels.OrderDescending(), levels);
        Assert.True(levels[3] < 0.65f * levels[0]);
    }

    [Fact]
    public void WithoutADeviceSoundsEndInTheirTime()
    {
        var music = _stage.Root.Add(new SoundSource(Fanfare) { Group = SoundGroup.Music });
        var loop = _stage.Root.Add(new SoundSource(Hum) { Loops = true });
        _stage.Mixer.PlayOnce(Click);
        // The fanfare still plays after 2.5 seconds and has ended by 3.5, though nobody fetches
        // samples. Only the loop is left in the end.
        Play(2.5f);
        Assert.False(music.HasEnded);
        Play(1);
        Assert.True(music.HasEnded);
        Play(20);
        Assert.False(loop.HasEnded);
        Assert.Single(_stage.Mixer.Playing);
    }

    [Fact]
    public void NothingClicksWhenASourceBeginsStopsOrLoops()
    {
        var source = _stage.Root.Add(new SoundSource(Hum) { Loops = true, Start = 0.99f });
        // Four frames give the usual step before the seam, and the six frames after them have to
        // cross it. A jump well above the usual step would be heard as a click.
        float usual = Listen(0.07f).Step;
        Assert.True(Listen(0.1f).Step <= 1.3f * usual, "at the seam of the loop");
        source.Active = false;
        Assert.True(Listen(0.1f).Step <= 1.3f * usual, "when it was switched off");
        // The fade after switching off must be over within the 0.1 seconds just heard, since the
        // level here is exactly zero.
        Assert.Equal(0, Listen(0.1f).Level);
        source.Active = true;
        Assert.True(Listen(0.1f).Step <= 1.3f * usual, "when it was switched on");
    }

    [Fact]
    public void VolumesAreObeyedAtOnce()
    {
        _stage.Root.Add(new SoundSource(Hum) { Loops = true });
        _stage.Root.Add(new SoundSource(Music) { Group = SoundGroup.Music, Start = 0.5f });
        float both = Listen(0.5f).Level;
        _stage.Mixer.SetVolume(SoundGroup.Music, 0);
        // Lets the new volume take hold before the level is measured.
        Listen(0.1f);
        float effects = Listen(0.5f).Level;
        Assert.True(effects > 0 && effects < both);
        _stage.Mixer.Volume = 0;
        Listen(0.1f);
        Assert.Equal(0, Listen(0.5f).Level);
    }

    [Fact]
    public void TheMusicStepsBackForAFanfare()
    {
        var music = _stage.Root.Add(new SoundSource(Music) { Group = SoundGroup.Music });
        Play(1);
        _stage.Mixer.PlayOnce(Fanfare, isFanfare: true);
        Play(0.5f);
        // The music began first, so it is at index 0. The object is kept because its gain is read
        // again after the fanfare is over.
        var playback = _stage.Mixer.Playing[0];
        Assert.Equal(0.63f, playback.Gain.X, 0.01f);
        Play(4);
        Assert.Equal(1, playback.Gain.X, 0.01f);
    }

    [Fact]
    public void ASoundEndsAlsoWhenItsDeviceGoesAway()
    {
        _stage.Mixer.PlayOnce(Fanfare);
        Listen(0.1f);
        // Takes no samples from here on, as when a device is gone in the middle of a sound.
        Play(6);
        Assert.Empty(_stage.Mixer.Playing);
    }

    [Fact]
    public void TooMuchAtOnceIsNotCutOff()
    {
        for (int i = 0; i < 40; i++) _stage.Root.Add(new SoundSource(Hum) { Loops = true });
        var (_, _, peak) = Listen(0.5f);
        // Forty loops together must stay within 1, where samples would be cut, but must not become
        // quiet either.
        Assert.InRange(peak, 0.8f, 1);
    }

    [Fact]
    public void AMissingSoundIsSilence()
    {
        _stage.Mixer.PlayOnce("Audio/no such sound");
        var source = _stage.Root.Add(new SoundSource("Audio/no such sound"));
        Play(1);
        // A source whose file is missing does not count as ended, and neither it nor the single
        // call leaves a playback.
        Assert.False(source.HasEnded);
        Assert.Empty(_stage.Mixer.Playing);
    }

    void Play(float seconds)
    {
        // Goes by the stage's own clock, so it can run over by part of a frame.
        for (double end = _stage.Now + seconds; _stage.Now < end;) _stage.Frame(1 / 60f);
    }

    /// <summary>Plays on and returns how strong the sound was, its greatest step from sample to sample, and its peak.</summary>
    (float Level, float Step, float Peak) Listen(float seconds)
    {
        // 735 pairs for each of 60 frames make 44100 pairs a second. Only the first sample of each
        // pair is measured.
        float[] samples = new float[2 * 735];
        double sum = 0;
        float step = 0, peak = 0, last = _last;
        int frames = (int)(seconds * 60);
        for (int frame = 0; frame < frames; frame++)
        {
            _stage.Frame(1 / 60f);
            _stage.Mixer.Mix(samples);
            for (int i = 0; i < samples.Length; i += 2)
            {
                (step, peak) = (Math.Max(step, Math.Abs(samples[i] - last)), Math.Max(peak, Math.Abs(samples[i])));
                last = samples[i];
                sum += last * last;
            }
        }

        _last = last;
        // The sum is divided by frames and not by samples, so levels are good only for comparing
        // with each other. The time must cover at least one frame, or this divides by zero.
        return ((float)Math.Sqrt(sum / frames), step, peak);
    }

    /// <summary>
    /// The last sample of the previous call, so that a jump between two calls counts as a step too.
    /// </summary>
    float _last;
}
