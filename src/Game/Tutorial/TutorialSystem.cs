namespace Ostrevia.Game;

/// <summary>Runs one tutorial at a time. Whether one runs, and which, is in <see cref="GameState"/>.</summary>
public interface ITutorialSystem
{
    /// <summary>True when a tutorial has begun; it then hides the loading screen itself.</summary>
    bool TryStartWithTutorial();

    /// <param name="delayedMasteringWindowCall">opens the mastery pass, when the tutorial has come to it</param>
    void CreateMasteringTutorial(Action delayedMasteringWindowCall);

    bool TryCreateContractTutorialForOldPlayers();
}

/// <summary>Decides which tutorial starts. A reason to start one that comes while another runs is dropped.</summary>
public sealed class TutorialSystem(
    TutorialScripts scripts,
    TutorialRunner runner,
    GameState state,
    ProfileIdV1 profile,
    IPlayerData player,
    IQuestSystem quests,
    IFestivalSquareService squares,
    IEventsService events,
    IBattlePassService passes,
    IMapObjectSystem map,
    INetLogManager netLog,
    ReturnGift returnGift,
    IDb db) : ITutorialSystem
{
    const int ALLOWED_TUTORIAL_FAILS = 2;
    const int ROADMAP_TUTORIAL_LEVEL = 5, TRUCK_TUTORIAL_LEVEL = 6, ContractTutorialLevel = 4;
    const int BUFF_QUEST_ID = 1264;

    bool CanStart => state.HasTutorials && runner.CurrentTutorial is null;

    public bool TryStartWithTutorial()
    {
        returnGift.AskIfPending();
        var start = new TutorialStart { HideSplashScreen = true };
        return CreateFirstTutorial()
            || (player.CurrentLevel > 1 && TryCreate(scripts.Idle, start, ref profile.IdleTutorialForOldPlayersFinished, "Idle Tutorial for old players"))
            || TryCreate(scripts.Expansions, start, ref profile.ExpansionsTutorialForOldPlayersFinished, "Expansion Tutorial for old players")
            || TryCreateBuffTutorial(start)
            || TryCreateRoadmapTutorial(start)
            || TryCreateTruckTutorial(start);
    }

    public void CreateMasteringTutorial(Action delayedMasteringWindowCall)
    {
        var start = new TutorialStart { DelayedWindowCall = delayedMasteringWindowCall };
        if (!TryCreate(scripts.Mastering, start, ref profile.MasteringTutorialFinished, "Mastering Tutorial")) delayedMasteringWindowCall();
    }

    public bool TryCreateContractTutorialForOldPlayers() =>
        player.CurrentLevel >= ContractTutorialLevel
        && TryCreate(scripts.Contract, new(), ref profile.ContractTutorialForOldPlayersFinished, "Contract Tutorial for old players");

    /// <summary>What happens while the game loads is no reason: <see cref="TryStartWithTutorial"/> looks at the loaded city.</summary>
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
        squares.OnActiveFestivalSquaresChange += TryStartEventTutorial;
        events.OnEventsChange += TryStartEventTutorial;
        passes.OnBattlePassesChange += TryStartEventTutorial;
    }

    /// <summary>It has no limit of tries, and begins anew at each start until the player has come through it.</summary>
    bool CreateFirstTutorial()
    {
        if (!profile.FirstTime) return false;
        if (CanStart && player.CurrentLevel == 1)
        {
            runner.StartTutorial(scripts.First());
            return true;
        }

        // A city that begins without tutorials is no returning player's.
        if (!state.HasTutorials) FirstTutorialV7.SetFinished(profile);
        profile.FirstTime = false;
        profile.SetDirty();
        return false;
    }

    bool TryCreateBuffTutorial(TutorialStart start) =>
        db.GetEntitiesById(BUFF_QUEST_ID) is { } quest
        && quests.IsActiveQuest(quest)
        && TryCreate(scripts.Buffs, start, ref profile.BuffsTutorialFinished, "Buff Tutorial");

    bool TryCreateRoadmapTutorial(TutorialStart start) =>
        player.CurrentLevel >= ROADMAP_TUTORIAL_LEVEL && TryCreate(scripts.Roadmap, start, ref profile.RoadmapTutorialFinished, "Roadmap Tutorial");

    bool TryCreateTruckTutorial(TutorialStart start) =>
        player.CurrentLevel >= TRUCK_TUTORIAL_LEVEL && TryCreate(scripts.Truck, start, ref profile.TruckTutorialFinished, "Truck Tutorial");

    void TryStartEventTutorial()
    {
        if (!state.Loaded || !squares.GetActiveFestivalSquares().Contains(GameConst.PLASTIC_FESTIVAL_CAMP_ID)) return;
        if (events.ActiveEvents.Find(active => active.EventEntity.Id is GameConst.PLASTIC_RECYCLING_EVENT_ID) is not { HasTimeToWin: true } festival) return;
        if (passes.GetBattlePass(GameConst.PLASTIC_RECYCLING_EVENT_ID) is null) return;
        if (map.FindByEntityId(GameConst.RECYCLING_FACTORY_ID).FirstOrDefault()?.MapObject is null) return;
        TryCreate(scripts.PlasticEvent, new() { Event = festival }, ref profile.PlasticEventTutorialFinished, "Plastic Event Tutorial");
    }

    /// <summary>A tutorial that has taken the screen twice without coming to its end is skipped for good.</summary>
    /// <param name="isFinished">its flag in the profile</param>
    bool TryCreate(Func<TutorialStart, BaseTutorial> script, TutorialStart start, ref bool isFinished, string name)
    {
        if (isFinished || !CanStart) return false;
        if (!CanOneMoreTry())
        {
            netLog.SendLog("ZC_TUTORIAL_SKIPPED", name, CmdLog.CmdLogType.Warning);
            isFinished = true;
            return false;
        }

        runner.StartTutorial(script(start));
        return true;
    }

    /// <summary>The <see cref="WaitForCityStep"/> counts the tries: a player who leaves while it waits has seen nothing of the tutorial.</summary>
    bool CanOneMoreTry()
    {
        if (profile.TutorialFails < ALLOWED_TUTORIAL_FAILS) return true;
        profile.TutorialFails = 0;
        profile.SetDirty();
        return false;
    }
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
        services.Add<ITutorialSystem, TutorialSystem>().Listen(
            services.Get<IPlayerLevelWindowDeactivateMediator>(),
            services.Get<ITutorialTriggerService>(),
            services.Get<IWindowQueueController>());
    }
}
