/*
 * Tests when the ad service plays the ads given to it, in what order and how often. Fake ads write
 * their ids to one shared list, and Played lets three minutes pass, then returns and empties that
 * list. Each result therefore covers just the time since the previous call, which makes the order
 * of the calls part of every test.
 */
namespace Ostrevia.Game.Tests;

public sealed class InGameAdTests : IDisposable
{
    // The player is past the levels at which an idle player gets an arrow, because no ad plays beside one.
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(6);
    readonly List<int> _played = [];

    IInGameAdService Ads => _game.Get<IInGameAdService>();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Lower numbers go first, so priorities 1, 5 and 9 play and 12 is left over. Twenty seconds
    /// away continue the session, while forty begin a new one: ad 3 returns and ad 4 gets its turn.
    /// After a day the daily ad 2 is back, but 1 and 4 were for once.
    /// </summary>
    [Fact]
    public void ThreeAdsPlayInEachSessionByPriorityAndNoneOverAWindow()
    {
        _game.Send(new OpenSettingsWindowMessage());
        Add(1, priority: 5);
        Add(2, priority: 1, DisplayFrequencyTypes.EveryDay);
        Add(3, priority: 9, DisplayFrequencyTypes.EverySession);
        Add(4, priority: 12);
        Assert.Empty(Played());

        _game.CloseWindows();
        Assert.Equal([2, 1, 3], Played());
        _game.Leave(TimeSpan.FromSeconds(20));
        Assert.Empty(Played());
        _game.Leave(TimeSpan.FromSeconds(40));
        Assert.Equal([3, 4], Played());
        _game.Leave(TimeSpan.FromDays(1));
        Assert.Equal([2, 3], Played());
    }

    [Fact]
    public void WhoBuysALotInTheBankSeesNoFurtherAdInThisSession()
    {
        _game.Schedule("hangar-sale");
        // The offer's own popup is awaited and closed first, so that it cannot come up in the
        // middle of the purchase.
        _game.WaitUntil(() => _game.TopWindow is OfferPopupV2Window, atMostSeconds: 15);
        _game.CloseWindows();
        _game.Give("banknotes", 50);
        int beams = _game.Count("beams");
        _game.Do(_game.Offer("hangar-sale")!.GetComponent<IWidget>()!.OnButtonClick);
        _game.Settle();
        _game.Hands.Tap(_game.View<MultiOfferCardView>().Find<PackCardView>()!.Buy.Button);
        _game.CloseWindows();
        Assert.Equal(beams + 8, _game.Count("beams"));

        Add(1);
        Assert.Empty(Played());
        _game.Leave(TimeSpan.FromSeconds(40));
        Assert.Equal([1], Played());
    }

    /// <summary>
    /// The second Add builds a new object with the same values. With false, the service still
    /// remembers after the removal that the ad has played, and with true that memory is gone. The
    /// minute away starts a new session.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void AnAdForOnceReturnsOnlyAfterItsOfferHasFinished(bool hasFinished, int replays)
    {
        var ad = Add(1);
        Assert.Single(Played());
        Ads.RemoveAd(ad, hasFinished);
        Add(1);
        _game.Leave(TimeSpan.FromMinutes(1));
        Assert.Equal(replays, Played().Count);
    }

    Ad Add(int id, int priority = 0, DisplayFrequencyTypes frequency = DisplayFrequencyTypes.Once)
    {
        var ad = new Ad(id, priority, frequency, _played);
        Ads.AddAd(ad);
        return ad;
    }

    List<int> Played()
    {
        _game.Wait(minutes: 3);
        List<int> played = [.. _played];
        _played.Clear();
        return played;
    }

    sealed record Ad(int AdID, int AdPriority, DisplayFrequencyTypes FrequencyTypes, List<int> Played) : IInGameAdProvider
    {
        public void PlayAd() => Played.Add(AdID);
    }
}
