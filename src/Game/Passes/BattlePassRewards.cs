namespace Ostrevia.Game;

/// <summary>A level of a pass.</summary>
/// <param name="SortNumber">the number by which the save knows the level</param>
/// <param name="Price">how many tokens the level needs, counted from the beginning of the pass</param>
public sealed record BattlePassRewardGroup(int SortNumber, int Price, IReadOnlyList<BattlePassReward> Rewards)
{
    public bool HasReward(Entity entity) => Rewards.Any(reward => reward.GoodsGameItem.Id == entity.Id);

    public static List<BattlePassRewardGroup> ReadAll(BattlePassPageMetaBeh page) =>
    [
        .. page.Items.GroupBy(item => item.SortNumber).OrderBy(level => level.Key).Select(level => new BattlePassRewardGroup(
            level.Key,
            level.First().Price,
            [.. level.Select(item => new BattlePassReward(item.GoodsGameItem, item.GoodsGameItemCount, item.Premium, item.Unique))])),
    ];
}

/// <summary>A reward of a pass. It belongs to a level, or it is one of the repeated rewards after the last level.</summary>
/// <param name="Unique">whether the reward is shown as something special</param>
public sealed record BattlePassReward(Entity GoodsGameItem, int GoodsGameItemCount, bool Premium, bool Unique = false);

public static class BattlePassDropItemExtensions
{
    public static List<DropItem> GetAllDrop(this IEnumerable<BattlePassReward> rewards) =>
        [.. rewards.Select(reward => new DropItem { GameItem = reward.GoodsGameItem, Count = reward.GoodsGameItemCount, Chance = 1 })];

    public static List<DropItem> GetRegularDrop(this IEnumerable<BattlePassReward> rewards) => rewards.Where(reward => !reward.Premium).GetAllDrop();

    public static List<DropItem> GetPremiumDrop(this IEnumerable<BattlePassReward> rewards) => rewards.Where(reward => reward.Premium).GetAllDrop();
}
