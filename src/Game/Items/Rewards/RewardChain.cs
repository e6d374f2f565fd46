namespace Ostrevia.Game;

/// <summary>A chain of rewards that the player claims one after the other. After each claim he has to wait for the next reward.</summary>
public interface IRewardChain
{
    /// <summary>Raised when the chain has moved on or has finished.</summary>
    event Action OnCurrentRewardChange;

    int Id { get; }
    Entity Entity { get; }

    /// <summary>The id of the next reward. -1 when the chain has finished.</summary>
    int CurrentReward { get; }

    /// <summary>The time at which the player can claim the next reward, in unix time.</summary>
    long CurrentRewardTime { get; }

    bool Finished { get; }

    bool CanClaimCurrentReward(bool withAds);

    /// <summary>Pays the next reward. Nothing happens when the reward cannot be claimed now.</summary>
    /// <param name="withAds">whether the player has watched a video, which doubles the reward</param>
    /// <param name="closeWindow">is called when the player goes from the reward to the warehouse</param>
    void ClaimCurrentReward(bool withAds, Action? closeWindow = null);

    /// <summary>The rewards in the order of the game data. The player claims them in the order of their ids.</summary>
    IReadOnlyList<RewardsChainTimeBehavior.Item> GetItems();

    RewardsChainTimeBehavior.Item? GetReward(int itemId);
}

public sealed class RewardChain : IRewardChain
{
    const int None = -1;

    readonly List<RewardsChainTimeBehavior.Item> _items;
    readonly RewardChainStorageV1 _storage;
    readonly ITimeService _time;
    readonly IDropSystem _drops;
    RewardChainData _data;

    /// <summary>Creates a chain. If a record with this id was saved, the chain goes on from there.</summary>
    public RewardChain(Entity entity, int id, RewardChainStorageV1 storage, ITimeService time, IDropSystem drops)
    {
        Entity = entity;
        _items = entity.Get<RewardsChainTimeBehavior>()?.Items ?? [];
        _storage = storage;
        _time = time;
        _drops = drops;

        int saved = storage.RewardChains.FindIndex(record => record.Id == id);
        _data = saved >= 0 ? storage.RewardChains[saved] : new() { Id = id, EntityId = entity.Id };

        if (saved < 0) WaitForRewardAfter(int.MinValue);
        // The saved reward may no longer exist in the game data. The player could then never claim it, so the chain moves on to the next
        // reward.
        else if (!Finished && GetReward(CurrentReward) is null) WaitForRewardAfter(CurrentReward);
    }

    public event Action? OnCurrentRewardChange;

    public int Id => _data.Id;
    public Entity Entity { get; }
    public int CurrentReward => _data.CurrentReward;
    public long CurrentRewardTime => _data.ClaimTime;
    public bool Finished => _data.Finished;

    public IReadOnlyList<RewardsChainTimeBehavior.Item> GetItems() => _items;

    public RewardsChainTimeBehavior.Item? GetReward(int itemId) => _items.Find(item => item.Id == itemId);

    public bool CanClaimCurrentReward(bool withAds) =>
        _time.NowUtcUnixTime >= CurrentRewardTime && GetReward(CurrentReward) is { } item && (item.HasAds || !withAds);

    public void ClaimCurrentReward(bool withAds, Action? closeWindow = null)
    {
        if (!CanClaimCurrentReward(withAds)) return;
        var item = GetReward(CurrentReward)!;

        // The chain moves on before the reward is paid. Otherwise a listener that is told of the new items could claim the same reward again.
        WaitForRewardAfter(item.Id);
        var reward = new DropItem { GameItem = item.Reward, Count = withAds ? 2 * item.Amount : item.Amount };
        _drops.Celebrate(new([reward], OnWarehouseAction: closeWindow), new RewardChainContext());
        OnCurrentRewardChange.CallEach();
    }

    void WaitForRewardAfter(int itemId) => WaitFor(_items.Where(item => item.Id > itemId).MinBy(item => item.Id));

    /// <summary>
    /// Sets the next reward, and puts the record into the storage. The record stays there when the chain is removed, so that a later chain with
    /// the same id can go on from it.
    /// </summary>
    /// <param name="next">the next reward; null ends the chain</param>
    void WaitFor(RewardsChainTimeBehavior.Item? next)
    {
        _data.Finished = next is null;
        _data.CurrentReward = next?.Id ?? None;
        _data.StartTime = next is null ? None : _time.NowUtcUnixTime;
        _data.ClaimTime = next is null ? None : _data.StartTime + next.TimeToOpen;

        int place = _storage.RewardChains.FindIndex(record => record.Id == Id);
        if (place >= 0) _storage.RewardChains[place] = _data;
        else _storage.RewardChains.Add(_data);
        _storage.SetDirty();
    }
}
