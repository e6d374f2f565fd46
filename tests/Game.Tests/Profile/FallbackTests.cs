using Microsoft.Extensions.Time.Testing;
using Ostrevia.SaveStress;

namespace Ostrevia.Game.Tests;

/// <summary>Whole starts, with files that stand in their way.</summary>
public sealed class FallbackTests : IDisposable
{
    const string BadName = "Poison";

    readonly string _folder = Directory.CreateTempSubdirectory("fallback").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ASaveThatAServiceCannotLoadGivesWayToTheLastOneThatLoaded()
    {
        SaveAs("Good");
        SaveAs(BadName);
        byte[] bad = File.ReadAllBytes(PathOf(ProfileSerializer.PRIVATE_PROFILE));

        using var game = StartedGame.In(_folder, services => FailIf(services, name => name == BadName));
        Assert.Equal("Good", game.Runner.Services.Get<IPlayerData>().UserName);
        Assert.True(game.Says("text_save_older"));
        Assert.True(Save(game));
        Assert.Equal(bad, File.ReadAllBytes(PathOf(ProfileSerializer.PRIVATE_PROFILE + ".damaged1")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMissingSaveIsToldOfUnlessTheGameWasKilledWhileReplacingIt(bool wasBeingReplaced)
    {
        SaveAs("Good");
        string save = PathOf(ProfileSerializer.PRIVATE_PROFILE);
        if (wasBeingReplaced) File.Move(save, save + ".new");
        else File.Delete(save);

        using var game = StartedGame.In(_folder);
        Assert.Equal("Good", game.Runner.Services.Get<IPlayerData>().UserName);
        Assert.Equal(!wasBeingReplaced, game.Says("text_save_older"));
    }

    [Fact]
    public void AGameThatCanLoadNothingLeavesAllCopiesAlone()
    {
        SaveAs("First");
        SaveAs("Second");
        using (var broken = StartedGame.In(_folder, services => FailIf(services, _ => true))) Assert.NotNull(broken.Runner.Failure);
        Assert.Empty(Directory.GetFiles(_folder, "*.damaged*"));

        using var mended = StartedGame.In(_folder);
        Assert.Equal("Second", mended.Runner.Services.Get<IPlayerData>().UserName);
        Assert.Null(mended.Runner.Services.Get<IProfileService>().Trouble);
    }

    [Fact]
    public void ASaveWhoseStartsNeverEndIsGivenUpButNotOneWhosePlayerLeaves()
    {
        using var folder = new PlayerFolder(_folder);
        for (int i = 0; i < 3; i++)
        {
            var left = new FailedStarts(folder);
            left.Begin([1]);
            left.Withdraw();
            Assert.False(new FailedStarts(folder).HasFailed([2]));
            new FailedStarts(folder).Begin([2]);
        }

        Assert.Equal((false, true), (new FailedStarts(folder).HasFailed([1]), new FailedStarts(folder).HasFailed([2])));
    }

    [Fact]
    public void AStartWhoseFramesStopIsAbandonedForAnOlderCopy()
    {
        SaveAs("Good");
        SaveAs(BadName);
        var clock = new FakeTimeProvider();
        using var stage = new Stage(clock: clock);
        using var runner = new Runner(stage, _folder, _ => { });
        var answers = new List<bool>();
        using var watchdog = new Watchdog(stage, TimeSpan.FromMinutes(1), () => answers.Add(runner.Abandon()));
        stage.Run(() => runner.Start().Forget());
        stage.RunUntilDone(async () =>
        {
            while (!runner.Services.Has<ProfileService>()) await stage.Tasks.NextFrame();
        }, atMostSeconds: 0);

        clock.Advance(TimeSpan.FromSeconds(50));
        Assert.Empty(answers);
        clock.Advance(TimeSpan.FromSeconds(20));
        Assert.Equal([true], answers);
        using var next = StartedGame.In(_folder);
        Assert.True(next.Says("text_save_older"));
    }

    [Fact]
    public void ADiskThatFailsOnlyAtTheEndStillBringsTheQuestion()
    {
        using var game = StartedGame.In(_folder);
        Assert.True(Save(game));
        Directory.CreateDirectory(PathOf(ProfileSerializer.PRIVATE_PROFILE + ".new"));
        game.Stage.AskToQuit();
        game.Stage.RunUntilDone(() => game.Runner.Services.Get<ISaveService>().Saving, atMostSeconds: 0, frame: 0);
        Assert.True(game.Says("text_exit_unsaved_inquiry"));
    }

    [Fact]
    public void NoDamageLocksThePlayerOutOrChangesTheCity() => Assert.Equal(4, Damage.Run(4, seed: 1).Values.Sum());

    [Fact]
    public void FilesThatDoNotMatterStopNoStart()
    {
        Directory.CreateDirectory(PathOf("settings.json"));
        using (var huge = File.Create(PathOf("servers.json"))) huge.SetLength(100 << 20);
        using var game = StartedGame.In(_folder);
        Assert.Null(game.Runner.Failure);
    }

    [Fact]
    public void WithoutTheLockNothingIsSavedAndThePlayerIsToldAtOnceAndBeforeLeaving()
    {
        Directory.CreateDirectory(PathOf("running.lock"));
        using var game = StartedGame.In(_folder);
        Assert.True(game.Says("text_save_failed"));

        foreach (string answer in (string[])["Cancel", "Quit"])
        {
            game.Stage.AskToQuit();
            game.Stage.RunUntilDone(() => game.Runner.Services.Get<ISaveService>().Saving);
            Assert.True(game.Says("text_exit_unsaved_inquiry"));
            Assert.False(game.Stage.HasQuit);
            new Hands(game.Stage).Tap(answer);
            Assert.False(game.Says("text_exit_unsaved_inquiry"));
        }

        game.Stage.RunUntilDone(async () =>
        {
            while (!game.Stage.HasQuit) await game.Stage.Tasks.NextFrame();
        });
        Assert.True(game.Runner.IsUnsaved);

        // The errors of games in other tests are written here too, and may fill the first file.
        string[] files = Directory.GetFiles(_folder);
        Assert.All(files, file => Assert.StartsWith(PathOf("errors.log"), file));
        Assert.Contains("The saved city could not be changed", string.Concat(files.Select(File.ReadAllText)));
    }

    [Fact]
    public void ThePlayersChoiceOfQualityOutlastsTheNextStart()
    {
        using (var first = StartedGame.In(_folder)) first.Runner.Services.Get<IQualityService>().Set60FPS(false);
        using var second = StartedGame.In(_folder);
        Assert.False(second.Runner.Services.Get<IQualityService>().Is60FPS);
    }

    static void FailIf(ServicesSystem services, Func<string, bool> fails) =>
        services.AddToLoadSequence(new Picky(() => fails(services.Get<IPlayerData>().UserName)));

    static bool Save(StartedGame game)
    {
        game.Stage.RunUntilDone(game.Runner.Services.Get<ISaveService>().Save, frame: 0, atMostSeconds: 0);
        return !game.Runner.IsUnsaved;
    }

    /// <summary>Plays until the latest save and the one before it both have this name.</summary>
    void SaveAs(string name)
    {
        using var game = StartedGame.In(_folder);
        game.Runner.Services.Get<IPlayerData>().SetName(name);
        Assert.True(Save(game));
    }

    string PathOf(string name) => Path.Combine(_folder, name);

    sealed class Picky(Func<bool> fails) : IShouldInitializeOnGameLoad
    {
        public int GetPriority() => 5;

        public Task<LoadingState> Load() => fails() ? throw new InvalidOperationException("on purpose") : Task.FromResult(LoadingState.Loaded);
    }
}
