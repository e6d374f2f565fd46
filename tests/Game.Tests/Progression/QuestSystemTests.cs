/*
 * Follows quests through completion, reward, succession and saving, both in the quest services and
 * in the windows that show them. Tests complete a quest by a real deed or directly with Complete,
 * and then claim it by a button or by ClaimDrop. Where a game is restarted, services and quests
 * have to be fetched again from the new game, as the old objects belong to the one that ended.
 * Settle lets the screen catch up before it is read.
 */
namespace Ostrevia.Game.Tests;

public sealed class QuestSystemTests
{
    [Fact]
    public void TheFirstQuestIsPaidOnceOpensTheNextAndSurvivesACrash()
    {
        using var game = PlayedGame.Start();
        var quests = game.Get<IQuestSystem>();
        var first = Assert.Single(quests.GetAllActiveQuest());
        game.Build("diner");
        // One point less than the level's target keeps a level that begins at zero from being
        // filled by this gift alone, so the reward is what takes the player to level 2.
        game.Give("experience", game.Get<IPlayerLevelController>().CurrentLevelTargetExperience - 1);
        game.Send(new QuestsWindowMessage());
        game.Press("btn_collect");
        Assert.Equal(89, game.Get<IPlayerLevelController>().CurrentLevelReceivedExperience);

        int coins = game.Count("coins");
        // The quest was already paid by the button, so a second claim must add no coins.
        game.Do(() => quests.ClaimDrop(first, null));
        Assert.Equal(coins, game.Count("coins"));
        Assert.Equal(2, game.Get<IPlayerLevelController>().CurrentLevel);
        Assert.True(quests.IsActiveQuest(game.Entity("red-doors")));

        // Progress alone has to be saved, too.
        game.WaitForAutosave();
        // The autosave has already stored the claim, so these two points are the change that the
        // restarted game still has to show.
        Quest(game, "back-to-the-clover").TryAddProgress(game.Entity("clover-field").Id, 2);
        using var later = game.RestartAfterCrash();
        Assert.True(later.Get<IQuestSystem>().IsComplete(first.Entity.Id));
        Assert.False(later.Get<IQuestSystem>().IsActiveQuest(first.Entity));
        Assert.Equal([2], Quest(later, "back-to-the-clover").Progress());
    }

    [Fact]
    public void NoQuestSlipsUnderThePointer()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var rows = game.Get<IHUDController>().GetQuestModels();
        game.Hands.MoveTo(game.View<QuestsWidgetView>().Quests.FirstRow!.ScreenBounds.Centre);
        // The quests are kept here because the rows are a live list: rows[0] is read again after
        // each move to see who is first now.
        var (first, last) = (rows[0].Quest, rows[^1].Quest);
        game.Do(last.Complete);
        game.Settle();
        Assert.Equal(first, rows[0].Quest);

        // On the way to another row the pointer passes the gap between the two.
        var row = game.View<QuestsWidgetView>().Quests.FirstRow!.ScreenBounds;
        // This point is still within the bounds of the row but close to its lower edge, and the
        // order must hold there as well.
        game.Hands.MoveTo(row.Centre with { Y = row.Bottom - 5 });
        game.Settle();
        Assert.Equal(first, rows[0].Quest);

