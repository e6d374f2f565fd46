/*
 * Plays, skips and queries the movements of vehicles. The four Play methods each have the factory
 * build a chain of steps and hand it to the trips dispatcher, which also answers the queries
 * through the controller it keeps for a vehicle. No state is held here, so a vehicle without a
 * controller counts as not animating.
 */
namespace Ostrevia.Game;

public sealed class TransportAnimationDispatcher(TripChainFactory factory, ITripsDispatcher trips, IParkingSystem parkings) : ITransportAnimationDispatcher
{
    public void PlayStartTrip(KeyObject aircraft, Action? callback) => trips.Run(factory.StartAircraftTrip(aircraft, callback));
    public void PlayFinishTrip(KeyObject aircraft, Action? callback) => trips.Run(factory.FinishAircraftTrip(aircraft, callback));
    public void PlayStartTruckTrip(KeyObject truck, Action? callback) => trips.Run(factory.StartTruckTrip(truck, callback));
    public void PlayFinishTruckTrip(KeyObject truck, Action? callback) => trips.Run(factory.FinishTruckTrip(truck, callback));

    /// <summary>
    /// If no stand can be found, the chain is left running, so its waiting step can still take a
    /// stand later.
    /// </summary>
    public void PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback)
    {
        trips.Run(factory.PutTransportOnStandWithoutAnimation(transport, callback));

        // Stopping a chain puts its vehicle where the chain would have ended. So the vehicle is on its stand at once.
        if (parkings.FindStandFor(transport) is not null) trips.Abort(transport);
    }

    public void SkipAnimations(KeyObject transport)
    {
        // The abort comes first, because resetting a chain can take a stand and show the vehicle
        // again. Releasing and hiding before it could be undone.
        trips.Abort(transport);
        parkings.FindParkingWithTransport(transport)?.Release(transport);
        transport.MapObject?.SetActive(false);
    }

    /// <summary>
    /// False also once the controller is gone, so this covers only a homecoming that has stopped
    /// executing but is still registered.
    /// </summary>
    public bool FinishAnimationPlayed(KeyObject transport) => trips.GetController(transport) is { FinishAnimation: true, State: not ChainState.Executing };

    public bool IsComingHome(KeyObject transport) => trips.GetController(transport) is { FinishAnimation: true };

    public bool IsNotAnimating(KeyObject transport) => trips.GetController(transport) is null;

    public void SkipAllAnimation() => trips.SkipAll();
}

public static class RegisterTransportAnimationDispatcher
{
    public static void AddTransportAnimationDispatcher(this ServicesSystem services)
    {
        AircraftClips.AddAssets();
        services.Add<ITripsDispatcher, TripsDispatcher>();
        services.Add<ITransportAnimationDispatcher, TransportAnimationDispatcher>(services.New<TripChainFactory>());
    }
}
