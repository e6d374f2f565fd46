namespace Ostrevia.Game;

/// <summary>
/// Shows the buttons for what the present builder can do, and keeps the panel of buttons beside the building that the player places or moves.
/// </summary>
public sealed class BuildingHUDController(BuildingHUDView view, Stage stage, ILocalizationService texts, GameState state)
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
        view.Buildings.Hint = texts.Localize(view.Handle.Builder is null ? "text_buildmode_buildings" : "text_buildmode_place");
        view.SetRoadMode(isRoadMode);

        // During a lesson an arrow points at the tick, and the player can press nothing else.
        bool isFree = !state.TutorialLeads;
        view.SetFree(isFree);
        BuildingHUDView.SetShown(view.Turn, isFree && builder.CanRotate());
        BuildingHUDView.SetShown(view.Sell, isFree && builder.CanSell());
        BuildingHUDView.SetShown(view.Store, isFree && builder.CanStore());

        var price = (builder as CityBuilder)?.Price;
        view.ShowPrice(price?.Entity.GetPicture(), price is null ? "" : texts.LocalizeCount(price.Count));
    }

    /// <summary>Turns the building. The buttons do not move meanwhile, so that the player can press them again.</summary>
    public void Rotate()
    {
        _followsBuilding = false;
        _builder?.Rotate(() => _followsBuilding = true);
    }

    void Follow(FrameTime time)
    {
        view.ShowObstacles();
        if (_followsBuilding) view.SetBuildingPosition(_builder?.GetScreenPosition());
    }
}
