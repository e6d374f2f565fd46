/*
 * Turns a long press on a movable building, or a direct call to StartMoving, into a
 * StartCityEditorMoveBuilding message, which CityEditorController answers by opening the
 * construction mode with MoveBuilder.
 */
namespace Ostrevia.Game;

/// <summary>Begins to move a building, after a long press on it or when a window asks for this.</summary>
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
    /// Sends the message without asking IsObjectMovable, so a caller checks that first, as the long
    /// press does.
    /// </summary>
    public void StartMoving(MapObject mapObject) => _messageService.SendMessage(new StartCityEditorMoveBuilding(mapObject));
}

public static class BuildingEditingRegister
{
    public static void AddMapEditingSystem(this ServicesSystem services)
    {
        services.Add<IBuildingEditSystem, BuildingEditingSystem>();
        services.Add<IBuildingActions, BuildingInfoContainer>(services.New<RemoveCityBuildingConstraints>());
    }
}
