namespace Ostrevia.Game;

public sealed record OpenFriendWindowOnFriendMessage(FriendInfo FriendInfo);

/// <summary>Visits the city of another player.</summary>
public sealed record GoToFriend(FriendInfo Info, Action? OnSuccess = null, Action? OnLoadingComplete = null);
