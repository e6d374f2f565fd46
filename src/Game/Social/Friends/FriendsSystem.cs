using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

public sealed class FriendsData
{
    public List<FriendInfo> Friends { get; } = [];

    /// <summary>Without those that every player has from the start.</summary>
    public IEnumerable<FriendInfo> GetRealFriends() => Friends.Where(friend => !friend.IsDefault);
}

public sealed class GiftsData
{
    /// <summary>How many the player may still send today.</summary>
    public int FreeGiftsAmount { get; set; }
}

/// <summary>The player's friends and their gifts.</summary>
public interface IFriendsSystem
{
    /// <summary>The server has confirmed a gift to a friend.</summary>
    event Action OnGiftToFriendSent;

    FriendsData FriendsData { get; }
    GiftsData GiftsData { get; }

    /// <summary>The first real friend who has no gift from the player yet.</summary>
    bool TryFindFriendWithoutGift([NotNullWhen(true)] out FriendInfo? friend);
}

/// <summary>The player has no friends.</summary>
public sealed class StandInFriends : IFriendsSystem
{
    public event Action? OnGiftToFriendSent;

    public FriendsData FriendsData { get; } = new();
    public GiftsData GiftsData { get; } = new();

    public bool TryFindFriendWithoutGift([NotNullWhen(true)] out FriendInfo? friend) => (friend = FriendsData.GetRealFriends().FirstOrDefault()) is not null;

    public void RaiseGiftToFriendSent() => OnGiftToFriendSent.CallEach();
}

public static class FriendsSystemRegister
{
    public static void AddFriendsSystem(this ServicesSystem services) => services.Add<IFriendsSystem, StandInFriends>();
}
