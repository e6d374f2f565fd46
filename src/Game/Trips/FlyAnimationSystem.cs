namespace Ostrevia.Game;

/// <summary>Moves aircraft along recorded clips.</summary>
public interface IFlyAnimation
{
    /// <summary>
    /// Gives a vehicle the <see cref="AnimationFlyWorker"/> with this asset key. The vehicle keeps it until <see cref="FinishAnimation"/>.
    /// </summary>
    Task CreateAnimation(Node3D vehicle, string name);

    /// <summary>
    /// Plays a clip of the vehicle's animation, and calls back at its end. Without such a clip, the callback is called at once.
    /// </summary>
    void PlayAnimation(Node3D vehicle, string key, Action? callback);

    /// <summary>Ends the animation. The vehicle stays where it is, and a clip that is still running never calls back.</summary>
    void FinishAnimation(Node3D vehicle);
}

/// <summary>A set of clips with their names. Only one clip plays at a time.</summary>
public sealed class AnimationFlyWorker(IReadOnlyDictionary<string, Recording> clips) : Node
{
    Recording? _clip;
    Action? _onFinishAnimation;
    float _time;

    /// <summary>Plays a clip. The vehicle is moved to the start of the clip at once. Returns false when there is no such clip.</summary>
    internal bool TryPlay(Node3D vehicle, string key, Action? callback)
    {
        _clip = clips.GetValueOrDefault(key) is { Duration: > 0 } clip ? clip : null;
        _onFinishAnimation = callback;
        _time = 0;
        Advance(vehicle, 0);
        return _clip is not null;
    }

    internal void Advance(Node3D vehicle, float dt)
    {
        if (_clip is null) return;
        _time += dt;
        var pose = _clip.At(_time);
        vehicle.Position = pose.Position;
        vehicle.Rotation = pose.Rotation;
        if (_time < _clip.Duration) return;

        _clip = null;
        _onFinishAnimation.CallEach();
    }
}

public sealed class FlyAnimationSystem : IFlyAnimation
{
    readonly IResourceSystem _resourceSystem;
    readonly Dictionary<Node3D, AnimationFlyWorker> _listAnimation = [];

    /// <summary>
    /// The vehicles that are animated in this frame. Their callbacks may create and finish other animations, so the loop uses this copy.
    /// </summary>
    readonly List<Node3D> _snapshot = [];

    public FlyAnimationSystem(IResourceSystem resourceSystem, ITimeService timeService)
    {
        _resourceSystem = resourceSystem;
        timeService.OnAnimationFrameUpdate += Update;
    }

    public async Task CreateAnimation(Node3D vehicle, string name)
    {
        if (_listAnimation.ContainsKey(vehicle)) Log.Error($"Contains animation for {vehicle.Name}");
        else if (await _resourceSystem.WaitInstantiateAsync<AnimationFlyWorker>(name) is { } worker) _listAnimation[vehicle] = worker;
    }

    public void PlayAnimation(Node3D vehicle, string key, Action? callback)
    {
        if (_listAnimation.TryGetValue(vehicle, out var worker) && worker.TryPlay(vehicle, key, callback)) return;

        // The missing clip counts as finished. An aircraft that waited for it would never free its way, and would block the whole airport.
        Log.Warning($"{vehicle.Name} has no clip {key}, so it is skipped.");
        callback.CallEach();
    }

    public void FinishAnimation(Node3D vehicle) => _listAnimation.Remove(vehicle);

    void Update(float dt)
    {
        _snapshot.Clear();
        _snapshot.AddRange(_listAnimation.Keys);
        foreach (var vehicle in _snapshot)
        {
            if (vehicle.Exists) _listAnimation.GetValueOrDefault(vehicle)?.Advance(vehicle, dt);
            else FinishAnimation(vehicle);
        }
    }
}

public static class FlyAnimationRegistrator
{
    public static void AddFlyAnimationSystem(this ServicesSystem services) => services.Add<IFlyAnimation, FlyAnimationSystem>();
}
