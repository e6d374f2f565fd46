/*
 * Puts one widget on the main screen as a card: a picture that can be clicked, with a name and the
 * remaining time beside it. WidgetOfferModel holds the widget together with the services that its
 * texts and indicator need. When OfferViewModel binds a model to an OfferView, it writes the name
 * and pictures once and returns binders for what changes later: time, attention, indicator and
 * clicks.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The card of an offer or an event on the main screen.</summary>
public sealed class WidgetOfferModel
{
    public WidgetOfferModel(IWidget widget, ILocalizationService texts, IIndicatorUISystem indicators)
    {
        Widget = widget;
        Texts = texts;
        WidgetIndicator = indicators.GetModel(widget.IndicatorID);
        // A widget may have no flag of its own. It then gets a new one, so that the attention
        // binder has something to follow.
        CallsPlayer = widget.CallsPlayer ?? new();
        Button.Setup(widget.OnButtonClick);
    }

    public IWidget Widget { get; }
    public ILocalizationService Texts { get; }
    public IndicatorModel WidgetIndicator { get; }
    public ObservableBool CallsPlayer { get; }
    public UIViewButtonReceiver Button { get; } = new();
}

/// <summary>Shows an icon on a coloured square. On a plate beside it stand the name and the remaining time.</summary>
public sealed class OfferView : View
{
    public const float CardSize = 92;
    /// <summary>
    /// The plate reaches 16 points under the square. Its padding on that side is therefore 16 + 12
    /// = 28, which leaves a gap of 12 points between the square and the text.
    /// </summary>
    const float IconSize = 72, PlateHeight = 62, HiddenPart = 16, Gap = 12;

    public readonly Image Background = new() { Inset = 0, KeepsProportions = false };
    public readonly Image Icon = new() { At = Corner.Middle, Size = new(IconSize) };
    public readonly Label Caption = new("", HudLook.Text(22));
    public readonly Label Timer = new("", HudLook.Text(20) with { Colour = Palette.SecondOnDark });
    public readonly IndicatorView WidgetIndicator = new() { At = Corner.TopLeft, Pivot = Corner.Middle, Position = new(6, -6) };
    public readonly Button Button;
    public readonly UIAnimationScaleUp Attention;

    /// <param name="plateSide">the side on which the plate stands: left or right</param>
    public OfferView(Vector2 plateSide)
    {
        bool isLeft = plateSide == Corner.Left;
        // One minus the side gives the opposite side. The plate thus touches the edge of the card
        // with its near edge, and Position then moves it inwards by HiddenPart.
        var plate = new Box(new Column(Caption, Timer) { Align = Vector2.One - plateSide, Spacing = -3 })
        {
            Surface = Backgrounds.Plate(20),
            Height = PlateHeight,
            Padding = isLeft ? new(20, 0, HiddenPart + Gap, 0) : new(HiddenPart + Gap, 0, 20, 0),
            At = plateSide,
            Pivot = Vector2.One - plateSide,
            Position = new(isLeft ? HiddenPart : -HiddenPart, 0),
        };
        Size = new(CardSize);
        // The plate goes first, so that the background lies over its hidden part and the icon over
        // both.
        Button = Add(new Button(plate, Background, Icon) { Inset = 0 });
        Add(WidgetIndicator);
        Attention = new(Icon);
    }

    /// <summary>The offer or event that the card stands for.</summary>
    public IWidget? Widget { get; set; }
}

public sealed class OfferViewModel : ZCViewBinder<WidgetOfferModel, OfferView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // OfferSlideAnimation compares this widget with a new list of cards, to find the card that
        // is being pressed.
        View.Widget = Model.Widget;
        View.Caption.Text = Model.Texts.Localize(Model.Widget.Name);
        View.Icon.Picture = Assets.Picture(Model.Widget.IconPath);
        View.Background.Picture = Assets.Picture(Model.Widget.BackgroundPath);
        return
        [
            new IntBinder(Model.Widget.TimeLeft, ShowTime),
            new AnimatedWhileBinder(Model.CallsPlayer, View.Attention),
            new IndicatorViewBinder(Model.WidgetIndicator, View.WidgetIndicator),
            new ButtonBinder(View.Button, Model.Button),
        ];
    }

    /// <summary>
    /// Runs for the times that TimeLeft reports. Whether the timer is visible is read again each
    /// time, as it has no binder of its own.
    /// </summary>
    void ShowTime(int seconds)
    {
        View.Timer.Active = Model.Widget.TimerVisibility;
        View.Timer.Text = Model.Texts.LocalizeTime(seconds);
    }
}
