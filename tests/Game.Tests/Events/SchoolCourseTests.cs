/*
 * Follows the newcomers' school over its whole course: how it appears beside the other tutorials,
 * how a new day is marked, and what seven days of quests earn. The quests are completed directly
 * and claimed through the quest container, without the window. Days pass by skipping 24 hours, and
 * restarts check that progress, dots and prizes are kept.
 */
namespace Ostrevia.Game.Tests;

public sealed class SchoolCourseTests
{
    [Fact]
    public void ANewPlayerMeetsItAfterTheFirstLessonAndItDisturbsNoLaterOne()
    {
        using var game = PlayedGame.Start(new() { Tutorials = true, Events = true });
        var pupil = new Pupil(game);
        pupil.FollowUntil(null);
        // The school must not be there yet when the first lesson ends; its offer is looked for
        // only after a level has been gained.
        Assert.Empty(game.Get<IEventsService>().ActiveEvents);
        game.Hands.Tap(game.View<QuestMiniView>()); // the lesson's last arrow insists on it
        game.Settle();
        game.CloseWindows();

        game.GainLevel();
        game.Wait(20);
        Assert.Null(game.TopWindow);
        game.Hands.Tap(game.View<OfferView>());
        game.WaitUntil(() => game.TopWindow is NewbieEventWindow, atMostSeconds: 3);
        game.CloseWindows();

        // A new level may start a lesson, so each round plays it through and clears the screen
        // before the next level. The flags checked below show that the school did not keep those
        // lessons from finishing.
        while (game.Get<IPlayerData>().CurrentLevel < 6)
        {
            game.GainLevel();
            game.Settle();
            pupil.FollowUntil(null);
            game.CloseWindows();
        }

        Assert.True(game.Flags() is { RoadmapTutorialFinished: true, TruckTutorialFinished: true });
        Assert.True(game.Event("newcomers-school")!.IsRunning);
    }

    [Fact]
    public void ANewDayKeepsItsDotThroughRestartsUntilItIsOpened()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var school = game.RunEvent("newcomers-school", hours: 1000);
        var quests = game.Get<IQuestSystem>().GetQuestContainer(school.EventEntity.Id)!;
        // ToList takes a copy, because completing and claiming may change the active quests during
        // the loop.
        foreach (var quest in quests.GetActiveQuests().ToList())
        {
            game.Do(quest.Complete);
            game.Do(() => quests.ClaimDrop(null, quest));
        }

        game.Skip(hours: 24);
        Assert.True(HasDot(game));

        using var later = game.Restart();
        later.Wait(0.1f); // soon the school opens by itself
        Assert.True(HasDot(later));
        later.Send(new StartEventWindowMessage(later.Event("newcomers-school")!, EventWindowTab.Quests));
        Assert.False(HasDot(later));

        // After a crash there was no orderly leave, so the dot stays away only if opening the day
        // was saved at once.
        using var last = later.RestartAfterCrash();
        last.Wait(2);
        Assert.False(HasDot(last));

        static bool HasDot(PlayedGame game) =>
            game.Get<IIndicatorSystem>().Get(IndicatorID.ForGameEventWithQuestDay(game.Entity("newcomers-school"), 1)).IsShown(IndicatorType.DefaultIndicator);
    }

    [Fact]
    public void SevenDaysOfQuestsWinTheOwlWhichIsPaidAfterAnEndWhileAway()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var school = game.RunEvent("newcomers-school", hours: 1000);
        var quests = game.Get<IQuestSystem>().GetQuestContainer(school.EventEntity.Id)!;
        // Seven rounds of five quests make 35. Each round ends with a skip of 24 hours, which
        // brings the next day's quests.
        for (int day = 0; day < 7; day++)
        {
            var today = quests.GetActiveQuests().ToList();
            Assert.Equal(5, today.Count);
            foreach (var quest in today)
            {
                game.Do(quest.Complete);
                game.Do(() => quests.ClaimDrop(null, quest));
            }

            game.Skip(hours: 24);
            game.Settle();
        }

        using var later = game.Restart(away: TimeSpan.FromDays(4));
        later.Settle();

        // Seven days played and four away are 264 hours. By then the school must have ended, paid
        // one owl and taken back the good-marks that were left.
        Assert.Equal((1, 0), (later.Count("wise-owl"), later.Count("good-mark")));
        Assert.Empty(later.Get<IEventsService>().ActiveEvents);
    }
}
