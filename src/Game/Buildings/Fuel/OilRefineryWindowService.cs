namespace Ostrevia.Game;

public interface IOilRefineryWindowService
{
    /// <summary>Opens the window that suits the refinery as it is now.</summary>
    void ShowWindow(KeyObject refinery);
}

/// <summary>Tells what the refinery is.</summary>
public sealed class StandInRefineryWindow(IMessageService messages) : IOilRefineryWindowService
{
    public void ShowWindow(KeyObject refinery) => messages.SendMessage(new BuildingInfoWindowMessage(refinery.Entity, refinery.MapObject));
}

public static class OilRefineryWindowServiceInstaller
{
    public static void AddOilRefineryWindowService(this ServicesSystem services) => services.Add<IOilRefineryWindowService, StandInRefineryWindow>();
}