        // Once the pointer is off the list, the completed quest may take the first place that it
        // was denied before.
        game.Hands.MoveTo(new(960, 540));
        game.Settle();
        Assert.Equal(last, rows[0].Quest);
    }

    [Fact]
    public void CycleQuestsComeOneAtATimeAndBeginAgain()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var quests = game.Get<IQuestSystem>();
        List<string> played = [];
        // Three rounds are needed because two quests take turns: the third shows that the first
        // comes back. Single also fails if two cycle quests are active at once.
        for (int round = 0; round < 3; round++)
        {
            var quest = Assert.Single(quests.GetAllActiveQuest(), quest => quest.Entity.HasTag(GameConst.CYCLE_QUEST_TAG_ID));
            played.Add(quest.Entity.Name);
            quest.Complete();
            game.Do(() => quests.ClaimDrop(quest, null));
        }

        Assert.Equal(["There and back", "A full purse", "There and back"], played);
    }

    [Fact]
    public void AnotherFriendQuestComesSixHoursAfterTheLastEvenAcrossARestart()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        var first = Assert.Single(game.Get<IQuestSystem>().GetFriendsActiveQuests());
        first.Complete();

        using var later = game.RestartAfterCrash(TimeSpan.FromHours(5));
        var quests = later.Get<IQuestSystem>();
        // Six hours are 21,600 seconds, and five of them have passed, which leaves 3,600. The
        // range allows up to 100 seconds for play itself. The wait runs from the completion, as
        // the reward is claimed only later.
        Assert.InRange(quests.FriendQuestController.GetCooldownTimeLeft(), 3500, 3600);

        // At the highest level of loyalty there is nothing to show of the points.
        later.Give("loyalty-points", 1_000_000);
        later.Settle();
        later.CloseWindows();
        // Listening has to begin before the claim, or the reward message would be missed.
        var shown = later.Hear<RewardMessage>();
        later.Do(() => quests.ClaimDropWithRewardWindow(quests.GetFriendsActiveQuests()[0]));
        Assert.DoesNotContain(Assert.Single(shown).Drop, item => item.GameItem.Id == GameConst.LOYALTY_ID);

        using var last = later.RestartAfterCrash();
        // The new game starts within the last hour of the wait, so there is no quest yet. Skipping
        // one hour ends the wait and brings a different one.
        Assert.Empty(last.Get<IQuestSystem>().GetFriendsActiveQuests());
        last.Skip(hours: 1);
        Assert.NotEqual(first.Entity.Id, Assert.Single(last.Get<IQuestSystem>().GetFriendsActiveQuests()).Entity.Id);
    }

    [Fact]
    public void TheTrackerPutsCompletedQuestsFirstAndAsksBeforeARewardIsLost()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var tracker = game.Get<QuestTrackService>();
        Assert.Equal(["A second diner", "Back to the clover", "Suitcases packed", "There and back"], tracker.QuestModels.Select(row => row.Title));

        var quest = Quest(game, "there-and-back");
        quest.Complete();
        var row = tracker.QuestModels[0];
        Assert.Equal("5/5", row.Progress.Value);

        var kerosene = game.Entity("kerosene");
        // The reward is extended in the entity itself, so the quest under test pays it too. With
        // room for 5 in the tank and 40 to come, 35 would be lost.
        quest.Entity.Get<Drop>()!.Items.Add(new() { GameItem = kerosene, Count = 40, Chance = 1 });
        int tank = game.Get<IInventoryLimitService>().GetLimitForEntity(kerosene);
        game.Hold(kerosene, tank - 5);
        int coins = game.Count("coins");
        game.Do(() => row.ClickAction.SetContent(new Button()));
        game.Settle();
        // Unchanged coins show that the click only asked. The reward is paid after the button in
        // the question is pressed.
        Assert.Equal(coins, game.Count("coins"));
        Assert.Contains(game.Hands.Texts(), text => text.Contains("Kerosene x35"));
        game.Press("btn_collect");
        Assert.Equal(coins + game.CoinsFrom("there-and-back"), game.Count("coins"));
        // The place of the claimed quest goes to the next of the cycle, which is not complete and
        // so stands last.
        Assert.Equal(["A second diner", "Back to the clover", "Suitcases packed", "A full purse"], tracker.QuestModels.Select(row => row.Title));
    }

    [Fact]
    public void TheGoodsOfARewardShareTheRoomOfTheStorage()
    {
        using var game = PlayedGame.Start();
        game.Give("tomatoes", game.Get<IInventoryService>().GetCargoRoom() - 5);
        // Room for 5 is left. The flour takes 4 and the wool the last 1, so 3 wool are lost.
        // Measured one by one, both would seem to fit and no question would come.
        var reward = new Drop { Items = [new() { GameItem = game.Entity("flour"), Count = 4 }, new() { GameItem = game.Entity("wool"), Count = 4 }] };
        game.Do(() => game.Get<ClaimQuestion>().Ask(new Entity { Id = 90001, Behaviors = [reward] }, () => Assert.Fail("Claimed without a question")));
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.Contains("Wool x3") && !text.Contains("Flour"));
    }

    [Fact]
    public void ACardShowsTheExperienceThatABoostMakesItPay()
    {
        using var game = PlayedGame.Start();
        game.Send(new QuestsWindowMessage());
        // The window is already open when the boost starts, so the card has to show the raised
        // amount without being opened again. The same 113 must then be paid.
        game.StartBoost("golden-logbook");
        game.Do(Quest(game, "a-second-diner").Complete);
        game.Settle();
        Assert.True(game.Hands.Sees("113"));

        int experience = game.Count("experience");
        game.Press("btn_collect");
        Assert.Equal(experience + 113, game.Count("experience"));
    }

    [Fact]
    public void AClickIsNotLostWhenAnotherQuestIsCompletedJustBefore()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var quests = game.Get<IQuestSystem>().GetPlayerActiveQuests().OrderBy(quest => quest.Entity.Sortnum).ToList();
        game.Do(quests[0].Complete);
        game.Send(new QuestsWindowMessage());
        var collect = game.View<QuestsWindow>().Quests.Cards[0].MainButton;
        game.Hands.MoveTo(collect.ScreenBounds.Centre);
        game.Settle();

        // There is no Settle between this completion and the tap, so the click comes just as the
        // list has reason to change its order. It must still pay the quest whose button was under
        // the pointer.
        game.Do(quests[^1].Complete);
        game.Hands.Tap(collect);
        Assert.True(game.Get<IQuestSystem>().IsComplete(quests[0].Entity.Id));
    }

    [Fact]
    public void ShowMeClosesTheWindowAndStartsTheGuidance()
    {
        using var game = PlayedGame.Start();
        WindowView? onTop = null;
        IGameQuest? started = null;
        game.Get<IQuestSystem>().OnQuestStarted += quest =>
        {
            started = quest;
            // The top window is noted inside the event, because a look afterwards could not tell
            // whether the quest window closed before or after the guidance began.
            onTop = game.TopWindow;
        };
        game.Send(new QuestsWindowMessage());
        game.Press("btn_show_me");
        Assert.Same(Quest(game, "a-second-diner"), started);
        Assert.IsNotType<QuestsWindow>(onTop);
    }

    /// <summary>
    /// Single throws if the quest is not active, so callers may ask only for quests that have begun
    /// and are not yet claimed.
    /// </summary>
    static IGameQuest Quest(PlayedGame game, Thing quest) => game.Get<IQuestSystem>().GetAllActiveQuest().Single(active => active.Entity.Id == quest.Id);
}
