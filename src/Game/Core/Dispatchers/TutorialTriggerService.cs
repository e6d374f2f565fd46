/*
 * Passes a request for the truck tutorial from the caller to the listeners of one event. The
 * request is not kept, so it reaches only those already subscribed.
 */
namespace Ostrevia.Game;

/// <summary>Lets other areas ask for the truck tutorial.</summary>
public interface ITutorialTriggerService
{
    event Action OnTruckTutorialTrigger;

    void TruckTutorialTrigger();
}

public sealed class TutorialTriggerService : ITutorialTriggerService
{
    public event Action? OnTruckTutorialTrigger;

    public void TruckTutorialTrigger() => OnTruckTutorialTrigger.CallEach();
}

public static class TutorialTriggerServiceRegister
{
    public static void AddTutorialTriggerService(this ServicesSystem services) => services.Add<ITutorialTriggerService, TutorialTriggerService>();
}
