namespace Ostrevia.Game;

/// <summary>Says when the player may be interrupted by an offer.</summary>
public interface IOfferPopupWindowLocker
{
    bool CanShowWindow();
}

/// <summary>For the lockers of services that are added after the gate.</summary>
public interface IOfferPopupWindowLockerContainer
{
    void Add(IOfferPopupWindowLocker locker);
}
