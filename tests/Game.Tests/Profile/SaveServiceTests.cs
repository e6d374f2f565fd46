namespace Ostrevia.Game.Tests;

public class SaveServiceTests
{
    [Fact]
    public void EachAreaIsSavedAndRestoredInItsTurn()
    {
        using var game = new SavedGame();
        var calls = new List<string>();
        foreach (var step in Enum.GetValues<SaveStep>().Reverse()) game.Services.AddSaver(step, new Saver(game, step, calls));
        Start(game);

        game.Wait(game.Services.Get<ISaveService>().Save);
        Assert.Equal(Enum.GetNames<SaveStep>(), calls);

        calls.Clear();
        game.Stage.RunUntilDone(game.Services.Get<ISaveService>().Load);
        Assert.Equal(["Time", "Purchases", "Inventory", "Expansions", "Roads", "MapObjects"], calls[..6]);
        Assert.Equal(["Bureau", "Transport", "Reserve", "Quests", "Roadmap", "Parking", "RewardChains"], calls[6..]);
    }

    [Fact]
    public void OnlyChangesAreSavedAndNoneIsForgotten()
    {
        using var game = new SavedGame();
        var uploads = new List<int>();
        game.Services.Add<INetworkObserverSystem>(new Uploads(() => uploads.Add(game.ProfileService.ReadPrivate()!.Length)));
        Start(game);
        var logic = game.Services.Get<IGameLogic>();

        SaveAndWait(game);
        Assert.DoesNotContain(game.Profile.GetContainers(), container => container.IsDirty());
        logic.SaveGame();
        Assert.Single(uploads);

        // The bytes are taken at once; what changes while they are written is for the next save.
        game.Coins = 1;
        game.Inventory.SetDirty();
        logic.SaveGame();
        game.Coins = 2;
        game.Inventory.SetDirty();
        game.Stage.RunUntilDone(() => game.Services.Get<ISaveService>().Saving);
        Assert.True(game.Inventory.IsDirty());
        SaveAndWait(game);
        Assert.Equal(3, uploads.Count);
        game.Folder.Dispose();
        using var next = new SavedGame(game.Path);
        Assert.Equal(2, next.Coins);
    }

    [Fact]
    public void AFailureIsToldAndTriedAgain()
    {
        using var game = new SavedGame();
        var told = new Told();
        game.Services.Get<IMessageService>().AddListener(told);
        Start(game);

        string obstacle = game.PrivateFile + ".new";
        Directory.CreateDirectory(obstacle);
        for (int i = 0; i < 4; i++) SaveAndWait(game);
        Assert.Equal([SaveTrouble.NotSaved], told.Troubles);
        Assert.True(game.Inventory.IsDirty());

        Directory.Delete(obstacle);
        SaveAndWait(game);
        Assert.False(game.Inventory.IsDirty());
        Assert.True(File.Exists(game.PrivateFile));
    }

    [Fact]
    public void AnAreaThatFailsDoesNotStopTheOthers()
    {
        using var game = new SavedGame();
        var calls = new List<string>();
        game.Services.AddSaver(SaveStep.Time, new Saver(game, SaveStep.Time, null));
        game.Services.AddSaver(SaveStep.Roads, new Saver(game, SaveStep.Roads, calls));
        Start(game);

        SaveAndWait(game);
        Assert.Equal(["Roads"], calls);
        Assert.True(File.Exists(game.PrivateFile));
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
        SaveAndWait(game);

        clock.OnApplicationQuit();
        game.Stage.RunUntilDone(() => game.Services.Get<ISaveService>().Saving);
        game.Folder.Dispose();
        using var next = new SavedGame(game.Path);
        Assert.NotEqual(0, next.Profile.GetContainer<TimeStorageV1>().PauseStartTime);
    }

    static void Start(SavedGame game)
    {
        game.Services.Add<IDb>(new EmptyDb());
        game.Services.AddSaveService();
    }

    static void SaveAndWait(SavedGame game) => game.Stage.RunUntilDone(() =>
    {
        game.Services.Get<IGameLogic>().SaveGame();
        return game.Services.Get<ISaveService>().Saving;
    });

    /// <summary>Notes its turns; without a list it fails.</summary>
    sealed class Saver(SavedGame game, SaveStep step, List<string>? calls) : ISaver
    {
        public Task Serialize()
        {
            game.Inventory.SetDirty();
            calls!.Add(step.ToString());
            return Task.CompletedTask;
        }

        public Task Deserialize() => Serialize();
    }

    sealed class Uploads(Action upload) : INetworkObserverSystem
    {
        public Task SaveProfileToServer()
        {
            upload();
            return Task.CompletedTask;
        }
    }

    sealed class Told : IListener<SaveTroubleMessage>
    {
        public readonly List<SaveTrouble> Troubles = [];

        public void ReceiveMessage(SaveTroubleMessage message) => Troubles.Add(message.Trouble);
    }
}
