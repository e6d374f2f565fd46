/*
 * Checks the volume switches, the music and the aircraft engines on a bare Stage, without starting
 * the game. Time passes only when a test calls Frame, so fades and clip ends are reached by
 * counting frames of 0.05 seconds. Volumes are read from the mixer through Levels, and engines
 * from the SoundSource under the aircraft's transform.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public class AudioTests
{
    readonly Stage _stage = new();
    /// <summary>
    /// Everything starts on and at full volume, so a change has one cause. xUnit creates the class
    /// anew for each case, which keeps cases apart.
    /// </summary>
    readonly AudioStorageV1 _storage = new()
    {
        MusicVolume = 1,
        SoundVolume = 1,
        MasterVolume = 1,
        MusicEnabled = true,
        SoundEnabled = true,
        MasterEnabled = true,
    };

    /// <summary>
    /// The two numbers are factors for music and effects while the switch is off: 0 is silenced, 1
    /// is untouched. Switched on again, whatever was silenced returns at half its first level,
    /// since 0.5 was set before.
    /// </summary>
    [Theory]
    [InlineData(Volume.Master, 0, 0)]
    [InlineData(Volume.Music, 0, 1)]
    [InlineData(Volume.Sound, 1, 0)]
    public void ASwitchSilencesItsOwnAndKeepsTheLevel(Volume volume, int music, int sound)
    {
        var audio = new AudioSystem(_stage.Mixer, _storage);
        float[] before = Levels();
        audio.SetVolume(volume, 0.5f);
        audio.SetVolumeEnabled(volume, false);
        Assert.Equal([music * before[0], sound * before[1]], Levels());
        Assert.Equal(0.5f, audio.GetVolume(volume));

        audio.SetVolumeEnabled(volume, true);
        Assert.Equal([before[0] * (music == 0 ? 0.5f : 1), before[1] * (sound == 0 ? 0.5f : 1)], Levels());
        Assert.True(_storage.IsDirty());
    }

    [Fact]
    public void TheMusicBeginsAgainWhenItEnds()
    {
        _ = new MusicPlayer(_stage, "Audio/commerce_click", "Audio/truck_sent");
        var heard = new HashSet<string>();
        // 200 frames make 10 seconds, enough for the first clip to end and the other to be heard.
        // One source must remain, not one for each clip.
        for (int i = 0; i < 200; i++)
        {
            _stage.Frame(0.05f);
            heard.Add(_stage.Root.Find<SoundSource>()!.Clip);
        }

        Assert.Equal(2, heard.Count);
        Assert.Single(_stage.Root.Children.OfType<SoundSource>());
    }

    [Fact]
    public void EnginesAreHeardWhereTheAircraftIs()
    {
        var world = _stage.Root.Add(new World());
        var aircraft = new KeyObject(1, 0, new Entity(), new MapObject(world, "aircraft", (1, 1)));
        var sounds = new MapSoundSystem(_stage);
        sounds.PlayAircraftSound(aircraft);
        // A second call for the same aircraft must not add a second source.
        sounds.PlayAircraftSound(aircraft);
        var engines = Assert.Single(aircraft.MapObject!.Transform.Children.OfType<SoundSource>());
        for (int i = 0; i < 50; i++) _stage.Frame(0.05f);
        Assert.Equal(1, engines.Volume);

        sounds.StopAircraftSound(aircraft);
        // Stopping fades the sound, so the source outlives the call and is gone after another 0.6
        // seconds.
        Assert.True(engines.Exists);
        for (int i = 0; i < 12; i++) _stage.Frame(0.05f);
        Assert.False(engines.Exists);
        // Stopping an aircraft that is already silent must do no harm.
        sounds.StopAircraftSound(aircraft);
    }

    [Fact]
    public void EnginesAreHigherWhileTheAircraftComesAndDoNotMindTheCamera()
    {
        var world = _stage.Root.Add(new World());
        var aircraft = new KeyObject(1, 0, new Entity(), new MapObject(world, "aircraft", (1, 1)));
        new MapSoundSystem(_stage).PlayAircraftSound(aircraft);
        var engines = aircraft.MapObject!.Transform.Children.OfType<SoundSource>().Single();
        // Each run of PitchAfter moves 80 units at most, so from 200 units away the aircraft
        // doesn't pass the camera and coming stays coming.
        aircraft.MapObject.Transform.Position = world.Camera.Position + new Vector3(200, 0, 0);
        // The camera moves as fast as the aircraft does below, yet the pitch must stay at 1: only
        // the aircraft's own movement counts.
        Assert.Equal(1, PitchAfter(() => world.Camera.Pivot -= 2 * Vector3.UnitX), 0.001f);
        Assert.InRange(PitchAfter(() => aircraft.MapObject.Transform.Position -= 2 * Vector3.UnitX), 1.05f, 1.2f);
        Assert.InRange(PitchAfter(() => aircraft.MapObject.Transform.Position += 2 * Vector3.UnitX), 0.85f, 0.95f);

        float PitchAfter(Action move)
        {
            for (int i = 0; i < 40; i++)
            {
                move();
                _stage.Frame(0.05f);
            }

            return engines.Speed;
        }
    }

    float[] Levels() => [_stage.Mixer.LevelOf(SoundGroup.Music), _stage.Mixer.LevelOf(SoundGroup.Effects)];
}
