/*
 * Trades one piece of goods, or its price, for event tokens. Use and Buy take the same path: they
 * check the session, take the goods or the price at once, and call Report, which asks the team
 * service to count the tokens and waits for one of two callbacks. Success in time leads to
 * GiveTokens, anything else to the onFailed action that Use or Buy handed in. The waiting flags
 * stop a second request of the same kind and turn on the wheel in the view. The view redraws
 * itself from the model whenever the count or a flag changes.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// A place of the laboratory, where the player exchanges one kind of goods for tokens. If he has none of these goods, he can pay a price
/// instead. He gets the tokens when the server has counted them for his team.
/// </summary>
public sealed class LabEventFairTabSlotModel : ISubscribing
{
    readonly LabFair _fair;
    readonly LabFairServices _services;

    public LabEventFairTabSlotModel(LabFairOffer offer, LabFair fair, LabFairServices services)
    {
        _fair = fair;
        _services = services;
        Offer = offer;
        Name = offer.Goods.LocalizeName(services.Texts);
        UseButton.Button.Setup(Use);
        // Buy runs only once the player has confirmed, so its checks of the session and the flag
        // come after the question.
        BuyButton.Button.Setup(button => Messages.ConfirmSpending(offer.Currency, offer.Price, () => Buy(button)));
        BuyButton.SetPrice(offer.Currency, offer.Price, services.Texts);
        FindButton.Setup(() => services.Messages.SendMessage(new ItemInfoMessage(offer.Goods, fair.CloseWindow)));
    }

    public LabFairOffer Offer { get; }
    public string Name { get; }
    public ObservableInt CountInInventory { get; } = new();
    public UiViewTextButtonModel UseButton { get; } = new();
    public UiViewIconTextButtonModel BuyButton { get; } = new();
    /// <summary>
    /// Serves two controls: the find button and the cell with the picture of the goods.
    /// </summary>
    public UIViewButtonReceiver FindButton { get; } = new();

    // Each of these two values is true while its button waits for the server's answer.
    public ObservableBool UseIsWaiting { get; } = new();
    public ObservableBool BuyIsWaiting { get; } = new();

    IInventoryService Inventory => _services.Inventory;
    IMessageService Messages => _services.Messages;

    public void Subscribe()
    {
        _services.InventoryEvents.OnItemCountChanged += Refresh;
        // The event reports only later changes, so the present count is read here by hand.
        Refresh(Offer.Goods);
    }

    public void Unsubscribe() => _services.InventoryEvents.OnItemCountChanged -= Refresh;

    void Refresh(Entity changed)
    {
        // The dispatcher reports other entities too, and those must not touch this count.
        if (changed == Offer.Goods) CountInInventory.Value = Inventory.GetItemCount(changed);
    }

    void Use(View? button)
    {
        if (!CheckSession() || UseIsWaiting.Value) return;
        // The piece is taken before the server is asked, so that it cannot be spent elsewhere
        // during the wait. A refusal here happens before the flag is set, so there is nothing to
        // undo.
        if (!Inventory.TryTakeItem(Offer.Goods, 1, new SocialEventGetItemFromWareHouseContext()))
        {
            Log.Info("No items in inventory");
            return;
        }

        Report(button, UseIsWaiting, onFailed: () =>
        {
            Log.Error("use failed in social event");
            if (!_fair.GameEvent.IsFinished) Inventory.AddItem(Offer.Goods, 1, new SocialEventRestoreItemToWareHouseContext());
        });
    }

    /// <summary>
    /// Differs from Use in that the refund does not depend on whether the event is over, and that
    /// the player is told of the failure by a popup.
    /// </summary>
    void Buy(View? button)
    {
        if (!CheckSession() || BuyIsWaiting.Value) return;
        if (!_services.Till.TryTake(Offer.Currency, Offer.Price, new BuyInStoreContext(ITEM_SHORTAGE_STORE_ID))) return;
        Report(button, BuyIsWaiting, onFailed: () =>
        {
            Log.Error("buy failed in social event");
            Inventory.AddItem(Offer.Currency, Offer.Price, new RestoreBuyInStoreContext(ITEM_SHORTAGE_STORE_ID));
            Messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action"));
        });
    }

    /// <summary>
    /// Callers run this before they take anything, so a player without a session loses nothing.
    /// When it returns false, the question to sign in has already been asked, and the caller only
    /// has to return.
    /// </summary>
    bool CheckSession()
    {
        if (_services.Network.GetSession().IsActive) return true;
        Messages.AskToSignIn(_services.Texts, _fair.CloseWindow);
        return false;
    }

    /// <summary>
    /// The caller must have taken the goods or the price already, since onFailed gives back what
    /// was taken. IsFinished is read when the answer arrives, not when the request is sent. For 20
    /// tokens at a price of 50, a success during the event adds 20 tokens; a refusal, or a success
    /// after the end, returns the 50.
    /// </summary>
    void Report(View? button, ObservableBool isWaiting, Action onFailed)
    {
        isWaiting.Value = true;

        // If the event has ended before the answer, the player gets no tokens, since they would stay until the next festival. A price that he
        // has paid is given back. Goods are not, since the end of the festival takes them away anyway.
        _services.Team.AddEventRatingToken(
            _fair.GameEvent, Offer.TokenCount, () => End(_fair.GameEvent.IsFinished ? onFailed : () => GiveTokens(button)), () => End(onFailed));

        void End(Action outcome)
        {
            // Cleared before the outcome runs, so that an exception there cannot leave the slot
            // waiting.
            isWaiting.Value = false;
            outcome();
        }
    }

    /// <summary>
    /// The tokens are in the inventory before the animation starts. The flight is only decoration,
    /// and is left out when there is no button or no token picture to fly to.
    /// </summary>
    void GiveTokens(View? button)
    {
        Inventory.AddItem(Offer.Token, Offer.TokenCount, new BuyInStoreContext(ITEM_SHORTAGE_STORE_ID));
        if (button is not null && _fair.TokenIcon.View is { } target)
            _services.DropViews.WindowDrop(button.ScreenBounds.Centre, target, Offer.Token.ConvertToListDropInfo(Offer.TokenCount));
    }
}

public sealed class LabEventFairTabSlotView : Column
{
    const float ButtonHeight = 62;

    public readonly ItemCell ItemButton = new(hasName: false, zoom: 1.05f);
    public readonly TextButton UseButton = Buttons.Orange("btn_use", ButtonHeight);
    public readonly TextButton BuyButton = Buttons.Green(height: ButtonHeight);
    public readonly TextButton FindButton = Buttons.Blue("btn_find_items", ButtonHeight);

    readonly Label _name = Labels.CardName();
    readonly Image _arrow = new(Assets.Picture("symbol_forward")) { Size = new(32) };
    readonly Image _tokenIcon = new() { Size = new(56) };
    readonly Label _countPlus = new("", new(40, TextWeight.Black) { Wraps = false });
    readonly LoadingWheel _wheel = new(56);

    public LabEventFairTabSlotView()
    {
        Padding = new(24, 16, 24, 18);
        Spacing = 10;
        Stretch = true;
        FindButton.LeftIcon = Assets.Picture("symbol_search");
        var exchange = new Row(ItemButton, _arrow, _wheel, _tokenIcon, _countPlus) { Spacing = 10, Grow = 1, Align = Corner.Middle };

        // The button with the price never stands where the button "use" was. Otherwise one tap too many would spend the player's banknotes.
        Add(_name, exchange, UseButton, FindButton, BuyButton);
        BuyButton.Clicked += BuyButton.IgnoreSecondClick;
    }

    /// <summary>The goods that this place takes.</summary>
    public Entity? Goods { get; private set; }

    public void Show(LabEventFairTabSlotModel slot)
    {
        int held = slot.CountInInventory.Value;
        // Either request replaces the token picture with the wheel, since both are waiting for the
        // same tokens.
        bool isWaiting = slot.UseIsWaiting.Value || slot.BuyIsWaiting.Value;
        Goods = slot.Offer.Goods;
        Surface = held > 0 ? Backgrounds.Row(24) : Backgrounds.Plate(24);
        _name.Text = slot.Name;
        _countPlus.Text = $"+{slot.Offer.TokenCount}";
        _name.Tint = _countPlus.Tint = held > 0 ? MainDarkColor : MainWhiteColor;
        _arrow.Tint = held > 0 ? Palette.SecondInk : Palette.SecondOnDark;
        _tokenIcon.Picture = slot.Offer.Token.GetPicture();
        _tokenIcon.Active = !isWaiting;
        _wheel.Active = isWaiting;
        ItemButton.Icon = Goods.GetPicture();
        ItemButton.Rarity = Goods.GetRarity();
        // A single piece is shown without a number: 3 held gives "3", while 1 and 0 give an empty
        // text.
        ItemButton.Count = held > 1 ? held.Grouped() : "";
        // The held count alone chooses between the two buttons. The waiting flags do not hide
        // them; a repeated click is turned away in the model.
        UseButton.Active = held > 0;
        BuyButton.Active = held == 0;
    }
}

/// <summary>
/// The count and both flags lead to the same Show, because the look depends on them together.
/// </summary>
public sealed class LabEventFairTabSlotViewModel : ZCViewBinder<LabEventFairTabSlotModel, LabEventFairTabSlotView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new UiViewButtonBinder().Setup(Model.UseButton, View.UseButton),
        new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
        new ButtonBinder(View.FindButton, Model.FindButton),
        new ButtonBinder(View.ItemButton, Model.FindButton),
        new IntBinder(Model.CountInInventory, _ => View.Show(Model)),
        new ObservableBinder<bool>(Model.UseIsWaiting, _ => View.Show(Model)),
        new ObservableBinder<bool>(Model.BuyIsWaiting, _ => View.Show(Model)),
    ];
}
