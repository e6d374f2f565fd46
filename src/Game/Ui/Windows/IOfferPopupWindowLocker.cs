namespace Ostrevia.Game;

/// <summary>Says whether an offer or a live event may open by itself now.</summary>
public interface IOfferPopupWindowLocker
{
    bool CanShowWindow();
}

/// <summary>Collects the lockers of several services. Offers and live events open by themselves only when every locker allows it.</summary>
public interface IOfferPopupWindowLockerContainer
{
    void Add(IOfferPopupWindowLocker locker);
}
