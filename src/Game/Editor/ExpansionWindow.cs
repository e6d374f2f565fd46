/*
 * Lets the player buy one block of land, paying with either certificates or banknotes. The model
 * creates an ExpansionSale for the requested tile, and Subscribe then fills the buttons and the
 * certificate count from its price. The view model binds these values to the view, which only
 * draws them. A click goes back through the model to the sale, which closes the window through a
 * callback once the land is handed over. Later changes in the number of certificates refresh the
 * certificate side alone.
 */
namespace Ostrevia.Game;

/// <summary>Sells land for certificates or banknotes. During a lesson the player can also get the land for nothing.</summary>
public sealed class ExpansionWindowModel(
    BuyExpansionMessage request,
    Func<BuyExpansionMessage, ExpansionSale> makeSale,
    IInventoryService inventory,
    Till till,
    IInventoryEventsDispatcher inventoryEvents,
    IMessageService messages,
    ILocalizationService texts,
    IOfferTriggerService offers,
    GameState state) : WindowModel, ISubscribing
{
    /// <summary>
    /// The sale works out its price once, when it is created, so the price shown and the price
    /// taken stay the same while the window is open.
    /// </summary>
    readonly ExpansionSale _sale = makeSale(request);

    public Entity Certificate => _sale.Price.Certificates.GameItem;
    public string CertificateName => Certificate.LocalizeName(texts);
    public UIViewButtonReceiver ItemButton { get; } = new();
    public ObservableString Progress { get; } = new();
    public ObservableBool HasEnough { get; } = new();

    /// <summary>
    /// The button that pays with certificates. Without enough of them, it opens a window that tells how the player can get some.
    /// </summary>
    public UiViewIconTextButtonModel FirstButton { get; } = new();

    /// <summary>The button that pays with banknotes. During a lesson this button gives the player the land for nothing.</summary>
    public UiViewTextIconTextButtonModel SecondButton { get; } = new();

    public void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        ItemButton.Setup(OfferCertificates);
        ShowCertificates();
        ShowBanknotes();
    }

    public void Unsubscribe() => inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void OnItemCountChanged(Entity item)
    {
        // The banknote button shows a price but no amount held, so changes to other items need no
        // redraw.
        if (item == Certificate) ShowCertificates();
    }

    /// <summary>
    /// Compares the certificates held with the price and restyles the first button to match. With 3
    /// held and a price of 5, the text is "3 / 5" and the button is orange with an arrow. With 5
    /// held, it turns blue and loses the arrow.
    /// </summary>
    void ShowCertificates()
    {
        int held = inventory.GetItemCount(Certificate);
        HasEnough.Value = held >= _sale.Price.Certificates.Count;
        Progress.Value = $"{held} / {_sale.Price.Certificates.Count}";
        // The click does the same in both states: Buy tries to take the certificates and calls
        // ExplainCertificates if that fails. The label therefore never decides whether the land is
        // sold.
        FirstButton.Setup(texts.Localize(HasEnough.Value ? "btn_unlock" : "btn_get_items"), () =>
            _sale.Buy(_sale.Price.Certificates, CloseWindow, ExplainCertificates));
        FirstButton.Background.Value = HasEnough.Value ? ButtonColour.Blue : ButtonColour.Orange;
        FirstButton.RightIcon.Value = HasEnough.Value ? null : Assets.Picture(GameConst.FORWARD_ARROW_ICON);
    }

    void ShowBanknotes()
    {
        // During a lesson the method returns before SetPrice, and the click calls Give, which
        // takes nothing from the inventory.
        if (state.TutorialLeads)
        {
            SecondButton.Setup(texts.Localize("btn_free"), () => _sale.Give(CloseWindow));
            return;
        }

        var price = _sale.Price.Banknotes;
        // If taking the banknotes fails, the till receives the item, the full price and the
        // callback that closes this window.
        SecondButton.Setup(texts.Localize(GameConst.BTN_BUY), () =>
            _sale.Buy(price, CloseWindow, () => till.Check(price.GameItem, price.Count, CloseWindow)));
        SecondButton.SetPrice(price.GameItem, price.Count, texts);
    }

    void OfferCertificates()
    {
        // The explanation opens only when the offer trigger returns false.
        if (!offers.ItemShortageTrigger(Certificate)) ExplainCertificates();
    }

    void ExplainCertificates() => messages.SendMessage(new ItemInfoMessage(Certificate, CloseWindow));
}

/// <summary>Shows the price of a block of land, and the buttons that buy the land.</summary>
public sealed class ExpansionWindow : WindowView
{
    public readonly Label CertificateName = Labels.Heading(align: TextAlign.Centre);
    public readonly Image ItemIcon = new() { Size = new(112) };
    public readonly Label Progress = Labels.Value(align: TextAlign.Centre);
    public readonly Button Item;
    public readonly TextButton FirstButton = Buttons.Blue();
    public readonly TextButton SecondButton = Buttons.Green();
    public readonly UIAnimationShine SecondButtonAnimation;

    readonly Box _count;

    public ExpansionWindow() : base(Frames.Popup("text_city_expansion_caption"))
    {
        // Kept in a field because SetEnough changes its surface whenever the player crosses the
        // price.
        _count = new Box(Progress) { Padding = new(24, 8) };
        Item = new Button(new Column(CertificateName, ItemIcon, _count) { Spacing = 12 }) { Surface = Backgrounds.Well(), Padding = new(32, 20) };
        FirstButton.Grow = 1;
        SecondButton.Grow = 1;
        SecondButtonAnimation = new(SecondButton);
        Body.Add(
            Labels.Body("text_city_expansion_desc", TextAlign.Centre),
            Item,
            Labels.Second("text_city_expansion_desc_ext", TextAlign.Centre),
            new Row(FirstButton, Labels.Second("text_or"), SecondButton) { Spacing = 20, Align = Corner.Middle });
    }

    public void SetEnough(bool hasEnough)
    {
        _count.Surface = hasEnough ? Backgrounds.Green(20) : Backgrounds.ShortWell(20);
        Progress.Tint = hasEnough ? Colour.White : GameConst.MainColorRed;
    }
}

public sealed class ExpansionWindowViewModel : ZCViewBinder<ExpansionWindowModel, ExpansionWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Name and picture are set once without a binder, since the certificate is fixed by the
        // sale. The values that can change go through the binders below.
        View.CertificateName.Text = Model.CertificateName;
        View.ItemIcon.Picture = Model.Certificate.GetPicture();
        return
        [
            new ButtonBinder(View.Item, Model.ItemButton),
            new StringBinder(Model.Progress, View.Progress),
            new ValueBinder<bool>(Model.HasEnough, View.SetEnough),
            new UiViewButtonBinder().Setup(Model.FirstButton, View.FirstButton),
            new UiViewButtonBinder().Setup(Model.SecondButton, View.SecondButton),
        ];
    }
}

public static class ExpansionWindowRegister
{
    public static void AddExpansionSeller(this ServicesSystem services) =>
        services.AddWindow<BuyExpansionMessage, ExpansionWindow, ExpansionWindowModel, ExpansionWindowViewModel>();
}
