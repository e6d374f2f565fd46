/*
 * Tests what the player earns while away and how the welcome window pays it out. Start begins a
 * game that earns while away, then Leave or a restart passes the time, and the window offers a
 * card for citizens and one for coins. A card can be bought, raised by a video or simply taken
 * when the window closes. CountPayments must be called before the payment, as it listens from then
 * on, and GetNightCoins gives the plain sum to compare with.
 */
namespace Ostrevia.Game.Tests;

public sealed class OfflineEarningsTests
{
    static readonly TimeSpan Night = TimeSpan.FromHours(9);

    [Theory]
    [InlineData("minimised")]
    [InlineData("closed")]
    [InlineData("crashed")]
    public void ANightAwayIsPaidOnceAlsoAfterACrash(string how)
    {
        using var evening = Start();
        if (how == "minimised") evening.Leave(Night);
        // When the game was only minimised, both variables hold the same game. The other two cases
        // start a new one from what was saved.
        using var game = how == "minimised" ? evening : how == "closed" ? evening.Restart(Night) : evening.RestartAfterCrash(Night);
        game.Settle();
        game.View<WelcomeBackWindow>();

        var paid = CountPayments(game);
        game.Press("btn_ok");
        game.Settle();
        Assert.Equal(GetNightCoins(game), paid[GameConst.SOFT_ID]);
        Assert.True(paid[GameConst.PASSENGERS_ID] > 0);

        // One minute is too short for a new offer, so an offer here or after the crash would be
        // the night that has been paid already.
        game.Leave(TimeSpan.FromMinutes(1));
        Assert.False(IsOffered(game));
        using var later = game.RestartAfterCrash();
        Assert.False(IsOffered(later));
    }

    [Fact]
    public void EarningsThatWereNotTakenComeBackAfterACrash()
    {
        using var game = Start();
        game.Leave(Night);
        using var later = game.RestartAfterCrash();
        var paid = CountPayments(later);
        // Closing the window without buying anything takes the plain earnings.
        later.CloseWindows();
        Assert.Equal(GetNightCoins(later), paid[GameConst.SOFT_ID]);
    }

    [Fact]
    public void WeeksInAMinimisedWindowThatIsThenClosedArePaid()
    {
        using var game = Start();
        // The device is minimised by hand and not with Leave, so the player does not come back
        // before the game is closed.
        game.Stage.Device.Minimised = true;
        game.Wait(1);
        game.Skip(hours: 40 * 24);
        using var later = game.Restart();
        Assert.True(IsOffered(later));
    }

    [Fact]
    public void ShortAbsencesDoNotAddUpAndATutorialPutsTheWindowOff()
    {
        using var game = Start();
        game.Leave(TimeSpan.FromSeconds(290));
        game.Settle();
        // Together the two absences last 580 seconds, but each is judged by itself and is too
        // short.
        game.Leave(TimeSpan.FromSeconds(290));
        Assert.False(IsOffered(game));

        game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        game.Leave(Night);
        Assert.False(IsOffered(game));
        game.Get<GameState>().CurrentTutorial = null;
        // Five seconds alone would earn nothing, so this offer is the night that was put off
        // during the tutorial.
        game.Leave(TimeSpan.FromSeconds(5));
        Assert.True(IsOffered(game));
    }

    [Fact]
    public void ABoughtCardPaysDoubleAndLeavesTheOtherCard()
    {
        using var game = Start();
        game.Give("banknotes", 10);
        game.Leave(Night);
        game.Settle();
        var paid = CountPayments(game);
        var cards = game.View<WelcomeBackWindow>().Cards.Cards;
        game.Do(cards[0].BuyButton.Press);
        Assert.Equal(-10, paid[GameConst.HARD_ID]);
        // Only the citizens' card was bought, so the coins must stay unpaid until the window
        // closes.
        Assert.DoesNotContain(GameConst.SOFT_ID, paid);
        Assert.Single(game.View<WelcomeBackWindow>().Cards.Cards);

        game.CloseWindows();
        Assert.Equal(GetNightCoins(game), paid[GameConst.SOFT_ID]);
    }

    [Fact]
    public void TheWindowGrowsWhenASecondCardJoinsIt()
    {
        using var game = Start();
        // With no room for more citizens, there is nothing to offer on their card, and the coins
        // are alone in the window.
        game.Hold("citizens", 10_000);
        game.Leave(Night);
        game.Settle();
        var window = game.View<WelcomeBackWindow>();
        Assert.Single(window.Cards.Cards);

        game.Hold("citizens", 0);
        game.Leave(Night);
        game.Settle();
        // The same window object is looked at, so the second card must have joined the window that
        // was already open.
        Assert.Equal(2, window.Cards.Cards.Count);
        // The close button sits at the window's edge, so a window that had kept its old width
        // would let the card stick out past it.
        Assert.True(window.Cards.Cards[1].ScreenBounds.Max.X < window.CloseButton.ScreenBounds.Max.X);
    }

    [Fact]
    public void AVideoThatEndsAfterTheWindowHasClosedPaysItsBonusAlone()
    {
        var videos = new LateVideos();
        using var game = Start(services => services.Substitute<IADSButtonProvider>(videos));
        game.Leave(Night);
        game.Settle();
        var paid = CountPayments(game);

        game.Do(game.View<WelcomeBackWindow>().Cards.Cards[1].AdButton.Button.Press);
        // Closing pays the plain coins while the video still runs. Its end may then add only the
        // half, which makes one and a half times the coins and not two and a half.
        game.CloseWindows();
        game.Do(videos.End!);
        Assert.Equal(Shares.Add(GetNightCoins(game), 0.5f), paid[GameConst.SOFT_ID]);
    }

