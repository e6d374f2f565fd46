namespace Ostrevia.Game;

/// <summary>The chains for whatever drives by, and for what it brings.</summary>
public sealed class TrafficClickChains(ITraceableService camera, IIdleTruckSystem deliveries, IDropProviderService dropProviders, IMessageService messages)
{
    /// <summary>What a delivery truck may bring.</summary>
    public bool ShowLoad(KeyObject truck) => messages.Answer(new IdleTruckPossibleRewardWindowMessage(dropProviders.GetPreviewDropItems(truck.Entity), truck));

    public bool ClaimContainer(KeyObject container)
    {
        if (!deliveries.CanClaim(container)) return false;
        deliveries.Claim(container);
        return true;
    }

    /// <summary>Lets the camera follow it.</summary>
    public bool Trace(KeyObject vehicle)
    {
        camera.TraceThis(vehicle);
        return true;
    }
}
