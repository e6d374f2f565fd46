/*
 * Follows timed events from their announcement to their end and checks what they pay, open, offer
 * and show. Most tests start a game at level 8, because the fair does not start in a new game
 * below its level. `RunEvent` hands back a running event, while `Schedule` only enters one, which
 * starts when its conditions allow. Time then moves by `Skip`, `Wait` or a restart, usually past
 * the given hours, and the services, windows and counts are read again. The token count serves as
 * a sign in several tests: a run that ends takes its tokens away.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game.Tests;

public sealed class EventLifeTests
{
    const string Fair = "big-business", Deal = "deal-token";
    /// <summary>
    /// The school is addressed by its number, which serves for the run, its quests and its badge
    /// alike.
    /// </summary>
    const int School = 1684;

    [Fact]
    public void AnEventWaitsForItsLevelAndNeverStartsAfterItsEnd()
    {
        // The level is left as it is in a new game, so the scheduled fair exists but cannot start.
        using var game = PlayedGame.Start();
        game.Give(Deal, 7);
        game.Schedule(Fair, hours: 1);
        Assert.False(game.Event(Fair)!.IsStarted);

        // The entry lasts one hour and two go by, so it is over when level 8 is reached. The seven
        // tokens stay, because an event that never ran has no end that would take them.
        game.Skip(hours: 2);
        game.AtLevel(8).Wait(2);
        Assert.Null(game.Event(Fair));
        Assert.Empty(game.Get<IWidgetService>().Widgets);
        Assert.Equal(7, game.Count(Deal));
    }

    [Fact]
    public void ASecondEntryOfARunningEventWaitsForTheFirstToEnd()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var first = game.RunEvent(Fair, hours: 2);
        game.Give(Deal, 10);
        game.Schedule(Fair, hours: 5);
        Assert.Same(first, game.Event(Fair));
        Assert.Equal(10, game.Count(Deal));

        // The first run lasts two hours and the second entry five. After three hours the first is
        // over and the second still has two left, so it can start. The tokens of the first must be
        // gone by then, and its camp must not stand beside a second one.
        game.Skip(hours: 3);
        game.Settle();
        Assert.NotSame(first, game.Event(Fair));
        Assert.True(game.Event(Fair)!.IsRunning);
        Assert.Equal(0, game.Count(Deal));
        Assert.Single(game.Buildings(BIG_BUSINESS_FESTIVAL_CAMP_ID));
    }

    [Fact]
    public void ARunThatEndedWeeksAgoPaysBeforeTheNextOneStarts()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var old = game.RunEvent(Fair, hours: 2);
        game.Give(Deal, 100);
        int banknotes = game.Count("banknotes");

        // The run of two hours is long over after this absence, so its end has to be settled at
        // the start. The 100 tokens given before are what it pays for.
        using var later = game.Restart(away: TimeSpan.FromDays(1000) + TimeSpan.FromHours(1));
        later.Settle();
        Assert.True(later.Count("banknotes") > banknotes);
        Assert.Equal(0, later.Count(Deal));
        Assert.True(later.Event(Fair) is { IsRunning: true } next && next.StartTime > old.FinishTime);
        // Both runs share one entity id and therefore one lookup of the pass. The pass of the new
        // run must begin uncollected although the old one has just paid.
        Assert.False(later.Get<IBattlePassService>().GetBattlePass(old.Entity.Id)!.IsRewardsCollected(1));
    }

    [Fact]
    public void TheFairAnnouncesItselfOnceBeforeAnyGiftAndLeadsIntoItsWindow()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.CloseWindows();
        // Another window is opened first, so the announcement has to wait its turn. It may come up
        // only after that window is closed, and it must come ahead of the gift week scheduled
        // before it.
        game.Send(new ChestHudWindowMessage());
        game.Schedule("gift-week");
        game.RunEvent(Fair, announcesItself: true);
        game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
        game.WaitUntil(() => game.TopWindow is EventStartWindow, 20);
        game.Settle();
        List<EventWindowTab> opened = [];
        // The listener is added once the announcement stands, so the list holds only what the
        // press of the button sends.
        game.Get<IMessageService>().AddListener<EventWindowMessage>(message => opened.Add(message.Tab));
        game.Press("btn_proceed");
        Assert.Equal([EventWindowTab.Quests], opened);

        using var later = game.Restart();
        later.Wait(10);
        Assert.IsNotType<EventStartWindow>(later.TopWindow);
    }

    [Theory]
    [InlineData("recycling-festival", EventWindowTab.Quests)]
    [InlineData("big-business", EventWindowTab.Quests)]
    [InlineData("newcomers-school", EventWindowTab.Quests)]
    [InlineData("science-festival", EventWindowTab.About)]
    [InlineData("flight-race", EventWindowTab.About)]
    public void ACardOpensItsEventAtTheSameTabAlsoWhileARewardWaits(string name, EventWindowTab tab)
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var run = game.RunEvent(name);
        var pass = game.Get<IBattlePassService>().GetBattlePass(run.Entity.Id)!;
        // Exactly the price of the first reward group is given, so one reward waits to be
        // collected. The card must still open the tab named in the data.
        game.Give(pass.TokenEntity.Id, pass.RewardGroups[0].Price);
        game.CloseWindows();
        game.Do(game.Get<IWidgetService>().Widgets.Single(card => card.Name == run.Entity.NameKey()).OnButtonClick);
        Assert.Equal(tab, ((TabbedEventWindowModel)game.Get<IWindowQueueController>().TopWindow!.GetModel()!).SelectedTab.Value);
    }

    [Fact]
    public void AnAnnouncementGoesWithItsEvent()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.CloseWindows();
        game.Send(new EventStartWindowMessage(game.RunEvent(Fair, hours: 1)));
        game.Settle();
        Assert.IsType<EventStartWindow>(game.TopWindow);
        game.Skip(hours: 2);
        game.Settle();
        Assert.IsNotType<EventStartWindow>(game.TopWindow);
    }

    [Fact]
    public void TheCloseMessageClosesOnlyTheWindowOfAnEvent()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.RunEvent("science-festival");
        game.CloseWindows();
        // Tapping the camp opens the laboratory, and the chest window then lies on top of it. The
        // close message must spare the chest window, and must work once the laboratory is on top
        // again.
        game.Tap(SCIENCE_FESTIVAL_CAMP_ID);
        game.Settle();
        game.Send(new ChestHudWindowMessage());
        game.Send(new EventWindowMessageClose());
        Assert.IsType<ChestHudWindow>(game.TopWindow);

        game.Do(() => game.Get<IWindowQueueController>().CloseTopWindow());
        game.Settle();
        Assert.IsType<LabEventWindow>(game.TopWindow);
        game.Send(new EventWindowMessageClose());
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void NothingOpensForAnEventThatHasFinished()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        // The finished run is kept here and put into both messages below, as a late sender would
        // do.
        var fair = game.RunEvent(Fair, hours: 1);
        game.Skip(hours: 2);
        game.Settle();
        game.CloseWindows();
        game.Send(new EventStartWindowMessage(fair));
        game.Send(new EventWindowMessage(fair, EventWindowTab.Quests));
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void TheBadgeFollowsQuestsAndPassAndGoesWithTheEvent()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var fair = game.RunEvent(Fair, hours: 1);
        var badge = game.Get<IIndicatorSystem>().Get(IndicatorID.ForGameEvent(fair.Entity));
        Assert.True(badge.IsShown(IndicatorType.DefaultIndicator));
        // Having seen the quests takes the default badge away. The gift badge is separate and
        // depends on quests and pass.
        game.Do(() => game.Get<IGameEventAcknowledged>().RaiseEventWindowOpenedWithQuests(fair));
        Assert.False(badge.IsShown(IndicatorType.DefaultIndicator));

        // The last quest of the story has no next one that would take its badge away.
        var story = game.Get<IQuestSystem>().GetQuestChain(fair.Entity)!;
        var pass = game.Get<IBattlePassService>().GetBattlePass(fair.Entity.Id)!;
        // Each round completes the active quest, which must light the gift badge, and then claims
        // it so that the next one can become active. The loop ends when the chain has none left.
        while (story.GetActiveQuest() is { } quest)
        {
            game.Do(quest.Complete);
            Assert.True(badge.IsShown(IndicatorType.GiftIndicator));
            game.Do(() => story.ClaimDrop(null));
        }

        // The pass can light the same badge, so its rewards are collected before the badge is
        // expected to be dark. The 500 tokens then light it again through the pass alone.
        game.Do(pass.CollectRewards);
        Assert.False(badge.IsShown(IndicatorType.GiftIndicator));
        game.Give(Deal, 500);
        Assert.True(badge.IsShown(IndicatorType.GiftIndicator));

        game.Skip(hours: 2);
        game.Settle();
        Assert.False(badge.Active);
        Assert.False(game.Get<IIndicatorSystem>().Get(IndicatorID.HudEventPanel).Active);
    }

    [Fact]
    public void ShowMeLeadsToTheCollectionOfTheRunningFair()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.RunEvent(Fair);
        game.CloseWindows();
        game.Do(() => game.Get<IRedirectSystem>().ShowCollection(game.Entity("the-corner-office")));
        game.Settle();
        Assert.IsType<EventWindow2>(game.TopWindow);
    }

    [Fact]
    public void TheTripOfAnEventIsOfferedOnlyWhileItRuns()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.RunEvent("recycling-festival", hours: 1);
        game.Settle();
        Assert.True(IsOffered());
        game.Skip(hours: 2);
        game.Settle();
        Assert.False(IsOffered());

        // The tenders are read again on each call, so one function serves for the time during the
        // event and after it.
        bool IsOffered() => game.Get<ITruckTenderService>().Tenders.Any(tender => tender.TenderEntity == game.Entity("fetch-plastic"));
    }

    [Fact]
    public void TheFestivalHamperIsSoldOnlyDuringAFestival()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        Assert.False(IsSold());
        game.RunEvent(Fair, hours: 1);
        Assert.True(IsSold());
        game.Skip(hours: 2);
        game.Settle();
        Assert.False(IsSold());

        // The shop is searched on each call. The first call comes before any event, the second
        // during the fair and the third after it.
        bool IsSold() =>
            game.Get<IShopService>().GetShop(MAIN_STORE_ID)!.Pages
                .SelectMany(page => page.Items)
                .Any(item => item.GoodsGameItem == game.Entity("festival-hamper"));
    }

    [Fact]
    public void AFestivalThatEndsDuringAVisitLeavesNothingInTheFriendsCity()
    {
        using var game = PlayedGame.Start().WithFriends(8);
        // A tenth of an hour is six minutes, so the skip of ten minutes ends the fair while the
        // friend's city is shown.
        game.RunEvent(Fair, hours: 0.1f);
        game.Visit(2001);
        game.Skip(minutes: 10);
        game.Settle();
        Assert.Null(game.Event(Fair));
        // One transform is kept over the way home. The end of the fair must not switch the
        // player's own square on during the visit, but it has to be on afterwards.
        var square = game.Building(DEFAULT_FESTIVAL_CAMP_ID).MapObject!.Transform;
        Assert.False(square.IsOn);

        game.CloseWindows();
        game.GoHome();
        Assert.True(square.IsOn);
    }

    [Fact]
    public void EachSchoolDayOpensOnTimeAndWearsItsOwnBadge()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        // 720 hours, long enough for the loop to reach the last day while the event still runs.
        var school = game.RunEvent(School, hours: 24 * 30);
        var days = school.GetComponent<QuestDaysComponent>()!;
        var quests = game.Get<IQuestSystem>().GetQuestContainer(School)!;
        // Days count from zero, so with five items the last day would be 4.
        int lastDay = school.Entity.Get<QuestDaysMetaBeh>()!.Items.Count - 1;
        while (days.CurrentDay < lastDay)
        {
            int today = days.CurrentDay;
            // Claiming takes quests out of the active ones, so the loop runs over a copy.
            foreach (var quest in quests.GetActiveQuests().ToList())
            {
                game.Do(quest.Complete);
                Assert.True(HasGift(game, today));
                game.Do(() => quests.ClaimDrop(null, quest));
            }

            Assert.False(HasGift(game, today));
            Assert.Empty(quests.GetActiveQuests());
            // Stops five seconds before the border, where the day must not have changed yet, and
            // the wait of six then crosses it. With 3600 seconds left, 3595 are skipped.
            game.Skip(seconds: days.TimeToBorder - 5);
            Assert.Equal(today, days.CurrentDay);
            game.Wait(6);
            Assert.Equal(today + 1, days.CurrentDay);
        }

        // This quest is completed but not claimed, so the restarted game has to show its badge
        // from what was saved. Day 0 was claimed in full and must show none.
        game.Do(quests.GetActiveQuests()[0].Complete);
        using var later = game.Restart();
        later.Settle();
        Assert.True(HasGift(later, lastDay));
        Assert.False(HasGift(later, 0));

        static bool HasGift(PlayedGame game, int day) =>
            game.Get<IIndicatorSystem>().Get(IndicatorID.ForGameEventWithQuestDay(game.Entity(School), day)).IsShown(IndicatorType.GiftIndicator);
    }
}
