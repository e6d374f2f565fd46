namespace Ostrevia.Game;

/// <summary>Plays the departures and returns of aircraft, guests among them, and of trucks. A callback comes once, also when its chain is cut short.</summary>
public interface ITransportAnimationDispatcher
{
    void PlayStartTrip(KeyObject aircraft, Action? callback);
    void PlayFinishTrip(KeyObject aircraft, Action? callback);
    void PlayStartTruckTrip(KeyObject truck, Action? callback);
    void PlayFinishTruckTrip(KeyObject truck, Action? callback);

    /// <summary>Ends what the vehicle does. It stands there at once if a stand is free, and otherwise as soon as one is.</summary>
    void PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback);

    /// <summary>For a vehicle that leaves the game: ends what it does, hides it, and frees all that it holds.</summary>
    void SkipAnimations(KeyObject transport);

    /// <summary>True while the vehicle has a way home that has not begun yet or has just ended.</summary>
    bool FinishAnimationPlayed(KeyObject transport);

    /// <summary>True while the vehicle is on its way home, and not while it leaves.</summary>
    bool IsComingHome(KeyObject transport);

    bool IsNotAnimating(KeyObject transport);
    void SkipAllAnimation();
}

public sealed class TransportAnimationDispatcher(TripChainFactory factory, ITripsDispatcher trips, IParkingSystem parkings) : ITransportAnimationDispatcher
{
    public void PlayStartTrip(KeyObject aircraft, Action? callback) => trips.Run(factory.StartAircraftTrip(aircraft, callback));
    public void PlayFinishTrip(KeyObject aircraft, Action? callback) => trips.Run(factory.FinishAircraftTrip(aircraft, callback));
    public void PlayStartTruckTrip(KeyObject truck, Action? callback) => trips.Run(factory.StartTruckTrip(truck, callback));
    public void PlayFinishTruckTrip(KeyObject truck, Action? callback) => trips.Run(factory.FinishTruckTrip(truck, callback));

    public void PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback)
    {
        trips.Run(factory.PutTransportOnStandWithoutAnimation(transport, callback));

        // A chain that is stopped leaves at once what it would have left in the end.
        if (parkings.FindStandFor(transport) is not null) trips.Abort(transport);
    }

    public void SkipAnimations(KeyObject transport)
    {
        trips.Abort(transport);
        parkings.FindParkingWithTransport(transport)?.Release(transport);
        transport.MapObject?.SetActive(false);
    }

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
