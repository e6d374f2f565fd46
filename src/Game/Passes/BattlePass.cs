namespace Ostrevia.Game;

/// <summary>The kind of window in which a pass offers its premium track.</summary>
public enum BattlePassAdType { None, BattlePassAd, BattlePassAdTriple }

/// <summary>A pass: a row of levels with rewards. The player reaches the levels by earning one kind of token.</summary>
public interface IBattlePass
{
    Entity BattlePassEntity { get; }
    Entity TokenEntity { get; }

    /// <summary>The item that windows show as the token of the pass.</summary>
    Entity ViewTokenEntity { get; }

    ObservableInt TokenCount { get; }
    ObservableInt ViewTokenCount { get; }
    ObservableBool HavePremium { get; }
    ObservableBool HaveNewRewards { get; }

    /// <summary>
    /// The index of the highest level that was reached, in <see cref="RewardGroups"/>. -1 before the player has reached the first level.
    /// </summary>
    ObservableInt HighestRewardIndex { get; }

    /// <summary>The levels, beginning with the lowest. There is at least one.</summary>
    IReadOnlyList<BattlePassRewardGroup> RewardGroups { get; }

    EndlessBattlePass? EndlessBattlePass { get; }

    /// <summary>The price that <see cref="BuyBattlePass"/> takes. Null when the pass names something that is no product.</summary>
    BankProduct? BattlePassPrice { get; }

    BattlePassAdType AdType { get; }

    /// <summary>Whether the pass belongs to an event. The two mastery passes do not.</summary>
    bool IsEventBattlePass { get; }

    bool IsRewardsCollected(int rewardId);

    /// <summary>
    /// Collects the rewards of a level. Nothing happens when the level is not reached yet, or when its rewards were already collected.
    /// </summary>
    void CollectRewards(int rewardId);

    /// <summary>Collects everything for the last time, at the end of an event.</summary>
    void CollectAllRewards();

    /// <summary>
    /// Collects one of the repeated rewards after the last level, if the player has earned it. Repeated rewards need the premium track.
    /// </summary>
    void CollectEndlessRewards();

    void BuyBattlePass();

    /// <summary>
    /// Opens the premium track. The player is also paid the premium rewards of levels that he has already collected, and everything else that
    /// he has reached.
    /// </summary>
    void ActivatePremium();

    int GetBattlePassLevel();

    BattlePassBillingProductContainer? GetProductContainer(Entity product);

    // Nothing in the game uses the member below.

    /// <summary>Collects everything that the player has reached.</summary>
    void CollectRewards();
}

public sealed class BattlePass : IBattlePass, ISubscribing
{
    /// <summary>How many repeated rewards are paid at once at most. Without this limit, a price of 0 would lead to an endless loop.</summary>
    const int MostEndlessRewards = 100;

    readonly BattlePassStorageV1 _storage;
    readonly BattlePassSaveData _saveData;
    readonly IInventoryService _inventory;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly IDropSystem _drops;
    readonly IMessageService _messages;
    readonly IBattlePassAnalyticEventDispatcher _analytics;
    readonly List<BattlePassBillingProductContainer> _products = [];
    readonly BattlePassBillingProductContainer? _ownProduct;

    public BattlePass(
        Entity entity,
        BattlePassPageMetaBeh page,
        BattlePassStorageV1 storage,
        IInventoryService inventory,
        IInventoryEventsDispatcher inventoryEvents,
        IDropSystem drops,
        IMessageService messages,
        BankProductCatalog catalog,
        BankTill till,
        IBattlePassAnalyticEventDispatcher analytics)
    {
        _storage = storage;
        _inventory = inventory;
        _inventoryEvents = inventoryEvents;
        _drops = drops;
        _messages = messages;
        _analytics = analytics;
        BattlePassEntity = entity;
        TokenEntity = page.CurrencyItem;
        ViewTokenEntity = page.CurrencyForView ?? page.CurrencyItem;
        RewardGroups = BattlePassRewardGroup.ReadAll(page);
        _saveData = storage.BattlePassSaveData.Find(saved => saved.BattlePassId == entity.Id) ?? AddSaveData();
        HavePremium.Value = _saveData.HavePremium;
        if (entity.Get<InfiniteBattlePassMetaBeh>() is { Items.Count: > 0 } endless) EndlessBattlePass = new(endless, _saveData, TokenCount);

        if (entity.Get<BattlePassAdMetaBeh>() is { } offer)
        {
            AdType = BattlePassAdType.BattlePassAd;
            AddProduct(offer.InApp, ActivatePremium);
        }

        if (entity.Get<BattlePassAdTripleMetaBeh>() is { } packs)
        {
            AdType = BattlePassAdType.BattlePassAdTriple;
            foreach (var pack in packs.Items) AddProduct(pack.InApp, () => ActivatePremiumWith(pack.GameItem));
        }

        _ownProduct = AddProduct(page.BankProduct, ActivatePremium);
        UpdateCounts();

        BattlePassBillingProductContainer? AddProduct(Entity product, Action onPurchaseComplete)
        {
            if (catalog.Find(product) is not { } price) return null;
            _products.Add(new(this, price, till, onPurchaseComplete));
            return _products[^1];
        }
    }

