namespace Ostrevia.Game;

/// <summary>Pays the player for what friends have tapped, and tells who they were.</summary>
public sealed class GuestClickRewards(
    IDropSystem drops, IDb db, IFriendsSystem friends, IQueuedTextPopupService popups, ILocalizationService texts)
{
    /// <summary>Returns the picture key of a person's portrait. The person may no longer be a friend.</summary>
    public string GetAvatar(string? uid) => AvatarOf(FindFriend(uid));

    public void Pay(IEnumerable<string> visitors, MapObject place) =>
        drops.DropWorld([.. visitors.SelectMany(RollAndAnnounce)], place.GetShieldPosition(), new GuestClickContext());

    List<DropItem> RollAndAnnounce(string uid)
    {
        var items = drops.GetDropItems(db.GetEntitiesById(GameConst.GUEST_CLICK_ENTITY_ID)!);
        var friend = FindFriend(uid);
        string name = friend?.ProfileData.PlainName ?? texts.Localize("txt_unknown_friend_name");
        foreach (var item in items) popups.LaunchTextPopupNearCursor(new($"{name} +{texts.LocalizeCount(item.Count)}", AvatarOf(friend)));
        return items;
    }

    FriendInfo? FindFriend(string? uid) => friends.FriendsData.Friends.Find(friend => friend.UidText == uid);

    static string AvatarOf(FriendInfo? friend) => (friend?.ProfileData ?? new()).AvatarKey;
}
