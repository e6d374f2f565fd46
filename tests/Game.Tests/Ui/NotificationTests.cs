/*
 * Checks which events are announced in a banner, when the banner may show, and where its button
 * leads. Many tests hold news back with an open window, change the city meanwhile and then close
 * the window to see what is still told. CountShowings watches for a stretch of game time and also
 * proves that something does not appear, while FollowNotification presses the button once the
 * banner can be tapped. RemoveNotifications clears older news where it could be mistaken for the
 * news under test.
 */
namespace Ostrevia.Game.Tests;

public sealed class NotificationTests
{
    [Fact]
    public void NotificationsWaitForThePlainCityAndComeOneAfterTheOther()
    {
        using var game = PlayedGame.Start();
        var notifications = game.Get<IInGameNotificationsService>();
        bool isFollowed = false;
        // The open window covers the city, so nothing may show during the six seconds below.
        game.Send(new ProfileWindowMessage());
        // This one is first in line, yet "First" has to be seen within three seconds, less than
        // the time one banner takes. It must therefore be passed over.
        notifications.AddNotification(game.Services.New<AchievementNotification>());
        notifications.AddNotification(new NotificationProvider("", "First", null));
        notifications.AddNotification(new NotificationProvider("", "Second", () => isFollowed = true));
        game.Wait(6);
        Assert.False(game.Sees("text_notification_show"));

        game.CloseWindows();
        game.WaitUntil(() => game.Hands.Sees("First"), atMostSeconds: 3);
        double first = game.Stage.Now;
        game.WaitUntil(() => game.Hands.Sees("Second"));
        Assert.InRange(game.Stage.Now - first, 4.5, 5.5);
        game.Settle();
        // The button now belongs to "Second", the only one of the three given an action here.
        game.Press("text_notification_show");
        Assert.True(isFollowed);
    }

    [Fact]
    public void ALessonTakesTheBannerAway()
    {
        using var game = PlayedGame.Start();
        var notifications = game.Get<IInGameNotificationsService>();
        notifications.AddNotification(new NotificationProvider("", "News", null));
        game.WaitUntil(() => game.Hands.Sees("News"));
        // Switching notifications off has to take down a banner that is already up, not only keep
        // new ones away.
        game.Do(() => notifications.SetEnable(false));
        game.Settle();
        Assert.False(game.Hands.Sees("News"));
    }

    [Fact]
    public void ATapJustWhenABannerComesIsMeantForTheCity()
    {
        using var game = PlayedGame.Start();
        game.Get<IInGameNotificationsService>().AddNotification(new NotificationProvider("", "News", null));
        game.WaitUntil(() => game.Hands.Sees("News"));
        var banner = game.View<NotificationView>();
        // The banner can be seen before it can be tapped. A tap meant for what lies beneath is
        // thus not caught by a banner that has only just come.
        Assert.False(game.Hands.CanTap(banner));
        game.Settle();
        Assert.True(game.Hands.CanTap(banner));
    }

    [Fact]
    public void TheBannerStaysUnderThePointerButNotInTheCityEditor()
    {
        using var game = PlayedGame.Start();
        game.Get<IInGameNotificationsService>().AddNotification(new NotificationProvider("", "News", null));
        game.WaitUntil(() => game.Hands.Sees("News"));
        game.Settle();
        game.Hands.MoveTo(game.View<NotificationView>().ScreenBounds.Centre);
        // One banner makes way for the next after about five seconds. Added to the settling
        // before, this wait is long enough that only the pointer can be keeping it.
        game.Wait(5);
        Assert.True(game.Hands.Sees("News"));

        // The pointer has not moved, so the editor must win over it.
        game.Send(new StartCityEditorMoveBuilding(null));
        game.Settle();
        Assert.False(game.Hands.Sees("News"));
    }

    [Fact]
    public void AFinishedQuestIsAnnouncedOnceButKeepsItsGiftAfterARestart()
    {
        using var game = PlayedGame.Start();
        game.Build("diner");
        game.WaitUntil(() => game.Sees("text_notification_quest_complete"), atMostSeconds: 20);

        using var later = game.Restart();
        // Looks several times over a stretch of time, since a repeated announcement might come
        // late.
        for (int second = 0; second < 6; second++)
        {
            Assert.False(later.Sees("text_notification_quest_complete"));
            later.Settle();
        }

        Assert.True(later.Get<IIndicatorSystem>().Get(IndicatorID.QuestBook).IsShown(IndicatorType.GiftIndicator));
    }

