/*
 * Shows one guest in a list row and passes the player's answer to the guest service. Refresh
 * copies the guest's data into observable values, the binders carry these to the controls, and the
 * buttons run the actions that Refresh has set. The values are a snapshot: nothing here observes
 * the guest's state, so Refresh has to run again after a change.
 */
namespace Ostrevia.Game;

/// <summary>
/// Shows a guest aircraft as a line of a list, with a button that accepts the aircraft and one that declines it. At present no window uses such
/// lines: the window of the radar has cards.
/// </summary>
public sealed class GuestAircraftModel(ITimeService timeService)
{
    public GuestAircraft? Aircraft { get; private set; }
    public ObservableString Name { get; } = new();
    public ObservableString State { get; } = new();
    public ObservableSprite Icon { get; } = new();
    public ObservableBool Accepted { get; } = new();
    public ObservableBool Declined { get; } = new();
    public ObservableBool CanAccept { get; } = new();
    public ObservableBool CanDecline { get; } = new();
    public UIViewButtonReceiver Accept { get; } = new();
    public UIViewButtonReceiver Decline { get; } = new();

    public GuestAircraftModel Refresh(GuestAircraft aircraft, IGuestAircraftService service)
    {
        Aircraft = aircraft;
        Name.Value = $"Aircraft TI-{aircraft.GetHashCode()}";
        State.Value = aircraft.State.Value.ToString();
        Icon.Value = aircraft.AircraftEntity.GetPicture();
        Accepted.Value = service.IsAccepted(aircraft);
        Declined.Value = service.IsDeclined(aircraft);

        // The service's CanAccept and CanDecline look only at the state, which stays Approaching
        // until the next frame update handles the answer. Without this test, a guest who was just
        // accepted could still be declined in between.
        bool isUnanswered = !Accepted.Value && !Declined.Value;
        CanAccept.Value = isUnanswered && service.CanAccept(aircraft);
        CanDecline.Value = isUnanswered && service.CanDecline(aircraft);
        // The callback runs only when the service takes the guest, so not without a network or for
        // a guest already accepted. The service compares this time with the start of the landing:
        // for the first guest, a gap of 5 seconds still lets the camera follow, and 6 do not.
        Accept.Setup(() => service.Accept(aircraft, accepted => accepted.ShouldTrace = timeService.NowUtcUnixTime));
        Decline.Setup(() => service.Decline(aircraft));
        return this;
    }
}

public sealed class GuestAircraftView : Row
{
    public readonly Image Icon = new() { Size = new(96) };
    public readonly Label PlaneName = Labels.Heading();
    public readonly Label State = Labels.Second();
    public readonly Image Accepted = new(Assets.Picture("symbol_land")) { Size = new(48), Tint = Palette.Good };
    public readonly Image Declined = new(Assets.Picture("symbol_close")) { Size = new(48), Tint = Palette.Short };
    public readonly TextButton Accept = Buttons.Blue("btn_accept");
    public readonly Button Decline = Buttons.Square(ButtonColour.Red, "symbol_close");

    public GuestAircraftView()
    {
        Surface = Backgrounds.Row();
        Padding = new(14, 12, 20, 12);
        Spacing = 20;
        Add(Icon, new Column(PlaneName, State) { Spacing = 4, Grow = 1, Stretch = true }, Accepted, Declined, Decline, Accept);
    }
}

public sealed class GuestAircraftViewModel : ZCViewBinder<GuestAircraftModel, GuestAircraftView>
{
    /// <summary>
    /// The marks and the buttons have separate flags. An approaching guest without an answer has
    /// both buttons and no mark; once accepted and refreshed, it has only the Accepted mark.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Name, View.PlaneName),
        new StringBinder(Model.State, View.State),
        new SpriteBinder(Model.Icon, View.Icon),
        new BoolBinder(Model.Accepted, View.Accepted),
        new BoolBinder(Model.Declined, View.Declined),
        new BoolBinder(Model.CanAccept, View.Accept),
        new BoolBinder(Model.CanDecline, View.Decline),
        new ButtonBinder(View.Accept, Model.Accept),
        new ButtonBinder(View.Decline, Model.Decline),
    ];
}
