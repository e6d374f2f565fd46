/*
 * Every method lists the steps of one journey, and the controller gives all of them the same
 * ChainInfo, through which a step passes on what it has chosen, such as the runway or the stand.
 * Nothing moves when a chain is created; the steps start one after another once ITripsDispatcher
 * runs it. The order of the arguments matters twice, because a stopped chain also resets its steps
 * in this order, so a later step has the last word. A step object serves only once, so each call
 * builds a new chain.
 */
namespace Ostrevia.Game;

/// <summary>
/// Creates the chains of steps by which vehicles move: aircraft and trucks leave or come home, or a vehicle is put straight on its stand.
/// Guests use the same chains as the player's aircraft.
/// </summary>
public sealed class TripChainFactory(
    IRunwaysSystem runways,
    IParkingSystem parkings,
    IVehicleDispatcherSystem serviceCars,
    ITerminalSectionsSystem sections,
    IGuestAircraftsAnimationDispatcher landings,
    IMapSoundSystem sounds,
    ITripAnimator tripAnimator,
    IFlyAnimation flyAnimation,
    IContractService contracts,
    GameState gameState)
{
    /// <summary>
    /// The stand is released only after the rollback, so it stays taken while the aircraft is still
    /// leaving it. The model is hidden after the take-off clip, and the callback comes last.
    /// </summary>
    public TripChainController StartAircraftTrip(KeyObject aircraft, Action? callback) => new(
        aircraft,
        new AircraftSoundElement(isActive: true, sounds),
        new AircraftScrewAnimationChainElement(screw => screw.ShowScrew()),
        new PrepareFlightAnimationChainElement(serviceCars, parkings, sections, contracts),
        new ParkingAnimationBookingChainElement(runways),
        new UpdateTransportParkingElement(booking: true, parkings),
        new AircraftRollBackAnimationChainElementWithAnimator(flyAnimation, serviceCars),
        new AircraftScrewAnimationChainElement(screw => screw.ShowAnimationOn()),
        new ParkingReleaseChainElement(parkings),
        new AircraftMoveToPrepareFlyUpMoveChainElementWithAnimator(flyAnimation, runways),
        new AircraftWaitRunwayChainElement(runways),
        new AircraftMoveToPrepareFlyUpSecondMoveChainElement(flyAnimation),
        new ParkingAnimationReleaseChainElement(runways),
        new AircraftMoveToPrepeaFlyUpWithAnimator(flyAnimation, runways),
        new PlayStartAircraftTripAnimationChainElement(flyAnimation, runways),
        new SetTransportModelActiveChainElement(isActive: false),
        new AircraftSoundElement(isActive: false, sounds),
        new CallbackExecutionChainElement(callback));

    /// <summary>
    /// The stand is booked before the runway, so an aircraft waiting for a stand does not block
    /// landings. On the ground, the next section is taken before the last one is given up: the
    /// player's aircraft normally takes P0, rolls off, frees the runway, takes P3, frees P0, and
    /// frees P3 on its stand.
    /// </summary>
    public TripChainController FinishAircraftTrip(KeyObject aircraft, Action? callback) => new(
        aircraft,
        new SetTransportModelActiveChainElement(isActive: false),
        new ParkingBookingChainElement(parkings),
        new HideAircraftModelChainElement(),
        new FlyDownRunwayBookingChainElement(runways),
        new AircraftSoundElement(isActive: true, sounds),
        new AircraftScrewAnimationChainElement(screw => screw.ShowAnimationAsAlreadyWorking()),
        new SendActionStartLandingGuestAircraft(landings),
        new SetTransportModelActiveChainElement(isActive: true),
        new LandingAnimationChainElementWithAnimator(flyAnimation, gameState),
        new WaitPrepareParkingAnimationChainElement(runways),
        new MoveToPrepareParkingAnimationChainElementWithAnimator(flyAnimation),
        new RunwayReleaseChainElement(runways),
        new WaitAircraftParkingChainElement(runways),
        new GoToAircraftParkingChainElementWithAnimator(flyAnimation, runways),
        new AircraftSoundElement(isActive: false, sounds),
        new AircraftScrewAnimationChainElement(screw => screw.ShowAnimationOff()),
        new UpdateTransportParkingElement(booking: false, parkings),
        new CallbackExecutionChainElement(callback))
    {
        FinishAnimation = true,
    };

    /// <summary>
    /// Trucks need no runway or taxiway steps. The stand is released only after the drive has
    /// ended.
    /// </summary>
    public TripChainController StartTruckTrip(KeyObject truck, Action? callback) => new(
        truck,
        new UpdateTransportParkingElement(booking: true, parkings),
        new PlayStartTruckTripAnimationChainElement(tripAnimator, parkings),
        new ParkingReleaseChainElement(parkings),
        new SetTransportModelActiveChainElement(isActive: false),
        new CallbackExecutionChainElement(callback));

    /// <summary>
    /// The booking comes first because the drive needs a stand to go to.
    /// </summary>
    public TripChainController FinishTruckTrip(KeyObject truck, Action? callback) => new(
        truck,
        new ParkingBookingChainElement(parkings),
        new GoToTruckParkingChainElement(tripAnimator),
        new UpdateTransportParkingElement(booking: false, parkings),
        new CallbackExecutionChainElement(callback))
    {
        FinishAnimation = true,
    };

    /// <summary>
    /// Even if each step ends at once, the three begin in three successive frames, and the chain is
    /// finished in the fourth. FinishAnimation stays false here, although the vehicle ends on a
    /// stand.
    /// </summary>
    public TripChainController PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback) => new(
        transport,
        new SetTransportOnParkingWithoutAnimationChainElement(parkings, tripAnimator),
        new SetTransportModelActiveChainElement(isActive: true),
        new CallbackExecutionChainElement(callback));
}
