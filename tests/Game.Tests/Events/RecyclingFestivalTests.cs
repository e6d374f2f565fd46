/*
 * Plays the recycling festival from the truck that fetches waste to the pass that rewards toys,
 * then its end and its tutorial. Waste is recycled into granules, granules feed the toy factory,
 * and toys climb the pass; the tests either work this chain by hand or put goods in and let time
 * pass. The end is reached both in an open game and across a restart, since both must settle the
 * same goods. The lesson tests share StartLesson and AssertLessonPassed, while Work and Press
 * drive the factory windows.
 */
using static Ostrevia.Playing.RecyclingCamp;

namespace Ostrevia.Game.Tests;

public sealed class RecyclingFestivalTests
{
    [Fact]
    public void WasteFromATruckBecomesToysThatClimbThePass()
    {
        using var game = PlayedGame.Start();
        game.RunRecyclingDays();
        var truck = game.GiveVehicle(TruckErrand.TRUCK_ID);
        game.StartTender(truck, Waste);
        game.Skip(minutes: 4);
        // The pattern is false both when the truck is on no parking place and while its place is
        // only booked, so the wait ends once it has really parked.
        game.WaitUntil(() => game.Get<IParkingSystem>().FindParkingWithTransport(truck.KeyObject) is { Booking: false }, atMostSeconds: 120);
        game.CloseWindows();
        game.Send(new OpenTruckContractWindowOnTransportMessage(truck.KeyObject));
        game.Settle();
        game.Hands.Tap(game.View<GarageWindow3_0>().ContractCard.CompleteButton);
        game.CloseWindows();
        Assert.Equal(20, game.Count(Waste));

        // Each step needs the one before: 20 waste are recycled for 21 minutes, the claim fills
        // the toy factory, and four hours later 60 toys can be claimed.
        Work(game, "recycling-plant", "btn_recycle");
        game.Skip(minutes: 21);
        Work(game, "recycling-plant", "btn_claim");
        Work(game, "toy-factory", "text_max");
        game.Skip(hours: 4);
        Work(game, "toy-factory", "btn_claim");
        Assert.Equal(60, game.Count(Toys));

        int coins = game.Count(EcoCoins);
        game.Tap("recycling-camp");
        Press(game, "text_event_tab_rewards");
        game.Settle();
        game.Hands.Tap(game.View<PlasticEventWindow>().BattlePassTab.Rows.Cards.First().GetButton);
        Assert.Equal(coins + 20, game.Count(EcoCoins));
    }

    [Fact]
    public void EcoCoinsAreSoldOnlyDuringTheFestivalAndBuildAFactory()
    {
        using var game = PlayedGame.Start();
        // A function rather than a list, so that the page is looked up again before, during and
        // after the festival. The page itself must exist even while it has no cards.
        var packs = () => game.Get<IBankCardService>().GetPages().FindPage(game.Entity("bank-event"))!.Cards;
        Assert.Empty(packs());

        game.RunRecyclingDays(hours: 2);
        game.Give("banknotes", 8);
        game.Do(() => game.Get<IBankService>().Buy(game.Entity("few-eco-coins-product")));
        game.CloseWindows();
        game.Tap("toy-factory-plot");
        game.Settle();
        // Taps the price as it is written on the window. A balance of zero afterwards shows that
        // the plot was paid for with the coins just bought.
        game.Hands.Tap("40");
        game.Settle();
        Assert.Equal(2, game.Buildings("toy-factory").Count);
        Assert.Equal(0, game.Count(EcoCoins));

        game.Skip(hours: 3);
        Assert.Empty(packs());
    }

    /// <summary>
    /// Five hours pass in both cases, one more than the festival lasts. When isClosed is false they
    /// pass in the running game and the restart adds none; when it is true they pass while the game
    /// is closed.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ToysThatAreStillInTheFactoryAtTheEndCountForThePass(bool isClosed)
    {
        using var game = PlayedGame.Start();
        game.RunRecyclingDays(hours: 4);
        // The whale-fountain is expected from these 5390 toys together with what AddFuel(1) leaves
        // working in the factory. The plant is started too, so goods are in progress in both
        // buildings when the end comes.
        game.Give(Toys, 5390);
        game.Give(Granules, 3);
        game.Give(Waste, 20);
        game.Do(() => game.ToyFactory().AddFuel(1));
        game.Do(() => game.RecyclingPlant().StartContract(game.RecyclingPlant().Slots[0]));
        if (!isClosed) game.Skip(hours: 5);

        using var later = game.Restart(TimeSpan.FromHours(isClosed ? 5 : 0));
        later.Settle();
        Assert.Equal(1, later.Count("whale-fountain"));
        // The end takes away leftover goods and the factory, whichever way it was reached, and
        // leaves one festival-square.
        Assert.All([Toys, Granules, Waste, EcoCoins], item => Assert.Equal(0, later.Count(item)));
        Assert.Empty(later.Buildings("toy-factory"));
        Assert.Single(later.Buildings("festival-square"));
    }

