namespace Ostrevia.Game;

/// <summary>Opens the windows of the buildings that belong to live events.</summary>
public interface IEventBuildingService
{
    /// <summary>Opens the window of an event's building that has a next level.</summary>
    void ShowWindow(KeyObject building);

    /// <summary>Opens the window of the event to which a camp belongs. Nothing happens when the event does not run.</summary>
    void ShowEventWindow(KeyObject camp);
}
