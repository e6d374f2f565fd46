namespace Ostrevia.Playing;

public sealed partial class PlayedGame
{
    public IFriendsSystem Friends => Get<IFriendsSystem>();

    /// <summary>Raises the player to a level at which he has friends among the neighbours, and fetches these friends.</summary>
    public PlayedGame WithFriends(int level = FriendsConst.FIRST_LEVEL)
    {
        _setup = _setup with { ShowsTapsOfFriends = true };
        Do(Get<IGuestClicksSystem>().Activate);
        AtLevel(level);
        RefreshFriends();
        return this;
    }

    /// <summary>Fetches friends, requests and gifts at once. By itself, the game fetches them only every few minutes.</summary>
    public void RefreshFriends()
    {
        Friends.FriendsData.NextFriendListUpdateTime = 0;
        WaitUntil(() => Friends.FriendsData.NextFriendListUpdateTime > 0, atMostSeconds: 20);
    }

    /// <summary>Fetches the player's letters. They come with the answer to a save, so this method saves the game.</summary>
    public void FetchLetters()
    {
        Do(Get<IGameLogic>().SaveGame);
        WaitForAutosave();
        Wait(0.5f);
    }

    /// <summary>Finds the card of a person in the friends window, which must be open.</summary>
    public FriendCard FriendCard(int uid) => View<FriendsWindow>().Cards.Cards.Single(card => card.Person?.Uid == uid);
}
