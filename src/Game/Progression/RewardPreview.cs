namespace Ostrevia.Game;

/// <summary>
/// Shows on a card what a quest or a collection will pay. Experience that a boost raises is green, and follows the boosts while the card is
/// shown.
/// </summary>
public sealed class RewardPreview(Entity source, IBuffSystem buffs, ILocalizationService texts, IMessageService messages) : ISubscribing
{
    public ObservableCollection<RewardElementModel> Elements { get; } = new();

    /// <summary>Whether a reward of one piece shows its count.</summary>
    public bool CountsOne { get; set; } = true;

    /// <summary>Whether each reward has an info sign. If not, only buildings and chests have one.</summary>
    public bool HasInfoSigns { get; set; } = true;

    public void Subscribe()
    {
        buffs.OnAddBuff += OnBuffChange;
        buffs.OnRemoveBuff += OnBuffChange;
        Fill();
    }

    public void Unsubscribe()
    {
        buffs.OnAddBuff -= OnBuffChange;
        buffs.OnRemoveBuff -= OnBuffChange;
    }

    void OnBuffChange(Entity buff) => Fill();

    void Fill()
    {
        Elements.Clear();
        foreach (var item in source.Get<Drop>()?.Items ?? [])
        {
            int count = buffs.GetRewardCount(source, item);
            var element = new RewardElementModel().Setup(item.GameItem, count, texts, messages);
            element.InfoButton.Setup(button => messages.ExplainPrize(item.GameItem, button));
            element.InfoButtonVisibility.Value = HasInfoSigns || item.GameItem.IsBuilding() || item.GameItem.HasTag(GameConst.CHEST_TAG_ID);
            if (count == 1 && !CountsOne) element.Count.Value = "";
            if (count != item.Count) element.CounterColor.Value = GameConst.MainGreenColor;
            Elements.Add(element);
        }
    }
}