    [Theory]
    [InlineData("toy-factory")]
    [InlineData("recycling-plant")]
    public void TheWindowOfAFactoryClosesWhenTheFestivalTakesTheFactoryAway(string factory)
    {
        using var game = PlayedGame.Start();
        var festival = game.RunRecyclingDays(hours: 1);
        game.Tap(factory);
        game.Settle();
        Assert.IsAssignableFrom<RecyclingWindow>(game.TopWindow);

        // Time runs on with the window open instead of being skipped. 3700 seconds leave 100 to
        // spare over the festival's hour.
        game.WaitUntil(() => festival.IsFinished, atMostSeconds: 3700);
        Assert.Null(game.Get<IWindowQueueController>().GetWindowViewData<RecyclingWindow>());
    }

    /// <summary>The timetable that ends the events may come before or after the next tick of the contracts.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.7f)]
    public void AfterALongSleepTheFactoryHasWorkedAndEachEndedEventShowsItsRewards(float secondsBeforeSleep)
    {
        using var game = PlayedGame.Start();
        var festival = game.RunRecyclingDays(hours: 8);
        var race = game.RunEvent("flight-race", hours: 5);
        game.Give(Toys, 5370);
        // The race gets some of its own pass currency, so that it too has a reward to show when it
        // ends.
        game.Give(race.EventEntity.Get<BattlePassPageMetaBeh>()!.CurrencyItem.Id, 100);
        game.Give(Granules, 6);
        game.Do(() => game.ToyFactory().AddFuel());
        game.Wait(secondsBeforeSleep);
        // 260 hours go past the ends of both events, at 5 and 8 hours, in a single jump. The
        // factory's work must still be counted before the festival settles its pass.
        game.Skip(hours: 260);
        game.WaitUntil(() => festival.IsFinished && race.IsFinished, atMostSeconds: 5);

        var queue = game.Get<IWindowQueueController>();
        // The reward items are compared by their shown name, so the name of the eco coins has to
        // be localized the same way.
        string ecoCoins = game.Entity(EcoCoins).LocalizeName(game.Get<ILocalizationService>());
        int shown = 0;
        // Closing a window lets the next in the queue come up, so the loop settles before its
        // first look and after each closing, and ends when nothing is on top. Other windows are
        // closed too but not counted.
        for (game.Settle(); queue.TopWindow?.GetModel() is { } window; game.Settle())
        {
            if (window is BattlePassRewardWindowModel rewards)
            {
                shown++;
                Assert.DoesNotContain(rewards.RegularRewardCollection.CollectionElements, item => item.Name.Value == ecoCoins);
            }

            game.Do(window.Close);
        }

        // One window for the festival and one for the race; a lost or repeated one would change
        // the count.
        Assert.Equal(2, shown);
        Assert.Equal(1, game.Count("whale-fountain"));
    }

