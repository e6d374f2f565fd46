using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Rolls the reward of a quest and pays it. The caller has to remove the quest afterwards.</summary>
public sealed class QuestPayer(IDropSystem drops, IDropViewService dropViews)
{
    /// <summary>Pays the reward. If there is a button, the icons fly from it to the main screen.</summary>
    public void Pay(IGameQuest quest, View? button) => Pay(quest, button, dropViews.WindowDropAsWorld);

    public void Pay(IGameQuest quest, View? from, View to) => Pay(quest, from, (start, icons) => dropViews.WindowDrop(start, to, icons));

    public void PayWithRewardWindow(IGameQuest quest) =>
        drops.Celebrate(new(drops.GetDropItems(quest.Entity, inFull: true)), ReasonOf(quest));

    void Pay(IGameQuest quest, View? from, Action<Vector2, List<IDropInfo>> fly)
    {
        // The place of the button is read before the reward is paid: the reward may open new quests, whose cards replace the button.
        var start = from?.ScreenBounds.Centre;

        // There is no button when rewards are paid at the end of an event. The player was then not asked whether there is room, so the reward
        // is paid in full.
        var reward = drops.GetDropItems(quest.Entity, inFull: from is null);
        var received = drops.Receive(reward.ConvertToListItem(), ReasonOf(quest));
        if (start is { } point) fly(point, received.ConvertToListDropInfo());
    }

    static ClaimDropQuest ReasonOf(IGameQuest quest) => new() { QuestId = quest.Entity.Id };
}