    [Fact]
    public void WhatThePlayerDidBeforeARestartIsNoNews()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        // From here on, a quest, points for the event and the tasks of a rank each cause news of
        // their own.
        var school = game.RunEvent("newcomers-school", hours: 100);
        game.Do(game.Get<IQuestSystem>().GetQuestContainer(school.EventEntity.Id)!.GetActiveQuests()[0].Complete);
        game.Give("good-mark", 200);
        game.Give("mastery-star", 2);
        foreach (var task in game.Get<IRoadmapService>().TargetAchievement!.RoadmapTasks) game.Do(task.Complete);
        // All three must have been seen before the restart. Whatever shows up afterwards would be
        // a repetition.
        foreach (string key in (string[])["text_notification_quest_complete", "text_notification_bp_reward_unlocked", "text_notification_new_rank"])
            game.WaitUntil(() => game.Sees(key), atMostSeconds: 30);

        // The collection is completed last and its news is not waited for, so the restart may come
        // while it is still in the queue. It too must not be told later.
        game.Storage<ProfileIdV1>().CollectionsTutorialFinished = true;
        foreach (var item in game.Get<ICollectionsService>().Collections[0].RequireItems) game.Give(item.GameItem, item.Count);

        using var later = game.Restart(TimeSpan.FromMinutes(1));
        // A new item after the restart makes the game look at its goods again, which must not
        // bring up goals reached before.
        later.Give("coins");
        for (int second = 0; second < 12; second++)
        {
            Assert.False(later.Sees("text_notification_show"));
            later.Settle();
        }
    }

    [Fact]
    public void ABuildingThatIsFinishedInItsOwnTimeIsAnnounced()
    {
        using var game = PlayedGame.Start();
        var site = game.Place("flower-stall");
        game.Skip(minutes: 10);
        game.WaitUntil(() => game.Hands.Sees($"Finished: {site.Entity.LocalizeName(game.Get<ILocalizationService>())}."), atMostSeconds: 20);
    }

    [Fact]
    public void ABuildingThatWasSoldMeanwhileIsNotAnnounced()
    {
        using var game = PlayedGame.Start();
        var site = game.Place("flower-stall");
        // The window holds the news back while the building is finished and then sold. Closing it
        // gives the news its chance to appear, and it must not.
        game.Send(new ProfileWindowMessage());
        game.Skip(minutes: 10);
        game.Do(() => game.Get<IMapObjectSystem>().Remove(site));
        game.CloseWindows();
        Assert.Equal(0, CountShowings(game, $"Finished: {site.Entity.LocalizeName(game.Get<ILocalizationService>())}.", seconds: 15));
    }

    [Fact]
    public void AnAircraftIsAnnouncedOnlyWhileItsTripWaitsToBeClaimed()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        Assert.False(IsAnnounced());

        game.StartFlight(aircraft);
        game.Skip(hours: 1);
        Assert.True(IsAnnounced());

        // Clears the queue, reports the end of the trip animation by hand and looks for the
        // banner. The same report is made before any flight and after one, so only the state of
        // the trip can make the difference.
        bool IsAnnounced()
        {
            game.Get<IInGameNotificationsService>().RemoveNotifications(_ => true);
            game.Do(() => game.Get<ITripAnimationDispatcher>().DispatchAnimationFinished(aircraft.KeyObject));
            game.Settle();
            return game.Hands.Sees($"{aircraft.KeyObject.Entity.LocalizeName(game.Get<ILocalizationService>())} is back.");
        }
    }

    [Fact]
    public void ATruckIsAnnouncedAtTheStartOnlyWhenItStandsThereAlready()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.StartTender(game.GiveVehicle("husky-pup"), "tomatoes");
        // The trip ends while the game is closed, so the truck has yet to arrive when the player
        // comes back.
        using var later = game.Restart(TimeSpan.FromHours(1));
        var texts = later.Get<ILocalizationService>();
        string news = texts.LocalizeFormat("text_notification_trip_complete", later.Tender("tomatoes").TenderEntity.LocalizeName(texts));
        later.WaitUntil(() => later.Hands.Sees(news), atMostSeconds: 120);
        // Once the news is seen, the truck must be parked with its contract done within a second.
        // A banner that came well ahead of the truck would fail here.
        later.WaitUntil(() => later.Get<IRedirectHelper>().IsParkedTransportWithCompletedContract(later.Fleet[0]), atMostSeconds: 1);

        using var again = later.Restart();
        // The goods were not collected, so the next start announces them again.
        again.WaitUntil(() => again.Hands.Sees(news), atMostSeconds: 120);
    }

    [Fact]
    public void AFilledFlightOrderIsAnnouncedAndShowLeadsToTheFlights()
    {
        using var game = PlayedGame.Start();
        var destination = game.Get<IFlightService>().GetFlights(game.GiveVehicle("dragonfly"))[0].FlightEntity;
        game.FillOrder(destination);

        FollowNotification(game);
        Assert.IsType<SelectFlightWindow2>(game.TopWindow);
    }

    [Fact]
    public void AFlightOrderThatWasCollectedMeanwhileIsNotAnnounced()
    {
        using var game = PlayedGame.Start();
        var flight = game.Get<IFlightService>().GetFlights(game.GiveVehicle("dragonfly"))[0];
        // Opened first to hold back the news of the filled order until the order has been
        // collected.
        game.Send(new OpenSelectFlightWindowMessage());
        game.FillOrder(flight.FlightEntity);
        game.Do(() => game.Get<IFlightService>().CompleteOrder(flight));
        game.CloseWindows();

        string name = flight.FlightEntity.LocalizeName(game.Get<ILocalizationService>());
        Assert.Equal(0, CountShowings(game, $"The order for {name} is complete.", seconds: 15));
    }

    [Fact]
    public void EqualNotificationsThatWaitAreShownOnce()
    {
        using var game = PlayedGame.Start();
        // Shown one by one at about five seconds each, three banners would fit into the fifteen
        // seconds that are watched.
        for (int copy = 0; copy < 3; copy++) game.Get<IInGameNotificationsService>().AddNotification(new NotificationProvider("", "News", null));
        Assert.Equal(1, CountShowings(game, "News", seconds: 15));
    }

    [Fact]
    public void OfEqualAircraftThatComeHomeAfterTimeAwayOnlyTheFirstIsAnnounced()
    {
        using var game = PlayedGame.Start();
        Transport[] aircraft = [game.GiveVehicle("dragonfly"), game.GiveVehicle("dragonfly")];
        foreach (var each in aircraft) game.StartFlight(each);
        // Both aircraft have the same name and so the same text, which is why one count covers
        // them both.
        string news = $"{aircraft[0].KeyObject.Entity.LocalizeName(game.Get<ILocalizationService>())} is back.";

        using var later = game.Restart(TimeSpan.FromHours(1));
        Assert.Equal(1, CountShowings(later, news, seconds: 150));
        // No vehicle has a contract left, so the trip that was not announced has been brought to
        // its end as well.
        Assert.All(later.Fleet, vehicle => Assert.Null(vehicle.Contract.Value));
    }

    [Fact]
    public void AnOrderThatATruckHasFilledIsAnnouncedAndShowLeadsToIt()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        var truck = game.GiveVehicle("husky-pup");
        game.StartTender(truck, "tomatoes");
        game.Skip(minutes: 3);
        // The contract can only be finished below once the truck is back and parked.
        game.WaitUntil(() => game.Get<IRedirectHelper>().IsParkedTransportWithCompletedContract(truck));
        // Supplies all that the restaurant's order asks for, so that finishing the contract is
        // followed by news of a filled order.
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.CloseWindows();
        // Removes older news, such as that of the truck's return, because FollowNotification
        // presses the button of whichever banner is up.
        game.Get<IInGameNotificationsService>().RemoveNotifications(_ => true);
        game.Do(() => game.Get<IContractService>().FinishContract(truck.Contract.Value!));

        game.WaitUntil(() => game.Sees("text_notification_order_complete"), atMostSeconds: 20);
        FollowNotification(game);
        Assert.NotNull(game.TopWindow);
    }

    [Fact]
    public void ACompleteCollectionIsAnnouncedAndShowLeadsToIt()
    {
        using var game = PlayedGame.Start().AtLevel(10);
        game.Settle();
        // Windows that opened on the way to level 10 would keep the banner from showing.
        game.CloseWindows();
        game.Storage<ProfileIdV1>().CollectionsTutorialFinished = true;
        game.Get<IInGameNotificationsService>().RemoveNotifications(_ => true);
        foreach (var item in game.Get<ICollectionsService>().Collections[0].RequireItems) game.Give(item.GameItem, item.Count);
        game.WaitUntil(() => game.Hands.Sees("Collection complete: First souvenirs."), atMostSeconds: 20);
        FollowNotification(game);
        Assert.IsType<CollectionsWindowModel>(game.Get<IWindowQueueController>().TopWindow?.GetModel());
    }

    /// <summary>
    /// Counts the changes from unseen to seen, not the looks: no, yes, yes, no, yes gives 2. Two
    /// equal banners with no gap between two looks would count as one.
    /// </summary>
    static int CountShowings(PlayedGame game, string text, int seconds)
    {
        int showings = 0;
        bool wasSeen = false;
        // The time is that of the game, and each round moves it on by one Settle, so the last look
        // comes before the end is reached.
        for (double end = game.Stage.Now + seconds; game.Stage.Now < end; game.Settle())
        {
            bool isSeen = game.Hands.Sees(text);
            if (isSeen && !wasSeen) showings++;
            wasSeen = isSeen;
        }

        return showings;
    }

    static void FollowNotification(PlayedGame game)
    {
        game.WaitUntil(() => game.Sees("text_notification_show"), atMostSeconds: 20);
        // A banner that has just come does not take taps yet, so it has to settle before the
        // press. The second wait lets the window it leads to open.
        game.Settle();
        game.Press("text_notification_show");
        game.Settle();
    }
}
