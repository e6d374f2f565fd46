/*
 * Draws one destination as a ticket card and ties it to its model. FlightCardViewModel2 binds the
 * model's content to Show, which stores the flight and the state first and then fills the picture,
 * the contents, the rewards and the buttons from one FlightCardContent. The three faces are built
 * once in the constructor, and the state selects the visible one. The rating is a separate layer
 * on the same card: ShowRating fades it in or out and switches the picture, the face and the stub
 * the other way.
 */
namespace Ostrevia.Game;

/// <summary>The ticket of a destination: its poster and state, the flight time, and the rewards above the main button.</summary>
public sealed class FlightCardView2 : TripTicket
{
    public readonly TextButton Button = Buttons.Green();
    public readonly Button RatingButton = new(new Image(Assets.Picture("IconsClean/Ico_Rating")) { Size = new(34), Tint = new("F59300") });
    public readonly Button MasteringButton;
    public readonly FlightCardRatingStateView RatingStateView = new(listHeight: 560) { Inset = 0, Padding = new(12, 24, 20, 28), Active = false };

    readonly Stars _stars = new(34);
    readonly ProgressBar _mastering = new(BarColour.Amber, 30) { Grow = 1 };
    readonly TicketFigureRow _passengers = new(), _costs = new(), _building = new();
    readonly Label _requiredLevel = Labels.Heading(align: TextAlign.Centre);

    /// <summary>
    /// The contents for an open order, for a filled order and for a locked destination, in the order of <see cref="FlightCardState"/>.
    /// </summary>
    readonly Box _faces;

    readonly UIAnimationShine _attention;
    readonly CanvasGroupAnimationComponent _ratingFade;

    public FlightCardView2()
        : base(new("symbol_start_flight", "symbol_land", Backgrounds.Amber(Backgrounds.Pill), Palette.Ink), "text_flight_duration", GameConst.KEY_REWARD)
    {
        _attention = new(this);
        MasteringButton = new(new Row(_stars, _mastering) { Spacing = 16, Inset = 0, Floats = true }) { Height = 44 };
        _faces = new Box(InProgressFace(), CompleteFace(), DisabledFace()) { Grow = 1, Stretch = true };
        Face.Add(MasteringButton, _faces);

        RatingButton.Skin = ButtonFaces.Of(ButtonColour.White);
        RatingButton.Size = new(60);
        RatingButton.Padding = new(0, 0, 0, 6);
        RatingButton.At = Corner.TopRight;
        RatingButton.Position = new(-12, -12);
        Picture.Add(RatingButton);
        Stub.Add(Button);

        _ratingFade = new(RatingStateView);
        // The rating is added to the card itself and not to Picture, Face or Stub, so it stays
        // visible while ShowMain hides those three.
        Add(RatingStateView);
    }

    public FlightInfo? Flight { get; private set; }
    /// <summary>
    /// Because of "new", code that holds the card as a TripTicket does not reach this property.
    /// </summary>
    public new FlightCardState State { get; private set; }

    /// <summary>Plays an animation that draws the player's attention to the card.</summary>
    public void Attract() => _attention.Show(countOfIteration: 6);

    /// <summary>
    /// State must be assigned before the faces and ShowButtons, which read it from the property and
    /// not from the content. Absent values are written, too, as 0, empty text or an empty list, so
    /// that a card that is shown again keeps nothing of its former content.
    /// </summary>
    public void Show(FlightCardContent card)
    {
        Flight = card.Flight;
        State = card.State;
        bool isLocked = State is FlightCardState.Disable;
        var poster = Assets.Picture(card.Flight.FlightEntity.GetBigSpriteResourceName());
        ShowPicture(poster is null ? null : Scenery.Of(poster), card.Name, isLocked);
        // An unlocked card gets the height for rewards, whether or not it has a button. A locked
        // one gets the height of the button, or 0 if OnButton is null, because ShowButtons then
        // hides the button.
        StubHeight = !isLocked ? RewardStubHeight : card.OnButton is null ? 0 : ButtonStubHeight;
        ShowTime(card.Duration, card.IsShortened);

        MasteringButton.Active = card.Mastering is not null;
        _stars.Count = card.Stars;
        _mastering.Part = card.Mastering?.Part ?? 0;
        _mastering.Text.Text = card.Mastering?.Text ?? "";
        // The number of the state is used as the index of the face. A new member of the enum
        // therefore needs a face at the same position in the constructor.
        _faces.ShowOnly((int)State);
        _passengers.Show(card.Passengers);
        _costs.Show(card.Costs);
        _requiredLevel.ShowOrHide(card.RequiredLevelText);
        _building.Show(card.RequiredBuilding is { } building ? [building] : []);

        ShowRewards(card.Rewards);
        ShowButtons(card);
    }

