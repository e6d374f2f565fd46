/*
 * Explains one item in a window: what it is, where it is found, and how to buy it or get it by a
 * video. An ItemInfoMessage is wrapped into an ItemInfoRequest, and the model is built from that
 * request. The constructor of the model works out the texts, the price and the flags, so the view
 * binder copies them to the window once and then binds just the source rows and the buttons.
 * Buying, watching a video and following a source all leave through CloseAnd, which closes the
 * window before the next step runs.
 */
namespace Ostrevia.Game;

/// <summary>
/// Opens the window of an item, and says in which ways the player can get the item there. An <see cref="ItemInfoMessage"/> opens the same
/// window without the offer of a video.
/// </summary>
/// <param name="RequiredAmount">how many items the player gets when he buys them in this window or watches a video</param>
public sealed record ItemInfoRequest(ItemInfoMessage About, int RequiredAmount = 1, bool CanGetFromStore = true, bool CanGetFromAdvertising = true);

/// <summary>Shows what an item is, where the player finds it, and how he gets it at once.</summary>
public sealed class ItemInfoWindowModel : WindowModel
{
    public ItemInfoWindowModel(ItemInfoRequest request, ILocalizationService texts, IRedirectSystem redirects, ItemSeller seller)
    {
        var about = request.About;
        Item = about.Item;
        Name = Item.LocalizeName(texts);
        Description = Item.LocalizeDescriptionEmptyIfNotExist(texts);
        foreach (var source in redirects.FindSources(Item)) Sources.Add(MakeRow(source));

        GetNow = texts.LocalizeFormat("text_item_info_get_amount", request.RequiredAmount);
        // GetPrice gives 0 for an item that is not for sale, which keeps CanBuy false even when
        // the request allows the store. An item that is no supply and has a store count of 4 costs
        // 12 for a RequiredAmount of 3.
        int price = seller.GetPrice(Item, request.RequiredAmount);
        CanBuy = request.CanGetFromStore && price > 0;
        BuyButton.SetPrice(seller.Currency, price, texts);
        BuyButton.Setup(() =>
        {
            seller.BuyWithConfirmation(Item, request.RequiredAmount);
            CloseAnd(about.OnGetFromStore);
        });

        CanWatch = request.CanGetFromAdvertising;
        // The button is made even when CanWatch is false, because the binder sets it up in either
        // case; the window then hides it.
        AdsButton = seller.OfferVideo(AdvPlace.ItemInfo, Item, request.RequiredAmount);
        AdsButton.OnPressed = () => CloseAnd(about.OnGetFromAdvertising);

        ItemSourceRow.Model MakeRow(ItemSource source)
        {
            string kind = texts.Localize(source.KindKey);
            int level = source.Redirect.OpensAt;
            // A source with a place reads as its kind, a colon and the name of the place; without
            // a place the kind stands alone.
            return new(source.Place is { } place ? $"{kind}: {place.LocalizeName(texts)}" : kind, () =>
            {
                // The caller hears of the redirect first, before this window closes. The redirect
                // itself is followed last.
                about.OnRedirectButtonClick?.Invoke();
                CloseAnd(() => redirects.Follow(source));
            })
            {
                // Relies on the order of the Nearness values: Locked and whatever ranks above it
                // show the lock. Needs follows the level alone, and a level of 0 leaves it empty.
                IsLocked = source.Redirect.Nearness >= Nearness.Locked,
                Needs = level > 0 ? texts.LocalizeRequiredLevel(level) : "",
            };
        }
    }

    public Entity Item { get; }
    public string Name { get; }
    public string Description { get; }
    public string GetNow { get; }
    public ObservableCollection<ItemSourceRow.Model> Sources { get; } = new();
    public bool CanBuy { get; }
    public bool CanWatch { get; }
    public UiViewTextIconTextButtonModel BuyButton { get; } = new();
    public VideoButtonModel AdsButton { get; }

    /// <summary>
    /// Calls CloseWindow first, so that a callback which opens something else does so after this
    /// window was told to close. With null, the window just closes.
    /// </summary>
    void CloseAnd(Action? then)
    {
        CloseWindow();
        then?.Invoke();
    }
}

/// <summary>Shows one place where the player finds an item, with a button that leads there.</summary>
public sealed class ItemSourceRow : Row
{
    readonly Image _lock = new() { Picture = Assets.Picture("thing_lock"), Size = new(38) };
    readonly Label _description = Labels.Body();
    readonly Label _needs = Labels.Second();
    readonly TextButton _go = Buttons.Blue(GameConst.BTN_SHOW_ME, 58);

