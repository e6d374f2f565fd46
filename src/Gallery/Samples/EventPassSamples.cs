/*
 * Shows the pass of the big-business event at different points of progress. The samples share one
 * path: Climb starts the event and brings the pass to a level, the sample may add tokens, and Open
 * shows the pass tab. Climb has to come first, because Open needs the running event.
 */
namespace Ostrevia.Gallery;

static class EventPassSamples
{
    [Sample<EventWindow2>(Seconds = 1.5f)]
    static void HalfWay(PlayedGame game)
    {
        var pass = Climb(game, level: 3, premium: false);
        // Group prices count from the start of the pass, so the tokens already held are
        // subtracted. With prices of 300 and 400 and 200 tokens held, the target is 350 and 150
        // are given.
        game.Give("deal-token", (pass.RewardGroups[5].Price + pass.RewardGroups[6].Price) / 2 - pass.TokenCount.Value);
        Open(game);
    }

    [Sample<EventWindow2>]
    static void FinalReward(PlayedGame game)
    {
        // Stops at the last group but one, so that the tokens given next reach the final reward
        // without it being collected.
        var pass = Climb(game, level: ^2, premium: true);
        game.Give("deal-token", pass.RewardGroups[^1].Price - pass.TokenCount.Value);
        Open(game);
    }

    [Sample<EventWindow2>]
    static void EndlessReward(PlayedGame game)
    {
        // Climb runs while the argument is worked out, so the whole pass is paid for before this
        // Give. The endless price then comes on top in full, with nothing subtracted.
        game.Give("deal-token", Climb(game, level: ^1, premium: true).EndlessBattlePass!.Price);
        Open(game);
    }

    [Sample<EventWindow2>]
    static void EndlessRewardLocked(PlayedGame game)
    {
        Climb(game, level: ^1, premium: false);
        Open(game);
    }

    /// <summary>Gives the tokens that lead to a level of the pass, and collects all rewards up to there.</summary>
    static IBattlePass Climb(PlayedGame game, Index level, bool premium)
    {
        // The event must be running before its pass is looked up, as the result is taken to be
        // non-null.
        game.AtLevel(8).RunEvent("big-business", hours: 100);
        var pass = game.Get<IBattlePassService>().GetBattlePass(GameConst.BIG_BUSINESS_EVENT_ID)!;
        game.Give("deal-token", pass.RewardGroups[level].Price);
        game.Do(premium ? pass.ActivatePremium : pass.CollectRewards);
        // Collecting rewards can bring up windows, which would otherwise stand in front of the one
        // the sample opens.
        game.CloseWindows();
        return pass;
    }

    static void Open(PlayedGame game) => game.Send(new EventWindowMessage(game.Event("big-business")!, EventWindowTab.BattlePass));
}
