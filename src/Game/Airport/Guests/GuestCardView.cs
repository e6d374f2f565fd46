using static Ostrevia.Game.GuestAircraftState;

namespace Ostrevia.Game;

/// <summary>
/// The card of one place for guests. While the player can accept the guest, the card shows what the guest brings. After that, it shows whether
/// the guest is waiting, landing, standing on its stand or leaving.
/// </summary>
public sealed class GuestCardModel(
    ObservableValue<GuestAircraft?> slot,
    Action<GuestAircraft> onButtonClick,
    IDropProviderService dropProviders,
    ILocalizationService texts,
    IMessageService messages) : IZCObserver<GuestAircraft?>, IZCObserver<GuestAircraftState>
{
    /// <summary>The guest. Null while the place is empty; the card is then hidden.</summary>
    public GuestAircraft? GuestAircraft { get; private set; }

    public ObservableBool Visibility { get; } = new();
    public ObservableString Caption { get; } = new();
    public ObservableString PlaneName { get; } = new();
    public ObservableSprite IconFlight { get; } = new();
    public ObservableSprite IconAircraft { get; } = new();
    public BuildingWindowRewardBlockModel Rewards { get; } = new(texts, messages);
    public ObservableBool RewardsVisibility { get; } = new();
    public ObservableString Arrive { get; } = new();
    public ObservableValue<TicketState> Look { get; } = new(TicketState.Normal);
    public UiViewTextButtonModel AcceptButton { get; } = new();
    public UiViewRectTransformProvider AcceptButtonRectTransformProvider { get; } = new();

    public void Subscribe()
    {
        slot.AddObserver(this);
        Notify(slot.Value);
    }

    public void Unsubscribe()
    {
        slot.RemoveObserver(this);
        GuestAircraft?.State.RemoveObserver(this);
    }

    public void Notify(GuestAircraft? aircraft)
    {
        GuestAircraft?.State.RemoveObserver(this);
        GuestAircraft = aircraft;
        Visibility.Value = aircraft is not null;
        if (aircraft is null) return;

        Caption.Value = aircraft.FlightEntity.LocalizeName(texts);
        PlaneName.Value = aircraft.AircraftEntity.LocalizeName(texts);
        IconFlight.Value = Assets.Picture(aircraft.FlightEntity.GetBigSpriteResourceName()) is { } poster ? Scenery.Of(poster) : null;
        IconAircraft.Value = aircraft.AircraftEntity.GetPicture();
        ShowRewards(dropProviders.GetPreviewDropItems(aircraft.AircraftEntity));
        AcceptButton.Setup(() => onButtonClick(aircraft));
        aircraft.State.AddObserver(this);
        Notify(aircraft.State.Value);
    }

    public void Notify(GuestAircraftState state)
    {
        bool isOnOffer = state is Load or Approaching;
        RewardsVisibility.Value = isOnOffer;
        Look.Value = state is Parked ? TicketState.Done : TicketState.Normal;
        AcceptButton.Setup(texts.Localize(isOnOffer ? "btn_accept" : GameConst.BTN_SHOW_ME));
        Arrive.Value = texts.Localize(state switch
        {
            RequestedLanding or StartDescent => "text_transit_waiting_landing",
            InLandingProcess => "text_on_approach",
            Parked => "text_arrived",
            _ => "text_departured",
        });
    }

    /// <summary>Shows the first two sure rewards. If there are more rewards, a gift box lists all of them.</summary>
    void ShowRewards(List<DropItem> drop)
    {
        var sums = drop.GetSums();
        List<DropItem> shown = [.. sums.Where(item => item.IsCertain).Take(2)];
        Rewards.Show(inRow: shown, inBox: shown.Count < sums.Count ? drop : []);
    }
}

public sealed class GuestCardView : Ticket
{
    const float PosterHeight = 200;

    static readonly TextStyle CaptionStyle = new(32, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Wraps = false };

    public readonly Label Caption = new("", CaptionStyle) { Inset = new(18, 10, 14, PosterHeight - 58), Narrows = true };
    public readonly Label PlaneName = Labels.Heading(align: TextAlign.Centre);
    public readonly Image IconAircraft = new() { At = Corner.Top, Position = new(0, -110), Size = new(280, 190) };

    /// <summary>The pictures are small enough for the tokens of an event and its gift box to fit beside the guest's own rewards.</summary>
    public readonly BuildingWindowRewardBlockView Rewards = new(GameConst.KEY_REWARD, iconSize: 58, gap: 14) { Grow = 1 };

    public readonly Label Arrive = Labels.Value(align: TextAlign.Centre);
    public readonly TextButton AcceptButton = Buttons.Blue();

    readonly Column _rewards, _status;

    public GuestCardView() : base(new(370, 630), PosterHeight, stubHeight: 112)
    {
        _rewards = new Column(Rewards) { Stretch = true, Grow = 1 };
        _status = new Column(Arrive) { Surface = Backgrounds.Well(), Align = Corner.Middle, Grow = 1 };
        Face.Padding = new(0, 66, 0, 8);
        Face.Add(PlaneName, _rewards, _status);
        Stub.Add(AcceptButton);
        Picture.Add(Caption);
        Add(IconAircraft);
    }

    /// <summary>Whether the rewards are shown. If not, the card shows what the guest is doing.</summary>
    public bool IsOnOffer
    {
        get => _rewards.Active;
        set
        {
            _rewards.Active = value;
            _status.Active = !value;

            // The button first accepts the guest. From then on, it shows the guest, or says that no runway is free. So the second click of a
            // double click must not count.
            AcceptButton.IgnoreSecondClick();
        }
    }
}

public sealed class GuestCardViewModel : ZCViewBinder<GuestCardModel, GuestCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new StringBinder(Model.Caption, View.Caption),
        new StringBinder(Model.PlaneName, View.PlaneName),
        new SpriteBinder(Model.IconFlight, View.Picture),
        new SpriteBinder(Model.IconAircraft, View.IconAircraft),
        new BuildingWindowRewardBlockViewModel().Setup(Model.Rewards, View.Rewards),
        new ValueBinder<bool>(Model.RewardsVisibility, isOnOffer => View.IsOnOffer = isOnOffer),
        new StringBinder(Model.Arrive, View.Arrive),
        new ValueBinder<TicketState>(Model.Look, look => View.Look = look),
        new UiViewButtonBinder().Setup(Model.AcceptButton, View.AcceptButton),
        new UiViewRectTransformBinder(Model.AcceptButtonRectTransformProvider, View.AcceptButton),
    ];
}
