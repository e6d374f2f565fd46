namespace Ostrevia.Game;

/// <summary>Shows a part of a friend's city during a visit.</summary>
public interface IOnOtherProfileSystem
{
    Task Load(PlayerMapData city, ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>When this part comes: one of the numbers in <see cref="VisitOrder"/>.</summary>
    int GetPriority();
}
