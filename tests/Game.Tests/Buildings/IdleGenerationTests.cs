using static Ostrevia.Playing.RecyclingFixture;

namespace Ostrevia.Game.Tests;

// Loaded with 9 wool: four runs, and one left over.
public sealed class IdleGenerationTests
{
    [Theory]
    [InlineData(1900, 3, true)]
    [InlineData(36_000, 4, false)]
    public void TheFactoryWorksOnWhileTheGameIsClosedAsFarAsItsFuelLasts(int secondsAway, int runs, bool stillRuns)
    {
        using var game = StartLoaded();
        using var later = game.RestartAfterCrash(TimeSpan.FromSeconds(secondsAway));
        var factory = Factory(later);
        int silk = later.Count(Output);

        later.Do(factory.Claim);
        later.Do(factory.Claim);
        Assert.Equal(silk + 2 * runs, later.Count(Output));
        Assert.Equal(9 - 2 * runs, factory.GetFuelItem().Count);
        Assert.Equal(stillRuns, factory.Contract.IsRunning());
    }

    [Fact]
    public void AnAccelerationCostsOnlyWhileARunLastsAndNothingInsideIsLostWithTheBuilding()
    {
        using var game = StartLoaded();
        var factory = Factory(game);
        int wool = game.Count(Input);
        int silk = game.Count(Output);
        int banknotes = game.Count("banknotes");

        for (int click = 0; click < 7; click++) game.Do(factory.Accelerate);
        Assert.Equal(banknotes - 4 * 3, game.Count("banknotes"));

        game.Do(() => game.Get<IMapObjectSystem>().Remove(factory.KeyObject));
        Assert.Equal(wool + 1, game.Count(Input));
        Assert.Equal(silk + 8, game.Count(Output));
    }

    static PlayedGame StartLoaded()
    {
        var game = StartWithCampData();
        game.Do(() => game.Get<IFestivalSquareService>().ActivateFestivalSquare(Camp));
        game.Give(Input, 9);
        game.Give("banknotes", 20);
        game.WaitForAutosave();
        game.Do(Factory(game).AddFuel);
        return game;
    }

    static IdleGenerationComponent Factory(PlayedGame game) => game.Component<IdleGenerationComponent>(game.Building(CampFactory));
}
