namespace Ostrevia.Game;

public interface IOilRefineryWindowService
{
    /// <summary>Opens the window that suits the present state of the refinery.</summary>
    void ShowWindow(KeyObject refinery);
}

public sealed class OilRefineryWindowService(IComponentsService components, IMessageService messages) : IOilRefineryWindowService
{
    public void ShowWindow(KeyObject refinery)
    {
        if (components.TryGetActiveComponent<ConstructionComponent>(refinery, out var construction)) construction.OpenWindow();
        else if (components.TryGetActiveComponent<UpgradeBuildingComponent>(refinery, out var upgrade)) upgrade.OpenWindow();
        else if (components.TryGetActiveComponent<GenerationComponent>(refinery, out var generation)) generation.OpenWindow();
        else if (components.TryGetActiveComponent<GenerationSlotsComponent>(refinery, out var slots)) slots.OpenWindow();
        else messages.SendMessage(new OilRefineryWindowMessage(refinery));
    }
}

public static class OilRefineryWindowServiceInstaller
{
    public static void AddOilRefineryWindowService(this ServicesSystem services)
    {
        services.Add<IOilRefineryWindowService, OilRefineryWindowService>();
        services.AddWindow<OilRefineryWindowMessage, OilRefineryWindow, OilRefineryWindowModel, OilRefineryWindowViewModel>(WindowPlace.InTurn);
    }
}
