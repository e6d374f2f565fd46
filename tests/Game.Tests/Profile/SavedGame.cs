/*
 * Sets up the services that saving and loading a profile needs, on a folder on disk, without
 * starting a whole game. The constructor blocks until the profile service has started, so an
 * instance is ready once it exists. Tests change containers through the properties, save, and then
 * read the folder or damage what is in it. Later asynchronous work goes through Wait, which lets
 * the Stage run until the task is done.
 */
namespace Ostrevia.Game.Tests;

/// <summary>The part of a running game that saves. It has a folder of its own, or that of an earlier run.</summary>
sealed class SavedGame : IDisposable
{
    public SavedGame(string? path = null, string? serverData = null, TimeProvider? clock = null)
    {
        Stage = new Stage(clock: clock);
        Path = path ?? Directory.CreateTempSubdirectory("city").FullName;
        Folder = new PlayerFolder(Path);
        var settings = new SettingsStore(Folder);
        settings.Set(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY, "guid");

        Services.Add(Stage);
        Services.Add(Folder);
        Services.Add(settings);
        Services.Add(new GameState());
        Services.AddTimeService();
        Services.AddMessageService();
        Services.AddGameSystem();
        Services.Add(new EarlierStarts(Folder));
        Services.AddPersistentStorage();
        Services.AddMainScene(new MainScene(Stage));
        Services.Add<ILocalizationService>(new LocalizationService2(Locale.English, null!));
        // A constructor that throws leaves its caller nothing to dispose, so what was opened above
        // is released here before the exception goes on.
        try
        {
            Services.AddProfileService(new(serverData ?? "", SaveNumber: 7, RemovalTime: 0)).GetAwaiter().GetResult();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public string Path { get; }
    public Stage Stage { get; }
    public PlayerFolder Folder { get; }
    public ServicesSystem Services { get; } = new();
    public IProfileService ProfileService => Services.Get<IProfileService>();
    public Profile Profile => ProfileService.GetProfile();
    public InventoryStorageV1 Inventory => Profile.GetContainer<InventoryStorageV1>();
    public string PrivateFile => System.IO.Path.Combine(Path, ProfileSerializer.PRIVATE_PROFILE);

    public int Coins
    {
        // Relies on the first inventory entry being the coins. The setter puts a changed copy in
        // its place, because a with expression leaves the old entry as it was.
        get => Inventory.Items[0].Count;
        set => Inventory.Items[0] = Inventory.Items[0] with { Count = value };
    }

    public bool Save() => Wait(ProfileService.SaveProfile);

    public T Wait<T>(Func<Task<T>> start)
    {
        Task<T>? task = null;
        // The task is created inside the callback, so it starts under the control of the stage.
        // GetResult then rethrows the task's own exception, not an AggregateException.
        Stage.RunUntilDone(() => task = start());
        return task!.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        // The constructor also comes here when it fails, possibly before the network system was
        // registered, hence the question.
        if (Services.Has<INetworkSystem>()) Services.Get<INetworkSystem>().Dispose();
        Stage.Dispose();
        Folder.Dispose();
    }
}
