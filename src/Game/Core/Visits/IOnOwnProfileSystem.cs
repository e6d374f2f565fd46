namespace Ostrevia.Game;

/// <summary>Shows a part of the player's own city, and takes it away while a friend's is visited.</summary>
public interface IOnOwnProfileSystem
{
    Task Load(ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>A <see cref="VisitOrder"/>.</summary>
    int GetPriority();
}
