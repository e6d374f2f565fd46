/*
 * Keeps the card of one stand in step with its vehicle. The model follows the vehicle through a
 * TransportWatch and turns each change into a new StandCardFace, which the view model's binder
 * hands to the view's Show. The bar travels separately, so a tick of the trip's clock moves it
 * without rebuilding the face. Subscribe must run before changes arrive, and Unsubscribe detaches
 * the model from the vehicle again.
 */
namespace Ostrevia.Game;

/// <summary>
/// The card of a stand. It shows the vehicle of the stand: at rest, on a trip, or back from a trip whose reward is not collected yet. The stand
/// may also be empty.
/// </summary>
public sealed class TransportModel3_0 : ISubscribing
{
    readonly TransportWatch _watch;
    readonly ILocalizationService _texts;
    readonly Func<Transport, IContract, TripDescription> _describe;

    public TransportModel3_0(Transport? transport, ILocalizationService texts, Func<Transport, IContract, TripDescription> describe)
    {
        Transport = transport;
        _texts = texts;
        _describe = describe;
        // Changes of health, upgrades or trip rebuild the whole face; a change of the remaining
        // time only moves the bar.
        _watch = new(Refresh, ShowBar);
    }

    /// <summary>The vehicle. Null for an empty stand.</summary>
    public Transport? Transport { get; }

    public UIViewButtonReceiver SelectButton { get; } = new();
    public ObservableBool IsSelected { get; } = new();
    public ObservableValue<StandCardFace> Face { get; } = new(new());

    /// <summary>The value of the bar, from 0 to 1: the health of a vehicle on its stand, or how much of a trip is over.</summary>
    public ObservableFloat Bar { get; } = new();

    public void Subscribe()
    {
        _watch.Follow(Transport);
        // Follow attaches the listeners but does not call Refresh itself, so this picks up
        // whatever changed while nothing was listening.
        Refresh();
    }

    /// <summary>
    /// Following null removes the handlers from the vehicle and its trip. Face and Bar keep their
    /// last values until the next Subscribe.
    /// </summary>
    public void Unsubscribe() => _watch.Follow(null);

    void Refresh()
    {
        // An empty stand keeps the initial face, whose Vehicle is null, and the view draws that as
        // empty.
        if (Transport is null) return;
        Face.Value = new(TransportValues.Of(Transport, _texts), _watch.Trip is { } trip ? _describe(Transport, trip) : null, _watch.IsAway);
        // Must follow the new Face, because without a trip ShowBar reads the health from it.
        ShowBar();
    }

    /// <summary>
    /// Progress falls as the trip goes on, and TripPart inverts it: 0.75 gives a bar of 0.25. A
    /// trip that has arrived but is not collected gives 1.
    /// </summary>
    void ShowBar() => Bar.Value = _watch.Trip is null ? Face.Value.Vehicle?.HealthPart ?? 0 : _watch.TripPart;
}

/// <param name="IsAway">whether the vehicle is still on its trip; false when it has arrived, even if the reward is not collected yet</param>
public sealed record StandCardFace(TransportValues? Vehicle = null, TripDescription? Trip = null, bool IsAway = false);

public sealed class TransportView3_0 : Button
{
    const float Radius = 26;

    public readonly Label Caption = new("", new(26, TextWeight.Black) { Wraps = false }) { Narrows = true };
    public readonly RunwayBar Bar = new() { Height = 22 };

    readonly Image _back = new() { KeepsProportions = false, Inset = 0 };
    readonly Image _icon = new() { Inset = -8 };
    readonly Image _tripPicture = new() { KeepsProportions = false, Size = new(56, 42), At = Corner.BottomRight, Position = new(4, -2) };
    readonly Image _ring = new(Backgrounds.Ring(Radius)) { KeepsProportions = false, Inset = 0 };
    readonly Stars _stars = new(30);
    readonly Row _away, _vehicle, _empty;
    readonly Row _arrived = StateLine("IconsClean/Ico_Claim", "text_arrived", Palette.Good);

    public TransportView3_0(FleetWindowKind kind)
    {
        Height = 128;
        PressedScale = 0.98f;
        Stretch = true;
        _away = StateLine(kind.Symbol, kind.Away, new("B25E00"));
        var picture = new View { Size = new(136, 108) };
        picture.Add(_back, _icon, _tripPicture);
        var texts = new Column(Caption, _stars, _away, _arrived, Bar) { Grow = 1, Stretch = true, Spacing = 4 };
        _vehicle = new Row(picture, texts) { Padding = new(10, 0, 20, 0), Spacing = 16 };

        var symbol = new Image(Assets.Picture(kind.Symbol)) { Size = new(56), Effect = Effect.Silhouette, Tint = new("9DADC2") };
        var word = Labels.Heading("text_empty");
        word.Tint = Palette.SecondInk;
        _empty = new Row(symbol, word) { Padding = new(50, 0), Spacing = 56 };
        Add(_ring, _vehicle, _empty);
    }

    /// <summary>The vehicle that the card shows. Null for an empty stand.</summary>
    public Transport? Transport { get; set; }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            StateChanged();
        }
    }

    public void Show(StandCardFace face)
    {
        _empty.Active = face.Vehicle is null;
        _vehicle.Active = face.Vehicle is not null;
        // Setting Transport redraws nothing, so the surface catches up with it here.
        StateChanged();
        // The vehicle's row is hidden by now, so its old contents may stay until a vehicle is
        // shown again.
        if (face.Vehicle is not { } vehicle) return;

        _back.Picture = Cards.Back((Rarity)vehicle.Entity.GetRarity(), rays: false);
        _icon.Picture = vehicle.Entity.GetPicture();
        _tripPicture.ShowOrHide(face.Trip?.Picture);
        Caption.Text = face.Trip?.Name ?? vehicle.Name;
        Bar.Filling = Bars.Fill(face.Trip is null ? BarColour.Green : BarColour.Amber);
        vehicle.ShowStars(_stars);
        // Stars, away line and arrived line exclude each other: no trip shows the stars, a trip in
        // progress the away line, and a trip awaiting collection the arrived line.
        _stars.Active = face.Trip is null;
        _away.Active = face.IsAway;
        _arrived.Active = face is { Trip: not null, IsAway: false };
    }

    protected override void StateChanged()
    {
        _ring.Active = IsSelected || State is ControlState.Hovered;
        // Selection wins over emptiness, so a selected empty stand looks selected and not sunken.
        // Hovering alone changes just the ring.
        Surface = IsSelected ? Backgrounds.HoveredRow(Radius) : Transport is null ? Backgrounds.Well(Radius) : Backgrounds.Paper(Radius);
    }

    static Row StateLine(string icon, string key, Colour colour)
    {
        var image = new Image(Assets.Picture(icon)) { Size = new(26) };
        // Only symbols take the colour of the text; other pictures keep their own colours.
        if (image.Picture is { IsSymbol: true }) image.Tint = colour;
        return new(image, new KeyLabel(key, new(22, TextWeight.Black) { Colour = colour, Wraps = false })) { Spacing = 8, Height = 30 };
    }
}

public sealed class TransportViewModel3_0 : ZCViewBinder<TransportModel3_0, TransportView3_0>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Set before the binders exist, because StateChanged, which Show and IsSelected call,
        // reads it to choose the surface.
        View.Transport = Model.Transport;
        return
        [
            new ButtonBinder(View, Model.SelectButton),
            new ValueBinder<StandCardFace>(Model.Face, View.Show),
            new ValueBinder<bool>(Model.IsSelected, isSelected => View.IsSelected = isSelected),
            new SliderBinder(Model.Bar, View.Bar),
        ];
    }
}
