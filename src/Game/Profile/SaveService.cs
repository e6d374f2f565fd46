namespace Ostrevia.Game;

/// <summary>
/// An area that keeps its state in objects of its own: it copies it into its containers when the game is saved, and
/// takes it back when the game starts.
/// </summary>
public interface ISaver
{
    /// <summary>
    /// Completes at once, so that a save is one moment of the game. It fills new lists before it puts them in place of
    /// the old ones, so that a failure leaves the last good state.
    /// </summary>
    Task Serialize() => Task.CompletedTask;

    Task Deserialize() => Task.CompletedTask;
}

/// <summary>Whose turn it is when the game is saved, from first to last.</summary>
public enum SaveStep
{
    Time, Inventory, Expansions, MapObjects, Quests, Roads, Roadmap, Transport, Bureau, Reserve, Parking, OnTheWay,
}

/// <summary>What the player must know about the saved city.</summary>
public enum SaveTrouble
{
    /// <summary>It was damaged or missing, and an older copy has taken its place.</summary>
    Older,

    /// <summary>The game could not open it, though it was whole, and an older copy has taken its place.</summary>
    Refused,

    /// <summary>It was damaged, and a new one begins. The damaged file is kept.</summary>
    Lost,

    /// <summary>For a while nothing could be saved.</summary>
    NotSaved,

    /// <summary>It could not be deleted.</summary>
    NotDeleted,
}

public interface ISaveService
{
    /// <summary>The save that the game asked for last; it ends when the files are written.</summary>
    Task Saving { get; }

    /// <summary>The last save failed, so the files lack something of the city.</summary>
    bool HasFailed { get; }

    /// <summary>Saves, whether anything has changed or not; false when it failed.</summary>
    Task<bool> Save();

    /// <summary>
    /// Saves what has changed. True once it is on the disk: only then may a server hear of it, since no server takes back
    /// what a power cut undoes here. Never during a lesson, which begins anew when it is cut off.
    /// </summary>
    Task<bool> SaveForServer();

    /// <summary>Deletes the saved game; false when it failed.</summary>
    Task<bool> Reset();

    /// <summary>Gives all areas their state back.</summary>
    Task Load();
}

public sealed class SaveService : ISaveService, IShouldInitializeOnGameLoad
{
    const int FailuresToTell = 3;

    /// <summary>Five minutes of saves.</summary>
    const int FailuresToRemind = 30;

    static readonly SaveStep[] RestoreOrder =
    [
        SaveStep.Time, SaveStep.Inventory, SaveStep.Expansions, SaveStep.Roads, SaveStep.MapObjects, SaveStep.Bureau,
        SaveStep.Transport, SaveStep.Reserve, SaveStep.Quests, SaveStep.Roadmap, SaveStep.Parking, SaveStep.OnTheWay,
    ];

    readonly IProfileService _profileService;
    readonly IGameLogic _gameLogic;
    readonly IDataMigrationSystem _migrations;
    readonly IServiceContainer<(SaveStep Step, ISaver Saver)> _savers;
    readonly INetworkObserverSystem _networkObserverSystem;
    readonly IMessageService _messages;
    readonly PlayerFolder _folder;
    readonly GameState _state;
    readonly IDataContainer[] _containers;
    int _failures;

    public SaveService(
        IProfileService profileService,
        IGameLogic gameLogic,
        IDataMigrationSystem migrations,
        IServiceContainer<(SaveStep Step, ISaver Saver)> savers,
        INetworkObserverSystem networkObserverSystem,
        IMessageService messages,
        PlayerFolder folder,
        GameState state)
    {
        _profileService = profileService;
        _gameLogic = gameLogic;
        _migrations = migrations;
        _savers = savers;
        _networkObserverSystem = networkObserverSystem;
        _messages = messages;
        _folder = folder;
        _state = state;
        _containers = [.. profileService.GetProfile().GetContainers()];
    }

    public Task Saving { get; private set; } = Task.CompletedTask;

