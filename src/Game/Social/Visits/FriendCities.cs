namespace Ostrevia.Game;

public sealed record ProfileDataLoaders(IProfileDataLoader Network, IProfileDataLoader DefaultFriend);

/// <summary>Fetches the cities of other players.</summary>
public sealed class FriendCities(ProfileDataLoaders loaders, IGameParams gameParams, IDefaultFriendsSystem defaultFriends, IMessageService messages)
{
    public static readonly OkPopupKeyMessage VisitFailed = new("text_friend_visit_failed", "friend_visit_failed");

    /// <summary>
    /// Loads a city. Null when the city could not be loaded, or when it belongs to a version that is too old. A popup has then told the player
    /// that he cannot visit the city.
    /// </summary>
    public async Task<PlayerMapData?> Fetch(FriendInfo friendInfo)
    {
        try
        {
            var loader = defaultFriends.IsDefaultFriend(friendInfo) ? loaders.DefaultFriend : loaders.Network;
            var friendData = await loader.TryGetFriend(friendInfo);
            if (IsRecent(friendData.Version, gameParams.FriendMinGameVersion)) return friendData.MapData;
            messages.SendMessage(new OkPopupKeyMessage("text_friend_old_version", "friend_game_version_is_incorrect"));
        }
        catch (Exception failure)
        {
            Log.Error($"The city of {friendInfo.Uid} cannot be read: {failure.Message}");
            messages.SendMessage(VisitFailed);
        }

        return null;
    }

    /// <summary>Whether a version is new enough. A missing part of the version counts as lower than any number: 1.2 is below 1.2.0.</summary>
    /// <param name="minimum">null or empty when the server demands no version</param>
    public static bool IsRecent(string? version, string? minimum) =>
        Version.TryParse(version, out var written) && (string.IsNullOrEmpty(minimum) || (Version.TryParse(minimum, out var lowest) && lowest <= written));
}