    public Entity BattlePassEntity { get; }
    public Entity TokenEntity { get; }
    public Entity ViewTokenEntity { get; }
    public ObservableInt TokenCount { get; } = new();
    public ObservableInt ViewTokenCount { get; } = new();
    public ObservableBool HavePremium { get; } = new();
    public ObservableBool HaveNewRewards { get; } = new();
    public ObservableInt HighestRewardIndex { get; } = new(-1);
    public IReadOnlyList<BattlePassRewardGroup> RewardGroups { get; }
    public EndlessBattlePass? EndlessBattlePass { get; }
    public BankProduct? BattlePassPrice => _ownProduct?.Price;
    public BattlePassAdType AdType { get; }
    public bool IsEventBattlePass => BattlePassEntity.Id is not (GameConst.FLIGHTS_BATTLE_PASS or GameConst.CARGO_BATTLE_PASS);

    IEnumerable<BattlePassRewardGroup> ReachedLevels => RewardGroups.Where(IsReached);

    /// <summary>How many levels the player has reached. Levels after the first unreached level do not count.</summary>
    int LevelsClimbed => RewardGroups.TakeWhile(IsReached).Count();

    bool IsEndlessRewardDue => _saveData.HavePremium && EndlessBattlePass?.HaveNewReward() is true;

    public void Subscribe()
    {
        _inventoryEvents.OnInventoryLoaded += UpdateCounts;
        _inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        _products.ForEach(product => product.Subscribe());
    }

    public void Unsubscribe()
    {
        _inventoryEvents.OnInventoryLoaded -= UpdateCounts;
        _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;
        _products.ForEach(product => product.Unsubscribe());
    }

    public bool IsRewardsCollected(int rewardId) => _saveData.CollectedRewards.Contains(rewardId);

    public int GetBattlePassLevel() => IsEventBattlePass ? Math.Min(LevelsClimbed, RewardGroups.Count - 1) : TokenCount.Value;

    public BattlePassBillingProductContainer? GetProductContainer(Entity product) => _products.Find(container => container.Product == product);

    public void BuyBattlePass()
    {
        if (!HavePremium.Value) _ownProduct?.Buy();
    }

    public void CollectRewards(int rewardId)
    {
        if (RewardGroups.Any(level => level.SortNumber == rewardId && IsWaiting(level))) Grant(TakeLevel(rewardId), DescribeWithMissedRewards);
    }

    public void CollectRewards() => Grant(TakeAllReached(), DescribeWithMissedRewards);

    public void CollectAllRewards()
    {
        // The event takes these items away when it ends, so they are neither paid nor shown as a reward.
        var writtenOff = BattlePassEntity.Get<ItemWriteOffListMetaBeh>()?.Items.ConvertAll(item => item.GameItem) ?? [];
        Grant(
            TakeAllReached().FindAll(reward => !writtenOff.Contains(reward.GoodsGameItem)),
            rewards => Describe(rewards) with { BuyingLock = !_saveData.HavePremium, FinalReward = true, ShowWindowOverTop = false });
    }

    public void CollectEndlessRewards()
    {
        if (IsEndlessRewardDue) Grant(EndlessBattlePass!.GoToNextReward(), Describe);
    }

    public void ActivatePremium()
    {
        if (_saveData.HavePremium) return;
        _saveData.HavePremium = true;
        _saveData.EndlessTokenCount = Math.Max(TokenCount.Value, RewardGroups.Max(level => level.Price));
        List<BattlePassReward> missed = [.. _saveData.CollectedRewards.SelectMany(RewardsOf).Where(reward => reward.Premium)];
        Grant([.. missed, .. TakeAllReached()], Describe);
        HavePremium.Value = true;
    }

