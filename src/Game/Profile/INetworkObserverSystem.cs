namespace Ostrevia.Game;

/// <summary>Keeps the profile server up to date: with each save, with the player's level, and with what others see.</summary>
public interface INetworkObserverSystem
{
    /// <summary>Sends the saved profile under the next save number. Does not wait for the answer.</summary>
    Task SaveProfileToServer();
}
