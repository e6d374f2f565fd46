/*
 * Works out which reminders suit the running contracts, the fuel, the reward chains and the
 * current event, and how many seconds each should wait. CreateNotification yields them one by one,
 * and the helper methods supply the times or null when there is nothing to announce. The reminders
 * are not in order of time: PushNotificationScheduler sorts them by SecondLeft, spaces them out
 * and moves them away from the night.
 */
namespace Ostrevia.Game;

public enum PushNotificationType
{
    AllFlightsCompleted,
    AllBuildingsCompleted,
    FuelRestored,
    Daily25,
    RewardChain,
    AllTripsCompleted,
    Daily73,
    Daily168,
    Daily336,
    StartEventUnlockedNewDay,
}

/// <summary>A reminder that invites the player to come back.</summary>
/// <param name="SecondLeft">
/// after how many seconds the reminder should come, counted from the reminder before it, or from now for the first reminder
/// </param>
public sealed record PushNotification(PushNotificationType Type, string MessageLocalizeKey, string LargeIconKey, long SecondLeft);

/// <summary>Finds the reminders that fit the present state of the city.</summary>
public sealed class PushNotificationCreator(
    IContractService contracts,
    IFuelGenerationService fuel,
    IRewardChainService rewardChains,
    IEventsService events,
    ITimeService time)
{
    const int Hour = ITimeService.HourInSeconds;

    /// <summary>
    /// As an iterator, it reads the services while the result is enumerated, not when it is called.
    /// Seven reminders are yielded unconditionally, and the scheduler depends on this when it takes
    /// the first entry of its plan without a check.
    /// </summary>
    public IEnumerable<PushNotification> CreateNotification()
    {
        // The wait lasts until the slowest matching contract is done: with 60, 300 and 120 seconds
        // left it is 300. Contracts without a reward component do not count.
        long flights = UntilAllDone(GameConst.AIRCRAFT_TAG_ID);
        long trips = UntilAllDone(GameConst.TRUCK_TAG_ID);
        long buildings = UntilAllDone(GameConst.COMMERCIAL_TAG_ID);
        yield return new(PushNotificationType.AllFlightsCompleted, "text_notification_flights_complete", "icon_notify_flight_192x192", flights);
        yield return new(PushNotificationType.AllTripsCompleted, "text_notification_trips_complete", "icon_notify_trucks_192x192", trips);
        yield return new(PushNotificationType.AllBuildingsCompleted, "text_notification_buildings_complete", "icon_notify_house_192x192", buildings);

        // The reminder waits until both tanks are full, so 600 seconds for aircraft and 1800 for
        // trucks give 1800. If neither needs time, it is left out.
        long untilFull = Math.Max(fuel.GetAircraftFuelTimeToFullTank(), fuel.GetTruckFuelTimeToFullTank());
        if (untilFull > 0) yield return new(PushNotificationType.FuelRestored, "text_notification_fuel_restored", "icon_notify_fuel_192x192", untilFull);

        // These four do not depend on the state of the city. The first two fall an hour after one
        // and three full days, the others after exactly 7 and 14 days.
        yield return new(PushNotificationType.Daily25, "text_notification_come_back_25", "icon_notify_avatar_192x192", 25 * Hour);
        yield return new(PushNotificationType.Daily73, "text_notification_come_back_73", "icon_notify_avatar_192x192", 73 * Hour);
        yield return new(PushNotificationType.Daily168, "text_notification_come_back_168", "icon_notify_avatar_192x192", 168 * Hour);
        yield return new(PushNotificationType.Daily336, "text_notification_come_back_336", "icon_notify_avatar_192x192", 336 * Hour);

        long now = time.NowUtcUnixTime;
        if (NextRewardTime() is { } reward)
            yield return new(PushNotificationType.RewardChain, "text_notification_reward_ready", "icon_notify_gift_192x192", reward - now);
        if (NextEventDayTime() is { } day)
            yield return new(PushNotificationType.StartEventUnlockedNewDay, "text_notification_day_unlocked", "icon_notify_event_192x192", day - now);
    }

    /// <summary>Returns 1 when nothing is under way, since these reminders are always planned.</summary>
    long UntilAllDone(int tagId) => contracts.GetAllActiveContracts()
        .OfType<ITimeContract>()
        .Where(contract => contract.KeyObject.Entity.HasTag(tagId) && contract.GetContractComponent<IRewardComponent>() is not null)
        .Select(contract => contract.TimeLeft.Value)
        .DefaultIfEmpty(1)
        .Max();

    long? NextRewardTime()
    {
        // Chains that are finished, or whose reward can already be claimed without ads, have
        // nothing to wait for. The earliest of the rest decides, and null means that no reward
        // reminder is made.
        var waiting = rewardChains.Chains.Where(chain => !chain.Finished && !chain.CanClaimCurrentReward(withAds: false));
        return waiting.MinBy(chain => chain.CurrentRewardTime) is { Id: not 0 } next ? next.CurrentRewardTime : null;
    }

    long? NextEventDayTime()
    {
        // The first active event that has quest days is used; further events of this kind are not
        // examined.
        if (events.ActiveEvents.Find(active => active.EventEntity.Get<QuestDaysMetaBeh>() is not null) is not { } gameEvent) return null;
        // Adding up the lengths gives the moment at which each day ends and the next one opens.
        // With a start at 1000, lengths of 100, 200 and 300, and a finish at 1600, a present time
        // of 1150 skips 1100 and returns 1300. At 1350 the result is null, because 1600 is not
        // before the finish and no new day opens then.
        long opens = gameEvent.StartTime;
        foreach (var day in gameEvent.EventEntity.Get<QuestDaysMetaBeh>()!.Items)
        {
            opens += day.Length;
            if (opens > time.NowUtcUnixTime && opens < gameEvent.FinishTime) return opens;
        }

        return null;
    }
}
