namespace Ostrevia.Game;

/// <summary>Gives each finished building its firework when the camera first shows it.</summary>
public sealed class ConstructionFinishEffectSystem
{
    /// <summary>A new mark ends the last one, so buildings that are in sight together take turns.</summary>
    const float SecondsOfFirework = 2;

    readonly List<KeyObject> _finished = [];
    readonly ICameraMover _camera;
    readonly IMarkerSystem _markers;
    readonly ITimeService _time;
    float _nextTurn;

    public ConstructionFinishEffectSystem(ICameraMover camera, IMarkerSystem markers, ITimeService time)
    {
        _camera = camera;
        _markers = markers;
        _time = time;
        camera.Moved += Update;
        time.OnPerSecondUpdate += Update;
    }

    public void Add(KeyObject building)
    {
        _finished.Add(building);
        Update();
    }

    void Update()
    {
        if (_finished.Count == 0 || _time.GameTime < _nextTurn) return;
        _finished.RemoveAll(static building => building.MapObject is null);

        var view = _camera.GetVisibleAABBAtPlane();
        foreach (var building in _finished)
        {
            if (!view.Contains(building.MapObject!.GetVisualCenter().ToXZ())) continue;
            _finished.Remove(building);
            _nextTurn = _time.GameTime + SecondsOfFirework;
            _markers.MarkKeyObjectWithFirework(building);
            return;
        }
    }
}
