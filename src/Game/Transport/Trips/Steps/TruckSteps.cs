namespace Ostrevia.Game;

// A truck's way between its stand and the highway's end in the haze.

sealed class PlayStartTruckTripAnimationChainElement(ITripAnimator tripAnimator) : TripChainElement
{
    protected override void Start() => tripAnimator.PlayTruck(Vehicle, $"truck_park_{Chain.ParkingIndex}", "truck_finish", FinishExecute);

    protected override void Reset() => tripAnimator.Stop(Vehicle);
}

/// <summary>Waits for room on the highway. It shows the truck only as it sets off, because booking has put it on its stand.</summary>
sealed class GoToTruckParkingChainElement(ITripAnimator tripAnimator) : TripChainElement
{
    const string Highway = "truck_start";

    bool _hasSetOff;

    protected override void DoUpdate()
    {
        if (_hasSetOff || !tripAnimator.HasRoomForTruck(Highway)) return;
        _hasSetOff = true;
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PlayTruck(Vehicle, Highway, $"truck_park_{Chain.ParkingIndex}", FinishExecute);
    }

    protected override void Reset()
    {
        tripAnimator.Stop(Vehicle);
        if (Chain.Parking is null) return;
        Vehicle.MapObject?.SetActive(true);
        tripAnimator.PutTruckOnLastPoint(Vehicle, Chain.ParkingIndex);
    }
}
