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

    /// <summary>
    /// The button that pays banknotes for the missing certificates. During a lesson this button gives the player the land for nothing.
    /// </summary>
    public UiViewTextIconTextButtonModel SecondButton { get; } = new();

    /// <summary>Whether the second button is shown. Outside lessons, it is hidden when the player has enough certificates.</summary>
    public ObservableBool HasSecondButton { get; } = new();

    List<IInventoryItem> Certificates => [new InventoryItem(Certificate, _sale.Price.Certificates.Count)];

    public void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += OnItemCountChanged;
        ItemButton.Setup(OfferCertificates);
        ShowPrice();
    }

    public void Unsubscribe() => inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void OnItemCountChanged(Entity item)
    {
        if (item == Certificate) ShowPrice();
    }

    void ShowPrice()
    {
        ShowCertificates();
        ShowBanknotes();
    }

    void ShowCertificates()
    {
        int held = inventory.GetItemCount(Certificate);
        HasEnough.Value = held >= _sale.Price.Certificates.Count;
        Progress.Value = $"{held} / {_sale.Price.Certificates.Count}";
        FirstButton.Setup(texts.Localize(HasEnough.Value ? "btn_unlock" : "btn_get_items"), () => _sale.Buy(Certificates, CloseWindow, ExplainCertificates));
        FirstButton.Background.Value = HasEnough.Value ? ButtonColour.Blue : ButtonColour.Orange;
    }

    void ShowBanknotes()
    {
        HasSecondButton.Value = state.TutorialLeads || !HasEnough.Value;
        if (state.TutorialLeads)
        {
            SecondButton.Setup(texts.Localize("btn_free"), () => _sale.Give(CloseWindow));
            return;
        }

        var price = _sale.Price.WithBanknotes(inventory.GetItemCount(Certificate));
        SecondButton.Setup(texts.Localize(GameConst.BTN_BUY), () =>
            _sale.Buy(price, CloseWindow, () => till.Check(price[0].Entity, price[0].Count, CloseWindow)));
        SecondButton.SetPrice(price[0].Entity, price[0].Count, texts);
    }

    void OfferCertificates()
    {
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

    readonly Label _or = Labels.Second("text_or");
    readonly Box _count;

    public ExpansionWindow() : base(Frames.Popup("text_city_expansion_caption"))
    {
        _count = new Box(Progress) { Padding = new(24, 8) };
        Item = new Button(new Column(CertificateName, ItemIcon, _count) { Spacing = 12 }) { Surface = Backgrounds.Well(), Padding = new(32, 20) };
        FirstButton.Grow = 1;
        SecondButton.Grow = 1;
        SecondButtonAnimation = new(SecondButton);
        Body.Add(
            Labels.Body("text_city_expansion_desc", TextAlign.Centre),
            Item,
            Labels.Second("text_city_expansion_desc_ext", TextAlign.Centre),
            new Row(FirstButton, _or, SecondButton) { Spacing = 20, Align = Corner.Middle });
    }

    public void ShowSecondButton(bool isShown)
    {
        _or.Active = isShown;
        SecondButton.Active = isShown;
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
        View.CertificateName.Text = Model.CertificateName;
        View.ItemIcon.Picture = Model.Certificate.GetPicture();
        return
        [
            new ButtonBinder(View.Item, Model.ItemButton),
            new StringBinder(Model.Progress, View.Progress),
            new ValueBinder<bool>(Model.HasEnough, View.SetEnough),
            new UiViewButtonBinder().Setup(Model.FirstButton, View.FirstButton),
            new UiViewButtonBinder().Setup(Model.SecondButton, View.SecondButton),
            new ValueBinder<bool>(Model.HasSecondButton, View.ShowSecondButton),
        ];
    }
}

public static class ExpansionWindowRegister
{
    public static void AddExpansionSeller(this ServicesSystem services)
    {
        services.AddWindow<BuyExpansionMessage, ExpansionWindow, ExpansionWindowModel, ExpansionWindowViewModel>();
        services.AddWindow<NewLandMessage, NewLandWindow, NewLandWindowModel, NewLandViewModel>();
    }
}
