/*
 * Plays through battle passes the way a player does and checks what lands in the inventory:
 * levels, premium, packs, notifications and endless rewards. Tests of existing passes tap real
 * windows, while two others build a small pass from an Entity with its behaviours, because exact
 * prices and counts are then known. Each test starts its own game, gives currency to reach a
 * price, collects, and compares counts with those noted beforehand. Where saving matters, the game
 * is restarted after a crash and the pass is looked up again there.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game.Tests;

public sealed class BattlePassTests
{
    [Fact]
    public void LevelsAreCollectedInOrderAndPremiumPaysBackWhatWasMissed()
    {
        // The 100 banknotes are for premium, bought at the end for 90, and the three stars reach
        // the two levels collected here.
        using var game = PlayedGame.Start();
        game.Give("banknotes", 100);
        game.Give("mastery-star", 3);
        var pass = Pass(game, FLIGHTS_BATTLE_PASS);
        int notes = game.Count("banknotes");
        int bricks = game.Count("bricks");
        game.Send(new OpenBattlePassWindowMessage(FLIGHTS_BATTLE_PASS));
        var cards = game.View<BattlePassWindow>().Rewards.Cards;
        for (int level = 0; level < 2; level++)
        {
            // Exactly one button may be active, so level 1 can't be taken before level 0 and its
            // button wakes only after level 0 is collected.
            Assert.Same(cards[level], Assert.Single(cards, card => card.GetButton.Active));
            game.Hands.Tap(cards[level].GetButton);
            game.Settle();
            // The first reward window is closed to free the cards beneath it. The second stays
            // open because premium is bought from it below.
            if (level == 0) game.Hands.Tap(game.View<BattlePassRewardWindow>().GetButton);
            game.Settle();
        }

        Assert.Equal((bricks + 6, 0), (game.Count("bricks"), game.Count("travel-trunk")));
        game.Hands.Tap(game.View<BattlePassRewardWindow>().BuyButton);
        game.Settle();
        Assert.False(game.View<BattlePassRewardWindow>().BuyButton.Parent!.Active);
        // Premium costs 90 and the rewards bring 5 and 2 back, so the banknotes end 83 below the
        // noted count. The bricks stay at 6 more, which shows that free rewards aren't paid again.
        Assert.Equal((notes - 90 + 5 + 2, bricks + 6, 1), (game.Count("banknotes"), game.Count("bricks"), game.Count("travel-trunk")));
        Assert.False(pass.HaveNewRewards.Value);
        Assert.DoesNotContain(cards, card => card.GetButton.Active);

        // Premium and both collected levels have to be in the save, or the later game would offer
        // the same rewards a second time.
        using var later = game.RestartAfterCrash();
        var kept = Pass(later, FLIGHTS_BATTLE_PASS);
        Assert.Equal((true, false, 2), (kept.HavePremium.Value, kept.HaveNewRewards.Value, kept.HighestRewardIndex.Value));
    }

    [Fact]
    public void APackOfTheOfferIsSoldOnceAndOnlyForItsPrice()
    {
        using var game = PlayedGame.Start();
        var pass = Pass(game, CARGO_BATTLE_PASS);
        var withParts = pass.GetProductContainer(game.Entity("contract-premium-with-parts"))!;
        // Tried before any banknotes are given, so the purchase must leave premium off.
        game.Do(withParts.Buy);
        Assert.False(pass.HavePremium.Value);
        game.CloseWindows();

        game.Give("banknotes", 200);
        int notes = game.Count("banknotes");
        int land = game.Count("land-certificate");
        game.Send(new OpenBattlePassWindowMessage(CARGO_BATTLE_PASS));
        game.Press("btn_get");
        game.Settle();
        game.Hands.Tap(game.View<BattlePassAdTripleWindow>().Items.Cards[1].Button);
        game.CloseWindows();
        // The pack was already bought through the window, so this second purchase must change
        // nothing: the price of 85 is gone once and there are 8 parts.
        game.Do(withParts.Buy);
        // With premium owned, the request to show the offer must open no window.
        game.Send(new OpenBattlePassAdWindow(CARGO_BATTLE_PASS));
        Assert.True(pass.HavePremium.Value);
        Assert.Null(game.TopWindow);
        Assert.Equal((notes - 85, 8, land), (game.Count("banknotes"), game.Count("truck-parts"), game.Count("land-certificate")));
    }

    [Fact]
    public void ANewLevelIsAnnouncedAndTheNotificationOpensThePass()
    {
        using var game = PlayedGame.Start();
        game.Give("mastery-star", 2);
        game.WaitUntil(() => game.Sees("text_notification_bp_reward_unlocked"), 10);
        game.Settle();
        game.Hands.Tap(game.View<NotificationView>().Button);
        game.Settle();
        Assert.IsType<BattlePassWindow>(game.TopWindow);
    }

    [Fact]
    public void WhatIsCollectedReplacesTheLastCollectionButNotTheEndOfAFestival()
    {
        using var game = PlayedGame.Start();
        var collected = new BattlePassRewardWindowMessage(GameConst.FLIGHTS_BATTLE_PASS, false, [], [], null, () => { });
        // The copy made by "with" leaves the message itself unchanged, so the two sends that
        // follow are ordinary collections. The second replaces the first, and the final one stays
        // behind it, which leaves two windows.
        game.Send(collected with { FinalReward = true, ShowWindowOverTop = false });
        game.Send(collected);
        game.Send(collected);
        var titles = game.Get<IWindowQueueController>().OpenWindows.Select(window => ((BattlePassRewardWindowModel)window.GetModel()).HeaderText);
        Assert.Equal([game.Text("text_reward_bp_new_reward"), game.Text("text_event_completed")], titles);
    }

    [Fact]
    public void EndlessRewardsNeedPremiumAndAnEndedPassLeavesNothingBehind()
    {
        using var game = PlayedGame.Start();
        var passes = game.Get<IBattlePassService>();
        var beams = game.Entity("beams");
        var page = new BattlePassPageMetaBeh
        {
            BankProduct = game.Entity("flight-premium"),
            CurrencyItem = game.Entity("adrenaline"),
            Items = [new() { GoodsGameItem = beams, GoodsGameItemCount = 1, Price = 10 }],
        };
        // The endless reward begins after the last level, costs 5 tokens a time and belongs to
        // premium only.
        var endless = new InfiniteBattlePassMetaBeh { Price = 5, Items = [new() { GoodsItem = beams, GoodsItemCount = 100, Premium = true }] };
        var fair = new Entity { Id = 8999, Behaviors = [page, endless] };
        game.Do(() => passes.AddBattlePass(fair));
        var pass = Pass(game, fair.Id);
        int before = game.Count(beams);

        // The level at 10 pays 1 beam. The other 10 tokens would cover two endless rewards, but
        // without premium they don't count as new.
        game.Give("adrenaline", 20);
        game.Do(pass.CollectRewards);
        Assert.False(pass.HaveNewRewards.Value);
        game.Do(pass.ActivatePremium);
        game.Give("adrenaline", 16);
        Assert.True(pass.HaveNewRewards.Value);
        // Pays one endless reward even when more are due: 1 beam from the level and 100 from here
        // make 101.
        game.Do(pass.CollectEndlessRewards);
        Assert.Equal(before + 101, game.Count(beams));

        // Takes the other two. The 16 tokens given under premium hold three prices of 5 with 1
        // left over, and the surplus from before premium adds nothing.
        game.Do(pass.CollectAllRewards);
        Assert.Equal(before + 301, game.Count(beams));
        game.Do(() => passes.RemoveBattlePass(fair));
        // The pass returns under the same id, so premium left over from its first run would show
        // up here.
        game.Do(() => passes.AddBattlePass(fair));
        Assert.False(Pass(game, fair.Id).HavePremium.Value);
    }

    [Fact]
    public void OnlyReachedLevelsPayAndOneWithoutAFreeRewardWaitsForNobody()
    {
        using var game = PlayedGame.Start();
        var beams = game.Entity("beams");
        var page = new BattlePassPageMetaBeh
        {
            BankProduct = game.Entity("flight-premium"),
            CurrencyItem = game.Entity("adrenaline"),
            Items =
            [
                new() { GoodsGameItem = beams, GoodsGameItemCount = 1, SortNumber = 1, Price = 10, Premium = true },
                new() { GoodsGameItem = beams, GoodsGameItemCount = 5, SortNumber = 2, Price = 20 },
            ],
        };
        var fair = new Entity { Id = 8999, Behaviors = [page] };
        game.Do(() => game.Get<IBattlePassService>().AddBattlePass(fair));
        var pass = Pass(game, fair.Id);
        int before = game.Count(beams);

        // 15 tokens reach the level at 10, but it has only a premium reward, so nothing is new for
        // a player without premium.
        game.Give("adrenaline", 15);
        Assert.False(pass.HaveNewRewards.Value);
        game.Do(() => pass.CollectRewards(2));
        Assert.Equal(before, game.Count(beams));

        game.Give("adrenaline", 5);
        // The second level pays its 5 beams though the first was never collected, since that one
        // has nothing free to wait for. Premium then adds the missed beam, 6 in all.
        game.Do(() => pass.CollectRewards(2));
        game.Do(pass.ActivatePremium);
        Assert.Equal(before + 6, game.Count(beams));
    }

    /// <summary>
    /// A pass belongs to the game it was taken from, so after a restart it has to be asked for
    /// again from the later game.
    /// </summary>
    static IBattlePass Pass(PlayedGame game, int id) => game.Get<IBattlePassService>().GetBattlePass(id)!;
}
