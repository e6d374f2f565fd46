/*
 * Shows the tabs of the science festival's window. Begin starts the festival and returns the
 * event, which the window's message needs together with the tab. Samples that need progress add it
 * between the two, so that the tab opens with the data already there.
 */
namespace Ostrevia.Gallery;

static class LabSamples
{
    [Sample<LabEventWindow>]
    static void About(PlayedGame game) => game.Send(new ScienceEventWindowMessage(Begin(game), EventWindowTab.About));

    /// <summary>
    /// Opens the same tab as Team, but without the 72 hours and the rating tokens that Team adds
    /// first.
    /// </summary>
    [Sample<LabEventWindow>]
    static void WithoutTeam(PlayedGame game) => game.Send(new ScienceEventWindowMessage(Begin(game), EventWindowTab.Rating));

    [Sample<LabEventWindow>]
    static void Team(PlayedGame game)
    {
        var festival = Begin(game);
        game.Skip(hours: 72);
        game.Do(() => game.Get<ISocialEventRatingSystem>().AddEventRatingToken(festival, 60));
        game.Wait(1);
        game.Send(new ScienceEventWindowMessage(festival, EventWindowTab.Rating));
    }

    [Sample<LabEventWindow>]
    static void Laboratory(PlayedGame game)
    {
        var festival = Begin(game);
        game.Give("research-token", 170);
        // Finds the pass through the id of the event's own entity, which works only while the
        // festival runs. The tokens must be given before rewards can be collected.
        game.Do(() => game.Get<IBattlePassService>().GetBattlePass(festival.EventEntity.Id)!.CollectRewards(1));
        // Removes the reward windows before the finds are given and the fair opens.
        game.CloseWindows();
        game.Give("rare-leaf", 4);
        game.Give("star-photograph");
        game.Give("meteorite", 2);
        game.Send(new ScienceEventWindowMessage(festival, EventWindowTab.Fair));
    }

    [Sample<LabEventWindow>]
    static void Rewards(PlayedGame game) => game.Send(new ScienceEventWindowMessage(Begin(game), EventWindowTab.BattlePass));

    static IGameEvent Begin(PlayedGame game) => game.AtLevel(6).RunEvent("science-festival", hours: 159, top: 400);
}
