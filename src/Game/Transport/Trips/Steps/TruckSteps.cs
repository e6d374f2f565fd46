namespace Ostrevia.Game;

// A truck's way between its stand and the highway's end in the haze.

sealed class PlayStartTruckTripAnimationChainElement(ITripAnimator tripAnimator) : TripChainElement
{
    protected override void Start() => tripAnimator.PlayTruck(Vehicle, $"truck_park_{Chain.ParkingIndex}", "truck_finish", FinishExecute);

    protected override void Reset() => tripAnimator.Stop(Vehicle);
}

/// <summary>Shows the truck only as it sets off, because booking has put it on its stand.</summary>
sealed class GoToTruckParkingChainElement(ITripAnimator tripAnimator) : TripChainElement
{
    protected override void Start()
    {
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PlayTruck(Vehicle, "truck_start", $"truck_park_{Chain.ParkingIndex}", FinishExecute);
    }

    protected override void Reset()
    {
        tripAnimator.Stop(Vehicle);
        if (Chain.Parking is null) return;
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PutTruckOnLastPoint(Vehicle, Chain.ParkingIndex);
    }
}
