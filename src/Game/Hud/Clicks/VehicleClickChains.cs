namespace Ostrevia.Game;

/// <summary>The chains for vehicles and their stands.</summary>
public sealed class VehicleClickChains(IMessageService messages, ITraceableService camera, IParkingSystem stands, IDropProviderService dropProviders)
{
    /// <summary>No trip ends yet, so there is nothing to collect at a stand or from a container.</summary>
    public bool StandInCollect(KeyObject stand) => false;

    public bool ShowInHangar(KeyObject aircraft) => IsOnItsStand(aircraft) && messages.Answer(new OpenFlightWindowOnAircraftMessage(aircraft));

    public bool ShowInGarage(KeyObject truck) => IsOnItsStand(truck) && messages.Answer(new OpenTruckContractWindowOnTransportMessage(truck));

    /// <summary>What a delivery truck may bring.</summary>
    public bool ShowLoad(KeyObject truck) => messages.Answer(new IdleTruckPossibleRewardWindowMessage(dropProviders.GetPreviewDropItems(truck.Entity), truck));

    /// <summary>Lets the camera follow it.</summary>
    public bool Trace(KeyObject vehicle)
    {
        camera.TraceThis(vehicle);
        return true;
    }

    bool IsOnItsStand(KeyObject vehicle) => stands.FindParkingWithTransport(vehicle) is not null;
}
