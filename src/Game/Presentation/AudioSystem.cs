/*
 * Keeps the mixer in step with the volume settings in the player's profile. The constructor
 * applies all saved settings once. After that, each setter writes into the storage, marks it as
 * changed and applies only the volume concerned.
 */
namespace Ostrevia.Game;

public enum Volume
{
    Music = 0,
    Master = 1,
    Sound = 2,
}

/// <summary>The player's volumes, from 0 to 1, and a switch for each. They are saved with the city.</summary>
public interface IAudioSystem
{
    void SetVolume(Volume volume, float value);
    float GetVolume(Volume volume);
    void SetVolumeEnabled(Volume volume, bool enabled);
    bool GetVolumeEnabled(Volume volume);
}

public sealed class AudioSystem : IAudioSystem
{
    /// <summary>How loud music and effects are with all volumes at 1. The music stays in the background.</summary>
    const float LoudestMusic = 0.5f, LoudestEffects = 0.8f;

    readonly Mixer _mixer;
    readonly AudioStorageV1 _storage;

    public AudioSystem(Mixer mixer, AudioStorageV1 storage)
    {
        _mixer = mixer;
        _storage = storage;
        foreach (var volume in Enum.GetValues<Volume>()) Apply(volume);
    }

    public void SetVolume(Volume volume, float value)
    {
        LevelOf(volume) = value;
        Change(volume);
    }

    public float GetVolume(Volume volume) => LevelOf(volume);

    public void SetVolumeEnabled(Volume volume, bool enabled)
    {
        SwitchOf(volume) = enabled;
        Change(volume);
    }

    public bool GetVolumeEnabled(Volume volume) => SwitchOf(volume);

    void Change(Volume volume)
    {
        _storage.SetDirty();
        Apply(volume);
    }

    /// <summary>
    /// A volume that is switched off reaches the mixer as 0, while its stored level stays and
    /// returns when it is switched on. Music at 0.6 is sent as 0.6 * 0.5 = 0.3; the master level is
    /// sent unscaled.
    /// </summary>
    void Apply(Volume volume)
    {
        float level = SwitchOf(volume) ? LevelOf(volume) : 0;
        if (volume is Volume.Master) _mixer.Volume = level;
        else if (volume is Volume.Music) _mixer.SetVolume(SoundGroup.Music, level * LoudestMusic);
        else _mixer.SetVolume(SoundGroup.Effects, level * LoudestEffects);
    }

    /// <summary>
    /// Returns a reference to the storage field, so the same lookup serves reading and assigning.
    /// An undefined volume throws here before a setter has marked the storage as changed.
    /// </summary>
    ref float LevelOf(Volume volume)
    {
        if (volume is Volume.Music) return ref _storage.MusicVolume;
        if (volume is Volume.Master) return ref _storage.MasterVolume;
        if (volume is Volume.Sound) return ref _storage.SoundVolume;
        throw new ArgumentOutOfRangeException(nameof(volume));
    }

    ref bool SwitchOf(Volume volume)
    {
        if (volume is Volume.Music) return ref _storage.MusicEnabled;
        if (volume is Volume.Master) return ref _storage.MasterEnabled;
        if (volume is Volume.Sound) return ref _storage.SoundEnabled;
        throw new ArgumentOutOfRangeException(nameof(volume));
    }
}

public static class AudioSystemInstaller
{
    /// <summary>
    /// Creates the system at once, so the stage and the profile must be available before this call.
    /// </summary>
    public static void AddAudioSystem(this ServicesSystem services) => services.Add<IAudioSystem>(
        new AudioSystem(services.Get<Stage>().Mixer, services.Get<IProfileService>().GetProfile().GetContainer<AudioStorageV1>()));
}
