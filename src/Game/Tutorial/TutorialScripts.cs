namespace Ostrevia.Game;

/// <summary>Says in which situation a tutorial starts.</summary>
public sealed record TutorialStart
{
    /// <summary>Whether the tutorial starts together with the game, and has to close the loading screen.</summary>
    public bool HideSplashScreen { get; init; }

    /// <summary>Opens a window that was about to open when the tutorial started. The tutorial opens it at the right moment.</summary>
    public Action? DelayedWindowCall { get; init; }

    public IGameEvent? Event { get; init; }
}

/// <summary>Creates the tutorials.</summary>
public sealed class TutorialScripts(ServicesSystem services)
{
    public BaseTutorial Idle(TutorialStart start) => services.New<IdleTutorialForOldPlayers>(start);
    public BaseTutorial Expansions(TutorialStart start) => services.New<ExpansionsTutorialForOldPlayers>(start);
    public BaseTutorial Contract(TutorialStart _) => services.New<ContractTutorialForOldPlayers>();
    public BaseTutorial Buffs(TutorialStart start) => services.New<BuffTutorial>(start);
    public BaseTutorial Roadmap(TutorialStart start) => services.New<RoadmapTutorialV2>(start);
    public BaseTutorial Truck(TutorialStart start) => services.New<TruckTutorialV2>(start, services.New<TruckErrand>());
    public BaseTutorial Mastering(TutorialStart start) => services.New<MasteringTutorial>(start);
    public BaseTutorial PlasticEvent(TutorialStart start) => services.New<PlasticEventTutorialV1>(start);

    public BaseTutorial First() => services.New<FirstTutorialV7>(services.New<FirstTutorialScene>());

    public BaseTutorial Collections(Collection collection) => services.New<CollectionsTutorial>(collection);
}
