/*
 * Plays the laboratory of the science festival, where a find or its price in banknotes is
 * exchanged for tokens, and checks that an exchange counts once whatever interrupts it. Most tests
 * begin with `OpenLaboratory` and press slot buttons through `Use` or `Buy`. These wait for the
 * save and then settle, because the server hears of the exchange only then. The tests of
 * interruptions stop before that point, restart and read the counts in the next game. One find
 * gives ten tokens, so their ranges allow some extra but stay below a second ten.
 */
namespace Ostrevia.Game.Tests;

public sealed class LabEventTests
{
    const string Festival = "science-festival", Token = "research-token", Leaf = "rare-leaf";

    /// <summary>
    /// The power is cut so many frames after the payment was saved. The second value says whether this is the first payment, of which the
    /// server has not counted anything yet.
    /// </summary>
    public static readonly MatrixTheoryData<int, bool> Cuts = new([0, 1, 2, 30], [true, false]);

    [Fact]
    public void FindsBecomeTokensThatClimbTheBarAndThePass()
    {
        using var game = OpenLaboratory(leaves: 2);
        Use(game, Leaf);
        Use(game, Leaf);
        game.Settle();
        // Two finds at ten tokens each make 20. With no leaf left the slot offers to buy.
        Assert.Equal((0, 20), (game.Count(Leaf), game.Count(Token)));
        Assert.True(Slot(game, Leaf).BuyButton.Active);
        var levels = Model(game).FairTab.ProgressBar.CollectionElements;
        // The bar lists its levels from the top down: the last element is the lowest level, which
        // 20 tokens reach, and the first is the highest, still at zero. The same list is read
        // again at the end, so the claim has to arrive in it.
        Assert.Equal(IconStateType.RewardReadyToClaim, levels[^1].IconState.Value);
        Assert.Equal((IconStateType.RewardLastNotReady, 0f), (levels[0].IconState.Value, levels[0].Progress.Value));

        game.Hands.Tap(game.View<LabEventWindow>().FairTab.ProgressBar.Cards[^1].IconButton);
        game.Settle();
        game.Hands.Tap(game.View<LabEventWindow>().BattlePassTab.Rows.Cards[0].GetButton);
        game.Settle();
        game.Hands.Tap(game.View<BattlePassRewardWindow>().GetButton);
        game.Settle();
        game.Press("text_event_tab_laboratory");
        Assert.Equal(IconStateType.RewardClaimed, levels[^1].IconState.Value);
    }

    [Fact]
    public void WithoutTheFindItsPriceBuysTheTokens()
    {
        using var game = OpenLaboratory(leaves: 0);
        int banknotes = game.Count("banknotes");
        Buy(game, Leaf);
        // The price of a missing leaf is two banknotes, and it brings the same ten tokens as the
        // leaf.
        Assert.Equal((banknotes - 2, 0, 10), (game.Count("banknotes"), game.Count(Leaf), game.Count(Token)));
    }

    [Fact]
    public void EveryFindTellsWhereItIsFound()
    {
        using var game = OpenLaboratory(leaves: 0);
        game.GiveVehicle(game.Get<IDb>().GetEntitiesByTagId(GameConst.TRUCK_TAG_ID)[0]);
        var redirects = game.Get<IRedirectSystem>();
        Assert.All(Model(game).FairTab.Slots.CollectionElements, slot => Assert.NotEmpty(redirects.FindSources(slot.Offer.Goods)));
    }

