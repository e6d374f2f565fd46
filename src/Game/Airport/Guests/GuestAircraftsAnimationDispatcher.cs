namespace Ostrevia.Game;

public interface IGuestAircraftsAnimationDispatcher
{
    /// <summary>An aircraft, guest or not, is about to come into sight and land.</summary>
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
