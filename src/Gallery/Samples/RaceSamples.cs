/*
 * Shows the race window on its tabs, and the prize at the end of a race. Open prepares the window
 * samples, while Prize lets a short race run out.
 */
namespace Ostrevia.Gallery;

static class RaceSamples
{
    [Sample<RatingEventWindow>]
    static void AboutFlights(PlayedGame game) => Open(game, "flight-race", EventWindowTab.About);

    [Sample<RatingEventWindow>]
    static void AboutContracts(PlayedGame game) => Open(game, "contract-race", EventWindowTab.About);

    [Sample<RatingEventWindow>]
    static void NotRankedYet(PlayedGame game) => Open(game, "logistics-race", EventWindowTab.Rating);

    [Sample<RatingEventWindow>]
    static void Ranked(PlayedGame game) => Open(game, "contract-race", EventWindowTab.Rating, medals: 240);

    [Sample<RatingEventWindow>]
    static void Pass(PlayedGame game) => Open(game, "logistics-race", EventWindowTab.BattlePass, medals: 60);

    /// <summary>
    /// The medals must be given while the one-hour race still runs, because the skip uses up its
    /// whole time.
    /// </summary>
    [Sample<AnimatedRewardWindow>(Seconds = 10)]
    static void Prize(PlayedGame game)
    {
        game.AtLevel(8).RunEvent("logistics-race", hours: 1, top: 10);
        game.Give("logistics-medal", 9);
        game.Wait(1);
        game.Skip(hours: 1);
    }

    /// <summary>
    /// Skipping 40 of the 84 hours leaves 44 on the race's clock.
    /// </summary>
    static void Open(PlayedGame game, Thing name, EventWindowTab tab, int medals = 0)
    {
        var race = game.AtLevel(8).RunEvent(name, hours: 84);
        game.Skip(hours: 40);
        // The token is read from the event itself, so one helper serves races with different
        // medals. Zero medals skip the gift.
        if (medals > 0) game.Give(race.EventEntity.Get<RatingTokenMetaBeh>()!.Token!, medals);
        game.Wait(1);
        game.CloseWindows();
        game.Send(new RatingEventWindowMessage(race, tab));
    }
}
