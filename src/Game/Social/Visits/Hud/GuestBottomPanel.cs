/*
 * Runs the bar at the bottom of the screen during a visit and keeps it in step with the friendship
 * between the player and the host. The model turns taps into calls to the friends system or into
 * messages, and works out texts and visibility flags from the friends and gifts data. Subscribe
 * fills these values and then follows changes until Unsubscribe. The view only lays out labels,
 * buttons and marks, and the binder class pairs them with the model. A tap does not alter the
 * flags itself: they change when the friends system raises one of the two events.
 */
namespace Ostrevia.Game;

/// <summary>The buttons of the screen during a visit: what the player can do with the owner of the city, and the way home.</summary>
public sealed class GuestBottomPanelModel : ISubscribing
{
    readonly FriendInfo _host;
    readonly IFriendsSystem _friends;
    readonly IMessageService _messages;
    readonly ILocalizationService _texts;

    public GuestBottomPanelModel(FriendInfo host, IFriendsSystem friends, IMessageService messages, ILocalizationService texts)
    {
        _host = host;
        _friends = friends;
        _messages = messages;
        _texts = texts;
        InviteToFriendsButton.Setup(() => friends.InviteFriend(host));
        AcceptInvitationButton.Setup(() => friends.AcceptFriendRequest(host));
        DeclineInvitationButton.Setup(() => friends.DeclineFriendRequest(host));
        // ShowGift is handed over as a callback, so the tap alone shows no present. It appears
        // only when SendGift calls back.
        GiftButton.Setup(() => friends.SendGift(host, ShowGift));
        HomeButton.Setup(() => messages.SendMessage(new GoBack()));
        FriendWindowButton.Setup(() => messages.SendMessage(new OpenFriendWindowMessage()));
    }

    public ObservableString Title { get; } = new();
    public ObservableString Description { get; } = new();

    public UIViewButtonReceiver InviteToFriendsButton { get; } = new();
    public UIViewButtonReceiver AcceptInvitationButton { get; } = new();
    public UIViewButtonReceiver DeclineInvitationButton { get; } = new();
    public UIViewButtonReceiver GiftButton { get; } = new();
    public UIViewButtonReceiver HomeButton { get; } = new();
    public UIViewButtonReceiver FriendWindowButton { get; } = new();

    public ObservableBool InviteToFriendsButtonVisibility { get; } = new();

    /// <summary>Whether the owner has asked to be a friend, so that the player can accept or decline.</summary>
    public ObservableBool InvitationButtonsVisibility { get; } = new();

    public ObservableBool GiftButtonVisibility { get; } = new();

    /// <summary>Whether the player has already sent the owner a gift today.</summary>
    public ObservableBool HaveGiftVisibility { get; } = new();

    /// <summary>Whether the player has asked the owner to be a friend, and has no answer yet.</summary>
    public ObservableBool AlreadyInviteVisibility { get; } = new();

    /// <summary>
    /// Listens to two events because the gift mark depends on the gifts data and the other flags on
    /// the friends data. The direct call is needed as well, since the events report only later
    /// changes and the values would stay empty until then.
    /// </summary>
    public void Subscribe()
    {
        _friends.OnFriendsDataChanged += RefreshButtons;
        _friends.GiftsData.OnFreeGiftsAmountChanged += RefreshButtons;
        RefreshButtons();
    }

    /// <summary>
    /// Has to mirror Subscribe. A handler left behind would keep this model referenced by the
    /// friends system and refresh it after the visit.
    /// </summary>
    public void Unsubscribe()
    {
        _friends.OnFriendsDataChanged -= RefreshButtons;
        _friends.GiftsData.OnFreeGiftsAmountChanged -= RefreshButtons;
    }

    void RefreshButtons()
    {
        bool isFriend = _friends.FriendsData.IsFriend(_host.Uid);
        bool hasAsked = _friends.FriendsData.HasAsked(_host.Uid);
        Title.Value = _texts.LocalizeFormat("text_friend_visit_caption", _host.ProfileData.PlainName);
        // Friendship is tested first, then an open request from the host. A host who is neither a
        // friend nor has asked gets the stranger text, even if the player has already invited him.
        Description.Value = _texts.Localize(
            isFriend ? "text_friend_visit_friend_desc" : hasAsked ? "text_friend_visit_guest_desc" : "text_friend_visit_stranger_desc");
        // A built-in friend gets no gift button. With no open request, his bar is left with just
        // the friend window and home buttons, which have no visibility flag.
        GiftButtonVisibility.Value = isFriend && !_friends.IsDefaultFriend(_host);
        HaveGiftVisibility.Value = _friends.GiftsData.HasFriendWithGift(_host);
        InviteToFriendsButtonVisibility.Value = !isFriend && !hasAsked;
        // Repeats the condition of the invite button, because the mark sits on that button. For a
        // stranger whom the player has asked, the button stays visible and carries the mark.
        AlreadyInviteVisibility.Value = !isFriend && !hasAsked && _friends.FriendsData.IsAsked(_host.Uid);
        InvitationButtonsVisibility.Value = hasAsked;
    }