    [Fact]
    public void AVideoDuringWhichThePlayerIsAwayAgainPaysForAllOfTheTime()
    {
        var videos = new LateVideos();
        using var game = Start(services => services.Substitute<IADSButtonProvider>(videos));
        game.Leave(TimeSpan.FromMinutes(20));
        game.Settle();
        var paid = CountPayments(game);

        game.Do(game.View<WelcomeBackWindow>().Cards.Cards[1].AdButton.Button.Press);
        game.Leave(Night);
        game.Settle();
        game.Do(videos.End!);
        // The bonus is reckoned on the whole night and not on the 20 minutes that were offered
        // when the video began.
        Assert.Equal(Shares.Add(GetNightCoins(game), 0.5f), paid[GameConst.SOFT_ID]);
    }

    [Fact]
    public void SchoolsEarnSpecialistsWhoAreDoubledWithTheCitizensUnlessThereIsNoRoom()
    {
        using var game = StartWithSchools();
        // The medics are full before the night, so their school must not pay any.
        game.Give("medics", 10_000);
        game.Give("banknotes", 10);
        game.Leave(Night);
        game.Settle();
        var paid = CountPayments(game);
        game.Do(game.View<WelcomeBackWindow>().Cards.Cards[0].BuyButton.Press);

        // The half hour brings one in 30 seconds and one in 45 seconds, and that is divided by 8.6.
        Assert.Equal(2 * 7, paid[game.Entity("tourists").Id]);
        Assert.Equal(2 * 5, paid[game.Entity("engineers").Id]);
        Assert.DoesNotContain(game.Entity("medics").Id, paid);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABoostCountsForTheTimeThatItHasRunAlsoWhenTheOtherCardIsBoughtFirst(bool isClosed)
    {
        using var game = StartWithSchools();
        // Must be read before the boost starts, as the coins of a visit are asked from the running
        // game. The expected sum is this value times 1.125.
        int plain = GetNightCoins(game);
        game.Give("banknotes", 10);
        game.StartBoost("city-boost");
        if (!isClosed) game.Leave(Night);
        using var later = isClosed ? game.Restart(Night) : game;
        var paid = CountPayments(later);
        later.Settle();
        later.Do(later.View<WelcomeBackWindow>().Cards.Cards[0].BuyButton.Press);
        // The coins are paid only now, after the purchase of the other card, which must not make
        // the boost's share be forgotten.
        later.CloseWindows();

        // The boost gives a quarter more, for one of two hours.
        Assert.Equal(plain * (1 + 0.25 / 2), paid[GameConst.SOFT_ID], tolerance: 1.0);
    }

    static PlayedGame Start(Action<ServicesSystem>? prepare = null) => PlayedGame.Start(new() { EarnsWhileAway = true, Prepare = prepare });

    static PlayedGame StartWithSchools()
    {
        var game = Start();
        foreach (string school in (string[])["travel-school", "engineering-college", "medical-school"]) game.Build(school);
        return game;
    }

    /// <summary>Counts the coins of two hours away from a new city. Its only shop is the diner, which has a neighbour's bonus.</summary>
    static int GetNightCoins(PlayedGame game)
    {
        // Nine hours away still pay for only two, 7200 seconds. They are divided by the diner's
        // interval, multiplied by the coins of a visit and cut to a quarter, rounded up. With 10
        // coins every 60 seconds that would be 120 visits, 1200 coins and 300 paid.
        var diner = game.Building(GameConst.DINER_ENTITY_ID);
        return (int)Math.Ceiling(game.Get<ITaxCollectorSystem>().GetCoinsOfVisit(diner) * 7200.0 / diner.Entity.GetInterval() / 4);
    }

    /// <summary>
    /// Asks the window queue and not the screen, so an offer that is queued but not yet shown
    /// counts too.
    /// </summary>
    static bool IsOffered(PlayedGame game) => game.Get<IWindowQueueController>().GetWindowModel<WelcomeBackWindowModel>() is not null;

    /// <summary>Counts what the time away has paid, apart from what buses and collector cars bring meanwhile.</summary>
    static Dictionary<int, int> CountPayments(PlayedGame game)
    {
        // Sums are kept by item id, and what is spent counts as negative. An item that was never
        // paid has no entry, which is what the DoesNotContain checks rely on. The handler goes on
        // filling the returned dictionary.
        Dictionary<int, int> paid = [];
        game.Get<IInventoryEventsDispatcher>().OnItemChanged += (item, count, context) =>
        {
            if (context is OfflineGenerationContext or WatchADContext) paid[item.Id] = paid.GetValueOrDefault(item.Id) + count;
        };
        return paid;
    }

    /// <summary>
    /// Stands in for the video provider and leaves the end of a video to the test.
    /// </summary>
    sealed class LateVideos : IADSButtonProvider
    {
        public Action? End { get; private set; }

        public ADSButtonState GetState(AdvPlace place) => ADSButtonState.Available;
        public long GetCooldownTime(AdvPlace place) => 0;
        public long GetLimitOverTime() => 0;
        /// <summary>
        /// Only keeps the success callback, so nothing is paid until the test calls End. The
        /// callback for a failure is not used.
        /// </summary>
        public void TryShowVideo(VideoRequest content, Action? onSuccess, Action? onFail) => End = onSuccess;
    }
}
