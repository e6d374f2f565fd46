namespace Ostrevia.Game;

public interface IOfferPopupWindowProvider
{
    Offer Offer { get; }
    bool TimerVisibility { get; }
}

/// <summary>
/// Shows offers one at a time: an offer with a timer once a day, and any other offer only once between its start and its end. At present no
/// offer is added here. Offers open through <see cref="IInGameAdService"/> instead, and when the player lacks what they sell.
/// </summary>
public interface IOfferPopupWindowController
{
    bool WaitToShow { get; }

    /// <summary>Shows the waiting offers one after another, as soon as the player may be interrupted.</summary>
    void TryToShow();

    void ShowWindow(IOfferPopupWindowProvider provider);

    // Nothing in the game uses the members below.
    void AddOfferProvider(IOfferPopupWindowProvider provider);

    void RemoveOfferProvider(IOfferPopupWindowProvider provider);

    /// <summary>Shows an offer above all open windows. The offer still opens by itself later.</summary>
    void HardShowWindow(IOfferPopupWindowProvider provider);
}

/// <summary>For developers. Both methods do nothing at present, and nothing in the game uses them.</summary>
public interface IOfferPopupWindowControllerDebug
{
    void ShowAllOffers();
    void ClearAllCoolDowns();
}

public sealed class OfferPopupWindowController : IOfferPopupWindowController, IOfferPopupWindowControllerDebug
{
    readonly OfferPopupServices _services;
    readonly IWindowQueueController _queue;
    readonly IOfferPopupWindowLocker _locker;
    readonly OffersStorageV1 _storage;
    readonly List<IOfferPopupWindowProvider> _providers = [];
    readonly HashSet<IOfferPopupWindowProvider> _sessionCoolDowns = [];
    readonly Dictionary<IOfferPopupWindowProvider, OfferPopupWindowModel> _activeWindows = [];

    public OfferPopupWindowController(
        OfferPopupServices services,
        IWindowQueueController queue,
        IOfferPopupWindowLocker locker,
        OffersStorageV1 storage,
        BankTill till)
    {
        _services = services;
        _queue = queue;
        _locker = locker;
        _storage = storage;
        services.Time.OnFirstSecondEvent += CheckChangeDay;
        services.Time.OnUpdate += ShowNext;
        till.OnPurchaseCompleted += _ => SetSessionCoolDowns();
    }

    public bool WaitToShow { get; private set; }

    List<int> ShownRuns => _storage.ShowedPopupWindowOfferIds;

    public void AddOfferProvider(IOfferPopupWindowProvider provider) => _providers.Add(provider);

    public void TryToShow() => WaitToShow = true;

    public void RemoveOfferProvider(IOfferPopupWindowProvider provider)
    {
        if (_activeWindows.Remove(provider, out var window)) window.CloseCauseBought();
        ShownRuns.Remove(RunOf(provider));
        _storage.SetDirty();
        _providers.Remove(provider);
    }

    public void ShowWindow(IOfferPopupWindowProvider provider)
    {
        _activeWindows[provider] = Show(provider, WindowPlace.InTurn);
        ShownRuns.Add(RunOf(provider));
        _storage.SetDirty();
    }

    public void HardShowWindow(IOfferPopupWindowProvider provider) => Show(provider, WindowPlace.OverTop);

    public void ShowAllOffers() { }

    public void ClearAllCoolDowns() { }

    static int RunOf(IOfferPopupWindowProvider provider) => provider.Offer.SaveData.StartId;

    OfferPopupWindowModel Show(IOfferPopupWindowProvider provider, WindowPlace place)
    {
        var window = MakeWindow(provider);
        if (window.BuildCards()) _queue.Show<OfferPopupV2Window, BaseOfferPopupV2WindowModel, OfferPopupV2WindowViewModel>(window, place, window.OfferId);
        return window;
    }

    OfferPopupWindowModel MakeWindow(IOfferPopupWindowProvider provider) => new(provider.Offer, _services, SetSessionCoolDowns);

    bool CanShowOffer(IOfferPopupWindowProvider provider) =>
        !_sessionCoolDowns.Contains(provider) && !ShownRuns.Contains(RunOf(provider)) && MakeWindow(provider).BuildCards();

    void ShowNext()
    {
        if (!WaitToShow || !_locker.CanShowWindow()) return;
        if (_providers.Find(CanShowOffer) is { } provider) ShowWindow(provider);
        else WaitToShow = false;
    }

    void CheckChangeDay()
    {
        TryToShow();
        int today = _services.Time.GetDay();
        if (_storage.ShowedOfferPopupWindowsDay == today) return;
        ShownRuns.RemoveAll(run => _providers.FindLast(provider => RunOf(provider) == run) is not { TimerVisibility: false });
        _storage.ShowedOfferPopupWindowsDay = today;
        _storage.SetDirty();
    }

    /// <summary>
    /// Closes the open offer. The offers that are still waiting do not open in this session, since the player has bought something or gone to
    /// the bank.
    /// </summary>
    void SetSessionCoolDowns()
    {
        (_queue.TopWindow?.GetModel() as OfferPopupWindowModel)?.CloseWindow();
        _sessionCoolDowns.UnionWith(_providers.FindAll(CanShowOffer));
    }
}

/// <summary>The model of a popup that shows only one offer.</summary>
public sealed class OfferPopupWindowModel(Offer offer, OfferPopupServices services, Action onRedirect) : BaseOfferPopupV2WindowModel(services, offer)
{
    readonly Offer[] _offers = [offer];

    protected override IEnumerable<Offer> Offers => _offers;

    protected override OfferPopupCardModel? GetCard(Offer offer) => Builder.GetWindowCard(offer, CloseCauseBought, onRedirect);
}

public static class OfferPopupWindowControllerRegister
{
    public static void AddOfferPopupWindowController(this ServicesSystem services) => services.Add<IOfferPopupWindowController, OfferPopupWindowController>();
}
