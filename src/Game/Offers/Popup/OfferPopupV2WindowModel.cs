namespace Ostrevia.Game;

/// <summary>Opens the popup with these offers, in this order.</summary>
public sealed record OfferPopupV2WindowMessageStaticList(params IReadOnlyList<Offer> Offers);

/// <summary>Opens the popup with all offers that can open this popup by themselves.</summary>
public sealed record OfferAdPopupV2WindowMessage(Offer? OfferShowFirst);

public sealed record OfferPopupServices(MainOfferPopupCardsBuilder Builder, IOfferService Offers, ITimeService Time);

/// <summary>
/// The model of the popup, which shows running offers on pages. A page disappears when its offer ends, and the window closes with its last
/// page.
/// </summary>
public abstract class BaseOfferPopupV2WindowModel : WindowModel, ISubscribing, IAnalyticOfferWindowProvider
{
    readonly OfferPopupServices _services;
    Offer? _shown;

    protected BaseOfferPopupV2WindowModel(OfferPopupServices services, Offer? showFirst)
    {
        _services = services;
        _shown = showFirst;
        HorizontalSnapScroll.Setup(OnPageShown);
    }

    public ObservableCollection<OfferPopupCardModel> Cards { get; } = new();

    /// <summary>The index of the page to which the popup turns.</summary>
    public AnnoyingInt CardScroll { get; } = new();

    /// <summary>Called with the index of the page to which the player has turned.</summary>
    public HorizontalSnapScrollReceiver HorizontalSnapScroll { get; } = new();

    public override bool HideHUDElements => true;
    public int OfferId => _shown?.OfferEntity.Id ?? 0;
    public bool GetReward { get; private set; }

    protected abstract IEnumerable<Offer> Offers { get; }
    protected MainOfferPopupCardsBuilder Builder => _services.Builder;

    /// <summary>Creates the pages. False when there is no page to show.</summary>
    public bool BuildCards()
    {
        var cards = Offers.Where(offer => offer.LeftTime.Value > 0).Select(GetCard).OfType<OfferPopupCardModel>().ToList();
        if (cards.Count == 0) return false;

        Cards.Clear();
        cards.ForEach(Cards.Add);
        CardScroll.Value = Math.Max(0, cards.FindIndex(card => card.Offer == _shown));
        OnPageShown(CardScroll.Value);
        return true;
    }

    public void Subscribe()
    {
        _services.Offers.OnActiveOffersChange += UpdateWindow;
        _services.Time.OnPerSecondUpdate += DropExpiredCards;
    }

    public virtual void Unsubscribe()
    {
        _services.Offers.OnActiveOffersChange -= UpdateWindow;
        _services.Time.OnPerSecondUpdate -= DropExpiredCards;
    }

    public void CloseCauseBought()
    {
        GetReward = true;
        CloseWindow();
    }

    protected virtual OfferPopupCardModel? GetCard(Offer offer) => Builder.GetOfferCard(offer, CloseCauseBought);

    protected virtual void OnSeen(Offer offer) { }

    void OnPageShown(int page)
    {
        if (Cards.CollectionElements.ElementAtOrDefault(page) is not { } card) return;
        _shown = card.Offer;
        OnSeen(card.Offer);
    }

    void DropExpiredCards()
    {
        if (Cards.CollectionElements.Any(card => card.Offer.LeftTime.Value < 1)) UpdateWindow();
    }

    void UpdateWindow()
    {
        if (!BuildCards()) CloseWindow();
    }
}

public sealed class OfferPopupV2WindowStaticListModel(OfferPopupV2WindowMessageStaticList request, OfferPopupServices services)
    : BaseOfferPopupV2WindowModel(services, showFirst: null)
{
    protected override IEnumerable<Offer> Offers => request.Offers.Distinct();
}

/// <summary>
/// The popup with all offers that can open this popup by themselves. An offer that the player has seen there does not open the popup again
/// before the next start of the game.
/// </summary>
public sealed class OfferPopupV2WindowAdListModel(OfferAdPopupV2WindowMessage request, OfferPopupServices services, IInGameAdService ads)
    : BaseOfferPopupV2WindowModel(services, request.OfferShowFirst)
{
    readonly HashSet<Offer> _seen = [];

    protected override IEnumerable<Offer> Offers => AdSlots.Select(slot => slot.Offer);

    IEnumerable<OfferPopupADComponent> AdSlots => ads.Providers.OfType<OfferPopupADComponent>();

    public override void Unsubscribe()
    {
        base.Unsubscribe();
        foreach (var slot in AdSlots.Where(slot => _seen.Contains(slot.Offer)).ToList()) ads.RemoveAd(slot, hasFinished: false);
    }

    protected override void OnSeen(Offer offer) => _seen.Add(offer);
}

public static class OfferPopupV2WindowControllerRegister
{
    public static void AddOfferPopupV2WindowController(this ServicesSystem services)
    {
        services.Add(services.New<OfferPopupServices>(services.New<MainOfferPopupCardsBuilder>()));
        var queue = services.Get<IWindowQueueController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<OfferPopupV2WindowMessageStaticList>(message => Show(services.New<OfferPopupV2WindowStaticListModel>(message)));
        messages.AddListener<OfferAdPopupV2WindowMessage>(message => Show(services.New<OfferPopupV2WindowAdListModel>(message)));

        void Show(BaseOfferPopupV2WindowModel model)
        {
            if (model.BuildCards()) queue.Show<OfferPopupV2Window, BaseOfferPopupV2WindowModel, OfferPopupV2WindowViewModel>(model);
            else Log.Warning($"can't build cards {model.GetType().Name}, check builders");
        }
    }
}
