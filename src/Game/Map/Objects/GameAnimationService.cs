using System.Numerics;

namespace Ostrevia.Game;

/// <summary>One step of a scene: a piece of a building moves, turns, changes its size, or rests.</summary>
/// <param name="Duration">the length of the step, counted in half seconds</param>
/// <param name="Vector3">
/// the place, the turn in degrees or the size that the piece has at the end; without a meaning while the piece rests
/// </param>
public sealed record GameAnimationElement(int Type, float Duration, Vector3 Vector3)
{
    public const int Move = 0, Rotate = 1, Scale = 2;

    /// <param name="text">a list of steps; when the vector of a step cannot be read, an error is logged, and the step gets (1, 1, 1)</param>
    public static List<GameAnimationElement> LoadFromJson(string text)
    {
        if (PlainJson.Parse(text) is not List<object?> steps)
        {
            Log.Error("Can't load from json !!!");
            return [];
        }

        return [.. steps.Select(step => Read(step as Dictionary<string, object?>))];
    }

    static GameAnimationElement Read(Dictionary<string, object?>? step)
    {
        int type = step.GetInt("type");
        var goal = Vector3.One;
        string place = step.GetString("vector3") ?? "";
        if (type is Move or Rotate or Scale && !place.TryParseVector3(out goal))
        {
            Log.Error($"Could not parse Vector3 from string {place}");
            goal = Vector3.One;
        }

        return new(type, step.GetFloat("duration"), goal);
    }
}

/// <summary>Plays short scenes on buildings all over the city. In one of them a sign turns, in another a burger hops.</summary>
public sealed class GameAnimationService
{
    /// <summary>While this many scenes are playing in the whole city, the service starts no further scene by itself.</summary>
    const int MAX_COUNT = 5;

    const int MostScenes = 19;
    const float ANIMATION_SPEED = 2;

    readonly IMapObjectSystem _mapObjectSystem;
    readonly Stage _stage;
    readonly Dictionary<int, List<List<GameAnimationElement>>> _scenes = [];
    readonly Dictionary<KeyObject, Motion> _playing = [];

    public GameAnimationService(Stage stage, ITimeService timeService, IMapObjectSystem mapObjectSystem)
    {
        _stage = stage;
        _mapObjectSystem = mapObjectSystem;
        timeService.OnPerSecondUpdate += PlayScene;
    }

    /// <summary>Plays a scene. Returns false when the building does not have this scene, or is already playing one.</summary>
    public bool TryPlay(KeyObject building, int scene)
    {
        if (_playing.TryGetValue(building, out var motion) && motion.IsRunning) return false;
        if (ScenesOf(building.Entity).ElementAtOrDefault(scene) is not { } steps) return false;
        if (building.MapObject?.BuildingAnimation?.GetAnimatedTransform(scene) is not { } piece) return false;
        _playing[building] = Play(steps, piece);
        return true;
    }

    void PlayScene()
    {
        foreach (var (building, motion) in _playing)
            if (!motion.IsRunning) _playing.Remove(building);
        if (_playing.Count >= MAX_COUNT) return;

        var stages = _mapObjectSystem.Buildings
            .Where(building => building.MapObject?.BuildingAnimation is not null && ScenesOf(building.Entity).Count > 0)
            .ToList();
        if (stages.Count == 0) return;
        var chosen = stages[_stage.Random.Next(stages.Count)];
        if (!_playing.ContainsKey(chosen)) TryPlay(chosen, _stage.Random.Next(ScenesOf(chosen.Entity).Count));
    }

    List<List<GameAnimationElement>> ScenesOf(Entity entity)
    {
        if (_scenes.TryGetValue(entity.Id, out var scenes)) return scenes;
        _scenes[entity.Id] = scenes = [];
        try
        {
            for (int i = 1; i <= MostScenes && Assets.Has($"p{entity.Id}_anim_{i}"); i++)
                scenes.Add(GameAnimationElement.LoadFromJson(Assets.Text($"p{entity.Id}_anim_{i}")!));
        }
        catch (Exception exception) when (exception is System.Text.Json.JsonException or InvalidCastException)
        {
            Log.Exception(exception, $"A scene of {entity.Name}");
        }

        return scenes;
    }

    Motion Play(List<GameAnimationElement> steps, Node3D piece)
    {
        var scene = _stage.Tweens.Sequence();
        foreach (var step in steps)
        {
            float seconds = step.Duration / ANIMATION_SPEED;
            if (MotionOf(step, piece, seconds) is { } motion) scene.Append(motion.Eased(Eases.Linear));
            else scene.Pause(seconds);
        }

        return scene.On(piece);
    }

    Motion? MotionOf(GameAnimationElement step, Node3D piece, float seconds) => step.Type switch
    {
        GameAnimationElement.Move => _stage.Tweens.Along(() => piece.LocalPosition, place => piece.LocalPosition = place, seconds, (from, part) =>
        {
            Bob(piece, part, step.Duration);
            return Vector3.Lerp(from, step.Vector3, part);
        }),
        GameAnimationElement.Rotate => _stage.Tweens.Along(() => piece.LocalRotation, turn => piece.LocalRotation = turn, seconds, (from, part) =>
        {
            Bob(piece, part, step.Duration);
            return Quaternion.Lerp(from, Turn.Degrees(step.Vector3.X, step.Vector3.Y, step.Vector3.Z), part);
        }),
        GameAnimationElement.Scale => _stage.Tweens.To(() => piece.LocalScale, scale => piece.LocalScale = scale, step.Vector3, seconds),
        _ => null,
    };

    /// <summary>
    /// Makes a piece alternately taller and shorter while it moves or turns. At the end it has its own height again; rounding lets the last step
    /// of a scene end a little below 1.
    /// </summary>
    static void Bob(Node3D piece, float part, float duration) =>
        piece.LocalScale = new(1, part < 0.9999f ? 1 + 0.1f * MathF.Sin(5 * part * duration) : 1, 1);
}

public static class GameAnimationServiceRegister
{
    public static void AddGameAnimationService(this ServicesSystem services) =>
        services.Add(services.New<GameAnimationService>());
}
