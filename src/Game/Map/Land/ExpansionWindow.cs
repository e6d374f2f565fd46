/*
 * Takes the player from a request for land to a finished purchase. BuyExpansionMessage leads to
 * ExpansionSeller.Show, which looks up the current price, builds an ExpansionWindowModel with
 * callbacks for the buttons, and hands it to the window queue. ExpansionWindowViewModel ties that
 * model to the controls of NewExpansionWindow. A press runs back through the model into the
 * seller, which takes payment where it is due, adds the land and closes the window. Taps on the
 * map enter through TryToExpandCitySystem, which passes them to IExpansionsSystem while it is
 * enabled.
 */
using RequireItem = Ostrevia.Game.GroupedRequirementItemsMetaBeh.RequireItem;

namespace Ostrevia.Game;

/// <summary>The player wants the land around a tile.</summary>
public sealed record BuyExpansionMessage(Tile Tile);

/// <summary>Sells land: for certificates, for banknotes, or for nothing while a tutorial runs.</summary>
public sealed class ExpansionSeller(
    ExpansionsSystem expansions,
    IDb db,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IWindowQueueController windows,
    ILocalizationService texts,
    IMessageService messages,
    IMoveCameraToFocus cameraToFocus,
    IMarkerSystem markers,
    GameState state)
{
    const float CameraSeconds = 0.35f;

    public void Show(Tile tile)
    {
        var price = PriceStep()?.Get<GroupedRequirementItemsMetaBeh>()?.Items;
        // The tag alone tells the two prices apart: the last item with it is the banknote price,
        // the last without it the certificate price. A step needs one of each, even in a tutorial,
        // or no window opens.
        var banknotes = price?.FindLast(item => item.GameItem.HasTag(GameConst.MONEY_HARD_TAG_ID));
        var certificates = price?.FindLast(item => !item.GameItem.HasTag(GameConst.MONEY_HARD_TAG_ID));
        if (banknotes is null || certificates is null)
        {
            Log.Error("[ExpansionSystem::ShowExpandWindow] can't show window");
            return;
        }

        // The callbacks below capture this variable, not its value, so it must exist before the
        // model does. They run on a press, when the real model has replaced the null.
        ExpansionWindowModel model = null!;
        model = new ExpansionWindowModel(texts, inventory, inventoryEvents, messages, certificates, banknotes, state.TutorialIsActive)
        {
            ExpandByItems = () => Buy(certificates, () => messages.SendMessage(new ItemInfoMessage(certificates.GameItem, model.CloseWindow))),
            ExpandByMoney = () => Buy(banknotes, () => messages.SendMessage(new NotEnoughCurrencyMessage(banknotes.GameItem, model.CloseWindow))),
            ExpandForFree = () => Expand(isPaid: false),
        };
        windows.ShowWindowOverTop(new WindowViewData<NewExpansionWindow, ExpansionWindowModel, ExpansionWindowViewModel>(model));

        // Nothing is taken for land that is the player's by now: a button may be pressed twice.
        void Buy(RequireItem price, Action refuse)
        {
            if (!expansions.CanPurchaseExpansion(tile)) return;
            // Land is added only after the payment has succeeded. A refusal leaves this window
            // open and gives the message CloseWindow to call.
            if (inventory.TryTakeItem(price.GameItem, price.Count, new BuyExpansionContext(price.GameItem.Id))) Expand(isPaid: true);
            else refuse();
        }

        void Expand(bool isPaid)
        {
            // A null result means that no land was added, so the window stays open and nothing is
            // marked. The free button comes straight here, without the check in Buy.
            if (expansions.PurchaseExpansion(tile, isPaid) is not { } expansion) return;
            model.CloseWindow();
            if (!state.TutorialIsActive) cameraToFocus.MoveTo(expansion.Centre, CameraSeconds);
            markers.MarkWithCustomVfx(expansion.Centre, "Prefabs/FX/map_object_highlight_4x4");
        }
    }

    /// <summary>Each block that was paid for makes the next one dearer, up to a last step.</summary>
    Entity? PriceStep()
    {
        var steps = db.GetEntitiesByTagId(GameConst.EXPANSION_TAG_ID).OrderBy(step => step.Sortnum).ToList();
        // The count of purchases is the index into the sorted steps, held at the last one. With
        // three steps, 0 purchases give index 0, 2 give index 2, and 7 still give index 2. Without
        // any steps the result is null, and Show logs an error.
        return steps.Count == 0 ? null : steps[Math.Min(expansions.PurchasedExpansions, steps.Count - 1)];
    }
}

