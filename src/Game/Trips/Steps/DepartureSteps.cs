using static Ostrevia.Game.IRunwaysSystem;

namespace Ostrevia.Game;

// The steps that bring an aircraft from its stand into the sky, in their order.

/// <summary>
/// Lets the tanker, the bus and the tug come. For a guest, the tanker comes only if the guest brings fuel, and the bus only if the guest brings
/// passengers.
/// </summary>
sealed class PrepareFlightAnimationChainElement(
    IVehicleDispatcherSystem serviceCars, IParkingSystem parkings, ITerminalSectionsSystem sections, IContractService contracts) : TripChainElement
{
    /// <summary>
    /// The longest times in seconds. The first is the time from the arrival of the service cars until the aircraft is in the air. The second is
    /// the time for which one stand needs the service cars that several stands share.
    /// </summary>
    const int DepartureSeconds = 60, TurnSeconds = 40;

    /// <summary>
    /// Whether the flight would be over before the aircraft could take off. The aircraft then leaves without waiting for the service cars that
    /// several stands share.
    /// </summary>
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

    /// <summary>
    /// Stops the service cars. After the pushback they are left alone, since they drive home by themselves and may already serve another
    /// aircraft.
    /// </summary>
    protected override void Reset()
    {
        if (Chain.Parking is not { } stand || Chain.IsPushedBack) return;
        if (Chain.IsGuestAircraft) serviceCars.ResetGuestAnimation(stand.ParkingIndex);
        else serviceCars.ResetAnimation(Chain.HasSection, stand.ParkingIndex);
    }

    bool Brings(int itemId) => Vehicle.Entity.Get<Drop>()?.Items.Exists(item => item.GameItem.Id == itemId) ?? false;
}

/// <summary>
/// Waits until the whole way to the runways is free. Aircraft get the place before the runways in the order in which they have asked for it.
/// Otherwise a guest, which needs four stretches of the way at once, would never get them at a busy airport.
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

/// <summary>Rolls along the stands to the place before the runways.</summary>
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
/// Reserves the right runway if possible, or else the left one. The way to the right runway crosses the left runway, and a large aircraft has
/// no room to wait between them. So the aircraft then reserves both runways, and releases the left one only when it stands on the right one.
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

/// <summary>Crosses the left runway, if the aircraft has reserved the right one.</summary>
sealed class AircraftMoveToPrepareFlyUpSecondMoveChainElement(IFlyAnimation flyAnimation) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToRightRunway(Chain.RunwayIsLong);

    protected override void Start()
    {
        if (Chain.RunwayIndex is Right) Play();
        else FinishExecute();
    }
}

/// <summary>Frees the place before the runways, so that the next aircraft can be pushed back.</summary>
sealed class ParkingAnimationReleaseChainElement(IRunwaysSystem runways) : InstantChainElement
{
    protected override void Apply() => runways.P2.Release(Vehicle);
}

/// <summary>Turns onto the runway.</summary>
sealed class AircraftMoveToPrepeaFlyUpWithAnimator(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    protected override string Clip => AircraftClips.ToFlyUp(Chain.RunwayIndex, Chain.RunwayIsLong);

    protected override void Leave()
    {
        if (Chain.RunwayIndex is Right) runways.ReleaseIfHeld(Left, Vehicle);
    }
}

/// <summary>Takes off. The runway is free again long before the aircraft is out of sight.</summary>
sealed class PlayStartAircraftTripAnimationChainElement(IFlyAnimation flyAnimation, IRunwaysSystem runways) : ClipChainElement(flyAnimation)
{
    /// <summary>
    /// How many more checks the step makes before it frees the runway. There are two checks a second, so this takes five seconds.
    /// </summary>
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
