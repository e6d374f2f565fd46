namespace Ostrevia.Game;

/// <summary>Says when the player may be interrupted by an offer.</summary>
public interface IOfferPopupWindowLocker
{
    bool CanShowWindow();
}

/// <summary>Whenever the city is loaded and no tutorial runs.</summary>
public sealed class StandInOfferLocker(GameState state) : IOfferPopupWindowLocker
{
    public bool CanShowWindow() => state is { Loaded: true, TutorialIsActive: false };
}

public static class OfferPopupWindowLockerRegister
{
    public static void AddAllOfferPopupWindowLocker(this ServicesSystem services) => services.Add<IOfferPopupWindowLocker, StandInOfferLocker>();
}
