/*
 * Offers a round button that asks for the collections window, with an indicator on it. The model
 * prepares the indicator and the click, and the binder joins both to the view.
 */
namespace Ostrevia.Game;

/// <summary>The button of the collections.</summary>
public sealed class OrdersWidgetModel : BaseWidgetModel
{
    public OrdersWidgetModel(IIndicatorUISystem indicators, IMessageService messages)
    {
        OrdersIndicator = indicators.GetModel(IndicatorID.Collections);
        // HasNews is read inside the lambda, at the moment of the click. Read outside, it would
        // keep the state from when the model was made.
        OrdersButton.Setup(() => messages.SendMessage(new CollectionsWindowMessage(FocusOnLatestReady: HasNews)));
    }

    public IndicatorModel OrdersIndicator { get; }
    public UIViewButtonReceiver OrdersButton { get; } = new();

    /// <summary>
    /// Either an active indicator or a visible gift is enough to put the focus on the latest ready
    /// collection.
    /// </summary>
    bool HasNews => OrdersIndicator.Value.Active || OrdersIndicator.Value.IsShown(IndicatorType.GiftIndicator);
}

public sealed class OrdersWidgetView : BaseWidgetView
{
    public readonly Image Icon = HudLook.Icon("menu_collections", 36);
    public readonly IndicatorView OrdersIndicator = new() { Position = new(-6, -4) };
    public readonly Button OrdersButton;

    public OrdersWidgetView() =>
        OrdersButton = Add(new Button(Icon, OrdersIndicator) { Skin = ButtonFaces.Round(ButtonColour.White), Size = new(54), Padding = new(0, 0, 0, 4) });
}

public sealed class OrdersWidgetViewModel : ZCViewBinder<OrdersWidgetModel, OrdersWidgetView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new IndicatorViewBinder(Model.OrdersIndicator, View.OrdersIndicator),
        new ButtonBinder(View.OrdersButton, Model.OrdersButton),
    ];
}
