using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

// The steps that bring a truck from its stand to the end of the highway, and back.

/// <summary>
/// Drives the truck away. The truck may first have to wait on its stand. The stand is released only when the truck has left it, since another
/// truck may be put on a free stand at any moment.
/// </summary>
sealed class PlayStartTruckTripAnimationChainElement(ITripAnimator tripAnimator, IParkingSystem parkings) : TripChainElement
{
    const float OffTheStand = 8;

    Vector3 _stand;

    Vector3 Place => Vehicle.MapObject?.Transform.Position ?? _stand;

    protected override void Start()
    {
        Chain.Parking = parkings.FindParkingWithTransport(Vehicle);
        tripAnimator.PlayTruck(Vehicle, WaypointNames.TruckStand + Chain.ParkingIndex, WaypointNames.TruckFinish, FinishExecute);
        _stand = Place;
    }

    protected override void DoUpdate()
    {
        if (Vector3.Distance(Place, _stand) > OffTheStand) Chain.Parking?.Release(Vehicle);
    }

    protected override void Reset() => tripAnimator.Stop(Vehicle);
}

/// <summary>
/// Waits for room on the highway, and drives the truck home. The truck stays hidden until it sets off: an earlier step has reserved a stand,
/// and has thereby already moved the truck there.
/// </summary>
sealed class GoToTruckParkingChainElement(ITripAnimator tripAnimator) : TripChainElement
{
    bool _hasSetOff;

    protected override void DoUpdate()
    {
        if (_hasSetOff || !tripAnimator.HasRoomForTruck(WaypointNames.TruckStart)) return;
        _hasSetOff = true;
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PlayTruck(Vehicle, WaypointNames.TruckStart, WaypointNames.TruckStand + Chain.ParkingIndex, FinishExecute);
    }

    protected override void Reset()
    {
        tripAnimator.Stop(Vehicle);
        if (Chain.Parking is null) return;
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PutTruckOnLastPoint(Vehicle, Chain.ParkingIndex);
    }
}
