/*
 * Checks the quest tab of the newcomers' school window against the quests behind it: the order of
 * rows, claims, day counters and the mark counter. xUnit makes a new instance for each test, so
 * the constructor starts a fresh game with a running school and Dispose ends it. Tests call Open
 * for the tab's model, then press buttons or complete quests and read the model again.
 */
namespace Ostrevia.Game.Tests;

public sealed class SchoolWindowTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the game is ready when the
    /// constructor runs the event in it.
    /// </summary>
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(3);
    readonly GameEvent _school;

    public SchoolWindowTests() => _school = _game.RunEvent("newcomers-school", hours: 300);

    /// <summary>
    /// Builds a new list on each read, so a loop over it is not disturbed when quests complete, and
    /// a later read shows the quests then active.
    /// </summary>
    List<IGameQuest> ActiveQuests => [.. _game.Get<IQuestSystem>().GetQuestContainer(_school.EventEntity.Id)!.GetActiveQuests()];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ClaimsCountForTheirOwnDayAndTheNextDayOpensInTheOpenWindow()
    {
        foreach (var quest in ActiveQuests) _game.Do(quest.Complete);
        var tab = Open();
        for (int i = 0; i < 5; i++)
        {
            _game.Press("btn_claim");
            _game.Wait(0.3f);
        }

        Assert.True(_game.Count("good-mark") > 0);
        // Day 2 is selected while still locked and stays so during the skip. The tab model taken
        // before must then show its five quests without reopening, and the five claims count only
        // for day 1.
        _game.Hands.Tap("Day 2");
        Assert.True(_game.Sees("text_newbie_event_locked_desc"));

        _game.Skip(hours: 24);
        _game.Settle();
        Assert.Equal(5, tab.Quests.CollectionElements.Count);
        Assert.Equal(["5/5", "0/5", "0/5"], tab.Days.CollectionElements.Take(3).Select(day => day.CounterText.Value));
    }

    [Fact]
    public void AClosedWindowNoLongerFollowsItsQuests()
    {
        var tab = Open();
        _game.Press("btn_show_me");
        _game.Settle();
        Assert.IsNotType<NewbieEventWindow>(_game.TopWindow);
        // The tab belongs to the window that btn_show_me has left, so its last row must keep the
        // old state although the quest is now completed.
        _game.Do(ActiveQuests.Last().Complete);
        Assert.Equal(ChallengeState.InProgress, tab.Quests.CollectionElements[^1].State.Value);
    }

    [Fact]
    public void AQuestCompletesInItsPlaceAndRisesWhenItsDayIsSelectedAgain()
    {
        var tab = Open();
        var last = tab.Quests.CollectionElements[^1];
        var quest = ActiveQuests.Single(running => running.Entity == last.Entity);
        _game.Do(quest.Complete);
        Assert.Equal((last, ChallengeState.Completed), (tab.Quests.CollectionElements[^1], last.State.Value));

        // Choosing another day and coming back sorts the rows anew: the completed quest moves from
        // last to first, while before it changed only its state.
        _game.Hands.Tap("Day 2");
        _game.Hands.Tap("Day 1");
        Assert.Equal(last.Entity, tab.Quests.CollectionElements[0].Entity);
        _game.Press("btn_claim");
        Assert.True(_game.Count("good-mark") > 0);
    }

    [Fact]
    public void AClaimAsksBeforeARewardIsLostAndThenEndsItsRow()
    {
        var solo = ActiveQuests.Single(quest => quest.Entity == _game.Entity("school-first-solo"));
        // The claim now also brings 20 kerosene on top of the 1000 given below, which would be
        // lost. The first press therefore pays nothing and asks; btn_collect then pays the 10
        // marks.
        solo.Entity.Get<Drop>()!.Items.Add(new() { GameItem = _game.Entity("kerosene"), Count = 20, Chance = 1 });
        _game.Give("kerosene", 1000);
        _game.Do(solo.Complete);
        var tab = Open();

        _game.Press("btn_claim");
        _game.Settle();
        Assert.Equal(0, _game.Count("good-mark"));

        _game.Press("btn_collect");
        Assert.Equal(10, _game.Count("good-mark"));
        Assert.Equal(ChallengeState.Claimed, tab.Quests.CollectionElements.Single(row => row.Entity == solo.Entity).State.Value);
    }

    [Fact]
    public void TheCounterWaitsForTheMarksThatFlyToIt()
    {
        _game.Do(ActiveQuests.Single(quest => quest.Entity == _game.Entity("school-pocket-money")).Complete);
        Open();
        var counter = _game.Get<IWindowQueueController>().GetWindowModel<NewbieEventWindowModel>()!.Counters.CollectionElements.Single();

        _game.Press("btn_claim");
        // The marks are in the player's hands at once, while the counter still reads 0. It shows
        // 10 only after Settle has let them arrive.
        Assert.Equal((10, "0"), (_game.Count("good-mark"), counter.Text.Value));
        _game.Settle();
        Assert.Equal("10", counter.Text.Value);
    }

    /// <summary>
    /// Other windows are closed first so that the school's window can come up, and Settle must pass
    /// before its model is fetched.
    /// </summary>
    NewbieEventChallengesTabModel Open()
    {
        _game.CloseWindows();
        _game.Send(new StartEventWindowMessage(_school, EventWindowTab.Quests));
        _game.Settle();
        return _game.Get<IWindowQueueController>().GetWindowModel<NewbieEventWindowModel>()!.ChallengesTab;
    }
}
