/*
 * Checks player levels, which follow from the total experience, and loyalty levels, which follow
 * from loyalty points. The first two tests build a PlayerLevelController on a small DropGame with
 * made-up level rows, so that thresholds and rewards are known numbers. The others use a
 * PlayedGame with the real data, where giving experience also pays rewards and opens windows.
 * Several of those tests are about order: a level is reached at once, but its window waits for
 * reward windows and flying drops.
 */
using static Ostrevia.Game.Tests.TestItems;

namespace Ostrevia.Game.Tests;

public sealed class LevelTests
{
    /// <summary>
    /// The end of a level is a total, while the progress counts from the end of the level before.
    /// With 499 experience, level 2 ended at 250, so level 3 has received 249 of 500 - 250 = 250.
    /// Exactly 100 already belongs to level 2, with 0 of 150.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 100)]
    [InlineData(100, 2, 0, 150)]
    [InlineData(499, 3, 249, 250)]
    public void TheLevelFollowsFromTheExperience(int experience, int expected, int received, int target)
    {
        // The rows come out of order, so the controller must sort them by their number and not
        // rely on the order of the data.
        var (game, level) = Start(Level(3, 500), Level(1, 100), Level(2, 250));
        game.Items.Inventory.AddItem(Experience, experience, Reason);
        Assert.Equal((expected, received, target), (level.CurrentLevel, level.CurrentLevelReceivedExperience, level.CurrentLevelTargetExperience));
    }

    [Fact]
    public void ARewardWithExperienceIsPaidOnceAndMayBringTheNextLevel()
    {
        var (game, level) = Start(Level(1, 100, Drops(Experience, 150), Drops(Bricks, 1)), Level(2, 250, Drops(Bricks, 10)), Level(3, 500));
        game.Items.Inventory.AddItem(Experience, 100, Reason);
        // The 100 end level 1, whose reward of 150 makes 250 and so ends level 2 as well. The
        // bricks are 1 + 10. A reward paid twice would show as more than 250 or 11.
        Assert.Equal((3, 250, 11), (level.CurrentLevel, level.TotalReceivedExperience, game.Items.Count(Bricks)));
    }

    [Fact]
    public void TheLastLevelAndTheLastLoyaltyLevelAreAnEnd()
    {
        using var game = PlayedGame.Start();
        game.Give(GameConst.EXPERIENCE_ID, int.MaxValue);
        game.Give(GameConst.LOYALTY_ID, int.MaxValue);
        using var later = game.RestartAfterCrash();
        // A little more on top of the highest possible amount must neither overflow nor lead past
        // the last level, also after loading.
        later.Give(GameConst.EXPERIENCE_ID, 5);

        var level = later.Get<IPlayerLevelController>();
        Assert.Equal(later.Get<IDb>().GetEntitiesByTagId(GameConst.PLAYER_LEVELS_TAG_ID).Count, later.Get<IPlayerData>().CurrentLevel);
        // At the last level the experience stops one short of its target, so the level does not
        // complete. Loyalty points, checked below, fill their last level to the brim.
        Assert.Equal(level.CurrentLevelTargetExperience - 1, level.CurrentLevelReceivedExperience);
        var loyalty = later.Get<IPlayerLoyaltyController>();
        Assert.Equal(loyalty.MaxLoyaltyLevel, loyalty.CurrentLoyaltyLevel);
        Assert.Equal(loyalty.CurrentLevelTargetLoyaltyPoints, loyalty.CurrentLevelReceivedLoyaltyPoints);
    }

    [Fact]
    public void ANewLevelPaysItsFuelIntoAFullTank()
    {
        using var game = PlayedGame.Start();
        game.Give("kerosene", game.Get<ICityParams>().AircraftFuelLimit);
        // Read after the gift, so the comparison starts from what the tank really holds.
        int kerosene = game.Count("kerosene");
        game.Give(GameConst.EXPERIENCE_ID, 100);
        // The first 100 experience end level 1, and the 40 kerosene of that reward must come in
        // full, though the tank is at its limit.
        Assert.Equal(kerosene + 40, game.Count("kerosene"));
    }

    [Fact]
    public void AFriendsGiftHoldsOneOfTheThingsOfItsLevel()
    {
        using var game = PlayedGame.Start();
        var loyalty = game.Get<IPlayerLoyaltyController>();
        for (int level = 1; level <= loyalty.MaxLoyaltyLevel; level++)
        {
            // Comparing sets works both ways: nothing foreign is drawn, and each listed thing
            // turns up at least once. A hundred draws make a miss very unlikely; a thing with one
            // chance in five stays out with a probability of 0.8^100, about 2 in 10 billion.
            var gifts = Enumerable.Range(0, 100).Select(_ => loyalty.GetDropByLoyaltyLevel(level)!.GameItem).ToHashSet();
            Assert.Equal(loyalty.GetAllDropByLoyaltyLevel(level)!.Select(gift => gift.GameItem).ToHashSet(), gifts);
        }
    }

