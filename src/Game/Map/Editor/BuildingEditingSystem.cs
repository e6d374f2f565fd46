/*
 * Turns a long click on a movable map object into the message that starts moving it, and answers
 * clicks on land that is not purchased with a toast while the city is being edited. The toasts
 * follow the editor's start and finish events, which the register methods connect.
 */
namespace Ostrevia.Game;

/// <summary>Begins to move a building, wherever the player asks for it.</summary>
public interface IBuildingEditSystem
{
    bool IsObjectMovable(MapObject mapObject);
    void StartMoving(MapObject mapObject);
}

public sealed class BuildingEditingSystem : IBuildingEditSystem
{
    readonly IMessageService _messageService;

    public BuildingEditingSystem(IMapControlSystem control, IMessageService messageService)
    {
        _messageService = messageService;
        control.OnMapObjectLongClick += mapObject =>
        {
            if (IsObjectMovable(mapObject)) StartMoving(mapObject);
        };
    }

    public bool IsObjectMovable(MapObject mapObject) => mapObject.IsMovable();

    /// <summary>
    /// Sends the message without asking IsObjectMovable; a caller that needs the test makes it
    /// first, as the long click does.
    /// </summary>
    public void StartMoving(MapObject mapObject) => _messageService.SendMessage(new StartCityEditorMoveBuilding(mapObject));
}

public static class MovableExtension
{
    /// <summary>City buildings on the player's own land; what belongs to the airport and the yards stays where it is.</summary>
    public static bool IsMovable(this MapObject mapObject) =>
        mapObject is { Enabled: true, PlacementData.PlaceAsTile: true, KeyObject: { } building } && building.Entity.IsBuilding();
}

/// <summary>Tells a player who taps on other land in the construction mode that it is not his.</summary>
public sealed class CityEditorNotifications(
    IExpansionsSystem expansionsSystem,
    IMapControlSystem mapControl,
    ITileMap<MapObject> map,
    IMessageService messages,
    ILocalizationService texts)
{
    bool _isActive;

    public void OnStartEdit()
    {
        // A second start without a finish between would subscribe the handlers twice, and one tap
        // would bring two toasts.
        if (_isActive) return;
        _isActive = true;
        mapControl.OnExpansionClick += OnExpansionClick;
        mapControl.OnMapObjectClick += OnMapObjectClick;
    }

    public void OnFinishEdit()
    {
        _isActive = false;
        mapControl.OnExpansionClick -= OnExpansionClick;
        mapControl.OnMapObjectClick -= OnMapObjectClick;
    }

    void OnExpansionClick(NoExpansionInfo info) => Check(info.Tile);

    void OnMapObjectClick(MapObject mapObject)
    {
        // An object for which the map gives no tile is passed over without a toast.
        if (map.GetTile(mapObject) is { } tile) Check(tile);
    }

    void Check(Tile tile)
    {
        if (!expansionsSystem.TryToGetPurchasedExpansion(tile, out _)) messages.SendMessage(new ToastMessage(texts.Localize("text_toaster_only_city")));
    }
}

public static class BuildingEditingRegister
{
    public static void AddMapEditingSystem(this ServicesSystem services) =>
        services.Add<IBuildingEditSystem, BuildingEditingSystem>();

    public static void AddCityEditorNotifications(this ServicesSystem services)
    {
        // Not registered as a service: the editor's events hold on to it. The editor must be
        // registered before this runs.
        var notifications = services.New<CityEditorNotifications>();
        var editor = services.Get<ICityEditorController>();
        editor.OnStartEdit += notifications.OnStartEdit;
        editor.OnFinishEdit += notifications.OnFinishEdit;
    }
}
