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

/// <summary>The sound of an aircraft's engines. It becomes higher when the aircraft is faster.</summary>
sealed class AircraftEngines : SoundSource, ILateUpdated
{
    const float Slowest = 0.9f, Fastest = 1.2f, TakeOffSpeed = 45;

    Vector3? _before;

    public AircraftEngines(float start) : base("Audio/airplane_idle")
    {
        Loops = true;
        Start = start;
        Volume = 0;
        Speed = Slowest;
    }

    public void LateUpdate(FrameTime time)
    {
        if (time.Delta <= 0) return;
        float speed = Vector3.Distance(Position, _before ?? Position) / time.Delta;
        _before = Position;
        float goal = float.Lerp(Slowest, Fastest, Math.Min(1, speed / TakeOffSpeed));
        Speed += (goal - Speed) * Math.Min(1, 2 * time.Delta);
    }
}

public static class MapSoundsInstaller
{
    public static void AddMapSoundsPlayer(this ServicesSystem services) =>
        services.Add<IMapSoundSystem, MapSoundSystem>();
}
