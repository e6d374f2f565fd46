using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

// An aircraft's steps from its stand into the sky, in their order.

/// <summary>Tanker, bus and tug come. A guest gets the tanker only if it brings fuel, and the bus only if it brings passengers.</summary>
sealed class PrepareFlightAnimationChainElement(
    IVehicleDispatcherSystem serviceCars, IParkingSystem parkings, ITerminalSectionsSystem sections, IContractService contracts) : TripChainElement
{
    /// <summary>At most: a served departure until the aircraft is in the air, and one stand's turn with the shared cars.</summary>
    const int DepartureSeconds = 60, TurnSeconds = 40;

    /// <summary>The flight would be over before the take-off, so the aircraft leaves without the shared cars.</summary>
    bool CannotWait =>
        serviceCars.SharedQueueLength > 0
        && contracts.GetContract<ITimeContract>(Vehicle)?.DurationSeconds < DepartureSeconds + serviceCars.SharedQueueLength * TurnSeconds;

    protected override void Start()
    {
        Chain.Parking = parkings.FindParkingWithTransport(Vehicle);
        if (Chain.Parking is not { ParkingIndex: var stand } || Vehicle.MapObject is not { } aircraft)
        {
            Log.Error("Exception PrepareFlightAnimationChainElement::StartExecute:: Parking is null");
            FinishExecute();
            return;
        }

        Chain.HasSection = stand == 0 || sections.IsSectionBought(stand - 1);
        if (Chain.IsGuestAircraft)
            serviceCars.CreateGuestPrepareFlightAnimation(stand, aircraft, FinishExecute, Brings(GameConst.AIRCRAFT_OIL_ID), Brings(GameConst.PASSENGERS_ID));
        else if (Chain.HasSection) serviceCars.CreatePrepareFlightAnimation(stand, aircraft, FinishExecute);
        else if (CannotWait) FinishExecute();
        else serviceCars.CreatePrepareFlightAnimationWithSharedTransport(stand, aircraft, FinishExecute);
    }

    /// <summary>After the pushback the cars go home by themselves, and may be serving another aircraft by now.</summary>
    protected override void Reset()
    {
        if (Chain.Parking is not { } stand || Chain.IsPushedBack) return;
        if (Chain.IsGuestAircraft) serviceCars.ResetGuestAnimation(stand.ParkingIndex);
        else serviceCars.ResetAnimation(Chain.HasSection, stand.ParkingIndex);
    }

    bool Brings(int itemId) => Vehicle.Entity.Get<Drop>()?.Items.Exists(item => item.GameItem.Id == itemId) ?? false;
}

/// <summary>
/// Waits until the whole way to the wait before the runways is free. Departures take that wait first, and in turn:
/// otherwise a guest, which needs four way points at once, would never get its turn at a busy airport.
/// </summary>
sealed class ParkingAnimationBookingChainElement(IRunwaysSystem runways) : WaitingChainElement
{
    protected override bool TryProceed()
    {
        if (!runways.P2.TryTakeInTurn(Vehicle)) return false;
        return Chain.IsGuestAircraft ? WayPoint.TryTakeAll(Vehicle, runways.G0, runways.P0, runways.P3) : WayPoint.TryTakeAll(Vehicle, runways.P3);
    }
}

sealed class AircraftRollBackAnimationChainElementWithAnimator(IFlyAnimation flyAnimation, IVehicleDispatcherSystem serviceCars)
    : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.Back(Chain.IsGuestAircraft, Chain.ParkingIndex);

    protected override void Start() => LoadAndPlay(AircraftClips.DepartureSet(Vehicle.Entity.GetAircraftLevel()), StartTug).Forget();

    protected override void Leave() => Chain.IsPushedBack = true;

    void StartTug()
    {
        if (Chain.IsGuestAircraft) serviceCars.CreateGuestSecondTractorAnimation(Chain.ParkingIndex, callback: null);
        else serviceCars.CreateSecondTractorAnimation(Chain.ParkingIndex, Chain.HasSection, callback: null);
    }
}

/// <summary>Along the stands to the wait before the runways.</summary>
sealed class AircraftMoveToPrepareFlyUpMoveChainElementWithAnimator(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToTaxiway(Chain.IsGuestAircraft, Chain.ParkingIndex);

    protected override void Leave()
    {
        runways.P3.Release(Vehicle);
        runways.G0.Release(Vehicle);
        runways.P0.Release(Vehicle);
    }
}

/// <summary>
/// Books the right runway if it can, or else the left one. The way to the right one leads across the left one, with no room for a
/// large aircraft to wait between the two: so it books both, and keeps the left one until it has lined up.
/// </summary>
sealed class AircraftWaitRunwayChainElement(IRunwaysSystem runways) : WaitingChainElement
{
    protected override bool TryProceed()
    {
        if (!runways.IsFreeRunway(Left)) return false;
        int index = runways.IsOpenFor(Right, Vehicle) ? Right : Left;
        if (!runways.IsOpenFor(index, Vehicle)) return false;

        runways.SetRunwayBusy(Left, Vehicle, flyDown: false);
        if (index is Right) runways.SetRunwayBusy(Right, Vehicle, flyDown: false);
        Chain.UseRunway(runways.GetRunway(index)!);
        return true;
    }
}

/// <summary>Across the left runway, for an aircraft that has booked the right one.</summary>
sealed class AircraftMoveToPrepareFlyUpSecondMoveChainElement(IFlyAnimation flyAnimation) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToRightRunway(Chain.RunwayIsLong);

    protected override void Start()
    {
        if (Chain.RunwayIndex is Right) Play();
        else FinishExecute();
    }
}

/// <summary>The next aircraft may be pushed back.</summary>
sealed class ParkingAnimationReleaseChainElement(IRunwaysSystem runways) : InstantChainElement
{
    protected override void Apply() => runways.P2.Release(Vehicle);
}

/// <summary>Lines up on the runway.</summary>
sealed class AircraftMoveToPrepeaFlyUpWithAnimator(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToFlyUp(Chain.RunwayIndex, Chain.RunwayIsLong);

    protected override void Leave()
    {
        if (Chain.RunwayIndex is Right) runways.ReleaseIfHeld(Left, Vehicle);
    }
}

/// <summary>The take-off. The runway is free again long before the aircraft is out of sight.</summary>
sealed class PlayStartAircraftTripAnimationChainElement(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    /// <summary>Five seconds.</summary>
    int _checksOnRunway = 10;

    protected override string Clip => AircraftClips.FlyUp(Chain.RunwayIndex, Chain.RunwayIsLong);

    protected override void DoUpdate()
    {
        if (_checksOnRunway-- == 0) runways.ReleaseIfHeld(Chain.RunwayIndex, Vehicle);
    }

    protected override void Leave()
    {
        FinishAnimation();
        runways.ReleaseIfHeld(Chain.RunwayIndex, Vehicle);
    }
}
