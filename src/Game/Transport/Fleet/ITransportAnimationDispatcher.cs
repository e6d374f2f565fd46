namespace Ostrevia.Game;

/// <summary>
/// Plays the departures and returns of the player's aircraft, of guests and of trucks. Each callback is called once, even if the movement is
/// cut short. While <see cref="PutTransportOnStandWithoutAnimation"/> waits for a free stand, further movements of the vehicle are ignored, and
/// their callbacks are not called.
/// </summary>
public interface ITransportAnimationDispatcher
{
    void PlayStartTrip(KeyObject aircraft, Action? callback);
    void PlayFinishTrip(KeyObject aircraft, Action? callback);
    void PlayStartTruckTrip(KeyObject truck, Action? callback);
    void PlayFinishTruckTrip(KeyObject truck, Action? callback);

    /// <summary>Ends whatever the vehicle is doing, and puts it on a stand as soon as one is free.</summary>
    void PutTransportOnStandWithoutAnimation(KeyObject transport, Action? callback);

    /// <summary>
    /// Ends whatever the vehicle is doing, hides it, and frees everything that it has reserved. This is for a vehicle that was sold or put in
    /// reserve.
    /// </summary>
    void SkipAnimations(KeyObject transport);

    /// <summary>Whether the vehicle is about to set off for home, or has just arrived there. False while it is on its way.</summary>
    bool FinishAnimationPlayed(KeyObject transport);

    /// <summary>Whether the vehicle is about to set off for home, is on its way there, or has just arrived.</summary>
    bool IsComingHome(KeyObject transport);

    bool IsNotAnimating(KeyObject transport);
    void SkipAllAnimation();
}
