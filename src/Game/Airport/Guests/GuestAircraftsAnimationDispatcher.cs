namespace Ostrevia.Game;

public interface IGuestAircraftsAnimationDispatcher
{
    /// <summary>Raised when an aircraft, whether it is a guest or not, is about to appear and land.</summary>
    event Action<KeyObject> OnStartLandingAnimation;

    void DispatchStartLandingAnimation(KeyObject keyObject);
}

public sealed class GuestAircraftsAnimationDispatcher : IGuestAircraftsAnimationDispatcher
{
    public event Action<KeyObject>? OnStartLandingAnimation;

    public void DispatchStartLandingAnimation(KeyObject keyObject) => OnStartLandingAnimation.CallEach(keyObject);
}

public static class RegisterGuestAircraftsAnimationDispatcher
{
    public static void AddGuestAircraftsAnimationDispatcher(this ServicesSystem services) =>
        services.Add<IGuestAircraftsAnimationDispatcher, GuestAircraftsAnimationDispatcher>();
}
