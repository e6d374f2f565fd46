/*
 * Shows the newcomers' event with finished challenges, a locked day and earned rewards. Enrol
 * starts the event for all three samples.
 */
namespace Ostrevia.Gallery;

static class SchoolSamples
{
    [Sample<NewbieEventWindow>(Seconds = 2.5f)]
    static void Challenges(PlayedGame game)
    {
        var school = Enrol(game);
        var container = game.Get<IQuestSystem>().GetQuestContainer(school.EventEntity.Id)!;
        // The list is a snapshot: completing and claiming can change which quests are active,
        // while quests[0] and quests[1] must keep meaning the same two.
        var quests = container.GetActiveQuests().ToList();
        foreach (var quest in quests.Take(2)) game.Do(quest.Complete);
        game.Do(() => container.ClaimDrop(null, quests[0]));
        // The window is led to the second quest, which is completed but, unlike the first, not
        // claimed.
        game.Send(new StartEventWindowMessage(school, EventWindowTab.BattlePass, GameQuestRedirect: quests[1]));
    }

    [Sample<NewbieEventWindow>]
    static void LockedDay(PlayedGame game)
    {
        game.Send(new StartEventWindowMessage(Enrol(game), EventWindowTab.Quests));
        game.Wait(1);
        game.Hands.Tap(game.Get<ILocalizationService>().LocalizeFormat("text_newbie_event_day", 2));
    }

    [Sample<NewbieEventWindow>]
    static void Rewards(PlayedGame game)
    {
        var school = Enrol(game);
        game.Give("good-mark", 40);
        game.Send(new StartEventWindowMessage(school, EventWindowTab.BattlePass));
    }

    /// <summary>
    /// 300 hours are twelve and a half days.
    /// </summary>
    static GameEvent Enrol(PlayedGame game) => game.AtLevel(3).RunEvent("newcomers-school", hours: 300);
}
