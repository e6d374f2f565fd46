namespace Ostrevia.Game;

/// <summary>Plays the departures and returns of aircraft, guests among them, and of trucks.</summary>
public interface ITransportAnimationDispatcher
{
    void PlayStartTrip(KeyObject aircraft, Action? callback);
    void PlayFinishTrip(KeyObject aircraft, Action? callback);
    void PlayStartTruckTrip(KeyObject truck, Action? callback);
    void PlayFinishTruckTrip(KeyObject truck, Action? callback);
    void PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback);

    /// <summary>True while the vehicle is on its way home.</summary>
    bool FinishAnimationPlayed(KeyObject transport);

    bool IsNotAnimating(KeyObject transport);
    void SkipAllAnimation();
}
