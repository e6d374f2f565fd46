/*
 * Checks the order, the waits and the saving of a reward chain. Create builds the same small chain
 * in whichever game it is given, and Claim claims its current reward and closes the windows that
 * follow. Since a restarted game gets its chain from Create again, what it knows of earlier claims
 * must come from the save.
 */
namespace Ostrevia.Game.Tests;

public sealed class RewardChainTests
{
    const int ChainId = 90001;

    [Fact]
    public void RewardsComeInTheOrderOfTheirIdsEachAfterItsWait()
    {
        using var game = PlayedGame.Start();
        var chain = Create(game);
        int announced = 0;
        game.Get<IRewardChainService>().OnChainChanged += _ => announced++;

        game.Wait(3);
        Claim(game, chain, withAds: true);
        // Id 10 comes first although it is listed second. Its line does not set HasAds, so the
        // claim with ads pays nothing and leaves it current.
        Assert.Equal((0, 10, 1), (game.Count("bricks"), chain.CurrentReward, announced));
        Claim(game, chain, withAds: false);
        // Refused, because the reward with id 20 has yet to wait its 600 seconds.
        Claim(game, chain, withAds: false);
        Assert.Equal((1, 20), (game.Count("bricks"), chain.CurrentReward));

        game.Skip(minutes: 10);
        game.Settle();
        Claim(game, chain, withAds: true);
        // With ads the 2 bricks of id 20 count double, so 1 + 4 = 5. The 7 bricks of the repeated
        // id never come.
        Assert.Equal((5, 2), (game.Count("bricks"), announced));
        Assert.True(chain.Finished);
        Assert.False(chain.CanClaimCurrentReward(withAds: false));
    }

    [Fact]
    public void AClaimOutlastsTheRemovalOfItsChainAndACrash()
    {
        using var game = PlayedGame.Start();
        var chain = Create(game);
        game.WaitForAutosave();
        Claim(game, chain, withAds: false);
        game.Get<IRewardChainService>().RemoveChain(ChainId);
        game.WaitForAutosave();

        using var later = game.RestartAfterCrash();
        var restored = Create(later);
        // The wait must go on from the old claim. A chain that started afresh would stand at id
        // 10, or at another time.
        Assert.Equal((20, chain.CurrentRewardTime), (restored.CurrentReward, restored.CurrentRewardTime));
    }

    [Fact]
    public void ARewardThatWaitedBeforeARestartIsNoNews()
    {
        const string news = "text_notification_bp_reward_unlocked";
        using var game = PlayedGame.Start();
        Create(game);
        // The notice has to show up in the first game, or its absence after the restart would
        // prove nothing.
        game.WaitUntil(() => game.Sees(news));

        using var later = game.Restart(TimeSpan.FromMinutes(1));
        Create(later);
        for (int second = 0; second < 5; second++)
        {
            later.Settle();
            Assert.False(later.Sees(news));
        }
    }

    static void Claim(PlayedGame game, IRewardChain chain, bool withAds)
    {
        game.Do(() => chain.ClaimCurrentReward(withAds));
        game.CloseWindows();
    }

    /// <summary>Makes a chain whose last line repeats an id, and must never be paid.</summary>
    static IRewardChain Create(PlayedGame game)
    {
        var bricks = game.Entity("bricks");
        var rewards = new RewardsChainTimeBehavior
        {
            Items =
            [
                new() { Id = 20, Reward = bricks, Amount = 2, TimeToOpen = 600, HasAds = true },
                new() { Id = 10, Reward = bricks, Amount = 1 },
                new() { Id = 10, Reward = bricks, Amount = 7 },
            ],
        };
        var chains = game.Get<IRewardChainService>();
        chains.CreateChain(new Entity { Id = ChainId, Behaviors = [rewards] }, ChainId);
        return chains.GetChain(ChainId)!;
    }
}