/// <summary>
/// Holds what the window shows and passes presses on to the seller. It decides nothing about
/// payment itself.
/// </summary>
public sealed class ExpansionWindowModel : WindowModel, ISubscribing
{
    readonly ILocalizationService _texts;
    readonly IInventoryService _inventory;
    readonly IInventoryEventsDispatcher _inventoryEvents;
    readonly RequireItem _certificates;

    public ExpansionWindowModel(
        ILocalizationService texts,
        IInventoryService inventory,
        IInventoryEventsDispatcher inventoryEvents,
        IMessageService messages,
        RequireItem certificates,
        RequireItem banknotes,
        bool isTutorial)
    {
        _texts = texts;
        _inventory = inventory;
        _inventoryEvents = inventoryEvents;
        _certificates = certificates;
        HeadText2 = certificates.GameItem.LocalizeName(texts);
        ItemIcon = certificates.GameItem.GetPicture();
        ItemButton.Setup(() => messages.SendMessage(new ItemInfoMessage(certificates.GameItem, CloseWindow)));
        // The property is read at the press. ExpansionSeller sets it in the object initialiser,
        // which runs after this constructor, so passing its value here would pass null.
        FirstButton.Setup(() => ExpandByItems?.Invoke());
        SecondButton.Background.Value = ButtonColour.Green;
        if (isTutorial)
        {
            // Only this button becomes free in a tutorial. The first one still goes through Buy
            // and takes certificates.
            SecondButton.Setup(texts.Localize("btn_free"), () => ExpandForFree?.Invoke());
        }
        else
        {
            SecondButton.Setup(texts.Localize("btn_buy"), () => ExpandByMoney?.Invoke());
            SecondButton.SetPrice(banknotes.GameItem, banknotes.Count, texts);
        }

        // The inventory event reports only later changes, so the first values must be set here.
        ShowCertificates();
    }

    public Action? ExpandByItems { get; init; }
    public Action? ExpandByMoney { get; init; }
    public Action? ExpandForFree { get; init; }

    public string HeadText2 { get; }
    public Picture? ItemIcon { get; }
    public UIViewButtonReceiver ItemButton { get; } = new();
    public ObservableString Progress { get; } = new();
    public ObservableBool HasEnough { get; } = new();

    /// <summary>Pays with certificates, or leads to where there are some.</summary>
    public UiViewIconTextButtonModel FirstButton { get; } = new();

    public UiViewTextIconTextButtonModel SecondButton { get; } = new();

    public void Subscribe() => _inventoryEvents.OnItemCountChanged += OnItemCountChanged;

    /// <summary>
    /// Until this runs, the inventory event keeps a reference to the model and goes on updating it.
    /// </summary>
    public void Unsubscribe() => _inventoryEvents.OnItemCountChanged -= OnItemCountChanged;

    void OnItemCountChanged(Entity item)
    {
        if (item == _certificates.GameItem) ShowCertificates();
    }

