namespace Ostrevia.Game;

/// <summary>Shows a part of another player's city during a visit.</summary>
public interface IOnOtherProfileSystem
{
    Task Load(PlayerMapData city, ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>Returns the place of this part in the order of a visit: one of the numbers in <see cref="VisitOrder"/>.</summary>
    int GetPriority();
}