    [Fact]
    public void EveryTaskShowsAWayAndAFlightPromisesToys()
    {
        using var game = PlayedGame.Start();
        var festival = game.RunRecyclingDays().EventEntity;
        game.GiveVehicle(TruckErrand.TRUCK_ID);
        game.Build(119);
        var aircraft = game.GiveVehicle(FirstTutorialV7.AIRCRAFT_ID);

        var redirect = game.Services.New<QuestRedirect>();
        Assert.All(festival.Get<QuestListMetaBeh>()!.Items, task => Assert.NotNull(redirect.Find(task.Item.Get<Quest>()!)));
        Assert.Single(game.Get<IRedirectSystem>().FindSources(game.Entity(Granules)));

        // The flight is started first because the promised items are read from its CurrentOrder.
        game.StartFlight(aircraft, "clover-field");
        var promised = game.Get<IDropProviderService>().GetPreviewDropItems(game.Flight("clover-field").CurrentOrder!.OrderEntity);
        Assert.Contains(promised, item => item.GameItem == game.Entity(Toys));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheLessonStartsBothFactoriesAndEndsAtThePass(bool hasIdleTruck)
    {
        using var game = StartLesson(hasIdleTruck);
        Assert.Equal(TutorialType.PlasticEvent, game.Get<GameState>().CurrentTutorial);
        bool hasSeenTrips = false;
        // The hint about trips may be gone when the lesson ends, so it is looked for along the way
        // and |= keeps a sighting once made. It should appear only if a truck is idle.
        new Pupil(game).FollowUntil(null, () => hasSeenTrips |= game.Sees("text_plastic_event_tutorial_open_trips"));

        Assert.Equal(hasIdleTruck, hasSeenTrips);
        AssertLessonPassed(game);
    }

    [Fact]
    public void AClickOnWhatTheGuideSaysGoesOn()
    {
        using var game = StartLesson(hasIdleTruck: false);
        game.WaitUntil(() => game.Sees("text_plastic_event_tutorial_start"), atMostSeconds: 5);
        game.Settle();
        // Taps the paper of the dialog instead of a button, and the guide's next text must follow.
        game.Hands.Tap(game.View<DialogView>().Paper);
        game.WaitUntil(() => game.Sees("text_plastic_event_tutorial_show_recycling"), atMostSeconds: 5);
    }

    [Fact]
    public void ALessonThatWasLeftBeginsAgainAndGivesItsGoodsOnce()
    {
        using var game = StartLesson(hasIdleTruck: false);
        // Leaves the lesson in the middle. After the restart it is played to its end, and the
        // check that no waste or granules remain would reveal goods given a second time.
        new Pupil(game).FollowUntil("v1_1_5_event_tutorial_show_factory");

        using var later = game.Restart();
        later.WaitUntil(() => later.Get<GameState>().TutorialIsActive, atMostSeconds: 10);
        new Pupil(later).FollowUntil(null);
        AssertLessonPassed(later);
    }

    [Fact]
    public void ALessonThatWaitsUntilTheFestivalIsOverIsKeptForTheNext()
    {
        using var game = Lessons.Start(7, flags => flags.PlasticEventTutorialFinished = false);
        // The bank window is open before the festival starts, so the lesson becomes the current
        // one but has to wait. When the festival ends it must be dropped without being marked as
        // finished.
        game.Get<IMessageService>().SendMessage(new OpenBankWindowMessage(BankPageType.Event));
        game.Settle();
        var festival = game.RunEvent("recycling-festival", hours: 1);
        Assert.Equal(TutorialType.PlasticEvent, game.Get<GameState>().CurrentTutorial);

        game.Skip(hours: 2);
        game.WaitUntil(() => festival.IsFinished, atMostSeconds: 10);
        Assert.False(game.Get<GameState>().TutorialIsActive);
        Assert.False(game.Flags().PlasticEventTutorialFinished);
    }

    /// <summary>
    /// The truck is given before the festival starts, because the lesson begins with the festival
    /// and takes another way when a truck is idle. The caller owns the returned game and must
    /// dispose it.
    /// </summary>
    static PlayedGame StartLesson(bool hasIdleTruck)
    {
        var game = Lessons.Start(7, flags => flags.PlasticEventTutorialFinished = false);
        if (hasIdleTruck) game.GiveVehicle(TruckErrand.TRUCK_ID);
        game.RunRecyclingDays();
        return game;
    }

    /// <summary>
    /// Expects the pass to be open on screen, so call it right after the lesson, before closing
    /// windows. The sum is zero only if both goods are used up.
    /// </summary>
    static void AssertLessonPassed(PlayedGame game)
    {
        game.Settle();
        Assert.True(game.Flags().PlasticEventTutorialFinished);
        Assert.True(game.View<PlasticEventWindow>().BattlePassTab.IsOn);
        Assert.True(game.RecyclingPlant().Slots[0].Contract.IsRunning());
        Assert.True(game.ToyFactory().Contract.IsRunning());
        Assert.Equal(0, game.Count(Waste) + game.Count(Granules));
    }

    /// <summary>
    /// Closes the windows at the end so that the next call can tap a building in the city again.
    /// </summary>
    static void Work(PlayedGame game, string factory, string buttonKey)
    {
        game.Tap(factory);
        Press(game, buttonKey);
        game.CloseWindows();
    }

    /// <summary>
    /// Settles first, since the button can be pressed only once its window has opened.
    /// </summary>
    static void Press(PlayedGame game, string key)
    {
        game.Settle();
        game.Press(key);
    }
}
