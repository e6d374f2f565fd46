namespace Ostrevia.Game.Tests;

public sealed class InGameAdTests : IDisposable
{
    // The player is past the levels at which an idle player gets an arrow, because no ad plays beside one.
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(6);
    readonly List<int> _played = [];

    IInGameAdService Ads => _game.Get<IInGameAdService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnAdPlaysInEachSessionByPriorityAndNoneOverAWindow()
    {
        _game.Send(new OpenSettingsWindowMessage());
        Add(1, priority: 5);
        Add(2, priority: 1, DisplayFrequencyTypes.EveryDay);
        Add(3, priority: 9, DisplayFrequencyTypes.EverySession);
        Add(4, isTimely: false);
        Assert.Empty(Played());

        _game.CloseWindows();
        Assert.Equal([2], Played());
        _game.Leave(TimeSpan.FromSeconds(20));
        Assert.Empty(Played());
        _game.Leave(TimeSpan.FromSeconds(40));
        Assert.Equal([1], Played());
        _game.Leave(TimeSpan.FromSeconds(40));
        Assert.Equal([3], Played());
        _game.Leave(TimeSpan.FromDays(1));
        Assert.Equal([2], Played());
    }

    [Fact]
    public void WhoWasShownAFinishedBuildingSeesNoAdInThisSession()
    {
        _game.Upgrade(_game.Building("control-tower"));
        _game.Settle();
        _game.CloseWindows();
        Add(1);
        Assert.Empty(Played());
        _game.Leave(TimeSpan.FromSeconds(40));
        Assert.Equal([1], Played());
    }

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

    Ad Add(int id, int priority = 0, DisplayFrequencyTypes frequency = DisplayFrequencyTypes.Once, bool isTimely = true)
    {
        var ad = new Ad(id, priority, frequency, isTimely, _played);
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

    sealed record Ad(int AdID, int AdPriority, DisplayFrequencyTypes FrequencyTypes, bool IsTimely, List<int> Played) : IInGameAdProvider
    {
        public void PlayAd() => Played.Add(AdID);
    }
}