    /// <summary>Lays the rating over the card, or takes it away.</summary>
    public void ShowRating(bool isShown)
    {
        if (isShown)
        {
            // The rating must be active before its fade starts. The main parts are hidden in the
            // callback of the fade and not here, so that they still stand behind the rating when
            // it begins to appear.
            RatingStateView.Active = true;
            _ratingFade.Show(() => ShowMain(false));
        }
        else
        {
            // The reverse order: the main parts return first, so that there is something beneath
            // the rating while it fades, and the callback then deactivates it.
            ShowMain(true);
            _ratingFade.Hide(() => RatingStateView.Active = false);
        }
    }

    /// <summary>
    /// The rating button is a child of Picture and the main button a child of Stub, so both go and
    /// come with them.
    /// </summary>
    void ShowMain(bool isVisible) => Picture.Active = Face.Active = Stub.Active = isVisible;

    void ShowButtons(FlightCardContent card)
    {
        // Disable has no arm of its own. It takes the last one, as would a state that is added
        // without an arm here.
        var (look, colour, symbol) = State switch
        {
            FlightCardState.InProgress => (TicketState.Normal, ButtonColour.Green, "symbol_start_flight"),
            FlightCardState.Complete => (TicketState.Done, ButtonColour.Orange, "symbol_gift"),
            _ => (TicketState.Locked, ButtonColour.Orange, "symbol_show"),
        };
        Look = look;
        RatingButton.Active = State is FlightCardState.InProgress;
        Button.Colour = colour;
        Button.LeftIcon = Assets.Picture(symbol);
        Button.Text = card.ButtonText;
        Button.Active = card.OnButton is not null;
    }

    Column InProgressFace() =>
        new(Labels.Small("text_flights_contract_title"), _passengers, new View { Height = 4 }, Labels.Small("text_flight_cost"), _costs)
        {
            Spacing = 4, Stretch = true,
        };

    Column CompleteFace()
    {
        var cheer = Labels.Heading("text_completed", TextAlign.Centre);
        cheer.Tint = Palette.Good;
        var party = new Box(new Image(Assets.Picture("thing_party")) { Size = new(84) });
        return new(party, cheer) { Spacing = 4, Stretch = true, Align = Corner.Middle };
    }

    Column DisabledFace() => new(Labels.Second("text_required", TextAlign.Centre), _requiredLevel, _building)
    {
        Spacing = 18, Stretch = true, Align = Corner.Middle, Padding = new(20, 0),
    };
}

public sealed class FlightCardViewModel2 : ZCViewBinder<FlightCardModel2, FlightCardView2>
{
    /// <summary>
    /// The main button looks up OnButton in the current content at the time of the click, so it
    /// runs the newest action even if the content has changed since binding, and does nothing if
    /// there is none. The binding of CardAnimation ignores the value and uses the notification
    /// alone to play the effect.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<FlightCardContent>(Model.Content, View.Show),
        new ButtonBinder(View.Button, new Receiver<Button>(_ => Model.Content.Value.OnButton?.Invoke())),
        new ButtonBinder(View.RatingButton, Model.RatingButton),
        new ButtonBinder(View.MasteringButton, Model.MasteringButton),
        new UiViewRectTransformBinder(Model.ButtonRectTransformProvider, View.Button),
        new ObservableBinder<bool>(Model.CardAnimation, _ => View.Attract()),
        new ValueBinder<bool>(Model.RatingStateModel.IsShown, View.ShowRating),
        new FlightCardRatingStateViewModel().Setup(Model.RatingStateModel, View.RatingStateView),
    ];
}
