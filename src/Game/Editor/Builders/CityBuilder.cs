namespace Ostrevia.Game;

/// <summary>A new building that the player wants to place.</summary>
/// <param name="BuildingName">the key of the building's model</param>
/// <param name="OnPlace">
/// takes the price, or takes the building out of the warehouse, when the building has landed; if it returns false, the building does not stay
/// </param>
public readonly record struct PlacingBuildingData(string BuildingName, Entity Data, Func<bool>? OnPlace, PlacingType PlacingType);

/// <summary>Places a building from the shop or the warehouse. The player pays only when the building has landed.</summary>
public sealed class CityBuilder(
    BuilderTools tools,
    World world,
    IViewManager viewManager,
    IMapObjectMapper mapper,
    IKeyObjectManager keyObjectManager,
    IMoveCameraToFocus cameraToFocus,
    PlacementRecommendationService recommendationService) : FloatingBuilder
{
    PlacingBuildingData _currentData;
    Action? _abort;
    bool _halted;

    public override bool IsContinuous => false;
    public override MapObject? MapObject => Flying?.FlyingBuilding;

    public void SetData(PlacingBuildingData data) => _currentData = data;

    public override void StartPlacingBuilding(Action commit, Action abort)
    {
        CompleteFinishing();
        _abort = abort;
        _halted = false;
        if (_currentData.Data?.Get<Building>() is not { } building)
        {
            Log.Error("[CityBuilder::Load] no building data");
            return;
        }

        var mapObject = new MapObject(world, $"[id: {_currentData.Data.Id}]", (building.Width, building.Length));
        mapObject.SetMapObjectData(new() { PlaceAsTile = true, EntityID = _currentData.Data.Id, DispatchType = DispatchType.City });
        mapObject.UpdateViewTransform(viewManager.CreateView(_currentData.BuildingName, _currentData.Data, keyObjectManager.NextId));
        if (!recommendationService.TryPlaceBuilderCloserToCameraFocus(mapObject, out var tile, out var orientation))
        {
            mapObject.Transform.Destroy();
            abort();
            return;
        }

        mapObject.SetOrientation(orientation);
        mapObject.Place(TileMap.ToWorld(tile));
        mapper.AddMapping(mapObject);
        Float(new(tools, mapObject, tile, _currentData.Data), isOnGround: false);
        cameraToFocus.MoveTo(mapObject.GetVisualCenter());
        tools.Control.OnMapObjectClick += Refuse;
    }

    public override bool CanFinishPlacing() => !_halted && base.CanFinishPlacing();

    public override void FinishPlacing()
    {
        if (_halted)
        {
            Cancel();
            return;
        }

        if (Flying is not { } flying) return;
        var (building, request) = (flying.FlyingBuilding, _currentData);
        if (!tools.Map.TryPlace(building, flying.BaseTile, tools.PlaceConstraints))
        {
            Cancel();
            return;
        }

        tools.Control.OnMapObjectClick -= Refuse;
        building.Settle(flying.BaseTile);
        FinishWhen(flying.Land(isNew: true), () =>
        {
            if (request.OnPlace?.Invoke() is not false)
                tools.Dispatcher.DispatchMapObjectCreated(request.Data.Id, building, DispatchType.City, request.PlacingType);
            else if (tools.Map.TryRemove(building, flying.BaseTile, new NoConstraints())) Dismiss(flying);
        });
    }

    public override void Cancel()
    {
        _halted = false;
        tools.Control.OnMapObjectClick -= Refuse;
        if (Flying is not { } flying) return;
        flying.FlyingBuilding.SetActive(true);
        flying.LetGo();
        Dismiss(flying);
    }

    public override void Halt()
    {
        _halted = true;
        tools.Control.OnMapObjectClick -= Refuse;
        Flying?.Rest();
        MapObject?.SetActive(false);
        tools.Grid.Finish();
    }

    /// <summary>
    /// Goes on after the builder was paused. The roads may have changed, so the builder searches for the best place once more.
    /// </summary>
    public override void Resume()
    {
        _halted = false;
        tools.Control.OnMapObjectClick += Refuse;
        if (Flying is not { } flying) return;
        flying.Follow();
        flying.FlyingBuilding.SetActive(true);
        if (!recommendationService.TryPlaceBuilderCloserToCameraFocus(flying.FlyingBuilding, out var tile, out var orientation))
        {
            _abort?.Invoke();
            return;
        }

        flying.Place(tile, orientation);
        tools.Grid.StartEdit(flying, _currentData.Data);
        cameraToFocus.MoveTo(flying.FlyingBuilding.GetVisualCenter());
    }

    public override bool CanStore() => false;
    public override bool CanSell() => false;

    /// <summary>Tells the player that he cannot build where he has tapped, because another building stands there.</summary>
    void Refuse(MapObject tapped)
    {
        if (tapped != MapObject) tools.Refuse();
    }

    void Dismiss(DragMapObject flying)
    {
        mapper.RemoveMapping(flying.FlyingBuilding);
        flying.Motion.FlyAway().OnKill(flying.FlyingBuilding.Transform.Destroy);
    }
}
