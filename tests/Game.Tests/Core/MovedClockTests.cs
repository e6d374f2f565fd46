/*
 * Plays a city in which many things are waiting at once, moves the computer's clock, and compares
 * the seconds left before and after. StartWaiting builds the city and calls Begin for the short
 * waits; Waits then takes a snapshot with one entry for each wait. MoveClock shifts the time
 * either in the running game or across a restart, and the tests go on with the game it returns.
 * Each test moves the clock away and back, because both directions could lengthen a wait or pay
 * something twice.
 */
namespace Ostrevia.Game.Tests;

/// <summary>A city in which everything waits for something, and a computer whose clock is moved and put right again.</summary>
public sealed class MovedClockTests
{
    const string Fair = "big-business", Deal = "deal-token", Gifts = "gift-week", School = "newcomers-school";

    const int HalfAnHour = 30 * 60;

    /// <summary>Seconds by which a wait may differ. Moving the clock takes some, and so does a start.</summary>
    const int Grace = 90;

    /// <summary>
    /// The hours stand for three hours, two days and 25 days back, and for 40 years of 365 days
    /// ahead, each with the game running and closed.
    /// </summary>
    [Theory]
    [InlineData(-3, false)]
    [InlineData(-3, true)]
    [InlineData(-2 * 24, false)]
    [InlineData(-2 * 24, true)]
    [InlineData(-25 * 24, false)]
    [InlineData(-25 * 24, true)]
    [InlineData(40 * 365 * 24, false)]
    [InlineData(40 * 365 * 24, true)]
    public void AClockThatGoesBackOrDecadesAheadChangesNothing(int hours, bool whileClosed)
    {
        using var game = StartWaiting();
        var waits = Waits(game);
        // Without a restart this is the same object as game, so Dispose is called on it more than
        // once.
        using var back = MoveClock(game, hours, whileClosed);
        Check(back, passed: 0);
        using var right = MoveClock(back, -hours, whileClosed);
        Check(right, passed: 0);
        right.Skip(HalfAnHour);
        Check(right, passed: HalfAnHour);

        void Check(PlayedGame moved, int passed)
        {
            Assert.All(Waits(moved), wait =>
            {
                // Waits may only shrink. One of 3600 seconds must show 1710 to 1800 after half an
                // hour, and one of 1000 seconds must show 0.
                long left = waits[wait.Key] - passed;
                Assert.InRange(wait.Value, Math.Max(0, left - Grace), Math.Max(0, left));
            });
            Assert.True(moved.Event(Fair)!.IsRunning);
            // StartWaiting claimed one reward, so an unchanged 100 tokens and reward 2 mean that
            // the moved clock paid nothing and did not advance the chain.
            Assert.Equal((100, 2), (moved.Count(Deal), moved.Get<IRewardChainService>().Chains.Single().CurrentReward));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatEndsUnderALaterClockIsPaidOnceAndNothingWaitsLongerAfterwards(bool whileClosed)
    {
        // 45 days outlast the longest event, which runs for 30.
        const int hours = 45 * 24;
        using var game = StartWaiting();
        using var ahead = MoveClock(game, hours, whileClosed);
        // The order is the one wait that may still have time left; the key is passed along so that
        // a failure names the wait.
        Assert.All(Waits(ahead), wait => Assert.True(wait.Value == 0 || wait.Key is "order", wait.Key));
        Assert.Null(ahead.Event(Fair));
        // The short waits are started again under the later clock, so that going back has
        // something to spoil. Both snapshots below must follow this call, since it changes waits
        // and goods.
        Begin(ahead);
        var waits = Waits(ahead);
        var owned = (ahead.Count(Deal), ahead.Count("banknotes"), ahead.Count("coins"));

        using var right = MoveClock(ahead, -hours, whileClosed);
        // An end time noted under the later clock lies 45 days too far ahead after the return, so
        // the earlier snapshot is the upper limit. Waits puts in the same keys each time, which
        // makes the lookup succeed.
        Assert.All(Waits(right), wait => Assert.InRange(wait.Value, 0, waits[wait.Key]));
        Assert.Equal(owned, (right.Count(Deal), right.Count("banknotes"), right.Count("coins")));
        right.Skip(hours: 1);
        Assert.Equal(0, Waits(right)["boost"]);
    }

    /// <summary>
    /// Callers must go on with the returned game: a restart hands back what Restart gives, while a
    /// skip changes the given game in place.
    /// </summary>
    static PlayedGame MoveClock(PlayedGame game, int hours, bool whileClosed)
    {
        if (whileClosed) return game.Restart(TimeSpan.FromHours(hours));
        game.Skip(hours: hours);
        return game;
    }

    /// <summary>
    /// The two vehicles have separate parts: one flies and the other is damaged, so a flight and a
    /// repair can wait side by side. The tokens are given before the claim, and the tests rely on
    /// exactly 100 being left after it.
    /// </summary>
    static PlayedGame StartWaiting()
    {
        var game = PlayedGame.Start().AtLevel(8);
        game.Build("italian-restaurant");
        game.Build("biogas-works");
        game.Place("central-park");
        game.GiveVehicle("little-sparrow");
        game.GiveVehicle("kingfisher");
        game.RunEvent(Fair, hours: 24 * 6);
        game.RunEvent(School, hours: 24 * 30);
        game.Schedule(Gifts, hours: 24 * 6);
        game.CloseWindows();
        game.Give(Deal, 100);
        // Single throws unless there is exactly one chain, so a second scheduled chain would break
        // this setup.
        game.Do(() => game.Get<IRewardChainService>().Chains.Single().ClaimCurrentReward(withAds: false));
        game.CloseWindows();
        Begin(game);
        return game;
    }

    /// <summary>
    /// Needs the vehicles and buildings of StartWaiting, and is kept apart from it because it runs
    /// a second time once the clock is ahead.
    /// </summary>
    static void Begin(PlayedGame game)
    {
        game.Do(() => game.Get<IADService>().TryShowVideo(new(AdvPlace.ShopBuff), null, null));
        game.Wait(6);
        game.StartBoost("city-boost");
        game.Do(() => game.Get<ITransportRepairAndDamageController>().TakeHealthPoints(Vehicle(game, "kingfisher"), 1000));
        game.StartFlight(Vehicle(game, "little-sparrow"), "clover-field");
        var quests = game.Get<IQuestSystem>();
        // Only a completed task can have its drop claimed, and the claim is what sets the friend
        // task waiting; the list is fetched anew for it.
        quests.GetFriendsActiveQuests()[0].Complete();
        game.Do(() => quests.ClaimDrop(quests.GetFriendsActiveQuests()[0], null));
        game.CloseWindows();
    }

    /// <summary>For each thing that waits, the seconds that are left.</summary>
    static Dictionary<string, long> Waits(PlayedGame game)
    {
        long now = game.Now.ToUnixTimeSeconds();
        // Some services give the seconds left and others an end time, from which now is
        // subtracted. Whatever is absent counts as 0: for the gift, a missing chain makes the
        // whole subtraction null before ?? applies.
        var waits = new Dictionary<string, long>
        {
            ["flight"] = ContractOf(Vehicle(game, "little-sparrow").KeyObject),
            ["construction"] = ContractOf(game.Buildings("central-park")[^1]),
            ["production"] = ContractOf(game.Building("biogas-works")),
            ["repair"] = game.Get<ITransportRepairAndDamageController>().LeftTimeAfterCompleteBreak(Vehicle(game, "kingfisher")),
            ["rest after a video"] = game.Get<IADSButtonProvider>().GetCooldownTime(AdvPlace.ShopBuff) - now,
            ["boost"] = game.Get<IBuffSystem>().TryGetBuff(game.Entity("city-boost"), out var boost) ? boost.EndTime!.Value - now : 0,
            ["friend task"] = game.Get<IQuestSystem>().FriendQuestController.GetCooldownTimeLeft(),
            ["school day"] = game.Event(School)?.GetComponent<QuestDaysComponent>()!.TimeToBorder ?? 0,
            ["fair"] = game.Event(Fair)?.LeftTime.Value ?? 0,
            ["gift"] = game.Get<IRewardChainService>().Chains.FirstOrDefault()?.CurrentRewardTime - now ?? 0,
            ["order"] = game.Get<IBureauSystem>().GetSlot(game.Building("italian-restaurant"))!.EndTime - now,
        };
        // An end time in the past would give a negative number, so it is cut to 0, which the tests
        // read as "over".
        return waits.ToDictionary(wait => wait.Key, wait => Math.Max(0, wait.Value));

        // An owner without time contracts gives 0, the sum of nothing.
        long ContractOf(KeyObject owner) => game.Get<IContractService>().GetContract(owner).OfType<ITimeContract>().Sum(work => work.TimeLeft.Value);
    }

    /// <summary>
    /// Throws if the fleet has no vehicle of this model or more than one.
    /// </summary>
    static Transport Vehicle(PlayedGame game, Thing model) => game.Fleet.Single(vehicle => vehicle.KeyObject.Entity == game.Entity(model));
}
