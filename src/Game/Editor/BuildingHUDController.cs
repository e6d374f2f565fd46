namespace Ostrevia.Game;

/// <summary>
/// Shows the buttons for what the present builder can do, and keeps the panel of buttons beside the building that the player places or moves.
/// </summary>
public sealed class BuildingHUDController(BuildingHUDView view, Stage stage)
{
    ICityBuilder? _builder;
    bool _followsBuilding;

    public BuildingHUDView View => view;

    public void SetVisibility(bool isVisible)
    {
        if (view.Active == isVisible) return;
        view.Active = isVisible;
        _followsBuilding = isVisible;
        if (isVisible) stage.AfterCamera.Add(Follow);
        else stage.AfterCamera.Remove(Follow);
    }

    public void SetBuilder(ICityBuilder builder, bool isRoadMode)
    {
        _builder = builder;
        view.Handle.Builder = builder as IDragZoneBuilder;
        view.SetRoadMode(isRoadMode);
        BuildingHUDView.SetShown(view.Turn, builder.CanRotate());
        BuildingHUDView.SetShown(view.Sell, builder.CanSell());
        BuildingHUDView.SetShown(view.Store, builder.CanStore());
    }

    /// <summary>Turns the building. The buttons do not move meanwhile, so that the player can press them again.</summary>
    public void Rotate()
    {
        _followsBuilding = false;
        _builder?.Rotate(() => _followsBuilding = true);
    }

    void Follow(FrameTime time)
    {
        if (_followsBuilding) view.SetBuildingPosition(_builder?.GetScreenPosition());
    }
}
