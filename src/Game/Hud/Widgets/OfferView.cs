using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The card of an offer or an event on the main screen.</summary>
public sealed class WidgetOfferModel
{
    readonly ILocalizationService _texts;

    public WidgetOfferModel(IWidget widget, ILocalizationService texts, IIndicatorUISystem indicators)
    {
        _texts = texts;
        Widget = widget;
        Caption = texts.Localize(widget.Name);
        WidgetIndicator = indicators.GetModel(widget.IndicatorID);
        IsReady = widget.ShowAnimation ?? new();
        CallsPlayer = widget.CallsPlayer ?? new();
        Button.Setup(widget.OnButtonClick);
    }

    public IWidget Widget { get; }
    public string Caption { get; }
    public IndicatorModel WidgetIndicator { get; }
    public ObservableBool IsReady { get; }
    public ObservableBool CallsPlayer { get; }
    public UIViewButtonReceiver Button { get; } = new();

    public string Timer => IsReady.Value ? _texts.Localize("text_offer_ret_ready") : _texts.LocalizeTime(Widget.TimeLeft.Value);
}

/// <summary>Shows an icon on a coloured square, with the remaining time at its lower edge.</summary>
public sealed class OfferView : NamedPicture
{
    public const float CardSize = 92;
    const float IconSize = 68;

    public readonly Image Background = new() { Inset = 0, KeepsProportions = false };
    public readonly Image Icon = new() { At = Corner.Middle, Position = new(0, 4), Size = new(IconSize) };
    public readonly Label Timer = new("", HudLook.Text(20));
    public readonly IndicatorView WidgetIndicator = new() { At = Corner.TopLeft, Pivot = Corner.Middle, Position = new(6, -6) };
    public readonly Button Button;
    public readonly Box TimerPlate;
    public readonly UIAnimationScaleUp Attention;

    /// <param name="nameSide">the side on which the name appears: left or right</param>
    public OfferView(Vector2 nameSide) : base(nameSide)
    {
        Size = new(CardSize);
        TimerPlate = Plate(Timer, Corner.Bottom, Corner.Middle, new(0, 2));
        Button = Add(new Button(Background, Icon, TimerPlate) { Inset = 0 });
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
        View.Widget = Model.Widget;
        View.Caption.Text = Model.Caption;
        View.Icon.Picture = Assets.Picture(Model.Widget.IconPath);
        View.Background.Picture = Assets.Picture(Model.Widget.BackgroundPath);
        return
        [
            new IntBinder(Model.Widget.TimeLeft, _ => ShowTime()),
            new ObservableBinder<bool>(Model.IsReady, _ => ShowTime()),
            new AnimatedWhileBinder(Model.CallsPlayer, View.Attention),
            new IndicatorViewBinder(Model.WidgetIndicator, View.WidgetIndicator),
            new ButtonBinder(View.Button, Model.Button),
        ];
    }

    void ShowTime()
    {
        View.TimerPlate.Active = Model.Widget.TimerVisibility;
        View.Timer.Text = Model.Timer;
    }
}