    public bool HasFailed => _failures > 0;

    public async Task<bool> Save()
    {
        Log.Info("Save Run!");
        bool complete = RunSavers();

        // What changes while the bytes are written is for the next save.
        var writing = _profileService.SaveProfile();
        var marked = Array.FindAll(_containers, container => container.IsDirty());
        foreach (var container in marked) container.ClearDirty();

        bool written = await writing;
        if (!written || !complete) Array.ForEach(marked, container => container.SetDirty());
        if (written) _networkObserverSystem.SaveProfileToServer().Forget();
        _failures = written && complete ? 0 : _failures + 1;
        return !HasFailed;
    }

    public async Task<bool> SaveForServer()
    {
        if (_state.TutorialLeads) return false;
        _gameLogic.SaveGame();
        await Saving;
        return !HasFailed;
    }

    public async Task<bool> Reset()
    {
        bool deleted = await _profileService.ClearProfile();
        if (!deleted) TellPlayer(SaveTrouble.NotDeleted);
        return deleted;
    }

    public async Task Load()
    {
        _migrations.TryMigrate();
        foreach (var (_, saver) in _savers.FlushItems().OrderBy(saver => Array.IndexOf(RestoreOrder, saver.Step))) await saver.Deserialize();
    }

    /// <summary>Saves when the game asks for it. When it loads, everybody listens already who must finish something before a save.</summary>
    internal void Listen()
    {
        _gameLogic.OnGameSave += SaveChanges;
        _gameLogic.OnResetGame += () => Reset().Forget();
    }

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.City;

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        Listen();
        await Load();
        if (_profileService.Trouble is { } trouble) TellPlayer(trouble);
        if (!_folder.CanBeWritten()) TellPlayer(SaveTrouble.NotSaved);
        return LoadingState.Loaded;
    }

    // Without a change, a save that is still being written remains the one to wait for.
    void SaveChanges()
    {
        if (HasFailed || Array.Exists(_containers, container => container.IsDirty())) (Saving = SaveAndTell()).Forget();
    }

    async Task SaveAndTell()
    {
        await Save();
        if (_failures % FailuresToRemind == FailuresToTell) TellPlayer(SaveTrouble.NotSaved);
    }

    /// <summary>In a popup, which waits behind the loading screen until the city is seen.</summary>
    void TellPlayer(SaveTrouble trouble) => _messages.SendMessage(new OkPopupKeyMessage(trouble switch
    {
        SaveTrouble.Older => "text_save_older",
        SaveTrouble.Refused => "text_save_refused",
        SaveTrouble.Lost => "text_save_lost",
        SaveTrouble.NotSaved => "text_save_failed",
        _ => "text_save_not_deleted",
    }));

    /// <summary>Each on its own: one that fails costs the others nothing.</summary>
    bool RunSavers()
    {
        bool complete = true;
        foreach (var (step, saver) in _savers.FlushItems().OrderBy(saver => saver.Step))
        {
            try
            {
                var task = saver.Serialize();
                if (!task.IsCompleted) throw new InvalidOperationException("A saver must complete at once.");
                task.GetAwaiter().GetResult();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"Saving {step}");
                complete = false;
            }
        }

        return complete;
    }
}

public static class SaveRegister
{
    /// <summary>Has an area saved and restored in its turn.</summary>
    public static void AddSaver(this ServicesSystem services, SaveStep step, ISaver saver) => services.AddToContainer((step, saver));

    public static void AddSaveService(this ServicesSystem services)
    {
        var profileService = services.Get<IProfileService>();
        if (!services.Has<IServiceContainer<(SaveStep, ISaver)>>()) services.AddContainer<(SaveStep, ISaver)>();
        services.Add<IDataMigrationSystem, DataMigrationSystem>(profileService.GetProfile());
        var saveService = services.New<SaveService>();
        services.Add<ISaveService>(saveService);
        services.AddToLoadSequence(saveService);
    }
}
