namespace Ostrevia.Game;

/// <summary>Decides which tutorial starts. While a tutorial is running, no other tutorial starts.</summary>
public sealed class TutorialSystem(
    TutorialScripts scripts,
    TutorialRunner runner,
    TutorialTries tries,
    GameState state,
    ProfileIdV1 profile,
    IPlayerData player,
    IQuestSystem quests,
    ReturnGift returnGift,
    IDb db) : ITutorialSystem
{
    const int ROADMAP_TUTORIAL_LEVEL = 5, TRUCK_TUTORIAL_LEVEL = 6, ContractTutorialLevel = 4;
    const int BUFF_QUEST_ID = 1264;

    public bool TryStartWithTutorial()
    {
        returnGift.AskIfPending();
        var start = new TutorialStart { HideSplashScreen = true };
        return CreateFirstTutorial()
            || (player.CurrentLevel > 1 && tries.TryCreate(scripts.Idle, start, ref profile.IdleTutorialForOldPlayersFinished, "Idle Tutorial for old players"))
            || tries.TryCreate(scripts.Expansions, start, ref profile.ExpansionsTutorialForOldPlayersFinished, "Expansion Tutorial for old players")
            || TryCreateBuffTutorial(start)
            || TryCreateRoadmapTutorial(start)
            || TryCreateTruckTutorial(start);
    }

    public void CreateMasteringTutorial(Action delayedMasteringWindowCall)
    {
        var start = new TutorialStart { DelayedWindowCall = delayedMasteringWindowCall };
        if (!tries.TryCreate(scripts.Mastering, start, ref profile.MasteringTutorialFinished, "Mastering Tutorial")) delayedMasteringWindowCall();
    }

    public bool TryCreateContractTutorialForOldPlayers() =>
        player.CurrentLevel >= ContractTutorialLevel
        && tries.TryCreate(scripts.Contract, new(), ref profile.ContractTutorialForOldPlayersFinished, "Contract Tutorial for old players");

    /// <summary>
    /// Listens to events that can start a tutorial. No tutorial starts while the game loads. When the game has loaded,
    /// <see cref="TryStartWithTutorial"/> starts a tutorial that is due.
    /// </summary>
    public void Listen(IPlayerLevelWindowDeactivateMediator levelWindow, ITutorialTriggerService triggers, IWindowQueueController windows)
    {
        levelWindow.CanStartTutorialEvent += () =>
        {
            if (!TryCreateRoadmapTutorial(new())) TryCreateTruckTutorial(new());
        };
        triggers.OnTruckTutorialTrigger += () => TryCreateTruckTutorial(new());
        quests.OnQuestActivated += quest =>
        {
            if (state.Loaded && quest.Entity.Id is BUFF_QUEST_ID) TryCreateBuffTutorial(new());
        };
        windows.OnWindowActivated += window =>
        {
            if (window.GetModel() is SelectFlightModel2) TryCreateContractTutorialForOldPlayers();
        };
    }

    /// <summary>
    /// Creates the first tutorial. The tutorial begins anew at each start of the game, until the player has finished it or has reached level 2.
    /// The number of attempts is not limited.
    /// </summary>
    bool CreateFirstTutorial()
    {
        if (!profile.FirstTime) return false;
        if (tries.CanStart && player.CurrentLevel == 1)
        {
            runner.StartTutorial(scripts.First());
            return true;
        }

        // This also marks the tutorials for returning players as finished. A player who began without tutorials is no returning player.
        if (!state.HasTutorials) FirstTutorialV7.SetFinished(profile);
        profile.FirstTime = false;
        profile.SetDirty();
        return false;
    }

    bool TryCreateBuffTutorial(TutorialStart start) =>
        db.GetEntitiesById(BUFF_QUEST_ID) is { } quest
        && quests.IsActiveQuest(quest)
        && tries.TryCreate(scripts.Buffs, start, ref profile.BuffsTutorialFinished, "Buff Tutorial");

    bool TryCreateRoadmapTutorial(TutorialStart start) =>
        player.CurrentLevel >= ROADMAP_TUTORIAL_LEVEL && tries.TryCreate(scripts.Roadmap, start, ref profile.RoadmapTutorialFinished, "Roadmap Tutorial");

    bool TryCreateTruckTutorial(TutorialStart start) =>
        player.CurrentLevel >= TRUCK_TUTORIAL_LEVEL && tries.TryCreate(scripts.Truck, start, ref profile.TruckTutorialFinished, "Truck Tutorial");
}

public static class TutorialSystemRegistrator
{
    public static void AddTutorialSystem(this ServicesSystem services)
    {
        services.Add<ITutorialZoomController, TutorialZoomController>();
        services.Add(services.New<ServiceContainer>());
        services.Add(services.New<ReturnGift>());
        services.Add(services.New<TutorialScripts>());
        services.Add(services.New<TutorialRunner>());
        services.Add(services.New<TutorialTries>());
        services.Add<ITutorialSystem, TutorialSystem>().Listen(
            services.Get<IPlayerLevelWindowDeactivateMediator>(),
            services.Get<ITutorialTriggerService>(),
            services.Get<IWindowQueueController>());
        services.New<PlasticEventTutorialStarter>().Listen();
    }
}
