namespace Ostrevia.Game;

// The steps that reserve a stand, occupy it and release it.

sealed class ParkingBookingChainElement(IParkingSystem parkings) : WaitingChainElement
{
    protected override bool TryProceed() => Chain.TryTakeStand(parkings, booking: true);

    protected override void Reset() => TryProceed();
}

/// <param name="booking">whether the stand is only reserved for the vehicle, which does not stand there yet</param>
sealed class UpdateTransportParkingElement(bool booking, IParkingSystem parkings) : InstantChainElement
{
    protected override void Apply() => parkings.FindParkingWithTransport(Vehicle)?.SetTransport(Vehicle, booking);
}

sealed class ParkingReleaseChainElement(IParkingSystem parkings) : InstantChainElement
{
    protected override void Apply()
    {
        Chain.Parking = parkings.FindParkingWithTransport(Vehicle);
        Chain.Parking?.Release(Vehicle);
    }
}

sealed class SetTransportOnParkingWithoutAnimationChainElement(IParkingSystem parkings, ITripAnimator tripAnimator) : WaitingChainElement
{
    public override bool CanSkip => false;

    protected override bool TryProceed()
    {
        if (!Chain.TryTakeStand(parkings, booking: false)) return false;
        if (Vehicle.Entity.HasTag(GameConst.TRUCK_TAG_ID)) tripAnimator.PutTruckOnLastPoint(Vehicle, Chain.ParkingIndex);
        else ParkingObject.PutAircraft(Vehicle, Chain.Parking!);
        return true;
    }

    protected override void Reset() => TryProceed();
}

static class ChainStands
{
    /// <summary>
    /// Finds the stand that the vehicle already has, or else the first free stand. Null when no stand is free, or when the vehicle has left the
    /// map.
    /// </summary>
    public static ParkingObject? FindStandFor(this IParkingSystem parkings, KeyObject vehicle) =>
        vehicle.MapObject is null ? null : parkings.FindParkingWithTransport(vehicle) ?? parkings.GetAvailableParking(vehicle.Entity);

    public static bool TryTakeStand(this ChainInfo chain, IParkingSystem parkings, bool booking)
    {
        chain.Parking = parkings.FindStandFor(chain.Transport);
        chain.Parking?.SetTransport(chain.Transport, booking);
        return chain.Parking is not null;
    }
}
