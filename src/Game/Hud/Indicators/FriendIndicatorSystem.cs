namespace Ostrevia.Game;

/// <summary>
/// Shows a dot for a new friend, a new request and a new friend quest until the player has seen them, and the picture of a gift for a friend
/// quest that is done.
/// </summary>
public sealed class FriendIndicatorSystem(
    IIndicatorSystem indicators, IIndicatorChains chains, IQuestSystem quests, IFriendsSystem friends, IFriendsInvocator window)
{
    static readonly IndicatorID QuestActivated = IndicatorID.ForFriendQuest(0), QuestCompleted = IndicatorID.ForFriendQuest(1);

    // The friends and requests that are already known. Both are null until the first lists have arrived. People on the first lists are not new,
    // so they get no badge.
    HashSet<FriendInfo>? _friends, _requestsToMe;

    public void Activate()
    {
        chains.AddAnyActive("Friends Quest Chain", [QuestActivated, QuestCompleted], IndicatorID.FriendsQuest);
        chains.AddAnyActive("Friends Chain", [IndicatorID.MyFriendsTab, IndicatorID.RequestsToMe, IndicatorID.FriendsQuest], IndicatorID.Friends);
        friends.OnFriendsDataChanged += OnFriendsDataChanged;
        window.FriendsWindowOpenedOnTab += OnTabShown;
        quests.OnQuestActivated += OfFriendQuests(() => indicators.Raise(QuestActivated));
        quests.OnQuestCompleted += OfFriendQuests(() => indicators.Raise(QuestCompleted, IndicatorType.GiftIndicator));
        quests.OnQuestRemoved += OfFriendQuests(() => indicators.Acknowledge(QuestCompleted, IndicatorType.GiftIndicator));
    }

    static Action<IGameQuest> OfFriendQuests(Action action) => quest =>
    {
        if (quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID)) action();
    };

    void OnFriendsDataChanged()
    {
        _friends = RaiseForNewcomers(_friends, friends.FriendsData.Friends, IndicatorID.MyFriendsTab);
        _requestsToMe = RaiseForNewcomers(_requestsToMe, friends.FriendsData.FriendsRequestsToMe, IndicatorID.RequestsToMe);
    }

    HashSet<FriendInfo> RaiseForNewcomers(HashSet<FriendInfo>? known, List<FriendInfo> people, IndicatorID badge)
    {
        if (known is not null && !known.IsSupersetOf(people)) indicators.Raise(badge);
        return [.. people];
    }

    void OnTabShown(FriendWindowTab tab)
    {
        indicators.Acknowledge(QuestActivated);
        if (tab is FriendWindowTab.Friends) indicators.Acknowledge(IndicatorID.MyFriendsTab);
        if (tab is FriendWindowTab.Requests) indicators.Acknowledge(IndicatorID.RequestsToMe);
    }
}
