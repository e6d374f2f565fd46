using Ostrevia.LocalServer;

namespace Ostrevia.Game;

/// <summary>Starts the game on a stage, one step after the other.</summary>
public sealed class Runner(Stage stage, string playerFolder, Action<string> openPage) : IDisposable
{
    /// <summary>No service loads for so long; it waits for something that will not come.</summary>
    static readonly TimeSpan LongestLoad = TimeSpan.FromMinutes(2);

    /// <summary>Milliseconds of work after which the loading screen moves on.</summary>
    const double LongFrame = 16;

    readonly MainScene _mainScene = new(stage);
    readonly GameState _state = new();
    readonly WebPages _pages = new(openPage);

    public ServicesSystem Services { get; } = new();
    public RootCanvas Interface => _mainScene.Interface;
    public GameLoader Screen => _mainScene.GameLoader;
    public bool IsDeveloper { init => _state.IsDeveloper = value; }
    public bool HasTutorials { init => _state.HasTutorials = value; }

    /// <summary>The id of an installation that has none yet. What the neighbours do follows from it.</summary>
    public Guid FirstId { get; init; } = Guid.NewGuid();

    /// <summary>Brings the services into being; a test may try them in another order.</summary>
    public Action<ServicesSystem> AddSystems { get; init; } = Main.AddSystems;

    /// <summary>Why the start has failed.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>The game is to begin from the start again: the player asked for it, or another copy of the city is to be tried.</summary>
    public bool WantsRestart { get; private set; }

    /// <summary>The last save failed; when the game has quit, some of the city is gone.</summary>
    public bool IsUnsaved => _state.Loaded && Services.Get<ISaveService>() is { HasFailed: true } or { Saving.IsCompleted: false };

    /// <summary>Ends when the city belongs to the player; false when the start has failed.</summary>
    public async Task<bool> Start()
    {
        try
        {
            AddFirstServices();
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

            // Whatever failed once a save was opened, the save may be the cause.
            WantsRestart = exception is not StartException && Services.Has<EarlierStarts>() && Services.Get<EarlierStarts>().Fail();
            return false;
        }
    }

    /// <summary>Tells the player why the start has failed, unless another copy of the city is left to try. Whatever the answer, this stage ends.</summary>
    public async Task AskToTryAgain()
    {
        var texts = Services.Has<ILocalizationService>() ? Services.Get<ILocalizationService>() : null;
        if (!WantsRestart) WantsRestart = await new RunnerStartFailed(Screen, texts, _pages).ShowMessage(Failure!);
        stage.Quit().Forget();
    }

    /// <summary>
    /// For another thread, when a frame of the start never ends: counts the start as failed and lets go of the player's folder.
    /// The process must end afterwards. True when the next start will open another copy of the city.
    /// </summary>
    public bool Abandon()
    {
        ErrorLog.Append(playerFolder, stage.Clock.GetUtcNow(), GameVersion.Text, "The start hangs.");
        if (!Services.Has<EarlierStarts>()) return false;
        bool hasOtherCopy = Services.Get<EarlierStarts>().Fail();
        Services.Get<PlayerFolder>().Dispose();
        return hasOtherCopy;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= ReportCrash;
        if (Services.Has<EarlierStarts>()) Services.Get<EarlierStarts>().Withdraw();
        if (Services.Has<IExceptionManager>()) Services.Get<IExceptionManager>().Deactivate();
        if (Services.Has<INetworkSystem>()) Services.Get<INetworkSystem>().Dispose();
        if (Services.Has<ProfileService>()) Services.Get<ProfileService>().FinishWriting();
        if (Services.Has<PlayerFolder>()) Services.Get<PlayerFolder>().Dispose();
    }

    void AddFirstServices()
    {
        Services.Add(stage);
        Services.Add(_state);
        Services.Add(_pages);
        Services.AddMainScene(_mainScene);
        Services.AddExceptionManager();
        AppDomain.CurrentDomain.UnhandledException += ReportCrash;
        Services.Add(new PlayerFolder(playerFolder));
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

    /// <summary>Gives the installation its id. False when it has one, or had one that only the city still knows.</summary>
    bool CreateGuid()
    {
        var settings = Services.Get<SettingsStore>();
        if (settings.Has(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY)) return false;
        string? ofCity = Services.FindGuidOfCity();
        settings.Set(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY, ofCity ?? FirstId.ToString());
        settings.Set(GameConst.FIRST_TIME_KEY, Services.Get<ITimeService>().NowUtcUnixTime);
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

        // What loading has left behind goes now, while nobody minds.
        if (stage.Display.IsWatched) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

        // Drawn behind the loading screen first, in its final quality, so that the city does not begin with a jerk.
        _mainScene.World.Uncover(Screen);
        await Services.Get<IDefaultQualityResolutionResolver>().Resolve();
        await Services.Get<ILoadingService>().BlockLoading();
        Services.Get<EarlierStarts>().Forget();
        Services.Get<ProfileService>().KeepAsLoaded().Forget();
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
            var state = await service.Load().WaitAsync(LongestLoad, stage.Clock);
            double time = stage.Clock.GetElapsedTime(start).TotalMilliseconds;
            Log.Info($"<color=green>[LOADING]</color>Running Service Loaded: {service.GetType()} "
                + $"| Priority: {service.GetPriority()}| {state} | Time:{time:0}ms");
            if (state is LoadingState.Failed) throw new InvalidDataException($"{service.GetType()} could not load.");
            queue.Dequeue(service);
            if (time > LongFrame) await stage.Tasks.NextFrame();
        }
    }

    /// <summary>No frame follows that could carry a report to the log server.</summary>
    void ReportCrash(object sender, UnhandledExceptionEventArgs crash) =>
        ErrorLog.Append(playerFolder, stage.Clock.GetUtcNow(), GameVersion.Text, $"The game has crashed: {crash.ExceptionObject}");

    void Fail(Exception exception)
    {
        // First of all: there may be no profile that says who plays.
        if (Services.Has<INetworkSystem>())
            Services.Get<IExceptionManager>().SwitchLogManager(new AnonymousFailureLogManager(Services.Get<INetworkSystem>()));
        Log.Exception(exception, "init task failed");
        if (Services.Has<IAnalyticProfileLoginTable>()) Services.Get<IAnalyticProfileLoginTable>().EventLoginFinish();
    }
}
