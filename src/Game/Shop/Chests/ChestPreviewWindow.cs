/*
 * Shows one chest with its description and possible contents, and offers at most one action for
 * it. The model's constructor chooses that action from the request, the inventory and the shop;
 * the choice is not made again while the window is open. The binder copies the fixed texts and
 * binds the button and the item cards. Opening is left to whoever listens for the message that the
 * model sends, and buying to the chest opener.
 */
namespace Ostrevia.Game;

public sealed class ChestPreviewWindowModel : WindowModel
{
    readonly ChestOpenerModel _opener;
    readonly IMessageService _messages;

    public ChestPreviewWindowModel(
        ChestPreviewWindow request,
        IWindowServicesContainer services,
        IInventoryService inventory,
        IDropProviderService dropProviderService,
        ChestOpenerModel opener)
    {
        Chest = request.Entity;
        _opener = opener;
        _messages = services.MessageService;
        var texts = services.LocalizationService;
        Name = Chest.LocalizeName(texts);
        Description = Chest.LocalizeDescription(texts);
        foreach (var item in dropProviderService.GetContents(Chest)) Items.Add(new DropItemModel(item, services));
        Info.Setup(() => _messages.SendMessage(new ChestInfoMessage(Chest)));
        // A mere preview ends here, so its button is never set up and stays hidden. The contents
        // and the information button above are needed in both cases.
        if (request.IsPreview) return;

        // Owning a chest comes before buying one: the price is looked up only when the player has
        // none. If there is no offer either, the button stays hidden.
        if (inventory.GetItemCount(Chest) > 0)
        {
            Button.Setup(texts.Localize("btn_open"), Open);
            ButtonVisible = true;
        }
        else if (opener.GetPrice(Chest) is { } offer)
        {
            Button.Setup(() => Buy(offer));
            Button.SetPrice(offer.CurrencyGameItem, offer.Count, texts);
            ButtonVisible = true;
        }
    }

    public Entity Chest { get; }
    public string Name { get; }
    public string Description { get; }

    /// <summary>How many things are in one chest.</summary>
    public int Quantity => Chest.Get<Drop>()?.Count ?? 0;

    public ObservableCollection<DropItemModel> Items { get; } = new();
    public UIViewButtonReceiver Info { get; } = new();

    /// <summary>The button that opens the chest. When the player has no such chest, the button offers to buy one.</summary>
    public UiViewIconTextButtonModel Button { get; } = new();

    public bool ButtonVisible { get; }

    void Open()
    {
        CloseWindow();
        _messages.SendMessage(new ChestOpenWindow(Chest, 1));
    }

    /// <summary>
    /// This window closes before the player is asked to confirm the price. The message to open the
    /// chest is sent only after the purchase, when the chest is in the inventory; without it there,
    /// opening would be refused.
    /// </summary>
    void Buy(StorePage.StorePageItem offer)
    {
        CloseWindow();
        _opener.Buy(offer, () => _messages.SendMessage(new ChestOpenWindow(Chest, 1)));
    }
}

/// <summary>Shows one chest and everything that may be in it.</summary>
public sealed class ChestPreviewBigWindow : WindowView
{
    /// <summary>
    /// The column on the left and the scrolling cards share this height, so that they end on the
    /// same line.
    /// </summary>
    const float Tall = 480;

    public readonly ChestPicture Picture = new();
    public readonly Label Description = Labels.Second(align: TextAlign.Centre);
    public readonly Fact Quantity = new("IconsClean/Ico_Items", "chest_item_count");
    public readonly Button Info = Buttons.Info();
    public readonly TextButton Button = Buttons.Blue();
    public readonly ScrollView Scroll;
    public readonly Grid Cards = new() { Spacing = new(18, 22), Padding = new(4, 4) };
    public readonly PoolViewProvider<DropItemBigView> Items;

    public ChestPreviewBigWindow() : base(Frames.Popup(width: 1220))
    {
        Items = new(Cards, () => new DropItemBigView());
        Scroll = new ScrollView(Cards) { Direction = ScrollDirection.Vertical, Grow = 1, Height = Tall };
        Info.At = Corner.TopRight;
        Info.Position = new(-12, -12);
        Picture.Add(Info);
        // The empty view takes up the spare height and thereby pushes the button to the bottom of
        // the column.
        var about = new Column(Picture, Description, Quantity, new View { Grow = 1 }, Button) { Width = 360, Height = Tall, Spacing = 18, Stretch = true };
        Body.Add(new Row(about, Scroll) { Spacing = 36, Align = Corner.TopLeft });
    }
}

public sealed class ChestPreviewBigWindowViewModel : ZCViewBinder<ChestPreviewWindowModel, ChestPreviewBigWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Name;
        View.Description.Text = Model.Description;
        View.Quantity.Value.Text = $"{Model.Quantity}";
        View.Picture.Show(Model.Chest);
        View.Button.Active = Model.ButtonVisible;
        // All cells have one height, computed from the whole set of items. This works here because
        // the model has filled the list in its constructor.
        View.Cards.CellSize = new(132, DropItemBigView.HeightFor(Model.Items.CollectionElements));
        View.Scroll.ScrollTo(0);
        return
        [
            new UiViewButtonBinder().Setup(Model.Button, View.Button),
            new ButtonBinder(View.Info, Model.Info),
            new ViewBinder<DropItemModel, DropItemBigView, DropItemBigViewModel>(Model.Items, View.Items),
        ];
    }
}
