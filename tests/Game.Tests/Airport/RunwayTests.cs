/*
 * Plays the runways of a started game: their levels, their occupants, their lights and the taxiway
 * that changes with them. Each test starts a game of its own, and two of them start it again at
 * the end to read the same facts from what was saved.
 */
using Ostrevia.Art;
using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game.Tests;

public class RunwayTests
{
    [Fact]
    public void EachUpgradeRaisesTheLevelAndLongRunwaysServeLargeAircraft()
    {
        using var game = PlayedGame.Start();
        var runways = game.Get<IRunwaysSystem>();
        var jet = game.Entity("coast-albatross");
        Assert.Equal([0, -1], [runways.GetRunwayLevel(Left), runways.GetRunwayLevel(Right)]);

        foreach (int level in (int[])[0, 1, 2, 3])
        {
            // Read before the upgrade, since afterwards it would name the level after that. The
            // first pass takes the right side from -1 to 0.
            var next = runways.GetRunwayNextLevelEntity(Right);
            Assert.Equal(next, game.Upgrade(runways.GetRunway(Right)!.KeyObject!).Entity);
            Assert.Equal(level, runways.GetRunwayLevel(Right));
            // The left runway stays at level 0 throughout, so the answer turns on the right one
            // alone: false at 0 and 1, true at 2 and 3.
            Assert.Equal(level >= 2, runways.AllowsRunwayToStartFlight(jet));
        }

        using var later = game.Restart();
        Assert.Equal(3, later.Get<IRunwaysSystem>().GetRunwayLevel(Right));
        Assert.Null(later.Get<IRunwaysSystem>().GetRunwayNextLevelEntity(Right));
    }

    [Fact]
    public void ARunwayHasOneOccupantAndKeepsItAndItsLightsThroughAnUpgrade()
    {
        using var game = PlayedGame.Start();
        var runways = game.Get<IRunwaysSystem>();
        var first = game.GiveVehicle("dragonfly").KeyObject;
        var second = game.GiveVehicle("dragonfly").KeyObject;
        Assert.True(runways.SetRunwayBusy(Left, first, flyDown: true));
        Assert.False(runways.SetRunwayBusy(Left, second, flyDown: true));
        // The left runway is taken and the right one is still at level -1, so none is left to
        // give.
        Assert.False(runways.TryGetFreeRunway(out _, out _));

        game.Upgrade(runways.GetRunway(Left)!.KeyObject!);
        game.ExpectError("runway: 0 is busy other object");
        // Only the occupant can release a runway. That the second aircraft is refused here, and
        // the first accepted below, shows that the upgrade kept the booking.
        Assert.False(runways.ReleaseRunway(Left, second));
        Assert.Equal([true, true], Lights());

        Assert.True(runways.ReleaseRunway(Left, first));
        Assert.Equal([false, false], Lights());
        // With flyDown false the approach lights stay dark and only the piece "lights" is on.
        runways.SetRunwayBusy(Left, second, flyDown: false);
        Assert.Equal([true, false], Lights());

        bool[] Lights()
        {
            // Fetched anew on each call, so that after the upgrade the lights are read from the
            // model that stands there now.
            var model = (ModelNode)runways.GetRunway(Left)!.KeyObject!.MapObject!.ViewTransform!;
            return [model.Piece("lights")!.Active, model.Piece("approach lights")!.Active];
        }
    }

    [Fact]
    public void TheTaxiwayFollowsStandsAndRunwaysAndIsSaved()
    {
        using var game = PlayedGame.Start();
        // Two levels on the left runway leave the taxiway as it was; it changes only when two more
        // stands have been built.
        game.Upgrade(game.Upgrade(game.Building("left-runway")));
        Assert.Equal(game.Entity("taxiway").Id, TaxiwayOf(game));

        for (int stands = 2; stands <= 3; stands++) game.BuildStand(TransportType.Aircraft);
        Assert.Equal(game.Entity("taxiway-left-long-right-short").Id, TaxiwayOf(game));
        for (int stands = 4; stands <= 6; stands++) game.BuildStand(TransportType.Aircraft);

        using var later = game.RestartAfterCrash();
        Assert.Equal(GameConst.TAXIWAY_2_L_LONG_R_SHORT, TaxiwayOf(later));

        // Single also demands that no earlier taxiway is left on the map beside the new one.
        static int TaxiwayOf(PlayedGame city) => city.Get<IMapObjectSystem>().FindByTag(GameConst.TAG_TAXIWAY).Single().Entity.Id;
    }
}
