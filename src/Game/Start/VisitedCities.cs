namespace Ostrevia.Game;

/// <summary>Shows a part of the player's own city, and takes it away while a friend's is visited.</summary>
public interface IOnOwnProfileSystem
{
    Task Load(ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);
    int GetPriority();
}

/// <summary>Shows a part of a friend's city during a visit.</summary>
public interface IOnOtherProfileSystem
{
    Task Load(PlayerMapData city, ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);
    int GetPriority();
}

/// <summary>What is seen of a friend's city.</summary>
public sealed class PlayerMapData
{
    public required MapStorageV1 Map { get; init; }
    public required RoadsStorageV1 Roads { get; init; }
    public required TransportStorageV1 Transport { get; init; }
}
