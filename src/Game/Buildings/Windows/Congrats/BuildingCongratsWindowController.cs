using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Congratulates the player on a finished construction or upgrade. When he presses OK, the camera shows him the building.</summary>
public sealed class BuildingCongratsWindowController(
    IWindowQueueController queue,
    IMessageService messages,
    IMarkerSystem markers,
    ILocalizationService texts,
    IUISoundsSystem sounds,
    ICityEditorController editor,
    GameState state)
{
    /// <summary>The tags of buildings that are never celebrated, because the player builds so many of them.</summary>
    static readonly int[] FilterableEntityTags =
    [
        COMMERCIAL_TAG_ID, COMMERCIAL_CONTRACT_BUILDING_TAG_ID, RESIDENTIAL_TAG_ID, EVENT_BUILDING_TAG, POWER_PLANTS_TAG_ID, CULTURE_BUILDING_TAG_ID,
    ];

    readonly Queue<KeyObject> _waiting = [];

    /// <summary>
    /// Whether the window has to wait: until the construction mode is closed, since the camera would leave the building that the player is
    /// placing, and until the end of any tutorial except the first.
    /// </summary>
    bool MustWait => editor.IsActive || state.CurrentTutorial is not (null or TutorialType.First);

    public void OnBuilt(KeyObject building)
    {
        if (building.Entity.HasTagFromList(FilterableEntityTags)) return;
        _waiting.Enqueue(building);
        ShowWaiting();
    }

    public void ShowWaiting()
    {
        while (!MustWait && _waiting.TryDequeue(out var building)) Show(building);
    }

    void Show(KeyObject building)
    {
        if (building.MapObject is null) return;
        var model = new BuildingCongratsWindowModel(building.Entity, () => Focus(building), texts, sounds);
        queue.Show<BuildingCongratsWindow, BuildingCongratsWindowModel, BuildingCongratsWindowViewModel>(model, WindowPlace.InTurn);
    }

    /// <summary>
    /// Moves the camera to the building. Nothing happens when the building has left the map while the window waited, or when the player is in
    /// another player's city.
    /// </summary>
    void Focus(KeyObject building)
    {
        if (building.MapObject is not { Transform.IsOn: true } place) return;
        messages.SendMessage(new FocusTargetMessage(place.GetCameraFocusPosition()));
        markers.MarkKeyObjectWithFirework(building);
    }
}

public static class BuildingCongratsWindowControllerRegister
{
    public static void AddBuildingCongratsWindowController(this ServicesSystem services)
    {
        var controller = services.New<BuildingCongratsWindowController>();
        services.Get<IConstructionBuildingSystem>().OnConstructionEnd += (building, _) => controller.OnBuilt(building);
        services.Get<IMapObjectSystem>().OnUpgradeKeyObject += (building, _) => controller.OnBuilt(building);
        services.Get<ITutorialSystemEventDispatcher>().OnFinishedTutorial += _ => controller.ShowWaiting();
        services.Get<ICityEditorController>().OnFinishEdit += controller.ShowWaiting;
    }
}
