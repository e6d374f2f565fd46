namespace Ostrevia.Game;

/// <summary>Shows a part of the player's own city, and takes it away while he visits another player's city.</summary>
public interface IOnOwnProfileSystem
{
    Task Load(ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>The place of this part in the order of a visit: one of the numbers in <see cref="VisitOrder"/>.</summary>
    int GetPriority();
}
