namespace Ostrevia.Game;

/// <summary>
/// Shows a card for each of the goods that trucks can fetch, also for goods that are not available yet. If a trip is added while the window is
/// open, it gets no card.
/// </summary>
public sealed class SelectTenderModel : WindowModel
{
    readonly IMessageService _messages;

    public SelectTenderModel(
        Transport truck,
        TenderCardActions actions,
        Func<TruckTender, Transport, TenderCardActions, TenderCardModel> makeCard,
        ITruckTenderService tenders,
        CurrencyPanels panels,
        IMessageService messages)
    {
        _messages = messages;
        Truck = truck;
        ResourcePanel = [panels.Diesel(), panels.Hard(), panels.Soft()];
        foreach (var tender in tenders.Tenders.OrderBy(tender => tender.TenderEntity.Sortnum)) Cards.Add(makeCard(tender, truck, actions));
    }

    public Transport Truck { get; }
    public IReadOnlyList<CurrencyPanelModel> ResourcePanel { get; }
    public ObservableCollection<TenderCardModel> Cards { get; } = new();

    /// <summary>The index of the card to which the window scrolls.</summary>
    public AnnoyingInt TenderScroll { get; } = new();

    /// <summary>
    /// Scrolls to the card of a trip, if the trip has one. With <paramref name="useArrow"/>, an arrow also points at the button of the card.
    /// </summary>
    public void SelectTender(int tenderId, bool useArrow = true)
    {
        int place = Cards.CollectionElements.ToList().FindIndex(card => card.Tender.TenderEntity.Id == tenderId);
        if (place < 0) return;
        var card = Cards.CollectionElements[place];
        TenderScroll.Value = place;
        card.CardAnimation.Value = true;
        var button = card.Tender.IsCooling ? card.SpeedUpButtonRectTransformProvider : card.RunButtonRectTransformProvider;
        if (useArrow) _messages.SendMessage(new ShowArrowOnButtonMessage(ArrowType.Left, button, this));
    }
}

public sealed class SelectTenderWindow : WindowView
{
    public readonly CounterStrip ResourcePanel;
    public readonly PoolViewProvider<TenderCardView> Cards;
    public readonly CardRow TenderScroll = new(new Row { Spacing = 28 }, reachesLeftEdge: true);

    public SelectTenderWindow() : this(new()) { }

    SelectTenderWindow(CounterStrip counters) : base(Frames.FullScreen("caption_contracts", counters: counters))
    {
        ResourcePanel = counters;
        Cards = new(TenderScroll.Cards, () => new TenderCardView());
        Body.Add(TenderScroll);
    }
}

public sealed class SelectTenderWindowViewModel : ZCViewBinder<SelectTenderModel, SelectTenderWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        View.ResourcePanel.BinderOf(Model.ResourcePanel),
        new ViewBinder<TenderCardModel, TenderCardView, TenderCardViewModel>(Model.Cards, View.Cards),
        new IntBinder(Model.TenderScroll, View.TenderScroll.ShowCard),
    ];
}
