/*
 * Plays the event "big-business" in a running game and checks its window, its payments and its
 * end. The constructor starts a new game at level 8 and runs the event, so a test begins with the
 * fair under way and no window opened by the test. Tests of the window call Open first and then
 * act through Solve and Tap, which settle the game before the next assertion. Time passes either
 * through Skip, while the game runs, or through Restart, where the fair ends while the game is
 * closed.
 */
namespace Ostrevia.Game.Tests;

public sealed class TradeFairTests : IDisposable
{
    static readonly string[] OfficeThings = ["fountain-pen", "desk-calendar", "desk-telephone", "lucky-paper-clip", "card-index"];

    readonly PlayedGame _game = PlayedGame.Start().AtLevel(8);
    /// <summary>
    /// Set in the constructor, because a field initializer cannot use _game, another instance
    /// field.
    /// </summary>
    readonly GameEvent _fair;

    public TradeFairTests() => _fair = _game.RunEvent("big-business");

    /// <summary>
    /// Looked up again at each use, so that an assertion after a tap reads the cards as they are
    /// then. Tests call Open before they use it.
    /// </summary>
    IReadOnlyList<EventQuestView> Cards => _game.View<EventWindow2>().Quests.Cards;
    CollectionCardView CollectionCard => _game.View<EventWindow2>().Collection.Cards.Single();
    QuestPool Pool => _game.Get<IQuestSystem>().GetQuestPool(_fair.EventEntity)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFirstCardTellsTheStoryAndThenBelongsToThePool()
    {
        Open();
        // The story stays on card 0: a claim puts the next step of the plot there, so the loop
        // reads Cards[0] afresh in each round.
        foreach (var step in _fair.EventEntity.Get<PlotMetaBeh>()!.Items)
        {
            Assert.Equal(step.GameItem, Cards[0].Quest?.Entity);
            Assert.True(Cards[0].Story.Active);

            // The player can read each amount, even if it is 1.
            List<RewardElementView> rewards = [];
            Cards[0].Rewards.FindAll(rewards);
            Assert.Equal(step.GameItem!.Get<Drop>()!.Items.Count, rewards.Count(reward => reward.Count.Text != ""));
            Solve(Cards[0]);
        }

        Assert.False(Cards[0].Story.Active);
        Assert.Same(Pool.GetPoolSlot(0).ActiveQuest, Cards[0].Quest);
        Assert.Equal(270, _game.Count("deal-token"));
    }

    [Fact]
    public void AChallengeThatWasCompletedBehindTheStoryCanBeCollected()
    {
        // The quest in the pool is completed while the story still covers it. The tap must then
        // collect the 15 deals of that quest and leave the story where it is.
        _game.Do(Pool.GetPoolSlot(0).ActiveQuest!.Complete);
        Open();
        Tap(Cards[0].MainButton);
        Assert.Equal(15, _game.Count("deal-token"));
        Assert.True(Cards[0].Story.Active);
    }

    [Fact]
    public void AfterAClaimTheCardWaitsUntilItsTimeIsOverOrPaidFor()
    {
        Open();
        Solve(Cards[1]);
        Solve(Cards[2]);
        Assert.True(_game.Sees("text_event_task_empty_desc"));

        // Read after both claims, so that the difference holds nothing but the price of one skip,
        // 2 banknotes. Paying for card 1 must not fill card 2, which gets its quest when time has
        // passed.
        int banknotes = _game.Count("banknotes");
        Tap(Cards[1].SkipButton);
        Assert.Equal(banknotes - 2, _game.Count("banknotes"));
        Assert.NotNull(Cards[1].Quest);
        Assert.Null(Cards[2].Quest);

        _game.Skip(hours: 3);
        _game.Settle();
        Assert.NotNull(Cards[2].Quest);
    }

    [Fact]
    public void NoCardPromisesATaskThatWouldComeAfterTheEvent()
    {
        // With 22 hours gone, the wait for a new task would outlast the fair, which is over by
        // hour 25. The card then says that it is too late instead of promising a task, but paying
        // still brings one at once.
        _game.Skip(hours: 22);
        Open();
        Solve(Cards[1]);
        Assert.False(_game.Sees("text_event_task_empty_desc"));
        Assert.True(_game.Sees("text_event_task_too_late"));

        Tap(Cards[1].SkipButton);
        Assert.NotNull(Cards[1].Quest);
    }