    void ShowCertificates()
    {
        int held = _inventory.GetItemCount(_certificates.GameItem);
        // Holding exactly the price is enough: 3 of 3 shows the blue unlock button, 2 of 3 the
        // orange one. This must be set before the label and colour below, which read it. It steers
        // only the display, since Buy tries the payment afresh at the press.
        HasEnough.Value = held >= _certificates.Count;
        Progress.Value = $"{held} / {_certificates.Count}";
        FirstButton.Setup(_texts.Localize(HasEnough.Value ? "btn_unlock" : "btn_get_items"));
        FirstButton.Background.Value = HasEnough.Value ? ButtonColour.Blue : ButtonColour.Orange;
    }
}

/// <summary>Asks before land is bought.</summary>
public sealed class NewExpansionWindow : WindowView
{
    public readonly Label HeadText2 = Labels.Heading(align: TextAlign.Centre);
    public readonly Image ItemIcon = new() { Size = new(112) };
    public readonly Label Progress = Labels.Value(align: TextAlign.Centre);
    public readonly Button Item;
    public readonly TextButton FirstButton = Buttons.Blue();
    public readonly TextButton SecondButton = Buttons.Green();
    readonly Box _count;

    public NewExpansionWindow() : base(Frames.Popup("text_city_expansion_caption", 800))
    {
        // Kept in a field because SetEnough changes its surface later, together with the tint of
        // the number inside.
        _count = new Box(Progress) { Padding = new(24, 8) };
        Item = new Button(new Column(HeadText2, ItemIcon, _count) { Spacing = 12 }) { Surface = Backgrounds.Well(), Padding = new(32, 20) };
        Body.Add(Labels.Body("text_city_expansion_desc", TextAlign.Centre));
        Body.Add(Item);
        Body.Add(Labels.Second("text_city_expansion_desc_ext", TextAlign.Centre));
        FirstButton.Grow = 1;
        SecondButton.Grow = 1;
        Body.Add(new Row(FirstButton, Labels.Second("text_or"), SecondButton) { Spacing = 20, Align = Corner.Middle });
    }

    public void SetEnough(bool hasEnough)
    {
        _count.Surface = hasEnough ? Backgrounds.Green(20) : Backgrounds.ShortWell(20);
        Progress.Tint = hasEnough ? Colour.White : GameConst.MainColorRed;
    }
}

public sealed class ExpansionWindowViewModel : ZCViewBinder<ExpansionWindowModel, NewExpansionWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Title and icon are fixed when the model is built, so one copy is enough. Progress,
        // HasEnough and the buttons go through binders because they can change while the window is
        // open.
        View.HeadText2.Text = Model.HeadText2;
        View.ItemIcon.Picture = Model.ItemIcon;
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

/// <summary>Offers land to a player who taps on it, except in the construction mode.</summary>
public interface ITryToExpandCitySystem
{
    void Enable();
    void Disable();
}

public sealed class TryToExpandCitySystem : ITryToExpandCitySystem
{
    /// <summary>
    /// A plain switch, not a counter: one Enable undoes any number of Disable calls. The click
    /// handler stays subscribed throughout and checks it at each click.
    /// </summary>
    bool _enabled = true;

    public TryToExpandCitySystem(IMapControlSystem mapControl, IExpansionsSystem expansions) => mapControl.OnExpansionClick += info =>
    {
        // A click that already carries an Expansion is ignored, so the offer appears only for land
        // without one.
        if (_enabled && info.Expansion is null) expansions.TryShowExpandWindow(info.Tile);
    };

    public void Enable() => _enabled = true;

    public void Disable() => _enabled = false;
}

public static class ExpansionWindowRegister
{
    public static void AddExpansionSeller(this ServicesSystem services)
    {
        // The seller is not registered as a service; the listener below holds it. The message
        // service is fetched at once, so it must be available before this call.
        var seller = services.New<ExpansionSeller>();
        services.Get<IMessageService>().AddListener<BuyExpansionMessage>(message => seller.Show(message.Tile));
    }

    public static void AddTryToExpandCitySystem(this ServicesSystem services) =>
        services.Add<ITryToExpandCitySystem, TryToExpandCitySystem>();
}
