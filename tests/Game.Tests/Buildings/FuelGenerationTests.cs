/*
 * Tests fuel that gathers with time: while the game is minimised or closed, under boosts, at a
 * full tank and in the refinery's window. Most tests begin with StartEmpty, so that a count of
 * kerosene is what was made since. Time is then passed with Skip, Wait, Leave or a restart, and
 * the count is compared with the seconds divided by the interval.
 */
namespace Ostrevia.Game.Tests;

// The derrick makes a unit of each fuel in 20 seconds.
public sealed class FuelGenerationTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TimeAwayCountsFasterUntilABoostEndsAndNeverOverfillsATank(bool isClosed)
    {
        using var game = StartEmpty();
        game.StartBoost("tailwind");
        // Brings the boost to its last 280 seconds. The tank is emptied afterwards, since it has
        // filled in the meantime.
        game.Skip(hours: 24, seconds: -280);
        game.Hold("kerosene", 0);

        // The time is 280 seconds at 14 seconds a unit, and 200 at 20.
        if (!isClosed) game.Leave(TimeSpan.FromSeconds(485));
        using var later = isClosed ? game.RestartAfterCrash(TimeSpan.FromSeconds(475)) : game;
        later.Settle();
        // 280 / 14 is 20 and 200 / 20 is 10, about 30 units in all. The check takes 28 to 30, as a
        // unit may still be under way.
        Assert.Equal(19 + 10, later.Count("kerosene"), tolerance: 1.0);

        using var morning = later.Restart(TimeSpan.FromHours(9));
        // Nine hours would make 1620 units at 20 seconds each, far more than the tank holds.
        Assert.Equal(morning.Get<ICityParams>().AircraftFuelLimit, morning.Count("kerosene"));
        Assert.Equal(0, morning.Get<IFuelGenerationService>().GetAircraftFuelTimeToFullTank());
    }

    [Fact]
    public void AFullTankSavesUpNoTimeAndFillsOnAfterAnUpgrade()
    {
        using var game = StartEmpty();
        var fuel = game.Get<IFuelGenerationService>();
        game.Skip(hours: 2);
        game.Wait(15);
        game.Do(() => game.Get<IInventoryService>().TryTakeItem(game.Entity("kerosene"), 3, new CheatContext()));
        game.Wait(5);
        // Five of the 20 seconds have passed, so 15 are left for the next unit and 15 + 20 + 20 =
        // 55 for all three. Had the 15 seconds at the full tank been saved up, a unit would have
        // come already.
        Assert.Equal(15, fuel.AircraftFuelDeltaTime, tolerance: 1.0);
        Assert.Equal(55, fuel.GetAircraftFuelTimeToFullTank(), tolerance: 1.0);

        game.Skip(minutes: 2);
        game.Upgrade(game.Building("oil-refinery"));
        game.Wait(25);
        // The tank had stopped at 80, and 25 seconds after the upgrade make one unit more.
        Assert.Equal(81, game.Count("kerosene"));
    }

    [Fact]
    public void StackedBoostsLeaveASecondForEachUnit()
    {
        using var game = StartEmpty();
        var kerosene = game.Get<IFuelGenerationService>().AircraftFuel;
        kerosene.SaveData.IntervalBuffModifier = 1.2f;
        kerosene.SaveData.IntervalBuffEndTime = long.MaxValue;
        // A modifier above 1 would take off more than the whole interval, but the interval stops
        // at one second.
        Assert.Equal(1, kerosene.BuffedInterval);
        game.Wait(2);
        Assert.NotEqual(0, game.Count("kerosene"));
    }

    [Fact]
    public void TheRefineryShowsItsTanksAsTheyFillAndLeadsToItsNextLevel()
    {
        using var game = StartEmpty();
        game.Tap("oil-refinery");
        game.Wait(21);
        Assert.True(game.Hands.Sees("1 / 80"));
        Assert.True(game.Hands.Sees("+50"));
        Assert.True(game.Hands.Sees($"{game.Text("text_required_level")} 6"));

        game.Press("btn_lc_upgrade");
        game.Settle();
        // A missing window would pass this check as well, so the next one makes sure that another
        // window has opened.
        Assert.IsNotType<OilRefineryWindow>(game.TopWindow);
        Assert.NotNull(game.TopWindow);
    }

    static PlayedGame StartEmpty()
    {
        var game = PlayedGame.Start();
        game.Hold("kerosene", 0);
        return game;
    }
}
