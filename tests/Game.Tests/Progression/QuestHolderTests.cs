/*
 * Checks three ways of holding quests. A chain serves one quest after another, a pool keeps three
 * slots that refill after a cooldown, and a container runs its quests side by side until it is
 * collected. Start lets one event entity carry both the chain and the pool, made of the same four
 * quests. Most tests complete a quest directly, claim it through its holder and look at what the
 * holder offers next, often after a restart.
 */
namespace Ostrevia.Game.Tests;

public sealed class QuestHolderTests
{
    const string Event = "any-gift";
    const int Cooldown = 600;

    /// <summary>The quests of the list. The first two ask for the same item.</summary>
    static readonly Thing[] Listed = ["there-and-back", "ten-safe-landings", "a-full-purse", "tea-for-visitors"];

    [Fact]
    public void AChainServesItsQuestsInOrderAndStaysFinished()
    {
        using var game = Start();
        var entity = game.Entity(Event);
        game.Get<IQuestSystem>().AddQuestChain(entity);
        var chain = game.Get<IQuestSystem>().GetQuestChain(entity)!;
        var first = chain.GetActiveQuest()!;
        // Claiming an unfinished quest must do nothing, so the same quest object stays active.
        chain.ClaimDrop(null);
        Assert.Same(first, chain.GetActiveQuest());
        first.Complete();
        game.Do(() => chain.ClaimDrop(null));
        // The claim is saved before the progress is made, so the 4 found after the crash were
        // stored by a later save.
        game.WaitForAutosave();
        chain.GetActiveQuest()!.TryAddProgress(GameConst.ANY_FLIGHT_ID, 4);

        using var later = game.RestartAfterCrash();
        var restored = later.Get<IQuestSystem>().GetQuestChain(entity)!;
        Assert.Equal([4], restored.GetActiveQuest()!.Progress());
        // The first quest was claimed before the restart. The loop claims the other three in the
        // order of the list, after which the chain has none left.
        foreach (var expected in Listed[1..])
        {
            Assert.Equal(expected.Id, restored.GetActiveQuest()!.Entity.Id);
            restored.GetActiveQuest()!.Complete();
            later.Do(() => restored.ClaimDrop(null));
        }

        Assert.Null(restored.GetActiveQuest());
    }

    [Fact]
    public void APoolKeepsItsSlotsApartAndRefillsThemAfterTheirCooldown()
    {
        using var game = Start();
        var pool = AddPool(game);
        // The second quest is passed over because it asks for the same item as the first, which
        // slot 0 holds. The slots therefore get the first, third and fourth.
        Assert.Equal([Listed[0].Id, Listed[2].Id, Listed[3].Id], Held(pool));

        Claim(game, pool, 0);
        // While slot 0 cools down, the second quest is not yet active, although it is the only one
        // left to fill the slot.
        var isActive = new BaseConditions.Condition { ConditionId = GameConditionType.QuestActive, Value = $"{Listed[1].Id}" };
        Assert.False(game.Get<IGameConditionsService>().CheckCondition(pool.Entity, isActive));

        using var later = game.RestartAfterCrash();
        var restored = later.Get<IQuestSystem>().GetQuestPool(pool.Entity)!;
        // Half the cooldown leaves the slot empty, shown as 0. The full one skipped next makes one
        // and a half in total, which is enough.
        later.Skip(Cooldown / 2);
        Assert.Equal([0, Listed[2].Id, Listed[3].Id], Held(restored));
        later.Skip(Cooldown);
        Assert.Equal(Listed[1].Id, Held(restored)[0]);

        // Every quest that is not held has been claimed, so a new round begins.
        Claim(later, restored, 0);
        // No time is skipped after this claim: the first quest of the new round is there at once.
        Assert.Equal(Listed[0].Id, restored.GetActiveQuest(restored.GetPoolSlot(0))!.Entity.Id);
    }

    [Fact]
    public void AClockThatIsSetBackDoesNotHoldUpTheNextQuestOfAPool()
    {
        using var game = Start();
        var pool = AddPool(game);
        Claim(game, pool, 0);

        // The new start lies three days before the claim, so the stored end of the cooldown is
        // three days and more away. The slot must fill after two cooldowns all the same.
        using var earlier = game.Restart(away: TimeSpan.FromDays(-3));
        earlier.Skip(2 * Cooldown);
        Assert.DoesNotContain(0, Held(earlier.Get<IQuestSystem>().GetQuestPool(pool.Entity)!));
    }