    [Fact]
    public void WhatTheServerRefusesIsGivenBack()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.ExpectError("no such event");
        game.ExpectError("failed in social event");
        game.Give(Leaf);
        int banknotes = game.Count("banknotes");
        // The event is built here and not started by `RunEvent`, so the server does not know it.
        // Both exchanges are refused, and the leaf and the banknotes must return to their counts.
        // The two errors are announced beforehand because they are part of the course.
        game.Send(new ScienceEventWindowMessage(new MadeUpEvent(game.Entity(Festival), game.Now.ToUnixTimeSeconds()), EventWindowTab.Fair));
        game.Settle();
        Use(game, Leaf);
        Buy(game, "rock-crystal");
        Assert.True(game.Sees("text_cannot_complete_action"));
        Assert.Equal((1, banknotes, 0), (game.Count(Leaf), game.Count("banknotes"), game.Count(Token)));
    }

    [Fact]
    public void AWaitingButtonTakesNothingMoreAndClosingTheGameLosesNothing()
    {
        using var game = OpenLaboratory(leaves: 3);
        var use = Model(game).FairTab.Slots.CollectionElements[0].UseButton.Button;
        // Both calls run in one step, so the second meets a button that still waits for the first.
        // Only one of three leaves may go. The restart follows without waiting for the save, and
        // the exchange must still bring its tokens.
        game.Do(() =>
        {
            use.SetContent(Slot(game, Leaf).UseButton);
            use.SetContent(Slot(game, Leaf).UseButton);
        });
        using var later = game.Restart();
        Assert.Equal(2, later.Count(Leaf));
        Assert.InRange(later.Count(Token), 10, 14);
    }

    /// <summary>The cuts go from the moment at which the payment is saved, over the server's answer, until the tokens are saved.</summary>
    [Theory]
    [MemberData(nameof(Cuts))]
    public void WhereverAPowerCutComesAFindBecomesItsTokensOnce(int frames, bool isFirst)
    {
        using var game = OpenLaboratory(leaves: 3);
        // An earlier exchange has already brought ten tokens, so the second payment is expected to
        // end between 20 and 29, the first between 10 and 19.
        int before = isFirst ? 0 : 10;
        if (!isFirst) Use(game, Leaf);
        game.WaitForAutosave();
        int leaves = game.Count(Leaf);
        game.Hands.Tap(Slot(game, Leaf).UseButton);
        // Stops at the save and does not settle, so the frames below decide how far the answer
        // gets. Thirty frames of 0.02 make 0.6.
        game.FinishSaving();
        for (int i = 0; i < frames; i++) game.Stage.Frame(0.02f);

        using var later = game.RestartAfterPowerCut();
        later.Settle();
        later.FinishSaving();
        later.Settle();
        Assert.Equal(leaves - 1, later.Count(Leaf));
        // Fewer than ten new tokens would mean a lost find, and twenty a find counted twice. The
        // further restart below must not add a late second payment either.
        Assert.InRange(later.Count(Token), before + 10, before + 19);

        using var last = later.Restart();
        last.Wait(5);
        Assert.InRange(last.Count(Token), before + 10, before + 19);
    }

    [Fact]
    public void AFindIsNotLostInACityWhoseTokensAnEarlierVersionHasReported()
    {
        using var old = OpenLaboratory(leaves: 2);
        Use(old, Leaf);
        // Ten tokens have been earned, but the stored number is set back to zero before the
        // restart. The next find must still be counted on top, which gives 20 and at most 29.
        old.Storage<RatingsStorageV1>().PaidTokens = 0;

        using var game = old.Restart();
        game.Settle();
        game.CloseWindows();
        OpenFair(game);
        game.Hands.Tap(Slot(game, Leaf).UseButton);
        game.FinishSaving();

        using var later = game.RestartAfterPowerCut();
        later.Settle();
        later.FinishSaving();
        later.Settle();
        Assert.Equal(0, later.Count(Leaf));
        Assert.InRange(later.Count(Token), 20, 29);
    }

    [Fact]
    public void TokensThatComeAfterTheEndAreNotPaidFor()
    {
        using var game = OpenLaboratory(leaves: 0);
        game.ExpectError("failed in social event");
        int banknotes = game.Count("banknotes");
        // In one step the price is taken and the event finished, so the answer can only come after
        // the end. The two banknotes must then come back and no tokens may arrive.
        game.Do(() =>
        {
            Model(game).FairTab.Slots.CollectionElements[0].BuyButton.Button.SetContent(Slot(game, Leaf).BuyButton);
            Assert.Equal(banknotes - 2, game.Count("banknotes"));
            game.Event(Festival)!.Finish();
        });
        game.FinishSaving();
        game.Settle();
        Assert.Equal((banknotes, 0), (game.Count("banknotes"), game.Count(Token)));
    }

    [Fact]
    public void TheTeamAddsAnEighthOfThePassAndTheEndPaysOnceWhileTheGameIsClosed()
    {
        using var game = OpenLaboratory(leaves: 2);
        Use(game, Leaf);
        game.CloseWindows();
        // Shortly before the end, so the event still runs and its team can be read.
        game.Leave(TimeSpan.FromHours(23.9));
        game.Settle();
        var team = game.Get<ISocialEventRatingSystem>().GetEventRatingList(game.Event(Festival)!)!;
        // Whole division of the last level's price. With a price of 400 it would be 50, and the
        // team's share, after taking off the ten tokens of the player's own leaf, would have to
        // lie between 40 and 52.
        int eighth = game.Entity(Festival).Get<BattlePassPageMetaBeh>()!.Items[^1].Price / 8;
        Assert.Equal(5, team.Ratings.Count);
        Assert.InRange(game.Count(Token) - 10, eighth - 10, eighth + 2);

        int banknotes = game.Count("banknotes");
        using var later = game.Restart(TimeSpan.FromDays(2));
        later.Settle();
        // One of the two leaves was never used. The end takes it away together with the tokens.
        Assert.Equal((0, 0), (later.Count(Token), later.Count(Leaf)));
        Assert.Equal(banknotes + 2 + 2, later.Count("banknotes")); // for the third level, and for the last place

        using var last = later.Restart();
        last.Wait(5);
        Assert.Equal(banknotes + 4, last.Count("banknotes"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatTheTeamEarnsAfterThePlayersLastVisitCountsForHisPass(bool isOpenAtTheEnd)
    {
        using var game = OpenLaboratory(leaves: 1);
        Use(game, Leaf);
        game.CloseWindows();
        int banknotes = game.Count("banknotes");

        // Null when the game stays open, which `using` allows. Then 25 hours pass in the same
        // game, and either way the same sum is expected.
        using var later = isOpenAtTheEnd ? null : game.Restart(TimeSpan.FromDays(2));
        if (isOpenAtTheEnd) game.Skip(hours: 25);
        var end = later ?? game;
        end.Settle();
        Assert.Equal((0, banknotes + 2 + 2), (end.Count(Token), end.Count("banknotes"))); // for the third level, and for the last place
    }

    static PlayedGame OpenLaboratory(int leaves)
    {
        // The event must run before its window can be opened, and the leaves are given before
        // that, so the slots open with them. The caller owns the game and disposes it.
        var game = PlayedGame.Start().AtLevel(6);
        game.RunEvent(Festival);
        if (leaves > 0) game.Give(Leaf, leaves);
        OpenFair(game);
        return game;
    }

    static void OpenFair(PlayedGame game)
    {
        game.Send(new ScienceEventWindowMessage(game.Event(Festival)!, EventWindowTab.Fair));
        game.Settle();
    }

    static void Use(PlayedGame game, Thing goods) => Exchange(game, Slot(game, goods).UseButton);

    static void Buy(PlayedGame game, Thing goods) => Exchange(game, Slot(game, goods).BuyButton);

    /// <summary>Exchanges a find. The server hears of that when it is saved.</summary>
    static void Exchange(PlayedGame game, TextButton button)
    {
        game.Hands.Tap(button);
        // The save has to come before settling, since only then can the server's answer change the
        // counts that callers read next.
        game.FinishSaving();
        game.Settle();
    }

    static LabEventWindowModel Model(PlayedGame game) => game.Get<IWindowQueueController>().GetWindowModel<LabEventWindowModel>()!;

    static LabEventFairTabSlotView Slot(PlayedGame game, Thing goods) =>
        game.View<LabEventWindow>().FairTab.Slots.Cards.Single(slot => slot.Goods?.Id == goods.Id);
}
