namespace Ostrevia.Game;

/// <summary>What the city earns while the player is away: citizens or coins.</summary>
public enum OfflineKind { Residential, Commercial }

/// <summary>
/// The absence for which one kind of earnings is still to be paid. If the player leaves again before he is paid, the period goes on and keeps
/// its start.
/// </summary>
public sealed class OfflinePeriod(OfflineKind kind, OfflineGenerationStorageV1 storage, ITimeService time)
{
    public OfflineKind Kind => kind;

    /// <summary>The time at which the period began, in unix time. 0 for a player who has never been away.</summary>
    public long Start => SavedStart;

    ref long SavedStart => ref kind is OfflineKind.Residential ? ref storage.PauseStartTimeResidential : ref storage.PauseStartTimeCommercial;
    ref bool RewardGiven => ref kind is OfflineKind.Residential ? ref storage.ResidentialRewardGiven : ref storage.CommercialRewardGiven;

    public bool IsOpenSince(long start) => !RewardGiven && Start == start;

    /// <summary>Begins a new period, if the player was away after the last period was paid.</summary>
    public void NoticePause()
    {
        if ((RewardGiven || Start == 0) && Start != time.PauseStartTime) Restart(rewardGiven: false);
    }

    /// <summary>Returns how many seconds are still to be paid.</summary>
    public long GetTime() => RewardGiven || Start == 0 ? 0 : Math.Max(time.NowUtcUnixTime - Start, 0);

    public void Settle() => Restart(rewardGiven: true);

    void Restart(bool rewardGiven)
    {
        SavedStart = time.PauseStartTime;
        RewardGiven = rewardGiven;
        storage.SetDirty();
    }
}
