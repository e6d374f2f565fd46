namespace Ostrevia.Game;

/// <summary>Says whether an offer may interrupt the player now.</summary>
public interface IOfferPopupWindowLocker
{
    bool CanShowWindow();
}

/// <summary>Takes the lockers of services that are added later than <see cref="IOfferPopupWindowLocker"/>.</summary>
public interface IOfferPopupWindowLockerContainer
{
    void Add(IOfferPopupWindowLocker locker);
}
