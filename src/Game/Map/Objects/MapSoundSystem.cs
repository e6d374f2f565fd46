using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The sounds of the city, and the engines of aircraft that depart or arrive.</summary>
public interface IMapSoundSystem
{
    /// <summary>Starts the sound of an aircraft's engines. If the sound is already playing, it begins again.</summary>
    void PlayAircraftSound(KeyObject aircraft);

    void StopAircraftSound(KeyObject aircraft);
}

public sealed class MapSoundSystem : IMapSoundSystem
{
    const float AmbianceVolume = 0.4f, RunUpTime = 2, RunDownTime = 0.5f;

    readonly Random _random;
    readonly Dictionary<KeyObject, SoundSource> _sources = [];

    public MapSoundSystem(Stage stage)
    {
        _random = stage.Random;
        stage.Root.Add(new SoundSource("Audio/AmbianceLondon") { Loops = true, Volume = AmbianceVolume });
    }

    public void PlayAircraftSound(KeyObject aircraft)
    {
        if (aircraft.MapObject is not { Transform.Exists: true } mapObject) return;
        if (_sources.Remove(aircraft, out var running)) running.Destroy();
        var engines = mapObject.Transform.Add(new AircraftEngines(_random.NextSingle()));
        engines.Fade(1, RunUpTime);
        _sources.Add(aircraft, engines);
    }

    public void StopAircraftSound(KeyObject aircraft)
    {
        if (!_sources.Remove(aircraft, out var engines) || !engines.Exists) return;
        engines.Fade(0, RunDownTime).OnComplete(engines.Destroy);
    }
}

/// <summary>
/// The sound of an aircraft's engines. It is a little higher while the aircraft comes towards the camera, and lower while it flies away (the
/// Doppler effect). The speed of the camera does not matter.
/// </summary>
sealed class AircraftEngines : SoundSource, ILateUpdated
{
    /// <summary>How fast sound travels, in units a second.</summary>
    const float SpeedOfSound = 340;

    /// <summary>No aircraft is faster than this, in units a second. What seems faster was put elsewhere.</summary>
    const float Fastest = 100;

    Vector3? _before;

    public AircraftEngines(float start) : base("Audio/airplane_idle")
    {
        Loops = true;
        Start = start;
        Volume = 0;
    }

    public void LateUpdate(FrameTime time)
    {
        if (time.Delta <= 0) return;
        var camera = World!.Camera.Position;
        float approach = Vector3.Distance(_before ?? Position, camera) - Vector3.Distance(Position, camera);
        _before = Position;
        float goal = SpeedOfSound / (SpeedOfSound - Math.Clamp(approach / time.Delta, -Fastest, Fastest));
        Speed += (goal - Speed) * Math.Min(1, 4 * time.Delta);
    }
}

public static class MapSoundsInstaller
{
    public static void AddMapSoundsPlayer(this ServicesSystem services) =>
        services.Add<IMapSoundSystem, MapSoundSystem>();
}
