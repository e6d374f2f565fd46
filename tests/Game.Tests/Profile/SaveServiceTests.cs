/*
 * Tests how the save service collects the areas of the game, writes the profile in the background
 * and reports failures. Some tests use a bare SavedGame with noted or failing savers, which they
 * add before Start registers the service and lets it listen. The others run a whole PlayedGame, to
 * see what the player is told. SaveAndWait drives one save to its end, and containers that are
 * still dirty afterwards are left for the next save.
 */
namespace Ostrevia.Game.Tests;

public class SaveServiceTests
{
    [Fact]
    public void EachAreaIsSavedAndRestoredInItsTurn()
    {
        using var game = new SavedGame();
        var calls = new List<string>();
        // The savers are added in reverse, so the right order of calls can't come from the order
        // in which they were added.
        foreach (var step in Enum.GetValues<SaveStep>().Reverse()) game.Services.AddSaver(step, new Saver(game, step, calls));
        Start(game);

        game.Wait(game.Services.Get<ISaveService>().Save);
        Assert.Equal(Enum.GetNames<SaveStep>(), calls);

        calls.Clear();
        game.Stage.RunUntilDone(game.Services.Get<ISaveService>().Load);
        // Loading has an order of its own, which is spelled out here: five areas first, then seven
        // more.
        Assert.Equal(["Time", "Inventory", "Expansions", "Roads", "MapObjects"], calls[..5]);
        Assert.Equal(["Bureau", "Transport", "Reserve", "Quests", "Roadmap", "Parking", "OnTheWay"], calls[5..]);
    }

    [Fact]
    public void TheGameHasOneSaverForEachTurn()
    {
        using var game = PlayedGame.Start();
        var savers = game.Services.GetContainer<(SaveStep Step, ISaver Saver)>().FlushItems();
        // Sorted and compared with the whole enum, the list shows a missing saver as well as a
        // doubled one.
        Assert.Equal(Enum.GetValues<SaveStep>(), savers.Select(saver => saver.Step).Order());
    }

    [Fact]
    public void OnlyChangesAreSavedAndNoneIsForgotten()
    {
        using var game = new SavedGame();
        var uploads = new List<int>();
        Start(game, () => uploads.Add(game.ProfileService.ReadPrivate()!.Length));
        var logic = game.Services.Get<IGameLogic>();

        SaveAndWait(game.Services);
        Assert.DoesNotContain(game.Profile.GetContainers(), container => container.IsDirty());
        // Nothing has changed since the first save, so this one must not upload anything.
        logic.SaveGame();
        Assert.Single(uploads);

        // The bytes are taken at once, and what changes while they are written is for the next save.
        game.Coins = 1;
        game.Inventory.SetDirty();
        logic.SaveGame();
        game.Coins = 2;
        game.Inventory.SetDirty();
        game.Stage.RunUntilDone(() => game.Services.Get<ISaveService>().Saving);
        // The change to 2 coins came after the bytes were taken. Clearing the flag at the end of
        // the write would lose it, since the next save would find nothing to do.
        Assert.True(game.Inventory.IsDirty());
        SaveAndWait(game.Services);
        Assert.Equal(3, uploads.Count);
        game.Folder.Dispose();
        using var next = new SavedGame(game.Path);
        Assert.Equal(2, next.Coins);
    }

    [Fact]
    public void ThePlayerIsToldWhenNothingCanBeSaved()
    {
        using var game = PlayedGame.Start();
        string file = Path.Combine(game.Services.Get<PlayerFolder>().Path, ProfileSerializer.PRIVATE_PROFILE);
        var inventory = game.Services.Get<IProfileService>().GetProfile().GetContainer<InventoryStorageV1>();
        inventory.SetDirty();

        game.ExpectError("The saved city could not be changed");
        // A folder with the name of the temporary file makes each write fail until it is removed.
        Directory.CreateDirectory(file + ".new");
        SaveAndWait(game.Services);
        SaveAndWait(game.Services);
        game.Settle();
        // Two failures in a row stay silent, and the third brings the message.
        Assert.DoesNotContain(game.Text("text_save_failed"), game.Hands.Texts());
        SaveAndWait(game.Services);
        game.Settle();
        Assert.Contains(game.Text("text_save_failed"), game.Hands.Texts());
        Assert.True(inventory.IsDirty());

        game.Press("btn_ok");
        // After the player closes the message, lasting failure must bring it back, here within 30
        // more saves.
        for (int i = 0; i < 30; i++) SaveAndWait(game.Services);
        game.Settle();
        Assert.Contains(game.Text("text_save_failed"), game.Hands.Texts());

        game.Press("btn_ok");
        Directory.Delete(file + ".new");
        SaveAndWait(game.Services);
        // The inventory stayed dirty through all the failures, so the first save that works
        // includes it.
        Assert.False(inventory.IsDirty());
        Assert.True(File.Exists(file));
    }

