namespace Ostrevia.Game;

/// <summary>
/// A list of cards on the main screen, either for offers or for events. The list is visible while it has cards and no lesson hides it.
/// </summary>
public sealed class OffersWidgetModel(
    IconPositionType[] places,
    IWidgetService widgets,
    ILocalizationService texts,
    IIndicatorUISystem indicators,
    ITimeService time) : BaseWidgetModel(isVisible: false), ISubscribing
{
    public ObservableCollection<WidgetOfferModel> Offers { get; } = new();

    /// <summary>
    /// The number of cards. It is set after the cards were replaced, and when the game comes back from a pause. The view of the events then
    /// shows its cards anew.
    /// </summary>
    public AnnoyingInt Count { get; } = new();

    public bool IsAllowed
    {
        get;
        set
        {
            field = value;
            ShowOrHide();
        }
    } = true;

    public void Subscribe()
    {
        widgets.OnWidgetsChange += Refresh;
        time.OnEndPause += ComeBack;
        Refresh();
    }

    public void Unsubscribe()
    {
        widgets.OnWidgetsChange -= Refresh;
        time.OnEndPause -= ComeBack;
    }

    void Refresh()
    {
        Offers.Clear();
        foreach (var widget in widgets.Widgets.Where(widget => places.Contains(widget.Place))) Offers.Add(new(widget, texts, indicators));
        Count.Value = Offers.CollectionElements.Count;
        ShowOrHide();
    }

    void ComeBack(int secondsAway) => Count.Value = Offers.CollectionElements.Count;

    void ShowOrHide() => Visibility.Value = IsAllowed && Count.Value > 0;
}

/// <summary>Shows all offers below each other.</summary>
public sealed class OfferSimpleWidgetView : BaseWidgetView
{
    public readonly PoolViewProvider<OfferView> Offers;

    public OfferSimpleWidgetView() => Offers = new(Add(new Column { Spacing = 30 }), () => new(Corner.Left));
}

public sealed class OfferSimpleWidgetViewModel : ZCViewBinder<OffersWidgetModel, OfferSimpleWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ViewBinder<WidgetOfferModel, OfferView, OfferViewModel>(Model.Offers, View.Offers),
    ];
}

/// <summary>Shows one event at a time.</summary>
public sealed class EventWidgetView : BaseWidgetView
{
    public readonly OfferSlideAnimation OfferSlideAnimation;

    public EventWidgetView() => OfferSlideAnimation = Add(new OfferSlideAnimation());
}

public sealed class EventWidgetViewModel : ZCViewBinder<OffersWidgetModel, EventWidgetView>
{
    public override void Unbind()
    {
        base.Unbind();
        View.OfferSlideAnimation.SetContent([]);
    }

    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ObservableBinder<int>(Model.Count, _ => View.OfferSlideAnimation.SetContent([.. Model.Offers.CollectionElements])),
    ];
}
