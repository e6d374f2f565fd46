/*
 * Tests that a camp replaces the default festival square and that the square returns when the camp
 * goes. The tests act through IFestivalSquareService and compare its list of active squares with
 * the buildings that stand on the map, so the two cannot drift apart unnoticed.
 */
namespace Ostrevia.Game.Tests;

public sealed class FestivalSquareTests
{
    const int Square = GameConst.DEFAULT_FESTIVAL_CAMP_ID, Camp = GameConst.PLASTIC_FESTIVAL_CAMP_ID;
    const int CampPlant = 1980, CampPlot = 1981, CampFactory = 1982;

    [Fact]
    public void ACampTakesThePlaceOfTheSquareOutlastsACrashAndLeavesWithItsUpgrades()
    {
        using var game = PlayedGame.Start();
        int buildings = game.Get<IMapObjectSystem>().Buildings.Count;
        // Waiting here keeps the swap out of this autosave, so the crash below shows whether the
        // swap is kept without it.
        game.WaitForAutosave();
        game.Do(() => Squares(game).ActivateFestivalSquare(Camp));
        // Activating the camp again must change nothing, or the counts after the restart would be
        // higher.
        game.Do(() => Squares(game).ActivateFestivalSquare(Camp));
        game.Upgrade(game.Building(CampPlot));

        using var later = game.RestartAfterCrash();
        Assert.Equal([Camp], Squares(later).GetActiveFestivalSquares());
        Assert.Equal([0, 1, 1, 2, 2], new[] { Square, Camp, CampPlant, CampPlot, CampFactory }.Select(id => later.Buildings(id).Count));

        later.Do(() => Squares(later).DeactivateFestivalSquare(Camp));
        Assert.Equal([Square], Squares(later).GetActiveFestivalSquares());
        Assert.Single(later.Buildings(Square));
        // The total is back at its first value, so the upgraded building has gone with the camp
        // too.
        Assert.Equal(buildings, later.Get<IMapObjectSystem>().Buildings.Count);
    }

    [Fact]
    public void WhatIsNoSquareLeavesTheSquareStanding()
    {
        using var game = PlayedGame.Start();
        // The diner is no square, so the call must leave things as they are and not clear the old
        // square away first.
        game.Do(() => Squares(game).ActivateFestivalSquare(GameConst.DINER_ENTITY_ID));
        Assert.Equal([Square], Squares(game).GetActiveFestivalSquares());
        Assert.Single(game.Buildings(Square));
    }

    static IFestivalSquareService Squares(PlayedGame game) => game.Get<IFestivalSquareService>();
}
