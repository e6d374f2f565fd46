/*
 * Checks the battle pass tab of the event window, with the "big-business" event running for a
 * player at level 8. Start runs the event and hands out its pass, Open shows the tab, and Claim
 * taps a button and closes the reward window that follows. The tests move the token count to
 * chosen prices and then compare the cards, the final and endless rewards and the scroll position
 * with the pass. Others check that a closed window stops following the game and that the window
 * goes when its event ends.
 */
namespace Ostrevia.Game.Tests;

public sealed class EventPassTabTests
{
    [Fact]
    public void LevelsAreClaimedInOrderAndTheRowStaysWhereItIs()
    {
        using var game = Start(out var pass);
        game.Give("deal-token", pass.RewardGroups[5].Price);
        // Collects levels 0 to 5 outside the window, so the tab opens with nothing to claim and
        // its scroll offset can be noted before the claims.
        game.Do(pass.CollectRewards);
        game.CloseWindows();
        var tab = Open(game);
        Assert.DoesNotContain(tab.Rows.Cards, card => card.GetButton.Active);
        var offset = tab.Levels.Scroll.Offset;

        // Prices are totals counted from the start of the pass, so only the difference is given.
        // That makes levels 6 and 7 due together, yet just one button at a time may be active.
        game.Give("deal-token", pass.RewardGroups[7].Price - pass.TokenCount.Value);
        foreach (int level in (int[])[6, 7])
        {
            Assert.Same(tab.Rows.Cards[level], Assert.Single(tab.Rows.Cards, card => card.GetButton.Active));
            Claim(game, tab.Rows.Cards[level].GetButton);
            Assert.True(pass.IsRewardsCollected(pass.RewardGroups[level].SortNumber));
        }

        Assert.Equal(offset, tab.Levels.Scroll.Offset);
    }

    [Fact]
    public void TheFinalRewardBecomesALevelAndGivesWayToTheEndlessOne()
    {
        using var game = Start(out var pass);
        game.Give("banknotes", 200);
        game.Give("deal-token", pass.RewardGroups[^2].Price);
        game.Do(pass.CollectRewards);
        game.CloseWindows();
        var tab = Open(game);
        // The last group is kept out of the rows and shown as the final reward until it has been
        // claimed.
        Assert.Equal(pass.RewardGroups.Count - 1, tab.Rows.Cards.Count);
        Assert.False(tab.FinalReward.GetButton.Active);

        game.Give("deal-token", pass.RewardGroups[^1].Price - pass.TokenCount.Value);
        Claim(game, tab.FinalReward.GetButton);
        Assert.Equal(pass.RewardGroups.Count, tab.Rows.Cards.Count);
        Assert.Equal((false, true), (tab.FinalReward.Active, tab.EndlessReward.Active));

        // Buying premium also ends in a reward window, so Claim serves here too.
        Claim(game, tab.LeftPanel.BuyPremiumButton);
        Assert.False(tab.LeftPanel.BuyPremiumButton.Active);
        var endless = pass.EndlessBattlePass!;
        int before = game.Count(endless.RewardItem);
        // One and a half prices: with a price of 10, 15 tokens pay one reward and leave 5, so the
        // button goes out and the progress stands at 0.5.
        game.Give("deal-token", endless.Price * 3 / 2);
        Claim(game, tab.EndlessReward.ClaimButton);
        Assert.Equal(before + endless.RewardCount, game.Count(endless.RewardItem));
        Assert.Equal((false, 0.5f), (tab.EndlessReward.ClaimButton.Active, tab.EndlessReward.Progress.Part));
    }

    [Fact]
    public void TheWindowOpensAtTheRewardThatWasAskedFor()
    {
        using var game = Start(out var pass);
        // Picks the latest level whose first item appears in no earlier level, so the item points
        // to one row without doubt. The last group is skipped because it isn't a row.
        var (index, level) = pass.RewardGroups.SkipLast(1).Index().Last(level => IsFirstHolder(level.Item));
        var tab = Open(game, level.Rewards[0].GoodsGameItem);

        // A level near the start might be visible without scrolling, and the test would then prove
        // little.
        Assert.True(index > 5);
        Assert.Same(tab.Rows.Cards[index], Assert.Single(tab.Rows.Cards, card => card.CardAnimation.IsShown is true));
        // The reward has to be within reach of the pointer, so a highlighted card outside the
        // visible part isn't enough.
        Assert.True(game.Hands.CanTap(tab.Rows.Cards[index].PremiumRewards.Cards[0]));

        bool IsFirstHolder(BattlePassRewardGroup level) => pass.RewardGroups.First(other => other.HasReward(level.Rewards[0].GoodsGameItem)) == level;
    }

    [Fact]
    public void AClosedWindowListensNoMore()
    {
        using var game = Start(out var pass);
        Open(game);
        // The model is taken while the window is open, because it can't be found through the queue
        // after closing.
        var window = game.Get<IWindowQueueController>().GetWindowModel<EventWindowModel>()!;
        game.CloseWindows();
        string? time = window.Timer.Value;

        game.Give("deal-token", pass.RewardGroups[0].Price);
        game.Skip(hours: 2);

        // The tokens reach the first price and two hours pass, so a model that still listened
        // would show another state and another time.
        Assert.Equal((time, LevelState.BelowPrice), (window.Timer.Value, window.BattlePassTab!.Rows.CollectionElements[0].State.Value));
    }

    [Fact]
    public void TheWindowClosesWithItsEventAndWhatWasReachedIsPaid()
    {
        using var game = Start(out var pass);
        game.Give("deal-token", pass.RewardGroups[0].Price);
        Open(game);

        // Long enough for the event to be over. The level reached but not claimed is then paid in
        // a window of its own.
        game.Skip(hours: 25);
        game.Settle();

        Assert.Null(game.Get<IWindowQueueController>().GetWindowModel<EventWindowModel>());
        Assert.IsType<BattlePassRewardWindow>(game.TopWindow);
    }

    /// <summary>
    /// Progress is the part of the way between two prices: 150 between 100 and 200 gives 50 / 100 =
    /// 0.5. Below the start it stays 0, and a way of no length counts as complete instead of
    /// dividing by zero.
    /// </summary>
    [Theory]
    [InlineData(50, 100, 200, 0)]
    [InlineData(150, 100, 200, 0.5f)]
    [InlineData(200, 100, 200, 1)]
    [InlineData(100, 100, 100, 1)]
    [InlineData(0, 0, 0, 1)]
    public void ProgressStaysBetweenNothingAndAll(int tokens, int from, int to, float part) =>
        Assert.Equal(part, ProgressSliderModel.PartOfWay(tokens, from, to));

    static PlayedGame Start(out IBattlePass pass)
    {
        var game = PlayedGame.Start().AtLevel(8);
        pass = game.Get<IBattlePassService>().GetBattlePass(game.RunEvent("big-business").EventEntity.Id)!;
        return game;
    }

    static EventBattlePassTabView Open(PlayedGame game, Entity? reward = null)
    {
        game.Send(new EventWindowMessage(game.Event("big-business")!, EventWindowTab.BattlePass, reward));
        game.Settle();
        return game.View<EventWindow2>().BattlePassTab;
    }

    /// <summary>
    /// The second tap matters: a reward window left open would lie over the tab and catch the next
    /// tap.
    /// </summary>
    static void Claim(PlayedGame game, Button button)
    {
        game.Hands.Tap(button);
        game.Settle();
        game.Hands.Tap(game.View<BattlePassRewardWindow>().GetButton);
        game.Settle();
    }
}
