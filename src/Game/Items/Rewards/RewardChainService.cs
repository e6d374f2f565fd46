namespace Ostrevia.Game;

/// <summary>
/// Keeps all running chains of rewards. The progress of a chain stays saved when the chain is removed, so a later chain with the same id goes on
/// from there.
/// </summary>
public interface IRewardChainService
{
    event Action<IRewardChain> OnChainAdded;

    /// <summary>
    /// Raised when the player can claim the next reward of a chain: once for each reward, and once more after each start of the game.
    /// </summary>
    event Action<IRewardChain> OnChainChanged;

    event Action<IRewardChain> OnChainRemoved;

    IReadOnlyList<IRewardChain> Chains { get; }

    /// <summary>Starts a chain. Nothing happens when a chain with this id is running.</summary>
    void CreateChain(Entity entity, int chainId);

    IRewardChain? GetChain(int chainId);
    void RemoveChain(int chainId);

    /// <summary>Whether the player has claimed the last reward of a chain, which may have been removed since then.</summary>
    bool HasFinished(int chainId);

    // Nothing in the game uses the members below.
    void RemoveChains(Entity entity);
}

public sealed class RewardChainService : IRewardChainService
{
    readonly Func<Entity, int, IRewardChain> _create;
    readonly RewardChainStorageV1 _storage;
    readonly List<IRewardChain> _chains = [];

    /// <summary>For each chain, the last reward that was announced.</summary>
    readonly Dictionary<int, int> _announced = [];

    public RewardChainService(RewardChainStorageV1 storage, ITimeService time, IDropSystem drops)
    {
        _storage = storage;
        _create = (entity, id) => new RewardChain(entity, id, storage, time, drops);
        time.OnPerSecondUpdate += AnnounceReadyRewards;
    }

    public event Action<IRewardChain>? OnChainAdded;
    public event Action<IRewardChain>? OnChainChanged;
    public event Action<IRewardChain>? OnChainRemoved;

    public IReadOnlyList<IRewardChain> Chains => _chains;

    public IRewardChain? GetChain(int chainId) => _chains.Find(chain => chain.Id == chainId);

    public void CreateChain(Entity entity, int chainId)
    {
        if (GetChain(chainId) is not null) return;
        if (entity.Get<RewardsChainTimeBehavior>() is not { Items.Count: > 0 })
        {
            Log.Warning($"{entity} has no rewards for a chain");
            return;
        }

        var chain = _create(entity, chainId);
        _chains.Add(chain);
        OnChainAdded.CallEach(chain);
    }

    public void RemoveChain(int chainId)
    {
        if (GetChain(chainId) is not { } chain) return;
        _chains.Remove(chain);
        _announced.Remove(chainId);
        OnChainRemoved.CallEach(chain);
    }

    public void RemoveChains(Entity entity)
    {
        foreach (var chain in _chains.FindAll(chain => chain.Entity == entity)) RemoveChain(chain.Id);
    }

    public bool HasFinished(int chainId) => _storage.RewardChains.Exists(record => record.Id == chainId && record.Finished);

    void AnnounceReadyRewards()
    {
        // A listener may add or remove chains, so the loop uses a copy.
        foreach (var chain in _chains.ToArray())
        {
            bool isAnnounced = _announced.TryGetValue(chain.Id, out int reward) && reward == chain.CurrentReward;
            if (isAnnounced || !_chains.Contains(chain) || !chain.CanClaimCurrentReward(withAds: false)) continue;
            _announced[chain.Id] = chain.CurrentReward;
            OnChainChanged.CallEach(chain);
        }
    }
}

/// <summary>
/// Starts the chain of each entity that has the tag for chains, and conditions that the player meets. The conditions are checked when the game
/// starts, and after each change of the player's level.
/// </summary>
public sealed class RewardChainCreator(IRewardChainService chains, IPlayerLevelDispatcher levels, IGameConditionsService conditions, IDb db)
    : IShouldInitializeOnGameLoad
{
    public int GetPriority() => LoadOrder.Interface;

    public Task<LoadingState> Load()
    {
        levels.OnLevelChanged += _ => CreateChains();
        CreateChains();
        return Task.FromResult(LoadingState.Loaded);
    }

    void CreateChains()
    {
        foreach (var entity in db.GetEntitiesByTagId(GameConst.REWARD_CHAIN_TAG_ID))
            if (entity.HasBehaviour<AccessibilityConditions>() && conditions.CheckAccessibilityConditions(entity)) chains.CreateChain(entity, entity.Id);
    }
}

public static class RewardChainServiceInstaller
{
    public static void AddRewardChainService(this ServicesSystem services) => services.Add<IRewardChainService, RewardChainService>();

    public static void AddRewardChainCreatorService(this ServicesSystem services) => services.AddToLoadSequence(services.New<RewardChainCreator>());
}
