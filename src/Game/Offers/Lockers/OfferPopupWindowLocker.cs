/*
 * Joins several lockers into one gate that lets a window open by itself only if none of them
 * objects. The registration creates the gate, publishes it and fills it.
 */
namespace Ostrevia.Game;

/// <summary>Decides whether an offer or a live event may open by itself. Every locker has to agree.</summary>
public sealed class AllOfferPopupWindowLocker : IOfferPopupWindowLocker, IOfferPopupWindowLockerContainer
{
    readonly List<IOfferPopupWindowLocker> _lockers = [];

    public void Add(IOfferPopupWindowLocker locker) => _lockers.Add(locker);

    /// <summary>
    /// The first refusal ends the search. With no lockers the answer is true.
    /// </summary>
    public bool CanShowWindow() => _lockers.TrueForAll(locker => locker.CanShowWindow());
}

public static class OfferPopupWindowLockerRegister
{
    public static void AddAllOfferPopupWindowLocker(this ServicesSystem services)
    {
        // One object serves both interfaces, so a locker added through the container counts for
        // everyone who asks the gate.
        var gate = new AllOfferPopupWindowLocker();
        services.Add<IOfferPopupWindowLockerContainer>(gate);
        services.Add<IOfferPopupWindowLocker>(gate);

        // The gate and IPlayerLevelLocker must share this instance, because it holds its own
        // countdown.
        var level = services.New<PlayerLevelOfferPopupWindowLocker>();
        services.Add<IPlayerLevelLocker>(level);

        gate.Add(services.New<TutorialOfferPopupWindowLocker>());
        gate.Add(services.New<WindowQueueOfferPopupWindowLocker>());
        gate.Add(level);
        gate.Add(services.New<RedirectOfferPopupWindowLocker>());
        gate.Add(services.New<InputOfferPopupWindowLocker>());
        gate.Add(services.New<VisitOfferPopupWindowLocker>());
    }
}
