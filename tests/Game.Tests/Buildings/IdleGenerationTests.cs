namespace Ostrevia.Game.Tests;

public sealed class IdleGenerationTests
{
    [Theory]
    [InlineData(250, 4, true)]
    [InlineData(36_000, 5, false)]
    public void TheFactoryWorksOnWhileTheGameIsClosedAsFarAsItsFuelLasts(int secondsAway, int runs, bool stillRuns)
    {
        using var game = StartLoaded();
        using var later = game.RestartAfterCrash(TimeSpan.FromSeconds(secondsAway));
        var factory = Factory(later);
        int beams = later.Count("beams");

        later.Do(factory.Claim);
        later.Do(factory.Claim);
        Assert.Equal(beams + 3 * runs, later.Count("beams"));
        Assert.Equal(11 - 2 * runs, factory.GetFuelItem().Count);
        Assert.Equal(stillRuns, factory.Contract.IsRunning());
    }

    [Fact]
    public void AnAccelerationCostsOnlyWhileARunLastsAndNothingInsideIsLostWithTheBuilding()
    {
        using var game = StartLoaded();
        var factory = Factory(game);
        int bricks = game.Count("bricks");
        int beams = game.Count("beams");
        int banknotes = game.Count("banknotes");

        for (int click = 0; click < 7; click++) game.Do(factory.Accelerate);
        Assert.Equal(banknotes - 5 * 2, game.Count("banknotes"));

        game.Do(() => game.Get<IMapObjectSystem>().Remove(factory.KeyObject));
        Assert.Equal(bricks + 1, game.Count("bricks"));
        Assert.Equal(beams + 15, game.Count("beams"));
    }

    static PlayedGame StartLoaded()
    {
        var game = FestivalFixture.Start();
        game.Do(() => game.Get<IFestivalSquareService>().ActivateFestivalSquare(FestivalFixture.Camp));
        game.Give("bricks", 20);
        game.Give("banknotes", 20);
        game.WaitForAutosave();
        game.Do(Factory(game).AddFuel);
        return game;
    }

    static IdleGenerationComponent Factory(PlayedGame game) => game.Component<IdleGenerationComponent>(game.Building(FestivalFixture.Factory));
}