    [Fact]
    public void TheLevelWindowWaitsForARewardWindowAndComesOnce()
    {
        using var game = PlayedGame.Start().AtLevel(2);
        int closed = 0;
        game.Get<IPlayerLevelWindowDeactivateMediator>().CanStartTutorialEvent += () => closed++;
        int missing = game.Get<IPlayerLevelController>().CurrentLevelTargetExperience + 1;
        game.Give(GameConst.EXPERIENCE_ID, missing);
        // The experience is already in the inventory; the message only shows it as a reward. So
        // the level is due while the reward window is open, and must not cover it.
        game.Send(new RewardMessage([Drops(game.Entity(GameConst.EXPERIENCE_ID), missing)]));
        game.WaitUntil(() => game.View<AnimatedRewardWindow>().IsAnimationCompleted);
        game.Settle();
        Assert.IsType<AnimatedRewardWindow>(game.TopWindow);

        game.Press("btn_claim");
        game.WaitUntil(() => game.TopWindow is AnimatedLevelWindow);
        game.CloseWindows();
        // Leaves time for a second level window, which must not come.
        game.Wait(5);
        Assert.Null(game.TopWindow);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void ALevelWhoseWindowNeverOpenedIsCelebratedAtTheNextStartAndOnlyThen()
    {
        using var game = PlayedGame.Start().AtLevel(2);
        int missing = game.Get<IPlayerLevelController>().CurrentLevelTargetExperience;
        game.Give(GameConst.EXPERIENCE_ID, missing);
        game.Send(new RewardMessage([Drops(game.Entity(GameConst.EXPERIENCE_ID), missing)]));
        game.Settle();
        Assert.IsType<AnimatedRewardWindow>(game.TopWindow);
        // The coins of the new level were paid when the experience came in. The window at the next
        // start only celebrates, so the count must stay the same.
        int coins = game.Count("coins");

        using var later = game.Restart();
        later.WaitUntil(() => later.TopWindow is AnimatedLevelWindow { IsAnimationCompleted: true }, atMostSeconds: 20);
        Assert.Equal(coins, later.Count("coins"));
        Assert.Equal(3, later.Get<IPlayerLevelController>().ContextLevelWindow!.Level);

        // The level window was shown but not closed before this restart. Having been shown is
        // enough for it not to come back.
        using var last = later.Restart();
        last.Wait(5);
        Assert.Null(last.TopWindow);
    }

    [Fact]
    public void TheLevelWindowWaitsUntilTheExperienceOfAQuestHasFlownIn()
    {
        using var game = PlayedGame.Start().AtLevel(2);
        int arrived = 0;
        game.Get<IMessageService>().AddListener<DropAnimationMessage>(message =>
        {
            if (message.DropInfo.DropType is DropType.Experience) arrived += message.DropInfo.Count;
        });
        // Leaves the level 85 short of its end, so the 90 experience that arrive later are enough
        // to pass it.
        game.Give(GameConst.EXPERIENCE_ID, game.Get<IPlayerLevelController>().CurrentLevelTargetExperience - 85);
        game.Build("diner");

        game.Hands.Tap("A second diner");
        game.WaitUntil(() => game.TopWindow is AnimatedLevelWindow, atMostSeconds: 5);
        // Counted at the moment the window appears, with no settling in between: a window that
        // came too early would find less than 90 here.
        Assert.Equal(90, arrived);
    }

    [Fact]
    public void AtTheLastLevelNoExperienceFliesOutOfAQuest()
    {
        using var game = PlayedGame.Start();
        game.Give(GameConst.EXPERIENCE_ID, int.MaxValue);
        game.Settle();
        // Clears away the windows that the jump to the last level opened, so that they do not hold
        // up the claim.
        game.CloseWindows();
        var quest = game.Get<IQuestSystem>().GetAllActiveQuest().First(quest => quest.Entity == game.Entity("a-second-diner"));
        game.Do(quest.Complete);
        HashSet<DropType> flown = [];
        game.Get<IMessageService>().AddListener<DropAnimationMessage>(message => flown.Add(message.DropInfo.DropType));
        game.Do(() => game.Get<IQuestSystem>().ClaimDrop(quest, new Button()));
        game.Wait(10);
        // Proves that the claim did send drops flying; otherwise the absence of experience would
        // say nothing.
        Assert.Contains(DropType.Soft, flown);
        Assert.DoesNotContain(DropType.Experience, flown);
    }

    [Fact]
    public void SeveralLoyaltyLevelsAtOnceAreAnnouncedAsOne()
    {
        using var game = PlayedGame.Start();
        var loyalty = game.Get<IPlayerLoyaltyController>();
        List<int> levels = [];
        loyalty.OnLoyaltyLevelChanged += levels.Add;
        game.Give(GameConst.LOYALTY_ID, 130);
        // 130 points go past the ends of levels 1 and 2, but listeners hear only the level
        // reached. Level 3 begins at 120, which leaves 10 of its 160.
        Assert.Equal([3], levels);
        Assert.Equal((10, 160), (loyalty.CurrentLevelReceivedLoyaltyPoints, loyalty.CurrentLevelTargetLoyaltyPoints));
        Assert.NotNull(loyalty.GetDropByLoyaltyLevel(3));
        Assert.Null(loyalty.GetAllDropByLoyaltyLevel(0));
    }

    /// <summary>
    /// The end is the total experience at which the level is over, not the amount it takes. Sortnum
    /// carries the number that decides the order.
    /// </summary>
    static Entity Level(int number, int end, params List<DropItem> reward) => new()
    {
        Id = 7000 + number,
        Sortnum = number,
        Tags = [new() { Id = GameConst.PLAYER_LEVELS_TAG_ID }],
        Behaviors = [new RequirementItems { Items = [new() { Count = end }] }, new Drop { Items = reward }],
    };

    static (DropGame Game, PlayerLevelController Level) Start(params Entity[] rows)
    {
        var game = new DropGame(rows);
        var items = game.Items;
        var level = new PlayerLevelController(items.Inventory, items.Events, items.Db, game.System, new PlayerLevelDispatcher(), game.Messages, new());
        // Comes after the controller has been built on the inventory, and before a test adds
        // experience.
        game.Items.Inventory.Deserialize();
        return (game, level);
    }
}
