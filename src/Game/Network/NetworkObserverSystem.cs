namespace Ostrevia.Game;

/// <summary>Keeps the profile server up to date.</summary>
public interface INetworkObserverSystem
{
    /// <summary>Sends the saved profile under the next save number.</summary>
    Task SaveProfileToServer();
}
