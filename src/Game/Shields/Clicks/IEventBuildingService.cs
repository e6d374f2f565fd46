namespace Ostrevia.Game;

/// <summary>Opens the windows of the buildings that belong to live events.</summary>
public interface IEventBuildingService
{
    /// <summary>Opens the window that offers the next level of an event's building. The building must have a next level.</summary>
    void ShowWindow(KeyObject building);

    /// <summary>Opens the window of the event to which a camp belongs. When the event does not run, an error is logged instead.</summary>
    void ShowEventWindow(KeyObject camp);

    // Nothing in the game uses the member below.

    /// <summary>Buys the next level of an event's building. Nothing happens when the item of the shop is no upgrade.</summary>
    void UpgradeBuilding(StorePage.StorePageItem item, KeyObject building);
}
