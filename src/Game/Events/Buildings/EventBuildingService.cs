namespace Ostrevia.Game;

/// <summary>Opens the windows of the buildings that belong to live events.</summary>
public interface IEventBuildingService
{
    /// <summary>Of an event building that has a next level.</summary>
    void ShowWindow(KeyObject building);

    /// <summary>Of the science festival's camp.</summary>
    void ShowEventWindow(KeyObject camp);

    /// <summary>Of the business festival's camp.</summary>
    void ShowEventWindow2(KeyObject camp);
}

/// <summary>Tells what the building is.</summary>
public sealed class StandInEventBuildings(IMessageService messages) : IEventBuildingService
{
    public void ShowWindow(KeyObject building) => messages.SendMessage(new BuildingInfoWindowMessage(building.Entity, building.MapObject));

    public void ShowEventWindow(KeyObject camp) => ShowWindow(camp);

    public void ShowEventWindow2(KeyObject camp) => ShowWindow(camp);
}

public static class EventBuildingServiceRegister
{
    public static void AddEventBuildingService(this ServicesSystem services) => services.Add<IEventBuildingService, StandInEventBuildings>();
}
