namespace Ostrevia.Game;

public sealed class FriendsData
{
    public List<FriendInfo> Friends { get; } = [];
}

/// <summary>The player's friends and their gifts.</summary>
public interface IFriendsSystem
{
    /// <summary>The server has confirmed a gift to a friend.</summary>
    event Action OnGiftToFriendSent;

    FriendsData FriendsData { get; }
}

/// <summary>The player has no friends.</summary>
public sealed class StandInFriends : IFriendsSystem
{
    public event Action? OnGiftToFriendSent;

    public FriendsData FriendsData { get; } = new();

    public void RaiseGiftToFriendSent() => OnGiftToFriendSent.CallEach();
}

public static class FriendsSystemRegister
{
    public static void AddFriendsSystem(this ServicesSystem services) => services.Add<IFriendsSystem, StandInFriends>();
}
