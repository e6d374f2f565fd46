namespace Ostrevia.Game;

/// <summary>Tells the player's level.</summary>
public interface IPlayerLevelDispatcher
{
    /// <summary>Raised when the player's level is set, also while the game loads.</summary>
    event Action<int> OnLevelChanged;

    /// <summary>
    /// Raised when the player has gained a level. If he gains several levels at once, the event is raised once for each of them, but always
    /// with the highest level.
    /// </summary>
    event Action<int> OnNewLevel;

    void DispatchPlayerLevelChanged(int level);
    void DispatchPlayerLevelNew(int level);
}

public sealed class PlayerLevelDispatcher : IPlayerLevelDispatcher
{
    public event Action<int>? OnLevelChanged;
    public event Action<int>? OnNewLevel;

    public void DispatchPlayerLevelChanged(int level) => OnLevelChanged.CallEach(level);

    public void DispatchPlayerLevelNew(int level) => OnNewLevel.CallEach(level);
}

public static class PlayerLevelDispatcherRegisterSystem
{
    public static void AddPlayerLevelDispatcherSystem(this ServicesSystem services) =>
        services.Add<IPlayerLevelDispatcher>(new PlayerLevelDispatcher());
}