    [Fact]
    public void SkippingACooldownCostsItsPriceOnce()
    {
        using var game = Start();
        var pool = AddPool(game);
        var slot = pool.GetPoolSlot(0);
        Claim(game, pool, 0);
        // Two postcards are less than the price of 3, so the skip is refused and the cooldown runs
        // on.
        game.Give("postcard", 2);
        game.Do(() => pool.SkipCooldown(slot));
        Assert.NotEqual(0, slot.QuestCooldownFinishTime);

        game.Give("postcard", 5);
        pool.SkipCooldown(slot);
        pool.SkipCooldown(slot);
        Assert.Equal(0, slot.QuestCooldownFinishTime);
        // 2 + 5 = 7 postcards, less 3 for the first skip. The second finds no cooldown left and
        // takes nothing.
        Assert.Equal(4, game.Count("postcard"));
    }

    [Fact]
    public void TheEndOfAnEventPaysFuelAlsoIntoAFullTank()
    {
        using var game = PlayedGame.Start();
        var container = game.Get<IQuestSystem>().AddQuestContainer(7);
        container.StartQuests([game.Entity("school-back-to-basics")]);
        container.GetActiveQuests()[0].Complete();
        game.Give("kerosene", 1000);
        // Read after the gift, so the 25 of the quest are measured on top of what the tank took
        // in.
        int kerosene = game.Count("kerosene");
        game.Do(container.CollectCompletedQuests);
        Assert.Equal(kerosene + 25, game.Count("kerosene"));
    }

    [Fact]
    public void AContainerPaysWhatIsCompleteAtItsEndAndThenCountsNoMore()
    {
        using var game = PlayedGame.Start();
        var container = game.Get<IQuestSystem>().AddQuestContainer(7);
        container.StartQuests([game.Entity(Listed[0]), game.Entity("tea-for-visitors"), game.Entity(Listed[2])]);
        container.GetActiveQuests()[0].Complete();
        container.GetActiveQuests()[2].Complete();

        using var later = game.RestartAfterCrash();
        var restored = later.Get<IQuestSystem>().GetQuestContainer(7)!;
        int coins = later.Count("coins");
        later.Do(restored.CollectCompletedQuests);
        // The completed quests are listed from the last to the first.
        Assert.Equal([Listed[2].Id, Listed[0].Id], restored.GetCompletedQuests());
        // At least the coins of the first quest; the other completed one may add more.
        Assert.True(later.Count("coins") >= coins + later.CoinsFrom(Listed[0]));

        var open = Assert.Single(restored.GetActiveQuests());
        // Once the container is removed, its open quest must stop listening, so a guest aircraft
        // leaves the progress at 0.
        later.Get<IQuestSystem>().RemoveQuestContainer(7);
        later.Send(new GuestAircraftQuestMessage(new(900_000, 0, later.Entity("island-taxi"), null)));
        Assert.Equal([0], open.Progress());
    }

    static PlayedGame Start() => PlayedGame.Start(MadeUp.WithRecords(
        Event,
        db => new PlotMetaBeh { Items = [.. Listed.Select(quest => new EntityItem { GameItem = db.Entity(quest) })] },
        db => new QuestListMetaBeh
        {
            CooldownTimer = Cooldown,
            SkipItem = db.Entity("postcard"),
            CountSkipItem = 3,
            Items = [.. Listed.Select(quest => new QuestListMetaBeh.QuestListItem { Item = db.Entity(quest) })],
        }));

    static QuestPool AddPool(PlayedGame game)
    {
        game.Get<IQuestSystem>().AddQuestPool(game.Entity(Event));
        var pool = game.Get<IQuestSystem>().GetQuestPool(game.Entity(Event))!;
        // Asking a slot for its quest is what fills it, so the slots are asked in order to make
        // the result predictable.
        for (int slot = 0; slot < 3; slot++) pool.GetActiveQuest(pool.GetPoolSlot(slot));
        return pool;
    }

    /// <summary>
    /// The slot must hold a quest. Completing it and claiming it are separate steps, as the pool
    /// pays only for a completed one.
    /// </summary>
    static void Claim(PlayedGame game, QuestPool pool, int slot)
    {
        pool.GetPoolSlot(slot).ActiveQuest!.Complete();
        game.Do(() => pool.ClaimDrop(null, pool.GetPoolSlot(slot)));
    }

    /// <summary>
    /// An empty slot becomes 0, so the position in the array remains the number of the slot.
    /// </summary>
    static int[] Held(QuestPool pool) => [.. pool.GetAllPoolSlots().Select(slot => slot.ActiveQuest?.Entity.Id ?? 0)];
}
