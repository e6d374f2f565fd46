namespace Ostrevia.Game;

/// <param name="Info">the friend whom the player visits</param>
/// <param name="TransportID">
/// the id of the entity that holds the reward for the tap, not the id of the vehicle; there is one such entity for all aircraft, and one for
/// all trucks
/// </param>
public readonly record struct ClickTransportData(FriendInfo Info, int TransportID);

/// <summary>Tells quests that the player has collected the reward of a parked aircraft or truck in a friend's city.</summary>
public interface IFriendTransportClickDispatcher
{
    event Action<ClickTransportData> OnTransportClicked;

    void DispatchTransportClick(ClickTransportData clickData);
}

public sealed class FriendTransportClickDispatcher : IFriendTransportClickDispatcher
{
    public event Action<ClickTransportData>? OnTransportClicked;

    public void DispatchTransportClick(ClickTransportData clickData) => OnTransportClicked.CallEach(clickData);
}

public static class FriendTransportClickDispatcherRegistrator
{
    public static void AddFriendTransportClickDispatcher(this ServicesSystem services) =>
        services.Add<IFriendTransportClickDispatcher, FriendTransportClickDispatcher>();
}
