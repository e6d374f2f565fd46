/*
 * Passes on the news that a vehicle is home: TripService dispatches it once for each expected
 * arrival, and listeners subscribe to the event without having to know TripService.
 */
namespace Ostrevia.Game;

public interface ITripAnimationDispatcher
{
    /// <summary>Raised when a vehicle is back on its stand after a trip.</summary>
    event Action<KeyObject> OnAnimationFinished;

    void DispatchAnimationFinished(KeyObject keyObject);
}

public sealed class TripAnimationDispatcher : ITripAnimationDispatcher
{
    public event Action<KeyObject>? OnAnimationFinished;

    public void DispatchAnimationFinished(KeyObject keyObject) => OnAnimationFinished.CallEach(keyObject);
}

public static class TripAnimationDispatcherRegister
{
    public static void AddTripAnimationDispatcher(this ServicesSystem services) => services.Add<ITripAnimationDispatcher, TripAnimationDispatcher>();
}
