namespace Ostrevia.Game;

/// <summary>Shows a part of the player's own city, and takes it away while he visits another player's city.</summary>
public interface IOnOwnProfileSystem
{
    Task Load(ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>Returns the place of this part in the order that <see cref="VisitOrder"/> describes.</summary>
    int GetPriority();
}
