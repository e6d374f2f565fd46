namespace Ostrevia.Game;

/// <summary>
/// Responds to the button on a card of the tracking panel. The camera follows a vehicle that is coming home. An arrow points at a vehicle on
/// its stand whose reward can be collected. For any other vehicle, a window opens. While the player's level is too low for trucks, the card of
/// a truck only tells him the needed level.
/// </summary>
public sealed class TransportTrackingRedirectSystem(
    ITraceableService camera,
    IRedirectHelper helper,
    IMessageService messages,
    ILocalizationService texts,
    IPlayerData player) : IListener<TransportTrackingRedirectMessage>
{
    const int TruckLevel = GameConst.TRUCK_APPROPRITE_LEVEL;

    public void ReceiveMessage(TransportTrackingRedirectMessage message)
    {
        if (message.Transport is not { TrackerCategory: not TrackedCategory.Other, Transport: var vehicle } tracked) return;

        if (tracked.TrackerCategory is TrackedCategory.Trucks && player.CurrentLevel < TruckLevel)
            messages.TellNeededLevel(texts, TruckLevel);
        else if (helper.IsLandingTransportWithCompletedContract(vehicle))
            camera.TraceThis(vehicle.KeyObject);
        else if (helper.IsParkedTransportWithCompletedContract(vehicle))
            messages.SendMessage(new ShowKeyObjectMessage(vehicle.KeyObject));
        else
            OpenWindow(tracked, message.OnClose);
    }

    void OpenWindow(TrackedTransport tracked, Action? onClose)
    {
        var vehicle = tracked.Transport;
        bool isTruck = tracked.TrackerCategory is TrackedCategory.Trucks;
        bool isIdle = tracked.State is TrackedState.Idle;
        if (isTruck && isIdle) messages.SendMessage(new OpenSelectTruckContractWindowMessage(vehicle));
        else if (isTruck) messages.SendMessage(new OpenTruckContractWindowOnTransportMessage(vehicle.KeyObject));
        else if (isIdle) messages.SendMessage(new OpenSelectFlightWindowMessage(vehicle));
        else messages.SendMessage(new OpenFlightWindowOnAircraftMessage(vehicle.KeyObject));
        onClose?.Invoke();
    }
}

public static class TransportTrackingRedirectSystemRegistrator
{
    public static void AddTransportTrackingRedirectSystem(this ServicesSystem services) =>
        services.Get<IMessageService>().AddListener(services.New<TransportTrackingRedirectSystem>());
}
