namespace Ostrevia.Game;

/// <summary>Citizens and coins are settled apart, each in a period of its own.</summary>
public enum OfflineKind { Residential, Commercial }

/// <summary>The saved absence for which one kind of earnings is owed. Until it is settled it keeps its start, whatever pauses follow.</summary>
public sealed class OfflinePeriod(OfflineKind kind, OfflineGenerationStorageV1 storage, ITimeService time)
{
    public OfflineKind Kind => kind;

    /// <summary>0 for a player who has never been away.</summary>
    public long Start => SavedStart;

    ref long SavedStart => ref kind is OfflineKind.Residential ? ref storage.PauseStartTimeResidential : ref storage.PauseStartTimeCommercial;
    ref bool RewardGiven => ref kind is OfflineKind.Residential ? ref storage.ResidentialRewardGiven : ref storage.CommercialRewardGiven;

    public bool IsOpenSince(long start) => !RewardGiven && Start == start;

    /// <summary>Begins a new period if there was a pause after the last one was settled.</summary>
    public void NoticePause()
    {
        if ((RewardGiven || Start == 0) && Start != time.PauseStartTime) Restart(rewardGiven: false);
    }

    /// <summary>The seconds that are not paid for yet.</summary>
    public long GetTime() => RewardGiven || Start == 0 ? 0 : Math.Max(time.NowUtcUnixTime - Start, 0);

    public void Settle() => Restart(rewardGiven: true);

    void Restart(bool rewardGiven)
    {
        SavedStart = time.PauseStartTime;
        RewardGiven = rewardGiven;
        storage.SetDirty();
    }
}