    [Fact]
    public void AnOlderSaveStandsInForADamagedOneAndThePlayerIsToldInTheCity()
    {
        using var game = PlayedGame.Start();

        // The older copy must be on the disk first, because a save that still waits is replaced by the next one.
        game.WaitForAutosave();
        game.Quit();
        File.WriteAllText(Path.Combine(game.Services.Get<PlayerFolder>().Path, ProfileSerializer.PRIVATE_PROFILE), "half a ci");

        using var later = game.Restart();
        later.ExpectError("The saved city is damaged");
        later.Settle();
        // The message must wait until loading is over, so that it stands over the city and not
        // over the loading screen.
        Assert.False(later.Services.Get<IMainScene>().GameLoader.IsShown);
        Assert.Contains(later.Text("text_save_older"), later.Hands.Texts());
        later.Press("btn_ok");
    }

    [Fact]
    public void AnAreaThatFailsDoesNotStopTheOthers()
    {
        using var game = new SavedGame();
        var calls = new List<string>();
        // Without a list this saver throws. Time comes before Roads, so the noted call proves that
        // saving went on after the failure.
        game.Services.AddSaver(SaveStep.Time, new Saver(game, SaveStep.Time, null));
        game.Services.AddSaver(SaveStep.Roads, new Saver(game, SaveStep.Roads, calls));
        Start(game);

        SaveAndWait(game.Services);
        Assert.Equal(["Roads"], calls);
        Assert.True(File.Exists(game.PrivateFile));
        // The file is written, but the inventory stays dirty after the failure, so the next save
        // takes it up again.
        Assert.True(game.Inventory.IsDirty());
    }

    [Fact]
    public void TheMomentOfLeavingIsAlwaysSaved()
    {
        using var game = new SavedGame();
        game.Services.AddTimeSaver();
        Start(game);
        var clock = (TimeService)game.Services.Get<ITimeService>();
        clock.Enable();
        game.Services.Get<IGameLogic>().Start();
        SaveAndWait(game.Services);

        // No save is asked for here: quitting must start one by itself, and the time of leaving
        // has to be in it.
        clock.OnApplicationQuit();
        game.Stage.RunUntilDone(() => game.Services.Get<ISaveService>().Saving);
        game.Folder.Dispose();
        using var next = new SavedGame(game.Path);
        Assert.NotEqual(0, next.Profile.GetContainer<TimeStorageV1>().PauseStartTime);
    }

    static void Start(SavedGame game, Action? upload = null)
    {
        // The service calls SaveProfileToServer after a save, which lets a test count the uploads
        // through its callback.
        game.Services.Add<INetworkObserverSystem>(new Uploads(upload));
        game.Services.Add<IDb>(new EmptyDb());
        game.Services.AddSaveService();
        ((SaveService)game.Services.Get<ISaveService>()).Listen();
    }

    /// <summary>
    /// Saves, and waits. The disk takes real time and none of the game's, because otherwise the game would save by itself meanwhile.
    /// </summary>
    static void SaveAndWait(ServicesSystem services)
    {
        var stage = services.Get<Stage>();
        stage.Run(services.Get<IGameLogic>().SaveGame);
        // Frame(0) lets waiting work continue without moving the game's clock, while the sleep
        // gives the disk its time.
        for (; !services.Get<ISaveService>().Saving.IsCompleted; stage.Frame(0)) Thread.Sleep(1);
    }

    /// <summary>A saver that notes its turns; without a list it fails.</summary>
    sealed class Saver(SavedGame game, SaveStep step, List<string>? calls) : ISaver
    {
        public Task Serialize()
        {
            // The inventory is marked before the list is used, so a saver that fails has already
            // changed something.
            game.Inventory.SetDirty();
            calls!.Add(step.ToString());
            return Task.CompletedTask;
        }

        public Task Deserialize() => Serialize();
    }

    sealed class Uploads(Action? upload) : INetworkObserverSystem
    {
        public Task SaveProfileToServer()
        {
            upload?.Invoke();
            return Task.CompletedTask;
        }
    }
}
