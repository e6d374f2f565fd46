namespace Ostrevia.Game;

/// <summary>Some work whose progress the loading screen shows.</summary>
public interface ILoading
{
    event Action LoadingCompleted;

    /// <summary>How much of the work is done, from 0 to 1.</summary>
    float GetProgress();
}

/// <summary>Follows the progress of a queue. The bar never runs back, even when more work is announced.</summary>
public sealed class GameLoading : ILoading
{
    readonly ITimeService _timeService;
    readonly ILoadingQueue _queue;
    float _progress;

    public GameLoading(ITimeService timeService, ILoadingQueue queue)
    {
        _timeService = timeService;
        _queue = queue;
        timeService.OnUnscaledUpdate += Update;
    }

    public event Action? LoadingCompleted;

    public float GetProgress() => _progress;

    void Update()
    {
        _progress = Math.Max(_progress, _queue.CalculateProgress());
        if (_progress < 1) return;
        _timeService.OnUnscaledUpdate -= Update;
        LoadingCompleted.CallEach();
    }
}

/// <summary>Covers the city while something loads: at the start of the game, and at the beginning and the end of a visit.</summary>
public interface ILoadingService
{
    void Block(ILoading loading, GameLoader gameLoader);

    /// <summary>Waits until the loading screen covers everything.</summary>
    Task Blocked();

    /// <summary>Waits until the loading is done. The city stays covered meanwhile.</summary>
    Task BlockLoading();

    /// <summary>Shows the city again.</summary>
    void LoadingComplete();
}

public sealed class LoadingService : ILoadingService
{
    TaskCompletionSource _screenBlocked = new();
    TaskCompletionSource _loadingCompleted = new();
    GameLoader? _gameLoader;
    bool _isBlocking;

    public void Block(ILoading loading, GameLoader gameLoader)
    {
        if (_isBlocking) throw new InvalidOperationException("Only One Loading at a time is available");
        _isBlocking = true;
        _gameLoader = gameLoader;
        _screenBlocked = new TaskCompletionSource();
        var completed = _loadingCompleted = new TaskCompletionSource();

        gameLoader.SetProgressProvider(loading.GetProgress);
        gameLoader.Blocked += ScreenBlocked;
        gameLoader.Show(withProgress: true);
        loading.LoadingCompleted += () => completed.TrySetResult();
    }

    public Task Blocked() => _screenBlocked.Task;

    public Task BlockLoading() => _loadingCompleted.Task;

    public void LoadingComplete() => _gameLoader?.Hide();

    void ScreenBlocked()
    {
        _gameLoader!.Blocked -= ScreenBlocked;
        _isBlocking = false;
        _screenBlocked.SetResult();
    }
}

public static class LoadingServiceInstaller
{
    public static void AddLoadSequenceContainer(this ServicesSystem services) => services.AddContainer<IShouldInitializeOnGameLoad>();

    public static void AddToLoadSequence(this ServicesSystem services, IShouldInitializeOnGameLoad service) =>
        services.AddToContainer(service);

    public static void AddLoadingQueue(this ServicesSystem services) =>
        services.Add<ILoadingQueue, LoadingQueue>();

    /// <summary>Adds the loading service. From then on the loading screen shows how far the start has come.</summary>
    public static void AddLoadingService(this ServicesSystem services)
    {
        var service = new LoadingService();
        service.Block(services.New<GameLoading>(), services.Get<IMainScene>().GameLoader);
        services.Add<ILoadingService>(service);
    }
}
