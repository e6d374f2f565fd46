/*
 * Carries the progress of one vehicle's trip into a row of the tracking panel. The model localizes
 * the name and the button text once, then keeps the state and the timer text as observable values.
 * The tracked object is changed in place and raises no event, so UpdateTransport has to be called
 * after each change. The view binder fills the row from the model and ties the observable values,
 * the indicator and both buttons to it.
 */
namespace Ostrevia.Game;

/// <summary>
/// A row of the tracking panel. It shows a vehicle, and beside it the time until the end of its trip, the word "Arrived", or a button for a new
/// trip.
/// </summary>
public sealed class TransportTrackingCardModel
{
    readonly ILocalizationService _texts;

    public TransportTrackingCardModel(
        TrackedTransport tracked,
        ILocalizationService texts,
        IMessageService messages,
        IIndicatorUISystem indicators,
        Action closePanel)
    {
        _texts = texts;
        Tracked = tracked;
        Name = tracked.Transport.KeyObject.Entity.LocalizeName(texts);
        ButtonText = texts.Localize(tracked.TrackerCategory is TrackedCategory.Aircrafts ? "btn_flight" : "btn_trip");
        // The number is read only here, so the vehicle must already be tracked. Before that its
        // number is -1.
        FinishedIndicator = indicators.GetModel(IndicatorID.ForTransport(tracked.TrackerID));
        // The model does not close the panel itself. It passes closePanel on in the message.
        InfoButtonReceiver.Setup(() => messages.SendMessage(new TransportTrackingRedirectMessage(tracked, closePanel)));
        // Without this first call a vehicle on a trip would count as idle, with an empty timer,
        // until the next update.
        UpdateTransport();
    }

    public TrackedTransport Tracked { get; }
    public string Name { get; }
    public string ButtonText { get; }
    public IndicatorModel FinishedIndicator { get; }
    public UIViewButtonReceiver InfoButtonReceiver { get; } = new();
    public ObservableValue<TrackedState> State { get; } = new(TrackedState.Idle);
    public ObservableString Timer { get; } = new();

    /// <summary>
    /// A trip time of 0 is still shown as a time; only null gives the word "Arrived". An idle
    /// vehicle has null too and gets that word, but ShowState hides it.
    /// </summary>
    public void UpdateTransport()
    {
        State.Value = Tracked.State;
        Timer.Value = Tracked.TripTime is { } seconds ? _texts.LocalizeTime(seconds) : _texts.Localize("text_arrived");
    }
}

/// <summary>A row of the tracking panel. A tap anywhere on the row does the same as its button.</summary>
public sealed class TransportTrackingCard : Button
{
    public readonly TextButton TripButton = Buttons.Blue(height: 54);
    public readonly Label Timer = new("", new(22, TextWeight.Black) { Wraps = false });
    public readonly IndicatorView FinishIndicator = new() { Position = new(-16, -16) };

    readonly Image _icon = new() { Size = new(68) };
    readonly Label _name = new("", new(23, TextWeight.Black) { LineHeight = 1.05f }) { Grow = 1 };
    readonly Image _timerIcon = new(Assets.Picture("symbol_time")) { Size = new(22) };
    readonly Row _time;

    /// <summary>The shine with which a lesson points out this row.</summary>
    public readonly UIAnimationShine CardShineAnimation;

    public TransportTrackingCard()
    {
        Height = 80;
        PressedScale = 0.98f;
        _time = new Row(_timerIcon, Timer) { Spacing = 6, Padding = new(0, 0, 8, 0) };
        Add(new Row(_icon, _name, _time, TripButton) { Inset = new(10, 0, 12, 0), Spacing = 12 }, FinishIndicator);
        CardShineAnimation = new(this);
        StateChanged();
    }

    /// <summary>
    /// Null until the first call of Show.
    /// </summary>
    public TrackedTransport? Tracked { get; private set; }

    public void Show(TransportTrackingCardModel card)
    {
        Tracked = card.Tracked;
        _icon.Picture = Tracked.Transport.KeyObject.Entity.GetPicture();
        _name.Text = card.Name;
        TripButton.Text = card.ButtonText;
    }

    /// <summary>
    /// Either the button or the time is active, never both. Idle shows the button, InTrip the time
    /// in the secondary ink, and Arrived the time in the colour for good news.
    /// </summary>
    public void ShowState(TrackedState state)
    {
        TripButton.Active = state is TrackedState.Idle;
        _time.Active = !TripButton.Active;
        _timerIcon.Tint = state is TrackedState.Arrived ? Palette.Good : Palette.SecondInk;
        Timer.Tint = _timerIcon.Tint;
    }

    protected override void StateChanged() => Surface = State is ControlState.Hovered ? Backgrounds.HoveredRow() : Backgrounds.Row();
}

public sealed class TransportTrackingCardViewModel : ZCViewBinder<TransportTrackingCardModel, TransportTrackingCard>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Sets the picture, the name and the button text, which none of the binders below carries.
        View.Show(Model);
        return
        [
            new ValueBinder<TrackedState>(Model.State, View.ShowState),
            new StringBinder(Model.Timer, View.Timer),
            new ButtonBinder(View, Model.InfoButtonReceiver),
            new ButtonBinder(View.TripButton, Model.InfoButtonReceiver),
            new IndicatorViewBinder(Model.FinishedIndicator, View.FinishIndicator),
        ];
    }
}
