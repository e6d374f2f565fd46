/*
 * Shows one person as a row whose buttons fit his relation to the player. FriendCardModel holds
 * the person, the observable content and a receiver for each button, and FriendCardViewModel ties
 * these to a FriendCard. Content travels down to Show, presses travel up to the receivers, and
 * GiftSent starts the flying gift. The content is an immutable record, so a change arrives as a
 * whole new one and Show sets each part again.
 */
namespace Ostrevia.Game;

/// <summary>The relation between a person and the player. It decides which buttons the card has.</summary>
public enum FriendCardKind { Friend, Stranger, Incoming, Outgoing }

/// <summary>Everything that a card shows. The card is drawn anew when this has changed.</summary>
public sealed record FriendCardContent(FriendCardKind Kind, PersonModel Person, string LastSeenTime)
{
    /// <summary>The heading above the first incoming and the first outgoing request. Empty for all other cards.</summary>
    public string Header { get; init; } = "";

    public bool IsSleeping { get; init; }
    public bool IsFavourite { get; init; }
    /// <summary>
    /// This mark and those for IsAsked and WasVisited sit on buttons, so each is seen only while
    /// its button is. IsAsked, for example, shows only on the card of a Stranger.
    /// </summary>
    public bool HasGift { get; init; }
    public bool IsAsked { get; init; }
    /// <summary>
    /// Show does not combine this with Kind, so whoever builds the content decides for which kinds
    /// a visit is offered.
    /// </summary>
    public bool CanVisit { get; init; }
    public bool WasVisited { get; init; }
}

public sealed class FriendCardModel(FriendInfo person)
{
    public FriendInfo FriendInfo => person;
    /// <summary>
    /// Starts as null, but Show reads its argument at once. A content has to be set before the
    /// binder passes the value on.
    /// </summary>
    public ObservableValue<FriendCardContent?> Content { get; } = new(null);

    public UIViewButtonReceiver HeartButton { get; } = new();
    public UIViewButtonReceiver GiftButton { get; } = new();
    public UIViewButtonReceiver RemoveButton { get; } = new();
    public UIViewButtonReceiver RequestButton { get; } = new();
    public UIViewButtonReceiver DeleteRequestButton { get; } = new();
    public UIViewButtonReceiver AcceptButton { get; } = new();
    public UIViewButtonReceiver DeclineButton { get; } = new();
    public UIViewButtonReceiver VisitFriendButton { get; } = new();

    /// <summary>
    /// The binder ignores the value and starts the flight at each notification.
    /// </summary>
    public AnnoyingBool GiftSent { get; } = new();
    public UiViewRectTransformProvider GiftButtonRectTransformProvider { get; } = new();
}

public sealed class FriendCard : Column
{
    /// <summary>
    /// Shared by the text buttons and the box around the visit button, so the box reserves exactly
    /// the width of the button it holds.
    /// </summary>
    const float ButtonWidth = 204;

    static readonly Colour EmptyHeart = new("C5D2E3");

    public readonly Button HeartButton;
    public readonly TextButton GiftButton = OfCard(Buttons.Blue("btn_gift"), "symbol_gift");
    public readonly Button RemoveButton = Buttons.Square(ButtonColour.White, "symbol_delete");
    public readonly TextButton RequestButton = OfCard(Buttons.Blue("btn_add_friend"), "symbol_add_person");
    public readonly TextButton DeleteRequestButton = OfCard(Buttons.Blue("btn_delete"), "symbol_delete");
    public readonly TextButton AcceptButton = OfCard(Buttons.Green("btn_accept"), "symbol_check");
    public readonly TextButton DeclineButton = OfCard(Buttons.Red("btn_reject"), "symbol_close");
    public readonly TextButton VisitFriendButton = OfCard(Buttons.Blue("btn_visit"), "symbol_show");

    /// <summary>The marks on the buttons of what is done.</summary>
    public readonly View HasGift, IsAsked, WasVisited;

    readonly Label _header = Labels.Heading();
    readonly PersonView _person = new() { Grow = 1 };
    readonly Label _lastSeen = new("", new(22, TextWeight.Black) { Colour = Colour.White, Wraps = false }) { Narrows = true };
    readonly Image _gift = new(Assets.Picture("IconsClean/Ico_Gift")) { Size = new(72), At = Corner.Middle, Floats = true, TakesTaps = false, Active = false };
    readonly Image _heart = new(Assets.Picture("symbol_heart")) { Size = new(44) };

    public FriendCard()
    {
        Spacing = 10;
        Stretch = true;
        HeartButton = new(_heart) { Size = new(60) };
        // The picture belongs to the button and rests at its middle, so LetGiftFly can give its
        // target as an offset from the button's centre.
        GiftButton.Add(_gift);
        HasGift = Mark(GiftButton);
        IsAsked = Mark(RequestButton);
        WasVisited = Mark(VisitFriendButton);
        var seen = new Column(Labels.Small("text_friend_last_seen"), _lastSeen) { Width = 170, Stretch = true };
        // The button is hidden on the card of the person whom the player is visiting. The box then keeps the place of the button.
        var visit = new Box(VisitFriendButton) { Width = ButtonWidth };
        // The row holds the buttons for all kinds of card, and Show activates those that fit.
        var card = new Row(_person, seen, HeartButton, AcceptButton, DeclineButton, DeleteRequestButton, RequestButton, GiftButton, visit, RemoveButton)
        {
            Surface = Backgrounds.Row(24), Padding = new(20, 14), Spacing = 14,
        };
        Add(_header, card);
    }

