namespace Ostrevia.Game;

/// <summary>Answers taps on moving vehicles, and on the gifts that delivery trucks bring.</summary>
public sealed class TrafficClickChains(ITraceableService camera, IIdleTruckSystem deliveries, IDropProviderService dropProviders, IMessageService messages)
{
    /// <summary>Shows what a delivery truck may bring.</summary>
    public bool ShowLoad(KeyObject truck) => messages.Answer(new IdleTruckPossibleRewardWindowMessage(dropProviders.GetPreviewDropItems(truck.Entity), truck));

    public bool ClaimContainer(KeyObject container)
    {
        if (!deliveries.CanClaim(container)) return false;
        deliveries.Claim(container);
        return true;
    }

    /// <summary>Lets the camera follow a vehicle.</summary>
    public bool Trace(KeyObject vehicle)
    {
        camera.TraceThis(vehicle);
        return true;
    }
}
