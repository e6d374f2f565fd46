namespace Ostrevia.Game;

/// <summary>The model of the bank's window. Each time the bank opens, it gets a new model.</summary>
public sealed class BankWindowModel : WindowModel, ISubscribing
{
    readonly IBankCardService _cards;
    readonly BankWindowCardBuilder _builder;
    readonly IIndicatorUISystem _indicators;
    readonly IBankInvocator _invocator;
    readonly IEconomicsAnalyticEventDispatcher _analytics;
    readonly ILocalizationService _texts;

    public BankWindowModel(
        IBankCardService cards,
        BankWindowCardBuilder builder,
        CurrencyPanels panels,
        IIndicatorUISystem indicators,
        IBankInvocator invocator,
        IEconomicsAnalyticEventDispatcher analytics,
        ILocalizationService texts)
    {
        _cards = cards;
        _builder = builder;
        _indicators = indicators;
        _invocator = invocator;
        _analytics = analytics;
        _texts = texts;
        foreach (var panel in (CurrencyPanelModel[])[panels.Kerosene(), panels.Diesel(), panels.Hard(), panels.Soft()]) ResourcePanel.Add(panel);
    }

    public ObservableCollection<ShopToggleModel> LeftButtons { get; } = new();
    public ObservableCollection<CurrencyPanelModel> ResourcePanel { get; } = new();
    public ObservableValue<IReadOnlyList<BankCardModel>> Cards { get; } = new([]);

    /// <summary>The index of the card to which the row scrolls. Null leaves the row where it is.</summary>
    public ObservableValue<int?> CardScroll { get; } = new(null);

    /// <summary>How far the row is scrolled. The view starts with this value, and keeps it up to date.</summary>
    public ObservableVector2 CardScrollVector { get; } = new();

    /// <summary>The id of the open page.</summary>
    public int PageId { get; private set; }

    public void Subscribe() => _cards.OnCardsChange += Update;

    public void Unsubscribe() => _cards.OnCardsChange -= Update;

    /// <summary>Opens a page at its start, or at the card of an offer.</summary>
    public void OpenPage(int pageId, int offerId = 0)
    {
        if (pageId == PageId && offerId == 0) return;
        var shown = Fill(pageId);
        CardScroll.Value = null;
        CardScroll.Value = Math.Max(0, shown.FindLastIndex(card => card is IBankCardWithOffer { Offer: var offer } && offer.OfferEntity.Id == offerId));
    }

    /// <summary>Opens the page that an earlier model has shown, scrolled to the same place.</summary>
    public void Resume(BankWindowModel earlier)
    {
        Fill(earlier.PageId);
        CardScrollVector.Value = earlier.CardScrollVector.Value;
    }

    /// <summary>Creates the cards anew. The row keeps its scroll position.</summary>
    public void Update() => Fill(PageId);

    public override void CloseWindow()
    {
        base.CloseWindow();
        _invocator.RaiseOnWindowClosed();
    }

    /// <summary>Fills the row with the cards of a page. If the bank does not have this page, the first page is shown.</summary>
    /// <returns>the cards from left to right</returns>
    List<IBankCard> Fill(int pageId)
    {
        var pages = _cards.GetPages();
        if (pages.Count == 0) return [];
        var page = pages.FirstOrDefault(page => page.PageEntity.Id == pageId) ?? pages[0];
        PageId = page.PageEntity.Id;
        ShowTabs([.. pages.Select(page => page.PageEntity)]);

        List<IBankCard> shown = [];
        List<BankCardModel> models = [];
        foreach (var card in page.Cards.OrderBy(card => card.SortIndex))
        {
            if (_builder.Build(card) is not { } model) continue;
            shown.Add(card);
            models.Add(model);
        }

        Cards.Value = models;
        foreach (var card in shown.OfType<IBankCardWithOffer>()) _analytics.OfferShowedDispatch(PurchaseContext.InBank(card.Offer));
        return shown;
    }

    void ShowTabs(List<Entity> pages)
    {
        if (!pages.SequenceEqual(LeftButtons.CollectionElements.Select(button => button.Entity)))
        {
            LeftButtons.Clear();
            foreach (var page in pages) LeftButtons.Add(new(page, _indicators.GetModel(IndicatorID.ForBankStoreTab(page.Id)), _texts, () => OpenPage(page.Id)));
        }

        foreach (var button in LeftButtons.CollectionElements) button.Tab.IsSelected.Value = button.Entity.Id == PageId;
    }
}
