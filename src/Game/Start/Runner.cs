using Ostrevia.LocalServer;

namespace Ostrevia.Game;

/// <summary>Starts the game on a stage, one step after the other.</summary>
public sealed class Runner(Stage stage, string playerFolder, Action<string> openPage) : IDisposable
{
    /// <summary>
    /// After this many looks, one each second, a service that has not loaded counts as failed, since it probably waits for something that will
    /// never come. Looks are counted instead of time: on Windows, time passes while the player holds the title bar, but no frame can begin.
    /// </summary>
    const int LooksAtLoad = 120;

    /// <summary>If a service takes longer than this to load, the loading screen gets a frame after it. The value is in milliseconds.</summary>
    const double LongFrame = 16;

    readonly MainScene _mainScene = new(stage);
    readonly GameState _state = new();
    readonly WebPages _pages = new(openPage);

    public ServicesSystem Services { get; } = new();
    public RootCanvas Interface => _mainScene.Interface;
    public GameLoader Screen => _mainScene.GameLoader;
    public bool IsDeveloper { init => _state.IsDeveloper = value; }
    public bool HasTutorials { init => _state.HasTutorials = value; }

    /// <summary>
    /// The id for a new installation. It also decides how the neighbours behave, so a test with a fixed id always meets the same neighbours.
    /// </summary>
    public Guid FirstId { get; init; } = Guid.NewGuid();

    /// <summary>Adds the services of the game. A test can replace this, for example to add them in another order.</summary>
    public Action<ServicesSystem> AddSystems { get; init; } = Main.AddSystems;

    /// <summary>Why the start has failed. Null when it has not failed.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>Whether the game has to start again: because the player wants it, or because another copy of the city can be tried.</summary>
    public bool WantsRestart { get; private set; }

    /// <summary>
    /// Whether the last save has failed or is not complete yet, so that a part of the city would be lost if the game ended now.
    /// </summary>
    public bool IsUnsaved => _state.Loaded && Services.Get<ISaveService>() is { HasFailed: true } or { Saving.IsCompleted: false };

    /// <summary>Starts the game. The task ends when the player sees the city. False when the start has failed.</summary>
    public async Task<bool> Start()
    {
        try
        {
            await AddFirstServices();
            await AddServers();
            await AddTexts();
            await AskForConsent();
            await Initialize();
            Services.Get<IGameLogic>().Start();
            stage.MayQuit = Services.New<QuitQuestion>().MayQuit;
            stage.BeforeQuit.Add(() => Services.Get<ISaveService>().Saving);
            stage.BeforeQuit.Add(Services.Get<INetworkSystem>().Finish);
            return true;
        }
        catch (Exception exception)
        {
            Failure = exception;
            Fail(exception);

            // If a save was already opened, the save may be the cause of the failure. An older copy is then tried.
            if (MayComeFromSave(exception) && Services.Has<EarlierStarts>())
            {
                var starts = Services.Get<EarlierStarts>();
                bool isPlayersWish = starts.TriesAgain;
                WantsRestart = await starts.Fail() && !isPlayersWish;
            }

            return false;
        }
    }

    /// <summary>
    /// Tells the player why the start has failed, and asks whether he wants to try again. If another copy of the city can be tried, no message
    /// appears. In both cases this stage then ends.
    /// </summary>
    public async Task AskToTryAgain()
    {
        if (!WantsRestart) WantsRestart = await new RunnerStartFailed(Screen, await Services.FindTexts(), _pages).ShowMessage(Failure!);
        stage.Quit().Forget();
    }

