namespace Ostrevia.Game;

/// <summary>
/// Is active while its building has no connection to the main road. Another component that depends on this connection is frozen meanwhile.
/// Buildings that do not stand on the tiles of the city need no road.
/// </summary>
public sealed class FreezeOnRoadMissingComponent : IDeactivatedComponent
{
    readonly KeyObject _keyObject;
    readonly IRoadsService _roadsService;
    readonly IMapObjectDispatcher _dispatcher;
    readonly IDependentOnRoadsComponent? _dependent;

    public FreezeOnRoadMissingComponent(
        KeyObject keyObject, IRoadsService roadsService, IMapObjectDispatcher dispatcher, IDependentOnRoadsComponent? dependent = null)
    {
        _keyObject = keyObject;
        _roadsService = roadsService;
        _dispatcher = dispatcher;
        _dependent = dependent;
        roadsService.OnRoadAdded += OnChanged;
        roadsService.OnRemoveRoad += OnChanged;
        dispatcher.Changed += OnMoved;
        OnChanged();
    }

    public bool Active { get; private set; }

    public bool NeedRoadCalc() => _keyObject.MapObject?.GetGround() is { } ground && !_roadsService.LeadsTo(ground);

    public void Deactivate()
    {
        _roadsService.OnRoadAdded -= OnChanged;
        _roadsService.OnRemoveRoad -= OnChanged;
        _dispatcher.Changed -= OnMoved;
    }

    void OnMoved(MapObject mapObject)
    {
        if (mapObject == _keyObject.MapObject) OnChanged();
    }

    void OnChanged()
    {
        bool needsRoad = NeedRoadCalc();
        if (needsRoad == Active) return;

        Active = needsRoad;
        if (needsRoad) _dependent?.Freeze();
        else _dependent?.UnFreeze();
    }
}
