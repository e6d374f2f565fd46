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
public sealed record PushNotification(PushNotificationType Type, string MessageLocalizeKey, long SecondLeft);

/// <summary>Finds the reminders that fit the present state of the city.</summary>
public sealed class PushNotificationCreator(
    IContractService contracts,
    IFuelGenerationService fuel,
    IRewardChainService rewardChains,
    IEventsService events,
    ITimeService time)
{
    const int Hour = ITimeService.HourInSeconds;

    public IEnumerable<PushNotification> CreateNotification()
    {
        yield return new(PushNotificationType.AllFlightsCompleted, "text_notification_flights_complete", UntilAllDone(GameConst.AIRCRAFT_TAG_ID));
        yield return new(PushNotificationType.AllTripsCompleted, "text_notification_trips_complete", UntilAllDone(GameConst.TRUCK_TAG_ID));
        yield return new(PushNotificationType.AllBuildingsCompleted, "text_notification_buildings_complete", UntilAllDone(GameConst.COMMERCIAL_TAG_ID));

        long untilFull = Math.Max(fuel.GetAircraftFuelTimeToFullTank(), fuel.GetTruckFuelTimeToFullTank());
        if (untilFull > 0) yield return new(PushNotificationType.FuelRestored, "text_notification_fuel_restored", untilFull);

        yield return new(PushNotificationType.Daily25, "text_notification_come_back_25", 25 * Hour);
        yield return new(PushNotificationType.Daily73, "text_notification_come_back_73", 73 * Hour);
        yield return new(PushNotificationType.Daily168, "text_notification_come_back_168", 168 * Hour);
        yield return new(PushNotificationType.Daily336, "text_notification_come_back_336", 336 * Hour);

        if (NextRewardTime() is { } reward)
            yield return new(PushNotificationType.RewardChain, "text_notification_reward_ready", reward - time.NowUtcUnixTime);
        if (NextEventDayTime() is { } day)
            yield return new(PushNotificationType.StartEventUnlockedNewDay, "text_notification_day_unlocked", day - time.NowUtcUnixTime);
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
        var waiting = rewardChains.Chains.Where(chain => !chain.Finished && !chain.CanClaimCurrentReward(withAds: false));
        return waiting.MinBy(chain => chain.CurrentRewardTime) is { Id: not 0 } next ? next.CurrentRewardTime : null;
    }

    long? NextEventDayTime()
    {
        if (events.ActiveEvents.Find(active => active.EventEntity.Get<QuestDaysMetaBeh>() is not null) is not { } gameEvent) return null;
        long opens = gameEvent.StartTime;
        foreach (var day in gameEvent.EventEntity.Get<QuestDaysMetaBeh>()!.Items)
        {
            opens += day.Length;
            if (opens > time.NowUtcUnixTime && opens < gameEvent.FinishTime) return opens;
        }

        return null;
    }
}