    /// <summary>
    /// Only sends a message that shows one present icon. Nothing is added to the inventory here.
    /// </summary>
    void ShowGift() => _messages.SendMessage(new DropMessage(DropStyle.WindowDrop, [new DropBlank(DropType.Item, "IconsClean/Ico_Present", 1)]));
}

public sealed class GuestBottomPanelView : Row
{
    /// <summary>
    /// The title contains the name of another player, so tags in it are not interpreted.
    /// </summary>
    public readonly Label Title = new("", HudLook.Text(30) with { ReadsTags = false }) { Narrows = true };
    public readonly Label Description = new("", HudLook.Text(21) with { Colour = new("FFE07A") }) { Narrows = true };
    public readonly TextButton InviteToFriendsButton = Button(ButtonColour.Green, "btn_invite_friend", "symbol_add_person");
    public readonly TextButton AcceptInvitationButton = Button(ButtonColour.Green, "btn_accept_friend", "symbol_check");
    public readonly TextButton DeclineInvitationButton = Button(ButtonColour.Red, "btn_decline_friend", "symbol_close");
    public readonly TextButton GiftButton = Button(ButtonColour.Orange, "btn_gift", "symbol_gift");
    public readonly Button FriendWindowButton = Buttons.Square(ButtonColour.White, "symbol_person", 72);
    public readonly TextButton HomeButton = Button(ButtonColour.Blue, "btn_home", "symbol_home");
    public readonly View HaveGift, AlreadyInvite;

    public GuestBottomPanelView()
    {
        // The marks are children of their buttons, so they move with them. They can be created
        // here because field initializers, which make the buttons, run before the constructor
        // body.
        HaveGift = GiftButton.Add(Mark("symbol_check"));
        AlreadyInvite = InviteToFriendsButton.Add(Mark("symbol_time"));
        Surface = Backgrounds.Plate(30);
        Padding = new(30, 16, 16, 16);
        Spacing = 14;
        Solid = true;
        Add(new Column(Title, Description) { Width = 500, Stretch = true });
        Add(InviteToFriendsButton, AcceptInvitationButton, DeclineInvitationButton, GiftButton, FriendWindowButton, HomeButton);
    }

    /// <summary>
    /// Must be static, because the field initializers above call it and cannot use instance
    /// methods.
    /// </summary>
    static TextButton Button(ButtonColour colour, string key, string symbol) => new(colour, key) { LeftIcon = Assets.Picture(symbol) };

    static Box Mark(string symbol)
    {
        // The positive offsets push the mark 10 to the right and 12 up from the button's corner.
        // It takes no taps, so that it does not block the button beneath.
        var mark = new Box { Surface = Backgrounds.Green(Backgrounds.Pill), At = Corner.TopRight, Position = new(10, 12), Size = new(36), TakesTaps = false };
        mark.Add(HudLook.Icon(symbol, 22));
        return mark;
    }
}

public sealed class GuestBottomPanelViewModel : ZCViewBinder<GuestBottomPanelModel, GuestBottomPanelView>
{
    /// <summary>
    /// One flag switches accept and decline together, so the two cannot be shown separately. The
    /// marks have flags of their own, apart from those of their buttons.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new StringBinder(Model.Title, View.Title),
        new StringBinder(Model.Description, View.Description),
        new ButtonBinder(View.InviteToFriendsButton, Model.InviteToFriendsButton),
        new ButtonBinder(View.AcceptInvitationButton, Model.AcceptInvitationButton),
        new ButtonBinder(View.DeclineInvitationButton, Model.DeclineInvitationButton),
        new ButtonBinder(View.GiftButton, Model.GiftButton),
        new ButtonBinder(View.FriendWindowButton, Model.FriendWindowButton),
        new ButtonBinder(View.HomeButton, Model.HomeButton),
        new BoolBinder(Model.InviteToFriendsButtonVisibility, View.InviteToFriendsButton),
        new BoolBinder(Model.InvitationButtonsVisibility, View.AcceptInvitationButton, View.DeclineInvitationButton),
        new BoolBinder(Model.GiftButtonVisibility, View.GiftButton),
        new BoolBinder(Model.HaveGiftVisibility, View.HaveGift),
        new BoolBinder(Model.AlreadyInviteVisibility, View.AlreadyInvite),
    ];
}