    void ActivatePremiumWith(Entity? pack)
    {
        ActivatePremium();
        if (pack?.Get<Drop>() is { } goods) _drops.Celebrate(new(goods.Items), new BankPurchaseContext());
    }

    BattlePassSaveData AddSaveData()
    {
        var saveData = new BattlePassSaveData { BattlePassId = BattlePassEntity.Id };
        _storage.BattlePassSaveData.Add(saveData);
        _storage.SetDirty();
        return saveData;
    }

    bool IsReached(BattlePassRewardGroup level) => level.Price <= TokenCount.Value;

    bool IsWaiting(BattlePassRewardGroup level) => IsReached(level) && !IsRewardsCollected(level.SortNumber);

    IReadOnlyList<BattlePassReward> RewardsOf(int rewardId) => RewardGroups.FirstOrDefault(level => level.SortNumber == rewardId)?.Rewards ?? [];

    /// <summary>Marks a level as collected. Returns the rewards that the player gets: without the premium track, only the free ones.</summary>
    List<BattlePassReward> TakeLevel(int rewardId)
    {
        _saveData.CollectedRewards.Add(rewardId);
        return [.. RewardsOf(rewardId).Where(IsForPlayer)];
    }

    bool IsForPlayer(BattlePassReward reward) => _saveData.HavePremium || !reward.Premium;

    /// <summary>
    /// Marks levels as collected that would give this player nothing, so that he need not tap them. If he buys the premium track, it still pays
    /// the premium rewards of these levels.
    /// </summary>
    void PassEmptyLevels(int tokens)
    {
        foreach (var level in RewardGroups.Where(level => !IsRewardsCollected(level.SortNumber)))
        {
            if (level.Price > tokens || level.Rewards.Any(IsForPlayer)) return;
            _saveData.CollectedRewards.Add(level.SortNumber);
            _storage.SetDirty();
        }
    }

    List<BattlePassReward> TakeAllReached()
    {
        List<BattlePassReward> rewards = [.. RewardGroups.Where(IsWaiting).SelectMany(level => TakeLevel(level.SortNumber))];
        for (int taken = 0; taken < MostEndlessRewards && IsEndlessRewardDue; taken++) rewards.AddRange(EndlessBattlePass!.GoToNextReward());
        return rewards;
    }

    void Grant(List<BattlePassReward> rewards, Func<List<BattlePassReward>, BattlePassRewardWindowMessage> describe)
    {
        _storage.SetDirty();
        UpdateNewRewards();
        if (rewards.Count == 0) return;
        _inventory.AddItems(rewards.GetAllDrop().ConvertToListItem(), new BattlePassContent());
        _messages.SendMessage(describe(rewards));
    }

    BattlePassRewardWindowMessage Describe(List<BattlePassReward> rewards) =>
        new(BattlePassEntity.Id, _saveData.HavePremium, rewards.GetRegularDrop(), rewards.GetPremiumDrop(), BattlePassPrice, BuyBattlePass);

    /// <summary>Describes the rewards. A player without the premium track is also shown what he has missed.</summary>
    BattlePassRewardWindowMessage DescribeWithMissedRewards(List<BattlePassReward> rewards) =>
        _saveData.HavePremium ? Describe(rewards) : Describe(rewards) with { PremiumDrop = ReachedLevels.SelectMany(level => level.Rewards).GetPremiumDrop() };

    void OnItemCountChanged(Entity item)
    {
        if (item == TokenEntity || item == ViewTokenEntity) UpdateCounts();
    }

    void UpdateCounts()
    {
        int tokens = _inventory.GetItemCount(TokenEntity);

        // Levels that hold nothing for the player are marked as collected before the tokens change. Whoever observes the tokens then already
        // sees these levels as collected.
        PassEmptyLevels(tokens);
        TokenCount.Value = tokens;
        UpdateNewRewards();
        _analytics.UpdateBattlePassLevel(this);
        ViewTokenCount.Value = _inventory.GetItemCount(ViewTokenEntity);
    }

    /// <summary>
    /// Updates the highest level, and whether there are new rewards. The level is set first. In the other order, the player could be told of
    /// the same new rewards twice.
    /// </summary>
    void UpdateNewRewards()
    {
        PassEmptyLevels(TokenCount.Value);
        if (LevelsClimbed > 0) HighestRewardIndex.Value = LevelsClimbed - 1;
        HaveNewRewards.Value = RewardGroups.Any(IsWaiting) || (IsEndlessRewardDue && IsRewardsCollected(RewardGroups[^1].SortNumber));
    }
}
