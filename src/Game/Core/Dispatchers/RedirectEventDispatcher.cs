namespace Ostrevia.Game;

/// <summary>Tells that the player has asked where a quest can be done.</summary>
public interface IRedirectEventDispatcher
{
    event Action OnRedirectQuestEvent;

    void RedirectQuestEventDispatch();
}

public sealed class RedirectEventDispatcher : IRedirectEventDispatcher
{
    public event Action? OnRedirectQuestEvent;

    public void RedirectQuestEventDispatch() => OnRedirectQuestEvent.CallEach();
}

public static class RedirectEventDispatcherRegister
{
    public static void AddRedirectEventDispatcher(this ServicesSystem services) => services.Add<IRedirectEventDispatcher, RedirectEventDispatcher>();
}