    /// <summary>
    /// Gives up a start that hangs within a frame. Another thread calls this method. The start counts as failed, and the player's folder is
    /// released. The process must end afterwards. True when the next start will try another copy of the city, or ask the player.
    /// </summary>
    public bool Abandon()
    {
        ErrorLog.Append(playerFolder, stage.Clock.GetUtcNow(), GameVersion.Text, "The start hangs.");
        if (!Services.Has<EarlierStarts>()) return false;
        bool canGoOn = Services.Get<EarlierStarts>().Fail().GetAwaiter().GetResult();
        Services.Get<PlayerFolder>().Dispose();
        return canGoOn;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= ReportCrash;
        if (Failure is null && Services.Has<EarlierStarts>()) Services.Get<EarlierStarts>().Withdraw();
        if (Services.Has<IExceptionManager>()) Services.Get<IExceptionManager>().Deactivate();
        if (Services.Has<INetworkSystem>()) Services.Get<INetworkSystem>().Dispose();
        if (Services.Has<ProfileService>()) Services.Get<ProfileService>().FinishWriting();
        if (Services.Has<PlayerFolder>()) Services.Get<PlayerFolder>().Dispose();
    }

    async Task AddFirstServices()
    {
        Services.Add(stage);
        Services.Add(_state);
        Services.Add(_pages);
        Services.AddMainScene(_mainScene);
        Services.AddExceptionManager();
        AppDomain.CurrentDomain.UnhandledException += ReportCrash;
        Services.Add(await PlayerFolder.Open(playerFolder));
        stage.Clock.GoOnFrom(Services.Get<PlayerFolder>());
        Services.Add(Services.New<EarlierStarts>());
        Services.Add(new SettingsStore(Services.Get<PlayerFolder>()));
        Services.AddTimeService();
        Services.AddUISoundsPlayer();
        Screen.SetUserId(Services.Get<SettingsStore>());
    }

    async Task AddServers()
    {
        Services.AddAssetResourceSystem();
        await Services.AddEnvironment();
        Services.AddNetworkSystem();
        bool isNew = CreateGuid();
        Services.AddAnalyticEvents();
        if (isNew) Services.Get<IAnalyticProfileLoginTable>().EventInstall();
    }

