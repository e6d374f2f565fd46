namespace Ostrevia.Game;

/// <summary>The place for the cards of offers, or for those of events. It is visible while it has any and no lesson keeps it away.</summary>
public sealed class OffersWidgetModel(IWidgetService widgets, params IconPositionType[] places) : BaseWidgetModel(isVisible: false), ISubscribing
{
    public bool IsAllowed
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = true;

    public void Subscribe()
    {
        widgets.OnWidgetsChange += Refresh;
        Refresh();
    }

    public void Unsubscribe() => widgets.OnWidgetsChange -= Refresh;

    void Refresh() => Visibility.Value = IsAllowed && widgets.Widgets.Any(widget => places.Contains(widget.Place));
}

public sealed class OffersWidgetView : BaseWidgetView
{
    public const float CardSize = 92;

    public OffersWidgetView() => MinSize = new(CardSize);
}

public sealed class OffersWidgetViewModel : ZCViewBinder<OffersWidgetModel, OffersWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [new BoolBinder(Model.Visibility, View)];
}
