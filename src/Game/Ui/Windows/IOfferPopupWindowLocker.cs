namespace Ostrevia.Game;

/// <summary>Says whether an offer, a live event or the request to rate the game may open by itself now.</summary>
public interface IOfferPopupWindowLocker
{
    bool CanShowWindow();
}

/// <summary>
/// Collects the lockers of several services. Offers, live events and the request to rate the game open by themselves only when every locker
/// allows it.
/// </summary>
public interface IOfferPopupWindowLockerContainer
{
    void Add(IOfferPopupWindowLocker locker);
}
