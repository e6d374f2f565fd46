namespace Ostrevia.Game;

/// <param name="Version">the version of the game that has saved the city</param>
public sealed record FriendData(PlayerMapData MapData, string? Version);

/// <summary>Loads another player's city. The city is fetched anew for each visit.</summary>
public interface IProfileDataLoader
{
    /// <summary>Loads the city of a player. Throws an exception when the city cannot be loaded or read.</summary>
    Task<FriendData> TryGetFriend(FriendInfo friendInfo);
}

public sealed class NetworkProfileDataLoader(INetworkSystem network, IDb db) : IProfileDataLoader
{
    public async Task<FriendData> TryGetFriend(FriendInfo friendInfo)
    {
        var reply = new AsyncNetResultHandler();
        network.Schedule(CmdGetPublicProfile.Command(reply, friendInfo.UidText));
        await reply.Wait();
        if (!reply.IsOk) throw new IOException(reply.Error);

        var result = reply.Success?.GetValueOrDefault("result") as Dictionary<string, object?>;
        byte[] content = Convert.FromBase64String(result.GetString("value") ?? "");
        Log.Info($"The city of {friendInfo.Uid} has {content.Length} bytes.");
        return new(PlayerMapData.Read(friendInfo, content, db), result.GetString("version"));
    }
}

/// <summary>Loads the city of a built-in friend. This city is an asset of the game, so it always has the version of the running game.</summary>
public sealed class DefaultFriendProfileDataLoader(IDefaultFriendsSystem defaultFriends, IResourceSystem resources, IDb db) : IProfileDataLoader
{
    public async Task<FriendData> TryGetFriend(FriendInfo friendInfo)
    {
        string name = defaultFriends.GetPublicProfile(friendInfo) ?? "";
        byte[] content = await resources.LoadAsync<byte[]>(name) ?? throw new FileNotFoundException($"There is no city \"{name}\".");
        return new(PlayerMapData.Read(friendInfo, content, db), GameVersion.Text);
    }
}