    public FriendInfo? Person
    {
        get;
        // Hides a gift that is still flying when the card gets a person, so that it is not seen on
        // the wrong card. Show leaves the gift alone, since new content may arrive during the
        // flight.
        set
        {
            field = value;
            _gift.Active = false;
        }
    }

    public void Show(FriendCardContent card)
    {
        _header.ShowOrHide(card.Header);
        _person.Show(card.Person);
        _person.Sleeping.Active = card.IsSleeping;
        _lastSeen.Text = card.LastSeenTime;
        _lastSeen.Tint = card.IsSleeping ? GameConst.MainColorRed : GameConst.MainGreenColor;
        _heart.Tint = card.IsFavourite ? GameConst.MainColorRed : EmptyHeart;

        // Each button is switched on or off at every call, so none stays behind from earlier
        // content. An Incoming card, for example, loses these three and gets the accept and
        // decline buttons.
        foreach (var button in (Button[])[HeartButton, GiftButton, RemoveButton]) button.Active = card.Kind is FriendCardKind.Friend;
        RequestButton.Active = card.Kind is FriendCardKind.Stranger;
        AcceptButton.Active = DeclineButton.Active = card.Kind is FriendCardKind.Incoming;
        DeleteRequestButton.Active = card.Kind is FriendCardKind.Outgoing;
        VisitFriendButton.Active = card.CanVisit;

        HasGift.Active = card.HasGift;
        IsAsked.Active = card.IsAsked;
        WasVisited.Active = card.WasVisited;
    }

    /// <summary>Lets a gift fly from the button towards the friend's portrait.</summary>
    public void LetGiftFly()
    {
        const float Seconds = 0.8f;
        // Ends an earlier flight first, or its fade could hide the new gift halfway. The lines
        // below undo what that flight left: a hidden, faded and displaced picture.
        _gift.StopMotions();
        _gift.Active = true;
        _gift.Opacity = 1;
        _gift.Position = default;
        // The centre minus half the width is the left edge of the person's row, and 46 is half of
        // the 92 wide portrait there. With a centre of 300, a width of 400 and the button's centre
        // at 900, the target is 300 - 200 + 46 - 900 = -754, so the gift flies left.
        _gift.MoveTo(new(_person.ScreenBounds.Centre.X - _person.ScreenBounds.Width / 2 + 46 - GiftButton.ScreenBounds.Centre.X, 0), Seconds);
        // The fade waits until the flight is over and takes a third as long, so the picture is
        // gone after about 1.07 seconds.
        _gift.FadeTo(0, Seconds / 3).After(Seconds).OnComplete(() => _gift.Active = false);
    }

    /// <summary>
    /// Hands back the added mark, so that Show can switch it without searching the button.
    /// </summary>
    static View Mark(Button button) => button.Add(new DoneMark { Scale = new(0.75f), At = Corner.TopRight, Position = new(14, 14), Floats = true });

    /// <summary>
    /// Changes the given button and returns the same one, so it can wrap a field initializer. Only
    /// the side padding is replaced; top and bottom keep their values.
    /// </summary>
    static TextButton OfCard(TextButton button, string symbol)
    {
        button.LeftIcon = Assets.Picture(symbol);
        button.Width = ButtonWidth;
        button.Padding = button.Padding with { Left = 14, Right = 14 };
        return button;
    }
}

public sealed class FriendCardViewModel : ZCViewBinder<FriendCardModel, FriendCard>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The view needs its person before the binders exist, because the setter hides the gift
        // and would cut short a flight that a binder had started.
        View.Person = Model.FriendInfo;
        return
        [
            new ValueBinder<FriendCardContent?>(Model.Content, content => View.Show(content!)),
            new ButtonBinder(View.HeartButton, Model.HeartButton),
            new ButtonBinder(View.GiftButton, Model.GiftButton),
            new ButtonBinder(View.RemoveButton, Model.RemoveButton),
            new ButtonBinder(View.RequestButton, Model.RequestButton),
            new ButtonBinder(View.DeleteRequestButton, Model.DeleteRequestButton),
            new ButtonBinder(View.AcceptButton, Model.AcceptButton),
            new ButtonBinder(View.DeclineButton, Model.DeclineButton),
            new ButtonBinder(View.VisitFriendButton, Model.VisitFriendButton),
            new ObservableBinder<bool>(Model.GiftSent, _ => View.LetGiftFly()),
            new UiViewRectTransformBinder(Model.GiftButtonRectTransformProvider, View.GiftButton),
        ];
    }
}
