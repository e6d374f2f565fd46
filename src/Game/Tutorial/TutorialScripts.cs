namespace Ostrevia.Game;

/// <summary>What a tutorial is told about the occasion of its start.</summary>
public sealed record TutorialStart
{
    /// <summary>It starts with the game, and is to close the loading screen.</summary>
    public bool HideSplashScreen { get; init; }

    /// <summary>Opens the window that has been held back for it.</summary>
    public Action? DelayedWindowCall { get; init; }

    public IGameEvent? Event { get; init; }
}

/// <summary>Makes the tutorials. One without a script never starts, and stays due in the profile.</summary>
public sealed class TutorialScripts(ServicesSystem services)
{
    public Func<TutorialStart, BaseTutorial>? Idle { get; set; } = start => services.New<IdleTutorialForOldPlayers>(start);
    public Func<TutorialStart, BaseTutorial>? Expansions { get; set; } = start => services.New<ExpansionsTutorialForOldPlayers>(start);
    public Func<TutorialStart, BaseTutorial>? Contract { get; set; } = _ => services.New<ContractTutorialForOldPlayers>();
    public Func<TutorialStart, BaseTutorial>? Buffs { get; set; } = start => services.New<BuffTutorial>(start);
    public Func<TutorialStart, BaseTutorial>? Roadmap { get; set; } = start => services.New<RoadmapTutorialV2>(start);
    public Func<TutorialStart, BaseTutorial>? Truck { get; set; } = start => services.New<TruckTutorialV2>(start, services.New<TruckErrand>());
    public Func<TutorialStart, BaseTutorial>? Mastering { get; set; } = start => services.New<MasteringTutorial>(start);
    public Func<TutorialStart, BaseTutorial>? PlasticEvent { get; set; } = start => services.New<PlasticEventTutorialV1>(start);

    public BaseTutorial First() => services.New<FirstTutorialV7>(services.New<FirstTutorialScene>());

    public BaseTutorial Collections(Collection collection) => services.New<CollectionsTutorial>(collection);
}
