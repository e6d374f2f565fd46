namespace Ostrevia.Game;

/// <summary>Shows a part of a friend's city during a visit.</summary>
public interface IOnOtherProfileSystem
{
    Task Load(PlayerMapData city, ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>A <see cref="VisitOrder"/>.</summary>
    int GetPriority();
}
