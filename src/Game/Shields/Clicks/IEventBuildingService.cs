namespace Ostrevia.Game;

/// <summary>Opens the windows of the buildings that belong to live events.</summary>
public interface IEventBuildingService
{
    /// <summary>Of an event building that has a next level.</summary>
    void ShowWindow(KeyObject building);

    /// <summary>Of the event to which the camp belongs. Nothing opens unless that runs.</summary>
    void ShowEventWindow(KeyObject camp);
}