    public ItemSourceRow()
    {
        Surface = Backgrounds.Row();
        Padding = new(22, 10, 12, 10);
        Spacing = 20;
        _go.RightIcon = Assets.Picture(GameConst.FORWARD_ARROW_ICON);
        Add(_lock, new Column(_description, _needs) { Grow = 1, Stretch = true }, _go);
    }

    public sealed record Model(string Description, Action Go)
    {
        public bool IsLocked { get; init; }

        /// <summary>The level that the player needs for this place, as text. Empty when the place does not wait for a level.</summary>
        public string Needs { get; init; } = "";
    }

    /// <summary>
    /// Being nested, it can reach the private parts of the row. Rows come from a pool, so lock,
    /// description and level are set on each bind; otherwise a row could keep those of another
    /// place.
    /// </summary>
    public sealed class ViewModel : ZCViewBinder<Model, ItemSourceRow>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders()
        {
            View._lock.Active = Model.IsLocked;
            View._description.Text = Model.Description;
            View._needs.ShowOrHide(Model.Needs);
            return [new ButtonBinder(View._go, new Receiver<Button>(_ => Model.Go()))];
        }
    }
}

public sealed class ItemInfoWindow : WindowView
{
    public readonly PoolViewProvider<ItemSourceRow> Sources;
    public readonly TextButton BuyButton = Buttons.Green(GameConst.BTN_BUY);
    public readonly VideoButton AdsButton = new();
    public readonly TextButton Leave = Buttons.White("btn_close");

    readonly ItemCell _item = new(hasName: false, zoom: 1.4f) { Count = "" };
    readonly Label _description = Labels.Body();
    readonly Label _getNow = Labels.Heading();
    readonly RowList _list;
    readonly Column _findBlock;
    readonly Row _getBlock;

    public ItemInfoWindow() : base(Frames.Popup())
    {
        // The pool puts its rows into this column and the list shows the same column, so both must
        // get this one instance.
        var rows = new Column { Spacing = 10, Stretch = true };
        Sources = new(rows, () => new ItemSourceRow());
        _list = new RowList(rows, mostHeight: 310);
        _findBlock = new Column(Labels.Heading("text_item_can_be_found"), _list) { Spacing = 12, Stretch = true };

        _getNow.Grow = 1;
        _getBlock = new Row(_getNow, AdsButton, BuyButton) { Surface = Backgrounds.Well(22), Padding = new(24, 16, 16, 16), Spacing = 16 };

        _description.Grow = 1;
        _item.Action = () => CloseButton.Press();
        Body.Add(new Row(_item, _description) { Spacing = 28 }, _findBlock, _getBlock, new Row(Leave) { Align = Corner.Middle });
    }

    public void Show(ItemInfoWindowModel model)
    {
        Title.Text = model.Name;
        _item.Icon = model.Item.GetPicture();
        _item.Rarity = model.Item.GetRarity();
        _description.Text = model.Description;
        _getNow.Text = model.GetNow;
        // The model has filled Sources in its constructor, so the count can be read once here.
        // Without sources, the heading goes together with the list.
        _findBlock.Active = model.Sources.CollectionElements.Count > 0;
        // Puts the list back to its start, so that it does not open where an earlier item was
        // scrolled to.
        _list.Scroll.Offset = default;
        _getBlock.Active = model.CanBuy || model.CanWatch;
        BuyButton.Active = model.CanBuy;
        AdsButton.Active = model.CanWatch;
    }
}

public sealed class ItemInfoWindowViewModel : ZCViewBinder<ItemInfoWindowModel, ItemInfoWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return
        [
            new ViewBinder<ItemSourceRow.Model, ItemSourceRow, ItemSourceRow.ViewModel>(Model.Sources, View.Sources),
            new UiViewButtonBinder().Setup(Model.BuyButton, View.BuyButton),
            new VideoButtonViewModel().Setup(Model.AdsButton, View.AdsButton),
            new ButtonBinder(View.Leave, Model.CloseReceiver),
        ];
    }
}

public static class ItemInfoWindowControllerRegister
{
    public static void AddItemInfoWindowController(this ServicesSystem services)
    {
        services.AddWindow<ItemInfoRequest, ItemInfoWindow, ItemInfoWindowModel, ItemInfoWindowViewModel>();
        var messages = services.Get<IMessageService>();
        // A collectible item gets neither store nor video here, so CanBuy and CanWatch are both
        // false and the whole block for getting it is hidden. For other items the price still
        // decides whether the buy button shows.
        messages.AddListener<ItemInfoMessage>(message => messages.SendMessage(
            new ItemInfoRequest(message, CanGetFromStore: !message.Item.HasTag(GameConst.COLLECTIBLE_ITEM_TAG_ID), CanGetFromAdvertising: false)));
    }
}
