namespace Ostrevia.Game;

/// <summary>After the last level of a pass, each further <see cref="Price"/> tokens earn the same rewards once more.</summary>
public sealed class EndlessBattlePass(InfiniteBattlePassMetaBeh behavior, BattlePassSaveData saveData, ObservableInt tokenCount)
{
    public Entity RewardItem => behavior.Items[0].GoodsItem;
    public int RewardCount => behavior.Items[0].GoodsItemCount;
    public int Price => behavior.Price;

    /// <summary>The tokens that count no more: those of the levels, and of the endless rewards so far.</summary>
    public int EndlessTokenCount => saveData.EndlessTokenCount;

    public int CurrentProgress => Math.Min(Price, Math.Max(0, tokenCount.Value - EndlessTokenCount));

    public bool HaveNewReward() => tokenCount.Value - EndlessTokenCount >= Price;

    /// <summary>Uses up the tokens of one reward. The pass grants it and marks the storage dirty.</summary>
    internal List<BattlePassReward> GoToNextReward()
    {
        saveData.EndlessTokenCount += Price;
        return behavior.Items.ConvertAll(item => new BattlePassReward(item.GoodsItem, item.GoodsItemCount, item.Premium));
    }
}
