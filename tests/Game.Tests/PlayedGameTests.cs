/*
 * Checks the promises of PlayedGame itself: which errors fail a game, how its clock runs, what
 * survives a crash and how a city is prepared and copied. Errors logged during a game are reported
 * when it is disposed, so a test that expects one has to announce it with ExpectError. The crash
 * tests wait for an autosave where needed, change something, and look for it in the game that
 * RestartAfterCrash returns.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Tests everything on which all played tests rely.</summary>
public sealed class PlayedGameTests
{
    [Fact]
    public void ALoggedErrorFailsItsOwnGameAndNoOther()
    {
        // Disposed at the end of the test, where it would throw if it were charged with an error
        // of the second game.
        using var other = PlayedGame.Start();
        // Has no "using", because its Dispose is called below and must throw there.
        var game = PlayedGame.Start();
        game.Get<ITimeService>().OnPerSecondUpdate += () => throw new InvalidDataException("every second");
        game.Settle();
        Log.Error("outside a frame");
        // An expected error that doesn't come is reported as well.
        game.ExpectError("never comes");

        string report = Assert.Throws<InvalidOperationException>(game.Dispose).Message;
        Assert.All(["every second", "outside a frame", "never comes"], text => Assert.Contains(text, report));
    }

    [Fact]
    public void AStartTakesNoLongerInTheGameWhenOtherThreadsAreSlow()
    {
        using var usual = PlayedGame.Start();
        using var slow = PlayedGame.Start(new() { AddSystems = AddSlowService });
        // Compares the clocks of the two stages, which advance by frames. Half a second of real
        // waiting on another thread must therefore hardly show.
        Assert.Equal(usual.Stage.Now, slow.Stage.Now, tolerance: 0.5);

        static void AddSlowService(ServicesSystem services)
        {
            Main.AddSystems(services);
            services.AddToLoadSequence(new SlowService());
        }
    }

    [Fact]
    public void LandIsGivenForItsPriceThoughAListenerOfTheInventoryFails()
    {
        using var game = PlayedGame.Start();
        game.Get<IInventoryEventsDispatcher>().OnItemChanged += (_, _, _) => throw new InvalidDataException("bad listener");
        // Announced before the purchase, or the logged error would fail this game when it is
        // disposed.
        game.ExpectError("bad listener");
        game.Tap((9, 2));
        game.Press("btn_buy");

        using var later = game.RestartAfterCrash();
        // Both halves of the purchase must be saved despite the failing listener: the price is
        // gone and the land is there.
        Assert.InRange(later.Count("banknotes"), 0, 19);
        Assert.True(later.Get<IExpansionsSystem>().TryToGetPurchasedExpansion((9, 2), out _));
    }

    [Fact]
    public void LandThatCostsNothingIsStillThereAfterACrash()
    {
        using var game = PlayedGame.Start();
        // With the autosave just past, the land has to be saved by the purchase itself. It is
        // bought by tile (8, 0) and found by (9, 2), which belong to the same land.
        game.WaitForAutosave();
        game.Do(() => game.Get<ExpansionsSystem>().PurchaseExpansion((8, 0), isPaid: false));

        using var later = game.RestartAfterCrash();
        Assert.True(later.Get<IExpansionsSystem>().TryToGetPurchasedExpansion((9, 2), out _));
    }

    [Fact]
    public void ACrashLosesWhatWasNeverMarkedDirty()
    {
        using var game = PlayedGame.Start();
        game.WaitForAutosave();
        // Writes to the storage without marking it dirty, so the crash must lose the name. This
        // shows that RestartAfterCrash doesn't quietly save first.
        game.Storage<ProfileIdV1>().UserName = "Unsaved";

        using var later = game.RestartAfterCrash();
        Assert.NotEqual("Unsaved", later.Get<IPlayerData>().UserName);
    }

    [Fact]
    public void ACityIsPreparedByNamesAndLeftInAFolder()
    {
        string folder = Directory.CreateTempSubdirectory("city").FullName;
        using var game = PlayedGame.Start().AtLevel(3);
        game.Give("bricks", 700);
        game.Tap(game.Build("flower-stall"));
        game.SaveAs(folder);

        using var copy = PlayedGame.Start(new() { City = folder });
        // The copy has to work without the folder it was started from.
        Directory.Delete(folder, recursive: true);
        Assert.Equal(200, copy.Count("experience"));
        Assert.Equal(game.Count("bricks"), copy.Count("bricks"));
        Assert.Single(copy.Buildings("flower-stall"));
    }

    [Fact]
    public void AMessageThatNobodyHearsIsAWarning()
    {
        using var game = PlayedGame.Start();
        game.Send(new Version());
        Assert.Contains("Nobody hears the message Version.", game.Log.Warnings);
    }

    sealed class SlowService : IShouldInitializeOnGameLoad
    {
        public async Task<LoadingState> Load()
        {
            // Sleeps on a pool thread, so the game's own thread can go on drawing frames while the
            // load is pending.
            await Task.Run(() => Thread.Sleep(500));
            return LoadingState.Loaded;
        }
    }
}
