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
