using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Plays a firework over each finished building when the player first sees it.</summary>
public sealed class ConstructionFinishEffectSystem
{
    readonly List<KeyObject> _finished = [];
    readonly ICameraMover _camera;
    readonly IMarkerSystem _markers;
    readonly ITimeService _time;
    readonly IMainScene _scene;
    float _nextTurn;

    public ConstructionFinishEffectSystem(ICameraMover camera, IMarkerSystem markers, ITimeService time, IMainScene scene)
    {
        _camera = camera;
        _markers = markers;
        _time = time;
        _scene = scene;
        camera.Moved += Update;
        time.OnPerSecondUpdate += Update;
    }

    public void Add(KeyObject building)
    {
        _finished.Add(building);
        Update();
    }

    /// <summary>
    /// Whether a place lies on the ground that the player sees. The edges of this ground can run in any direction, so the place is compared
    /// with each of the four edges.
    /// </summary>
    static bool Contains(ReadOnlySpan<Vector3> corners, Vector3 place)
    {
        for (int i = 0; i < corners.Length; i++)
            if (Vector3.Cross(corners[(i + 1) % corners.Length] - corners[i], place - corners[i]).Y < 0) return false;
        return true;
    }

    void Update()
    {
        if (_finished.Count == 0 || _scene.GameLoader.IsShown || _time.GameTime < _nextTurn) return;
        _finished.RemoveAll(static building => building.MapObject is null);

        var view = _camera.GetFrustumAtPlane();
        foreach (var building in _finished)
        {
            // During a visit to another player's city, the player's own buildings are hidden.
            if (building.MapObject is not { Transform.IsOn: true } place || !Contains(view, place.GetVisualCenter())) continue;
            _finished.Remove(building);

            // The next firework would end this one.
            _nextTurn = _time.GameTime + Firework.Seconds;
            _markers.MarkKeyObjectWithFirework(building);
            return;
        }
    }
}
