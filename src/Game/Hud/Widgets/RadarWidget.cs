/*
 * Sums up the trips of the vehicles on a radar with a plate beside it. After Subscribe, each
 * TrackingState goes through Show, which derives the number, the text and the visibility of the
 * clock from it. The binder hands these to the view, where ShowTrips switches the whole radar
 * between its busy and its idle look. Unsubscribe ends the flow, and the last values then stay.
 */
namespace Ostrevia.Game;

/// <summary>Shows how many vehicles are on a trip, and when the next one arrives. A click opens the tracking panel.</summary>
public sealed class RadarWidgetModel(ITransportTrackingSystem tracking, ILocalizationService texts, IIndicatorUISystem indicators)
    : BaseWidgetModel, ISubscribing
{
    public ObservableBool HasTrips { get; } = new();

    /// <summary>
    /// The number of trips. Null when there are no trips, and while the badge for arrived vehicles is shown in the place of the number.
    /// </summary>
    public ObservableString Amount { get; } = new();

    public ObservableString TimerText { get; } = new();
    public ObservableBool TimerIcon { get; } = new();
    public IndicatorModel RadarIndicator { get; } = indicators.GetModel(IndicatorID.Radar);
    public UIViewButtonReceiver RadarButtonReceiver { get; } = new();

    /// <summary>
    /// Listens first and then shows the current state, since the event brings only later ones.
    /// Without the second step the radar would stay empty until the next change.
    /// </summary>
    public void Subscribe()
    {
        tracking.TrackingStateChanged += Show;
        Show(tracking.State);
    }

    public void Unsubscribe() => tracking.TrackingStateChanged -= Show;

    void Show(TrackingState state)
    {
        // This must be set before Amount, which reads it in the next line.
        HasTrips.Value = state.ActiveTripsCount > 0;
        // The indicator is looked at only here, when a state arrives. With 3 trips the text is
        // "3", but null if the default indicator is shown.
        Amount.Value = HasTrips.Value && !RadarIndicator.Value.IsShown(IndicatorType.DefaultIndicator) ? $"{state.ActiveTripsCount}" : null;
        TimerIcon.Value = state.Closest?.TripTime is not null;
        // The first case needs a closest trip with a time, and a time of 0 still counts. A closest
        // trip without a time has arrived. Without a closest trip the text is empty. The clock
        // above follows the first case alone.
        TimerText.Value = state.Closest switch
        {
            { TripTime: { } seconds } => texts.LocalizeTime(seconds),
            not null => texts.Localize("text_arrived"),
            null => "",
        };
    }
}

public sealed class RadarWidgetView : BaseWidgetView
{
    public const float RadarSize = 144;

    public readonly Button RadarButton = new() { Surface = Instruments.Radar, Size = new(RadarSize) };
    /// <summary>
    /// The text begins at 100 + 58 = 158 points, which is 14 more than the width of the radar.
    /// </summary>
    public readonly Button Plate = new() { At = Corner.BottomLeft, Position = new(100, 16), Height = 68, Padding = new(58, 0, 28, 0), PressedScale = 1 };
    public readonly Badge Amount = new() { Surface = Marks.BlueBadge, Position = new(-20, -20) };
    /// <summary>
    /// Has the same position as Amount, which is why the model clears the number while the default
    /// indicator is shown.
    /// </summary>
    public readonly IndicatorView RadarIndicator = new() { Position = new(-20, -20) };
    public readonly Image TimerIcon = new(Assets.Picture("symbol_time")) { Size = new(22), Tint = Palette.SecondOnDark };
    public readonly Label TimerText = new("", HudLook.Text(21) with { Colour = Palette.SecondOnDark });

    /// <summary>The shine by which a lesson can draw attention to the radar.</summary>
    public readonly UIAnimationShine ButtonShineAnimation;

    readonly Image _beam = new(Instruments.RadarBeam) { Inset = 0 };
    readonly View _blips = new() { Inset = 0 };
    readonly UIAnimationRadar _radar;

    public RadarWidgetView()
    {
        var caption = new KeyLabel("text_transport_radar_caption", HudLook.Text(23));
        Plate.Surface = Backgrounds.Plate(Backgrounds.Pill);
        Plate.Add(new Column(caption, new Row(TimerIcon, TimerText) { Spacing = 4 }) { Align = Corner.Left, Spacing = -3 });
        Image flying = Blip("symbol_flying", 26, 22, 30), truck = Blip("symbol_truck", 20, -34, 24);
        _blips.Add(flying, truck, Blip("symbol_aircraft", -32, -12, 24));
        // The truck and the flying symbol are handed to the animation together with the beam. The
        // aircraft is not, and only changes its opacity with the other blips.
        _radar = new(_beam, truck, flying);
        // Later children lie in front: the blips over the beam, and the number and the indicator
        // over both.
        RadarButton.Add(_beam, _blips, Amount, RadarIndicator);
        ButtonShineAnimation = new(RadarButton);
        Add(Plate, RadarButton);
    }

    /// <summary>Shows the time of the next arrival, and lets the beam of the radar turn, while any vehicle is on a trip.</summary>
    public void ShowTrips(bool hasTrips)
    {
        // Without trips the plate and the beam disappear and the blips fade to half. The button
        // itself stays, so the tracking panel can still be opened.
        Plate.Active = hasTrips;
        _blips.Opacity = hasTrips ? 1 : 0.5f;
        _beam.Active = hasTrips;
        if (hasTrips) _radar.Show();
        else _radar.Hide();
    }

    /// <summary>
    /// Places a symbol by its distance from the middle of the radar, in points.
    /// </summary>
    static Image Blip(string symbol, float x, float y, float size) =>
        new(Assets.Picture(symbol)) { At = Corner.Middle, Position = new(x, y), Size = new(size) };
}

public sealed class RadarWidgetViewModel : ZCViewBinder<RadarWidgetModel, RadarWidgetView>
{
    /// <summary>
    /// The radar and its plate share one receiver, so both react to a click in the same way. Amount
    /// has a ValueBinder for a text that may be null.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new ValueBinder<bool>(Model.HasTrips, View.ShowTrips),
        new ValueBinder<string?>(Model.Amount, amount => View.Amount.Text = amount),
        new BoolBinder(Model.TimerIcon, View.TimerIcon),
        new StringBinder(Model.TimerText, View.TimerText),
        new IndicatorViewBinder(Model.RadarIndicator, View.RadarIndicator),
        new ButtonBinder(View.RadarButton, Model.RadarButtonReceiver),
        new ButtonBinder(View.Plate, Model.RadarButtonReceiver),
    ];
}
