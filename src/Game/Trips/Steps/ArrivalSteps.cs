using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

// The steps that bring an aircraft from the sky to its stand, in their order.

/// <summary>Reserves a runway. The player's aircraft prefer the left one, guests the right one.</summary>
sealed class FlyDownRunwayBookingChainElement(IRunwaysSystem runways) : WaitingChainElement
{
    protected override bool TryProceed() => Chain.IsGuestAircraft ? TryBook(Right) || TryBook(Left) : TryBook(Left) || TryBook(Right);

    bool TryBook(int index)
    {
        if (!runways.IsOpenFor(index, Vehicle)) return false;
        Chain.UseRunway(runways.GetRunway(index)!);
        return runways.SetRunwayBusy(index, Vehicle, flyDown: true);
    }
}

sealed class LandingAnimationChainElementWithAnimator(IFlyAnimation flyAnimation, GameState gameState) : ClipChainElement(flyAnimation)
{
    protected override string Clip => Chain.IsTutorialLanding ? AircraftClips.Tutorial : AircraftClips.FlyDown(Chain.RunwayIndex, Chain.RunwayIsLong);

    protected override void Start()
    {
        Chain.IsTutorialLanding = gameState.TutorialSkipsLanding && !Chain.IsGuestAircraft;
        LoadAndPlay(AircraftClips.ArrivalSet(Vehicle.Entity.GetAircraftLevel())).Forget();
    }
}

/// <summary>
/// Waits on the runway after the landing, until the taxiway is free. For a guest, the lane along the guest stands must be free, too. From the
/// right runway, the taxiway leads past the south end of the left runway. An aircraft may cross there at any time: landing aircraft stop before
/// that place, and departing aircraft fly high above it.
/// </summary>
sealed class WaitPrepareParkingAnimationChainElement(IRunwaysSystem runways) : WaitingChainElement
{
    protected override bool TryProceed()
    {
        if (Chain.IsTutorialLanding) return true;
        return Chain.IsGuestAircraft ? WayPoint.TryTakeAll(Vehicle, runways.G0, runways.P0) : WayPoint.TryTakeAll(Vehicle, runways.P0);
    }
}

/// <summary>Rolls from the runway to the place where aircraft wait before the stands.</summary>
sealed class MoveToPrepareParkingAnimationChainElementWithAnimator(IFlyAnimation flyAnimation) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.OffRunway(Chain.IsGuestAircraft, Chain.RunwayIndex);

    protected override void Start()
    {
        if (Chain.IsTutorialLanding) FinishExecute();
        else Play();
    }
}

sealed class RunwayReleaseChainElement(IRunwaysSystem runways) : InstantChainElement
{
    protected override void Apply() => runways.ReleaseIfHeld(Chain.RunwayIndex, Vehicle);
}

/// <summary>Waits for the lane along the stands, and then frees the taxiway. A guest has already reserved its lane.</summary>
sealed class WaitAircraftParkingChainElement(IRunwaysSystem runways) : WaitingChainElement
{
    protected override bool TryProceed()
    {
        if (!Chain.IsGuestAircraft && !WayPoint.TryTakeAll(Vehicle, runways.P3)) return false;
        runways.P0.Release(Vehicle);
        return true;
    }

    protected override void Reset() => runways.P0.Release(Vehicle);
}

sealed class GoToAircraftParkingChainElementWithAnimator(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToParking(Chain.IsGuestAircraft, Chain.ParkingIndex);

    protected override void Leave()
    {
        FinishAnimation();
        runways.P3.Release(Vehicle);
        runways.G0.Release(Vehicle);
        if (Chain.Parking is { } stand) ParkingObject.PutAircraft(Vehicle, stand);
    }
}
