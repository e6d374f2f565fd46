using static Ostrevia.Playing.RecyclingFixture;

namespace Ostrevia.Game.Tests;

public sealed class FestivalSquareTests
{
    const int Square = GameConst.DEFAULT_FESTIVAL_CAMP_ID;

    [Fact]
    public void ACampTakesThePlaceOfTheSquareOutlastsACrashAndLeavesWithItsUpgrades()
    {
        using var game = StartWithCampData();
        int buildings = game.Get<IMapObjectSystem>().Buildings.Count;
        game.WaitForAutosave();
        game.Do(() => Squares(game).ActivateFestivalSquare(Camp));
        game.Do(() => Squares(game).ActivateFestivalSquare(Camp));
        game.Upgrade(game.Building(CampPlot));

        using var later = game.RestartAfterCrash();
        Assert.Equal([Camp], Squares(later).GetActiveFestivalSquares());
        Assert.Equal([0, 1, 1, 2, 2], new[] { Square, Camp, CampPlant, CampPlot, CampFactory }.Select(id => later.Buildings(id).Count));

        later.Do(() => Squares(later).DeactivateFestivalSquare(Camp));
        Assert.Equal([Square], Squares(later).GetActiveFestivalSquares());
        Assert.Single(later.Buildings(Square));
        Assert.Equal(buildings, later.Get<IMapObjectSystem>().Buildings.Count);
    }

    [Theory]
    [InlineData(GameConst.DINER_ENTITY_ID)]
    [InlineData(GameConst.SCIENCE_FESTIVAL_CAMP_ID)]
    public void WhatIsNoSquareOrHasNoDataLeavesTheSquareStanding(int id)
    {
        using var game = StartWithCampData();
        game.Do(() => Squares(game).ActivateFestivalSquare(id));
        Assert.Equal([Square], Squares(game).GetActiveFestivalSquares());
        Assert.Single(game.Buildings(Square));
    }

    static IFestivalSquareService Squares(PlayedGame game) => game.Get<IFestivalSquareService>();
}
