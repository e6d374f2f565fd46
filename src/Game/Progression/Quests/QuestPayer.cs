namespace Ostrevia.Game;

/// <summary>Rolls the reward of a quest once and pays it. The owner of the quest removes it afterwards.</summary>
public sealed class QuestPayer(Lazy<IDropSystem> drops, Lazy<IDropViewService> dropViews, IMessageService messages)
{
    /// <summary>The icons fly from the button, if there is one, to the HUD.</summary>
    public void Pay(IGameQuest quest, View? button) => Pay(quest, icons =>
    {
        if (button is not null) dropViews.Value.WindowDropAsWorld(button, icons);
    });

    public void Pay(IGameQuest quest, View? from, View to) => Pay(quest, icons =>
    {
        if (from is not null) dropViews.Value.WindowDrop(from, to, icons);
    });

    /// <summary>The window shows what the player has got: at the last level that is no experience.</summary>
    public void PayWithRewardWindow(IGameQuest quest)
    {
        var received = Pay(quest, _ => { }).FindAll(item => item.Count > 0);
        if (received.Count > 0) messages.SendMessage(new RewardMessage(received.ConvertToListDropItem()));
    }

    List<IInventoryItem> Pay(IGameQuest quest, Action<List<IDropInfo>> fly)
    {
        var reward = drops.Value.GetDropItems(quest.Entity);
        if (reward.Count == 0) return [];

        // The icons start first: the reward may open new quests, whose cards take the place of the button.
        fly(reward.ConvertToListDropInfo());
        return drops.Value.Receive(reward.ConvertToListItem(), new ClaimDropQuest { QuestId = quest.Entity.Id });
    }
}
