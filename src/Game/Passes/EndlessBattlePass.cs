namespace Ostrevia.Game;

/// <summary>
/// The repeated rewards after the last level of a pass. A player with the premium track gets them again for each further <see cref="Price"/>
/// tokens.
/// </summary>
public sealed class EndlessBattlePass(InfiniteBattlePassMetaBeh behavior, BattlePassSaveData saveData, ObservableInt tokenCount)
{
    public Entity RewardItem => behavior.Items[0].GoodsItem;
    public int RewardCount => behavior.Items[0].GoodsItemCount;
    public int Price => behavior.Price;

    /// <summary>The number of tokens at which the way to the next repeated reward begins. 0 until the player has the premium track.</summary>
    public int EndlessTokenCount => saveData.EndlessTokenCount;

    public int CurrentProgress => Math.Min(Price, Math.Max(0, tokenCount.Value - EndlessTokenCount));

    public bool HaveNewReward() => tokenCount.Value - EndlessTokenCount >= Price;

    /// <summary>
    /// Uses up the tokens for the next repetition, and returns its rewards. The caller has to pay them, and to mark the storage as changed.
    /// </summary>
    internal List<BattlePassReward> GoToNextReward()
    {
        saveData.EndlessTokenCount += Price;
        return behavior.Items.ConvertAll(item => new BattlePassReward(item.GoodsItem, item.GoodsItemCount, item.Premium));
    }
}
