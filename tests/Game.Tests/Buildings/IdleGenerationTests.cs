/*
 * Tests the toy factory of the recycling camp, which turns granules into toys run by run.
 * StartLoaded fills it with fuel for four runs, and the tests then pass time with the game closed
 * or hurry the runs, and compare toys, fuel and banknotes with the number of runs.
 */
using static Ostrevia.Playing.RecyclingCamp;

namespace Ostrevia.Game.Tests;

public sealed class IdleGenerationTests
{
    const int Loaded = 4, ToysOfARun = 10, PriceOfARun = 2;

    /// <summary>
    /// Three runs fit into 100 minutes and a fourth does not, so a run lasts between 25 and about
    /// 33 minutes. After 600 minutes the fuel has ended the work, not the time.
    /// </summary>
    [Theory]
    [InlineData(100, 3, true)]
    [InlineData(600, 4, false)]
    public void TheFactoryWorksOnWhileTheGameIsClosedAsFarAsItsFuelLasts(int minutesAway, int runs, bool stillRuns)
    {
        using var game = StartLoaded();
        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(minutesAway));
        var factory = later.ToyFactory();

        later.Do(factory.Claim);
        // The second claim must bring nothing, or the toys would be counted twice.
        later.Do(factory.Claim);
        Assert.Equal(ToysOfARun * runs, later.Count(Toys));
        Assert.Equal(Loaded - runs, factory.GetFuelItem().Count);
        Assert.Equal(stillRuns, factory.Contract.IsRunning());
    }

    [Fact]
    public void AnAccelerationCostsOnlyWhileARunLastsAndNothingInsideIsLostWithTheBuilding()
    {
        using var game = StartLoaded();
        var factory = game.ToyFactory();
        int banknotes = game.Count("banknotes");

        // Four runs can be hurried, at 2 banknotes each. The other three clicks find no run and
        // must cost nothing, so 8 are paid and not 14.
        for (int click = 0; click < 7; click++) game.Do(factory.Accelerate);
        Assert.Equal(banknotes - Loaded * PriceOfARun, game.Count("banknotes"));

        game.Give(Granules, 1);
        game.Do(factory.AddFuel);
        // Inside are the granule just added and 40 toys that nobody has claimed, and the removal
        // has to hand back both.
        game.Do(() => game.Get<IMapObjectSystem>().Remove(factory.KeyObject));
        Assert.Equal(1, game.Count(Granules));
        Assert.Equal(Loaded * ToysOfARun, game.Count(Toys));
    }

    static PlayedGame StartLoaded()
    {
        var game = PlayedGame.Start().WithRecyclingCamp();
        game.Give(Granules, Loaded);
        game.Give("banknotes", 20);
        // The fuel goes in after this autosave, so the save that was awaited cannot hold the
        // loaded factory.
        game.WaitForAutosave();
        game.Do(game.ToyFactory().AddFuel);
        return game;
    }
}
