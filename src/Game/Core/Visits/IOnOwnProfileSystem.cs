namespace Ostrevia.Game;

/// <summary>Hides or stops a part of the player's own city while he visits another player's city.</summary>
public interface IOnOwnProfileSystem
{
    Task Load(ILoadingQueue loadingQueue);
    Task Unload(ILoadingQueue loadingQueue);

    /// <summary>Returns the place of this part in the order that <see cref="VisitOrder"/> describes.</summary>
    int GetPriority();
}