    /// <summary>
    /// Gives the installation its id, unless it has one already. This is the id of the saved city, or a new id if there is no saved city. A
    /// damaged id counts as none, since no server would accept it. True only when a new id was created.
    /// </summary>
    bool CreateGuid()
    {
        var settings = Services.Get<SettingsStore>();
        if (Guid.TryParse(settings.GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY), out _)) return false;
        string? ofCity = Services.FindGuidOfCity();
        settings.Set(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY, ofCity ?? FirstId.ToString());
        if (!settings.Has(GameConst.FIRST_TIME_KEY)) settings.Set(GameConst.FIRST_TIME_KEY, Services.Get<ITimeService>().NowUtcUnixTime);
        settings.Save();
        return ofCity is null;
    }

    async Task AddTexts()
    {
        if (await Services.AddLocalizationSystem().Load() is LoadingState.Failed) throw new InvalidDataException("The texts cannot be read.");
        Services.AddCoroutineController();
        Services.AddPushNotificationService();
        _pages.Language = Services.Get<ILocalizationService>().CurrentLanguage;
        Screen.UpdateLocalizations(Services.Get<ILocalizationService>());
    }

    async Task AskForConsent()
    {
        var consent = new RunnerGDPR(Screen, Services.Get<SettingsStore>());
        if (!consent.NeedShowGDPR()) return;

        var analytic = Services.Get<IAnalyticProfileLoginTable>();
        analytic.EventShowToS();
        Screen.HideDecor();
        await consent.ShowGDPRMessage(analytic, Services.Get<ILocalizationService>(), _pages);
        Screen.ShowDecor();
        analytic.EventAcceptToS();
    }

    async Task Initialize()
    {
        var analytic = Services.Get<IAnalyticProfileLoginTable>();
        analytic.EventLoginStart();
        Services.AddLoadSequenceContainer();
        await Services.AddNetworkSessionSystem();
        await Services.AddGameParams();
        Services.AddMessageService();
        Services.AddRemoveAccountSystem();
        Services.AddPersistentStorage();
        await Services.AddProfileService(await GetServerData());
        AddSystems(Services);
        await LoadServices();

        // The memory that loading has used is freed now, when nobody notices the pause.
        if (stage.Display.IsWatched) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

        // The city is first drawn behind the loading screen, in its final quality, so that the player does not see the slow first frames.
        _mainScene.World.Uncover(Screen);
        await Services.Get<IDefaultQualityResolutionResolver>().Resolve();
        await Services.Get<ILoadingService>().BlockLoading();
        Services.Get<ProfileService>().KeepAsLoaded().Forget();
        Services.Get<EarlierStarts>().Forget();
        Services.Get<IAnalyticFps>().StartMeasure();
        Services.Get<ITimeService>().Enable();
        Services.Get<IPlayerControl>().Enable();
        if (!Services.Get<ITutorialSystem>().TryStartWithTutorial()) Services.Get<ILoadingService>().LoadingComplete();
        analytic.EventLoginFinish();
        _state.Loaded = true;
    }

    async Task<ServerData> GetServerData()
    {
        var data = await Services.GetServerData();
        if (data.RemovalTime != 0) await Services.Get<IRemoveAccountSystem>().BlockLoading(data.RemovalTime);
        return data;
    }

    async Task LoadServices()
    {
        var loading = Services.GetContainer<IShouldInitializeOnGameLoad>().FlushItems().OrderBy(service => service.GetPriority()).ToList();
        var queue = Services.Get<ILoadingQueue>();
        foreach (var service in loading) queue.Enqueue(service);
        foreach (var service in loading)
        {
            long start = stage.Clock.GetTimestamp();
            var state = await Load(service);
            double time = stage.Clock.GetElapsedTime(start).TotalMilliseconds;
            Log.Info($"<color=green>[LOADING]</color>Running Service Loaded: {service.GetType()} "
                + $"| Priority: {service.GetPriority()}| {state} | Time:{time:0}ms");
            if (state is LoadingState.Failed) throw new InvalidDataException($"{service.GetType()} could not load.");
            queue.Dequeue(service);
            if (time > LongFrame) await stage.Tasks.NextFrame();
        }
    }

    async Task<LoadingState> Load(IShouldInitializeOnGameLoad service)
    {
        var load = service.Load();
        for (int i = 0; !load.IsCompleted; i++)
        {
            if (i == LooksAtLoad) throw new TimeoutException($"{service.GetType()} takes too long to load.");
            await Task.WhenAny(load, Task.Delay(TimeSpan.FromSeconds(1), stage.Clock));
        }

        return await load;
    }

    /// <summary>Writes a crash to the error log. No further frame will follow that could send a report.</summary>
    void ReportCrash(object sender, UnhandledExceptionEventArgs crash) =>
        ErrorLog.Append(playerFolder, stage.Clock.GetUtcNow(), GameVersion.Text, $"The game has crashed: {crash.ExceptionObject}");

    /// <summary>
    /// Whether a failure speaks against the opened save. A file that another program holds, too little memory and a slow computer do not. Such a
    /// start counts as cut off, so after several of them the player can still choose an older copy.
    /// </summary>
    static bool MayComeFromSave(Exception failure) =>
        failure is not (StartException or IOException or UnauthorizedAccessException or OutOfMemoryException or TimeoutException);

    void Fail(Exception exception)
    {
        Log.Exception(exception);
        Log.Error("init task failed");

        // Reports that still wait, and all later ones, are sent anonymously, since there may be no profile yet that says who is playing.
        if (Services.Has<INetworkSystem>())
        {
            var network = Services.Get<INetworkSystem>();
            Services.Get<IExceptionManager>().SwitchLogManager(new AnonymousFailureLogManager(network));
            stage.BeforeQuit.Add(network.Finish);
        }
        else if (Services.Has<PlayerFolder>())
        {
            // There is no server yet that could write this file.
            ErrorLog.Append(playerFolder, stage.Clock.GetUtcNow(), GameVersion.Text, $"The game could not start: {exception}");
        }

        if (Services.Has<IAnalyticProfileLoginTable>()) Services.Get<IAnalyticProfileLoginTable>().EventLoginFinish();
    }
}
