namespace Ostrevia.Game;

/// <summary>
/// Tells several services that the window of a new level has closed. The events are raised in the order in which they are declared.
/// </summary>
public interface IPlayerLevelWindowDeactivateMediator
{
    event Action CanShowRateUsWindowEvent;
    event Action CanStartTutorialEvent;
    event Action CanShowOfferPopupWindowEvent;
}

public sealed class PlayerLevelWindowDeactivateMediator : IPlayerLevelWindowDeactivateMediator
{
    public PlayerLevelWindowDeactivateMediator(IWindowQueueController queue) => queue.OnWindowDeactivated += OnWindowDeactivated;

    public event Action? CanShowRateUsWindowEvent;
    public event Action? CanStartTutorialEvent;
    public event Action? CanShowOfferPopupWindowEvent;

    void OnWindowDeactivated(IWindowViewData window)
    {
        if (window.GetModel() is not AnimatedLevelWindowModel) return;
        CanShowRateUsWindowEvent.CallEach();
        CanStartTutorialEvent.CallEach();
        CanShowOfferPopupWindowEvent.CallEach();
    }
}

public static class PlayerLevelWindowDeactivateMediatorRegister
{
    public static void AddPlayerLevelWindowDeactivateMediator(this ServicesSystem services) =>
        services.Add<IPlayerLevelWindowDeactivateMediator, PlayerLevelWindowDeactivateMediator>();
}
