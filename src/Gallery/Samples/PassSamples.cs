/*
 * Shows the battle passes for flights and cargo, their reward windows and their offers. Climb adds
 * stars and returns the pass without collecting anything; the sample then collects, activates
 * premium or opens the window. The reward windows come up from collecting or activating, so
 * samples that want the pass itself close them first.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Gallery;

static class PassSamples
{
    [Sample<BattlePassWindow>(Seconds = 2.5f)]
    static void Flights(PlayedGame game)
    {
        var pass = Climb(game, FLIGHTS_BATTLE_PASS, stars: 2);
        game.Do(pass.CollectRewards);
        game.CloseWindows();
        // These 2 stars come after the collecting, so the pass opens with 4 stars given in all and
        // progress that has not been collected.
        game.Give("mastery-star", 2);
        game.Send(new OpenBattlePassWindowMessage(FLIGHTS_BATTLE_PASS));
    }

    [Sample<BattlePassWindow>]
    static void ContractsWithPremium(PlayedGame game)
    {
        game.Do(Climb(game, CARGO_BATTLE_PASS, stars: 9).ActivatePremium);
        game.CloseWindows();
        game.Send(new OpenBattlePassWindowMessage(CARGO_BATTLE_PASS));
    }

    [Sample<BattlePassRewardWindow>]
    static void FreeReward(PlayedGame game) => game.Do(Climb(game, FLIGHTS_BATTLE_PASS, stars: 2).CollectRewards);

    /// <summary>
    /// With 40 stars given first, activating premium brings up the rewards in one go.
    /// </summary>
    [Sample<BattlePassRewardWindow>]
    static void AllRewards(PlayedGame game) => game.Do(Climb(game, FLIGHTS_BATTLE_PASS, stars: 40).ActivatePremium);

    [Sample<BattlePassAdWindow>]
    static void Offer(PlayedGame game) => game.Send(new OpenBattlePassAdWindow(FLIGHTS_BATTLE_PASS));

    /// <summary>
    /// Sends the same message as Offer; the pass id alone decides which of the two windows appears.
    /// </summary>
    [Sample<BattlePassAdTripleWindow>]
    static void OfferOfPacks(PlayedGame game) => game.Send(new OpenBattlePassAdWindow(CARGO_BATTLE_PASS));

    static IBattlePass Climb(PlayedGame game, int passId, int stars)
    {
        var pass = game.Get<IBattlePassService>().GetBattlePass(passId)!;
        // Uses the token entity of the pass itself, so the same code serves both passes.
        game.Do(() => game.Get<IInventoryService>().AddStabilizedItem(pass.ViewTokenEntity, stars, new CheatContext()));
        return pass;
    }
}
