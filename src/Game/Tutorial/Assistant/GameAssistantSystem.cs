namespace Ostrevia.Game;

/// <summary>Asks the assistant for a hint.</summary>
public readonly record struct GameAssistantExecute;

/// <summary>Moves the camera to something that would help the player. At present only the developers' console uses it.</summary>
public interface IGameAssistantSystem
{
    /// <summary>Whether the assistant has found something to show since its last hint. Always false during lessons.</summary>
    bool HasChain { get; }

    /// <summary>
    /// Lets the assistant search anew for something to show, as it does after each hint. Nothing else in the game uses this method.
    /// </summary>
    void FinishChain();
}

public sealed class GameAssistantSystem(
    IReadOnlyList<IGameAssistentChain> chains,
    ITraceableService camera,
    IMarkerSystem markers,
    GameState state,
    Stage stage) : IGameAssistantSystem, IListener<GameAssistantExecute>
{
    IGameAssistentChain? _lastActiveChain;

    public bool HasChain { get; private set; }

    public void UpdateAvailability() => HasChain = !state.TutorialIsActive && (HasChain || chains.Any(chain => chain.GetWeight() > 0));

    public void FinishChain() => HasChain = false;

    public void ReceiveMessage(GameAssistantExecute message)
    {
        FinishChain();
        if (ChooseChain() is not { } chain) return;
        _lastActiveChain = chain;
        Log.Info($"CHAIN ACTIVATED: {chain.GetType().Name}");

        if (chain.FindTarget() is not { } target) return;
        camera.TraceThis(target);
        markers.MarkKeyObject(target);
        chain.Finish();
    }

    /// <summary>Chooses a hint by its weight and by chance. The hint that was given last has only half its weight.</summary>
    IGameAssistentChain? ChooseChain()
    {
        var weighed = chains.Select(chain => (Chain: chain, Weight: chain.GetWeight() * (chain == _lastActiveChain ? 0.5f : 1))).ToList();
        float drawn = stage.Random.NextSingle() * weighed.Sum(entry => entry.Weight);
        foreach (var (chain, weight) in weighed)
        {
            if (drawn < weight) return chain;
            drawn -= weight;
        }

        return null;
    }
}

public static class GameAssistentSystemRegistrator
{
    public static void AddGameAssistantSystem(this ServicesSystem services)
    {
        if (!services.Get<GameState>().IsDeveloper) return;
        var sites = services.New<AirportSites>();
        IReadOnlyList<IGameAssistentChain> chains =
        [
            services.New<BuyAircraftGameAssistentChain>(),
            new BuyParkingGameAssistantChain(sites),
            new BuySectionGameAssistantChain(sites),
            services.New<CollectBuildingGameAssistentChain>(),
            services.New<GuestFlightGameAssistentChain>(),
        ];
        var assistant = services.Add<IGameAssistantSystem, GameAssistantSystem>(chains);
        services.Get<ITimeService>().OnPerSecondUpdate += assistant.UpdateAvailability;
        services.Get<IMessageService>().AddListener(assistant);
    }
}
