/*
 * Loads a kept city zero or 1,000 days after its own moment, compares five facts about it, plays
 * on and restarts. Describe reduces a running game to those facts, so that a tuple can be compared
 * before and after the restart.
 */
namespace Ostrevia.Game.Tests;

public sealed class KeptCityTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    public void TheOldSaveLoadsWholeAndPlaysOn(int daysAway)
    {
        using var game = PlayedGame.Start(KeptCity.Setup with { Now = KeptCity.Now.AddDays(daysAway), EarnsWhileAway = true });
        Assert.Null(game.Get<IProfileService>().Trouble);
        Assert.Equal((KeptCity.Level, 294, 406, 14, "Minister of clouds"), Describe(game));

        game.Wait(5);
        game.CloseWindows();
        game.Wait(30);
        // Taken after the play, since buying or earning may have changed the counts that were
        // checked above.
        var before = Describe(game);
        using var later = game.Restart();
        Assert.Equal(before, Describe(later));
    }

    static (int Level, int Buildings, int Roads, int Vehicles, string? NextRank) Describe(PlayedGame game) => (
        game.Get<IPlayerData>().CurrentLevel,
        KeptCity.CountBuildings(game.Get<IMapObjectSystem>()),
        game.Get<IRoadsService>().GetAllRoads().Count(),
        game.Fleet.Count(),
        game.Get<IRoadmapService>().TargetAchievement?.Entity.Name);
}