    [Fact]
    public void TheLastThingOfACollectionTurnsItsButtonAndTheClaimBringsTheNext()
    {
        var badge = _game.Get<IIndicatorSystem>().Get(IndicatorID.ForGameEvent(_fair.EventEntity, GameEventIndicatorChainTag.Collection));
        Open();
        // The five things complete the collection on the card, which turns on the badge. The claim
        // uses them up, pays 60 deals and turns the badge off again.
        foreach (string thing in OfficeThings) _game.Give(thing);
        Assert.True(badge.IsShown(IndicatorType.DefaultIndicator));
        Tap(CollectionCard.MainButton);
        Assert.False(badge.IsShown(IndicatorType.DefaultIndicator));
        Assert.Equal(60, _game.Count("deal-token"));
        Assert.Equal(0, _game.Count("fountain-pen"));

        _game.Settle();
        // The claim leaves another window on top. It has to be closed, and the game settled,
        // before the next collection can be seen.
        _game.Do(_game.Get<IWindowQueueController>().CloseTopWindow);
        _game.Settle();
        Assert.True(_game.Hands.Sees("The counting house"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void ShowMeClosesTheWindow(int card)
    {
        Open();
        // The quests are not completed here, so the main button leads to the task instead of
        // paying a reward.
        Tap(Cards[card].MainButton);
        Assert.IsNotType<EventWindow2>(_game.TopWindow);
    }

    [Fact]
    public void ASecondMessageOnlyChangesTheTabAndTheEndClosesTheWindow()
    {
        Open();
        _game.Send(new EventWindowMessage(_fair, EventWindowTab.About));
        Assert.True(_game.Sees("text_event_business_title_3"));

        _game.Skip(hours: 25);
        _game.Settle();
        Assert.IsNotType<EventWindow2>(_game.TopWindow);
    }

    [Fact]
    public void AFullPassPaysItsPrizeWhenTheFairEndsWhileTheGameIsClosed()
    {
        _game.Give("deal-token", 3000);
        _game.Give("top-hat");
        using var later = _game.Restart(away: TimeSpan.FromDays(2));
        later.Settle();
        Assert.Equal(1, later.Count("golden-piggy-bank"));
        // One sum checks that both are gone: deals and collection things do not outlive the fair.
        Assert.Equal(0, later.Count("deal-token") + later.Count("top-hat"));
    }

    /// <summary>
    /// The deals of story, challenge and collection only reach the third level together. That level gives 2 banknotes, and the collection 3.
    /// </summary>
    [Fact]
    public void WhatWasCompletedAndNotCollectedStillCountsWhenTheFairEndsWhileTheGameIsClosed()
    {
        // Completed through the quest itself and not by Solve, so nothing has been claimed when
        // the game closes.
        _game.Do(_game.Get<IQuestSystem>().GetQuestChain(_fair.EventEntity)!.GetActiveQuest()!.Complete);
        _game.Do(Pool.GetPoolSlot(1).ActiveQuest!.Complete);
        foreach (string thing in OfficeThings) _game.Give(thing);
        int banknotes = _game.Count("banknotes");

        using var later = _game.Restart(away: TimeSpan.FromDays(2));
        later.Settle();
        Assert.Equal(banknotes + 5, later.Count("banknotes"));
        Assert.Equal(0, later.Count("deal-token") + later.Count("fountain-pen"));
    }

    [Fact]
    public void EachCompleteCollectionIsPaidWhenTheFairEndsAndOneWindowShowsIt()
    {
        // One set is listed twice, so its things are given twice and it must be paid twice: the
        // counts are 1, 1 and 2, but they arrive in a single message.
        string[] sets = ["the-corner-office", "the-counting-house", "dressed-for-success", "dressed-for-success"];
        foreach (var item in sets.SelectMany(set => _game.Entity(set).Get<RequirementItems>()!.Items)) _game.Give(item.GameItem);
        // Listens after the gifts and before the skip, so that the list holds what the end of the
        // fair sends.
        var shown = _game.Hear<RewardMessage>();
        _game.Skip(hours: 25);
        Assert.Single(shown);
        Assert.Equal([1, 1, 2], sets.Distinct().Select(set => _game.Count(set)));
    }

    [Fact]
    public void TheCampOpensTheChallenges()
    {
        _game.Tap("business-camp");
        _game.Settle();
        Assert.True(_game.Sees("text_event_story"));
    }

    [Fact]
    public void AFlightOrderPaysTheDealsThatItsCardShows()
    {
        var rewards = _game.Services.New<OrderRewards>();
        var flight = _game.Flight("clover-field");
        // Taken before the claim, to compare the promise with the payment. Single also fails if
        // the deals are missing from the preview or listed twice.
        int shown = rewards.Preview(flight).Single(item => item.GameItem == _game.Entity("deal-token")).Count;
        _game.FillOrder("clover-field");
        _game.Do(() => rewards.Claim(flight));
        Assert.Equal(shown, _game.Count("deal-token"));
    }

    [Fact]
    public void TheChestHubSellsTheHamperOnlyWhileTheFairLasts()
    {
        var hamper = _game.Entity("festival-hamper");
        Assert.Single(HamperInHub().Buttons);
        _game.Skip(hours: 25);
        _game.Settle();
        Assert.NotNull(HamperInHub().LockText);

        // Builds a new model at each call, so the second call sees the state after the fair.
        // Single demands that the slot is still there then: the hamper is locked, not removed.
        ChestSlotModel HamperInHub() =>
            _game.Services.New<ChestHudWindowModel>(new ChestHudWindowMessage()).ChestSlots.Value
                .SelectMany(group => group)
                .Single(slot => slot.Chest == hamper);
    }

    void Open()
    {
        _game.Send(new EventWindowMessage(_fair, EventWindowTab.Quests));
        _game.Settle();
    }

    /// <summary>
    /// Needs a card that holds a quest. Completing it makes the main button a claim, so the order
    /// of the two steps matters.
    /// </summary>
    void Solve(EventQuestView card)
    {
        _game.Do(card.Quest!.Complete);
        Tap(card.MainButton);
    }

    void Tap(Button button)
    {
        _game.Hands.Tap(button);
        _game.Settle();
    }
}
