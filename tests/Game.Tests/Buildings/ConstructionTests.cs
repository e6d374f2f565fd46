/*
 * Tests building sites from their placing to the finished building: their electricity, their time
 * across a restart, the price of hurrying, the firework at the end and the choice of scaffold.
 * Place leaves a site on the map, and Skip or a restart with time away carries it on until the
 * building takes over. The firework tests look in the World for a Firework that is on, and steer
 * it with the camera and with a visit to a friend. Only the scaffold test needs no game.
 */
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class ConstructionTests
{
    [Fact]
    public void ASiteUsesElectricityAtOnceAndGivesItsOwnOnlyWhenFinished()
    {
        using var game = PlayedGame.Start();
        var city = game.Get<ICityParams>();
        var consumption = game.Get<ICityParamsConsumption>();
        int limit = city.Electricity;
        int used = consumption.ElectricityConsumption;

        var cottage = game.Place("little-cottage");
        var turbine = game.Place("wind-turbine");
        // The view is kept from the time of the site, to show later that the finished turbine has
        // another one.
        var scaffold = turbine.MapObject!.ViewTransform;
        // The use has gone up by one while the limit has not moved, so the 12 that the turbine
        // will give are not counted yet.
        Assert.Equal((limit, used + 1), (city.Electricity, consumption.ElectricityConsumption));
        Assert.False(game.Get<ICityBuilderStore>().CanStore(turbine.MapObject));

        game.Skip(seconds: 20);
        Assert.Equal(limit + 12, city.Electricity);
        Assert.NotSame(scaffold, turbine.MapObject.ViewTransform);
        // The construction's contract must be gone once the building stands.
        Assert.Empty(game.Get<IContractService>().GetContract(turbine));

        game.Store(turbine);
        game.Do(() => game.Get<ICityBuilderSeller>().TrySell(cottage.MapObject!));
        // Storing the turbine takes its 12 off the limit again, and selling the cottage gives back
        // the one that it used.
        Assert.Equal((limit, used), (city.Electricity, consumption.ElectricityConsumption));
    }

    /// <summary>
    /// After 5 minutes the works are still a site, and the 15 minutes skipped at the end finish
    /// them, so the building time lies between 5 and about 20 minutes. After 60 minutes away they
    /// are finished at the start.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(60, false)]
    public void AConstructionGoesOnWhileTheGameIsClosed(int minutesAway, bool isStillSite)
    {
        using var game = PlayedGame.Start();
        game.Place("biogas-works");

        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(minutesAway));
        later.Wait(2);

        var works = later.Building("biogas-works");
        Assert.Equal(isStillSite, later.Get<IComponentsService>().IsSite(works));
        // Production runs exactly when the site is gone, so a building that stands but does not
        // work would fail here.
        Assert.Equal(!isStillSite, later.Component<GenerationComponent>(works).Contract.IsRunning());
        Assert.IsType<ModelNode>(works.MapObject!.ViewTransform);

        later.Skip(minutes: 15);
        Assert.True(later.Component<GenerationComponent>(works).Contract.IsRunning());
    }

    [Fact]
    public void HurryingCostsTheShareOfTheTimeThatIsLeftAndIsPaidOnce()
    {
        using var game = PlayedGame.Start();
        game.Give("banknotes", 10);
        var construction = game.Component<ConstructionComponent>(game.Place("central-park"));
        List<bool> ends = [];
        game.Get<IConstructionBuildingSystem>().OnConstructionEnd += (_, isPaid) => ends.Add(isPaid);
        game.Skip(minutes: 45);
        int before = game.Count("banknotes");

        Assert.Equal(2, Assert.Single(construction.GetCurrentCostToAccelerate()!).Count);
        game.Do(construction.Accelerate);
        // The second call finds nothing left to hurry, so it must neither take banknotes nor
        // report another end.
        game.Do(construction.Accelerate);

        Assert.Equal(before - 2, game.Count("banknotes"));
        Assert.Equal([true], ends);
    }

    [Fact]
    public void TheFireworkWaitsUntilThePlayerLooks()
    {
        using var game = PlayedGame.Start();
        var cottage = game.Place("little-cottage");
        // The camera has to be away before the 20 seconds are over, so that the cottage is
        // finished out of sight.
        game.LookAt(new(150, 0, 280));
        game.Skip(seconds: 20);
        Assert.False(IsCelebrated());

        game.LookAt(cottage.MapObject!.GetVisualCenter());
        Assert.True(IsCelebrated());

        // The pattern is false both when there is no firework and when there is one that is not
        // on.
        bool IsCelebrated() => game.Get<World>().Find<Firework>() is { IsOn: true };
    }

    [Fact]
    public void TheFireworkWaitsUntilThePlayerIsBackFromAFriend()
    {
        const int guide = 1;
        using var game = PlayedGame.Start().WithFriends();
        // The centre is taken before the visit, because the same coordinates are looked at again
        // in the friend's city.
        var place = game.Place("little-cottage").MapObject!.GetVisualCenter();
        game.LookAt(place);
        game.Visit(guide);
        game.Skip(seconds: 20);

        // The camera sees the same place in the friend's city.
        game.LookAt(place);
        game.Settle();
        Assert.False(IsCelebrated());

        bool wasHidden = false;
        // Looks at each update on the way home, since the check after Settle could not tell that
        // the firework had already begun behind the loading screen.
        game.Get<ITimeService>().OnUnscaledUpdate += () => wasHidden |= game.Get<IMainScene>().GameLoader.IsShown && IsCelebrated();
        game.GoHome();
        game.Settle();
        Assert.True(IsCelebrated());
        Assert.False(wasHidden);

        bool IsCelebrated() => game.Get<World>().Find<Firework>() is { IsOn: true };
    }

    /// <summary>
    /// Turning the ground does not change the scaffold, as 3 by 4 and 4 by 3 both give 415. A side
    /// of 30 still gets one, 416.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 415)]
    [InlineData(4, 3, 415)]
    [InlineData(2, 3, 414)]
    [InlineData(3, 30, 416)]
    public void EveryGroundGetsAScaffold(int x, int y, int scaffold) => Assert.Equal(scaffold, ConstructionPrefabsHelper.GetConstructionIdByBuildingSize(x, y));
}
