namespace Ostrevia.Game;

/// <summary>
/// An area that keeps its state in objects of its own. It copies them into its containers when the game is saved, and takes them back when the
/// game starts.
/// </summary>
public interface ISaver
{
    /// <summary>
    /// Copies the state into the containers. The copy is complete when the method returns, so that a save shows one moment of the game. Fill
    /// new lists first, and then replace the old ones, so that a failure leaves the last good state.
    /// </summary>
    Task Serialize() => Task.CompletedTask;

    Task Deserialize() => Task.CompletedTask;
}

/// <summary>The order in which areas copy their state when the game is saved.</summary>
public enum SaveStep
{
    Time, Inventory, Expansions, MapObjects, Quests, Roads, Roadmap, Transport, Bureau, Reserve, Parking, OnTheWay,
}

/// <summary>What the player has to know about the saved city.</summary>
public enum SaveTrouble
{
    /// <summary>The save was damaged or missing. An older copy was opened in its place.</summary>
    Older,

    /// <summary>The save was whole, but the game could not open it. An older copy was opened in its place.</summary>
    Refused,

    /// <summary>The save was damaged, but all of it could be read. It was opened, since there was no whole copy.</summary>
    Damaged,

    /// <summary>The save was damaged, and a new city begins. The damaged file is kept.</summary>
    Lost,

    /// <summary>
    /// The city cannot be saved: several saves in a row have failed, or the game could not write into its folder when it started.
    /// </summary>
    NotSaved,

    /// <summary>The save could not be deleted.</summary>
    NotDeleted,
}

public interface ISaveService
{
    /// <summary>The task of the latest save. It ends when the files are written.</summary>
    Task Saving { get; }

    /// <summary>Whether the last save has failed, so that the files are older than the city.</summary>
    bool HasFailed { get; }

    /// <summary>Saves even if nothing has changed. False when the save has failed.</summary>
    Task<bool> Save();

    /// <summary>
    /// Saves what has changed. True when the changes are on the disk. Only then may a server hear of them: a power cut could undo the changes
    /// here, but not on the server. The result is always false while a lesson leads the player, since a lesson that is cut off begins anew.
    /// </summary>
    Task<bool> SaveForServer();

    /// <summary>Deletes the saved game. False when that has failed.</summary>
    Task<bool> Reset();

    /// <summary>Gives all areas their saved state back.</summary>
    Task Load();
}

public sealed class SaveService(
    IProfileService profileService,
    IGameLogic gameLogic,
    IDataMigrationSystem migrations,
    IServiceContainer<(SaveStep Step, ISaver Saver)> savers,
    INetworkObserverSystem networkObserverSystem,
    IMessageService messages,
    PlayerFolder folder,
    GameState state) : ISaveService, IShouldInitializeOnGameLoad
{
    const int FailuresToTell = 3;

    /// <summary>How many saves have to fail until the player is told again. That takes five minutes.</summary>
    const int FailuresToRemind = 30;

    static readonly SaveStep[] RestoreOrder =
    [
        SaveStep.Time, SaveStep.Inventory, SaveStep.Expansions, SaveStep.Roads, SaveStep.MapObjects, SaveStep.Bureau,
        SaveStep.Transport, SaveStep.Reserve, SaveStep.Quests, SaveStep.Roadmap, SaveStep.Parking, SaveStep.OnTheWay,
    ];

    readonly IDataContainer[] _containers = [.. profileService.GetProfile().GetContainers()];
    int _failures;

    public Task Saving { get; private set; } = Task.CompletedTask;

    public bool HasFailed => _failures > 0;

    public async Task<bool> Save()
    {
        Log.Info("Save Run!");
        bool complete = RunSavers();

        // Changes while the bytes are written belong to the next save.
        var writing = profileService.SaveProfile();
        var marked = Array.FindAll(_containers, container => container.IsDirty());
        foreach (var container in marked) container.ClearDirty();

        bool written = await writing;
        if (!written || !complete) Array.ForEach(marked, container => container.SetDirty());
        if (written) networkObserverSystem.SaveProfileToServer().Forget();
        _failures = written && complete ? 0 : _failures + 1;
        return !HasFailed;
    }

    public async Task<bool> SaveForServer()
    {
        if (state.TutorialLeads) return false;
        gameLogic.SaveGame();
        await Saving;
        return !HasFailed;
    }

    public async Task<bool> Reset()
    {
        bool deleted = await profileService.ClearProfile();
        if (!deleted) TellPlayer(SaveTrouble.NotDeleted);
        return deleted;
    }

    public async Task Load()
    {
        migrations.TryMigrate();
        foreach (var (_, saver) in savers.FlushItems().OrderBy(saver => Array.IndexOf(RestoreOrder, saver.Step))) await saver.Deserialize();
    }

    /// <summary>
    /// Starts to save whenever the game asks for it. Services that have to finish something before a save must have begun to listen earlier.
    /// </summary>
    internal void Listen()
    {
        gameLogic.OnGameSave += SaveChanges;
        gameLogic.OnResetGame += () => Reset().Forget();
    }

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.City;

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        Listen();
        await Load();
        if (profileService.Trouble is { } trouble) TellPlayer(trouble);
        if (!await folder.CanBeWritten()) TellPlayer(SaveTrouble.NotSaved);
        return LoadingState.Loaded;
    }

    // Saves if anything has changed, or if the last save has failed. Otherwise the property Saving keeps the task of the save before.
    void SaveChanges()
    {
        if (HasFailed || Array.Exists(_containers, container => container.IsDirty())) (Saving = SaveAndTell()).Forget();
    }

    async Task SaveAndTell()
    {
        await Save();
        if (_failures % FailuresToRemind == FailuresToTell) TellPlayer(SaveTrouble.NotSaved);
    }

    /// <summary>Shows a popup. It waits behind the loading screen until the player sees the city.</summary>
    void TellPlayer(SaveTrouble trouble) => messages.SendMessage(new OkPopupKeyMessage(trouble switch
    {
        SaveTrouble.Older => "text_save_older",
        SaveTrouble.Refused => "text_save_refused",
        SaveTrouble.Damaged => "text_save_damaged",
        SaveTrouble.Lost => "text_save_lost",
        SaveTrouble.NotSaved => "text_save_failed",
        _ => "text_save_not_deleted",
    }));

    /// <summary>Lets each area copy its state. An area that fails does not stop the others.</summary>
    bool RunSavers()
    {
        bool complete = true;
        foreach (var (step, saver) in savers.FlushItems().OrderBy(saver => saver.Step))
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
    /// <summary>Adds an area that is saved and restored. The step decides when it is the area's turn.</summary>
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
