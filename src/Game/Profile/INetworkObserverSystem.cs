namespace Ostrevia.Game;

/// <summary>Keeps the server up to date: with each save, with the player's level, and with what other players see.</summary>
public interface INetworkObserverSystem
{
    /// <summary>Sends the saved profile with the next save number. The method does not wait for the answer.</summary>
    Task SaveProfileToServer();
}
