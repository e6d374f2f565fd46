/*
 * Runs the repair window, in which owned items or currency are turned into health for one vehicle.
 * The request names the vehicle and the shop page, RepairWindowModel builds a card model for each
 * item of that page, and the binders copy these models into the card views. A click on a card
 * checks that the vehicle needs repair, takes the item or the price, and adds health through the
 * repair controller. The vehicle's OnHealthChanged event then leads back to Refresh, which updates
 * the health bar, the amounts and, if necessary, the cards.
 */
using static Ostrevia.Game.StorePage;

namespace Ostrevia.Game;

/// <param name="Page">the page of the shop with the repair items for this type of vehicle</param>
public sealed record OpenRepairWindowMessage(Transport Transport, Entity Page);

/// <summary>Repairs a vehicle with repair items. The player uses his own items, or buys items, which are then used at once.</summary>
public sealed class RepairWindowModel(
    OpenRepairWindowMessage request,
    ITransportRepairAndDamageController repairs,
    IInventoryService inventory,
    Till till,
    ITextPopupService textPopups,
    ILocalizationService texts,
    IMessageService messages) : WindowModel, ISubscribing
{
    /// <summary>
    /// Goes along with both kinds of spending, an owned item in Apply and currency in Buy, so both
    /// carry the id of this shop page.
    /// </summary>
    readonly BuyInStoreContext _context = new(request.Page.Id);

    public Transport Transport => request.Transport;

    /// <summary>
    /// The heading above the repair items. The shop page for trucks has a name that speaks of materials, since the warehouse uses this page,
    /// too. So trucks get a heading of their own.
    /// </summary>
    public string StoreName => Transport.TransportType is TransportType.Truck ? texts.Localize("text_truck_repair") : request.Page.LocalizeName(texts);

    public ObservableValue<TransportValues> Vehicle { get; } = new(TransportValues.Of(request.Transport, texts));

    /// <summary>The repair items. Those that the player already owns come first.</summary>
    public ObservableCollection<RepairWindowCardModel> Cards { get; } = new();

    /// <summary>
    /// The cards are empty until this first Refresh, which also picks up the vehicle's current
    /// health.
    /// </summary>
    public void Subscribe()
    {
        Transport.OnHealthChanged += Refresh;
        Refresh();
    }

    /// <summary>
    /// The vehicle can outlive the window. Its event would otherwise keep this model alive and go
    /// on refreshing it.
    /// </summary>
    public void Unsubscribe() => Transport.OnHealthChanged -= Refresh;

    /// <summary>
    /// A repair item stores the health it restores in DamageValue. The card shows this same number,
    /// and an item without the component restores 0.
    /// </summary>
    static int HealthOf(StorePageItem item) => item.GoodsGameItem.Get<RepairAndDamage>()?.DamageValue ?? 0;

    void Refresh()
    {
        Vehicle.Value = TransportValues.Of(Transport, texts);
        // False sorts before true, so owned items lead, and SortNumber decides within each group.
        // A page without a StorePage component gives an empty list.
        var items = (request.Page.Get<StorePage>()?.Items ?? []).OrderBy(item => !IsOwned(item.GoodsGameItem)).ThenBy(item => item.SortNumber).ToList();

        // The cards stay where they are while the player uses several items, so that the same button remains under the pointer.
        var shown = Cards.CollectionElements.Select(card => (card.Item, card.Amount.Value > 0));
        // Compares the ownership in the inventory with the ownership at the last refresh, which
        // the cards still hold in their amounts. Going from 2 items to 1 keeps the cards, but
        // going from 1 to 0 rebuilds them, because the button must change and the card may move
        // behind the owned ones.
        if (items.Select(item => (item.GoodsGameItem, IsOwned(item.GoodsGameItem))).SequenceEqual(shown))
        {
            foreach (var card in Cards.CollectionElements) card.Amount.Value = inventory.GetItemCount(card.Item);
            return;
        }

        Cards.Clear();
        foreach (var item in items) Cards.Add(MakeCard(item));
    }

    bool IsOwned(Entity item) => inventory.GetItemCount(item) > 0;

    RepairWindowCardModel MakeCard(StorePageItem item)
    {
        var goods = item.GoodsGameItem;
        var card = new RepairWindowCardModel(goods, goods.LocalizeName(texts), HealthOf(item));
        card.Amount.Value = inventory.GetItemCount(goods);
        if (IsOwned(goods))
        {
            card.Button.Setup(texts.Localize("btn_apply"), () => Apply(item));
            card.Button.Background.Value = ButtonColour.Orange;
        }
        else
        {
            // The Count of a store item is its price in the given currency, not a number of goods.
            // Buy charges the same pair that the button shows.
            card.Button.Setup(() => Buy(item));
            card.Button.SetPrice(item.CurrencyGameItem, item.Count, texts);
        }

        return card;
    }

    void Apply(StorePageItem item)
    {
        if (!CheckNeed()) return;
        // The item is taken before the health changes, so the refresh that follows already reads
        // the reduced amount. If nothing could be taken, the card is out of date, and no health
        // event will come to correct it.
        if (inventory.TryTakeItem(item.GoodsGameItem, 1, _context)) Repair(item);
        else Refresh();
    }

    void Buy(StorePageItem item)
    {
        if (!CheckNeed()) return;
        messages.ConfirmSpending(item.CurrencyGameItem, item.Count, () =>
        {
            // The bought item never enters the inventory. Its effect is applied directly once the
            // price is taken, so the owned amount stays the same.
            if (till.TryTake(item.CurrencyGameItem, item.Count, _context, CloseWindow)) Repair(item);
        });
    }

    /// <summary>
    /// Both Apply and Buy ask this before they take anything, so a vehicle with full health costs
    /// the player nothing. At 99 of 100 a repair is allowed, at 100 a popup appears instead.
    /// </summary>
    bool CheckNeed()
    {
        if (Transport.Health < Transport.MaxHealth) return true;
        messages.SendMessage(new OkPopupKeyMessage("text_vehicle_hp_full", "vehicle_hp_full"));
        return false;
    }

    void Repair(StorePageItem item)
    {
        textPopups.LaunchTextPopupNearCursor(new(item.GoodsGameItem.LocalizeName(texts)));
        // The controller caps the result at the maximum: 90 of 100 plus an item worth 30 gives
        // 100, and the surplus is lost.
        repairs.AddHealthPoints(Transport, HealthOf(item));
    }
}

/// <summary>A repair item. Its card is created anew when its button has to change between using and buying.</summary>
public sealed record RepairWindowCardModel(Entity Item, string Name, int RepairValue)
{
    /// <summary>How many of the item the player has.</summary>
    public ObservableInt Amount { get; } = new();

    public UiViewIconTextButtonModel Button { get; } = new();
}

public sealed class TransportRepairWindowCardView : Ticket
{
    public readonly TextButton Button = Buttons.Blue(height: 68);

    readonly Image _icon = new() { Inset = 22 };
    readonly Label _name = Labels.CardName();
    readonly Fact _repairValue = new("IconsClean/Ico_Durability", "text_strength");
    readonly Label _amount = new("", new(24, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    readonly Box _amountPill;

    public TransportRepairWindowCardView() : base(new(276, 400), pictureHeight: 160, stubHeight: 110)
    {
        _amountPill = new(_amount) { Surface = Marks.Count, At = Corner.BottomRight, Position = new(-8, 8), MinSize = new(46, 36), Padding = new(12, 0) };
        _repairValue.Value.Tint = Palette.Good;
        Picture.Add(_icon, _amountPill);
        Face.Add(_name, _repairValue);
        Stub.Add(Button);
    }

    /// <summary>
    /// Null until the first call of Show.
    /// </summary>
    public Entity? Item { get; private set; }

    /// <summary>
    /// Sets what stays fixed for a card model. The amount is left to ShowAmount, since it can
    /// change while the card remains.
    /// </summary>
    public void Show(RepairWindowCardModel card)
    {
        Item = card.Item;
        Picture.Picture = Cards.Back((Rarity)card.Item.GetRarity());
        _icon.Picture = card.Item.GetPicture();
        _name.Text = card.Name;
        _repairValue.Value.Text = $"+{card.RepairValue}";
    }

    public void ShowAmount(int amount)
    {
        _amount.Text = $"{amount}";
        // An item that the player does not own shows no count at all, rather than a 0.
        _amountPill.Active = amount > 0;
    }
}

public sealed class TransportRepairWindowCardViewModel : ZCViewBinder<RepairWindowCardModel, TransportRepairWindowCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // One call is enough for the item, name and repair value, which do not change within a
        // model. Only the amount and the button need binders.
        View.Show(Model);
        return [new ValueBinder<int>(Model.Amount, View.ShowAmount), new UiViewButtonBinder().Setup(Model.Button, View.Button)];
    }
}

public sealed class TransportRepairWindow : WindowView
{
    public readonly VehiclePortrait Portrait = new() { Size = new(276, 170) };
    public readonly ProgressBar Health = new(height: 44);
    public readonly Label StoreName = Labels.Heading();
    public readonly PoolViewProvider<TransportRepairWindowCardView> Cards;
    public readonly TextButton Leave = Buttons.White("btn_close");

    public TransportRepairWindow() : base(Frames.Popup(width: 960))
    {
        var cards = new Row { Spacing = 26 };
        // The provider needs the row that holds its cards, so it is created here and not in a
        // field initialiser.
        Cards = new(cards, () => new TransportRepairWindowCardView());
        var strength = new Column(Labels.Heading("text_strength"), Health) { Spacing = 12, Stretch = true, Grow = 1 };
        Body.Add(new Row(Portrait, strength) { Spacing = 26 }, StoreName, cards, new Row(Leave) { Align = Corner.Middle });
    }

    public void ShowVehicle(TransportValues vehicle)
    {
        Title.Text = vehicle.Name;
        Portrait.Show(vehicle);
        Health.Show(vehicle.Health, vehicle.MaxHealth);
    }
}

public sealed class TransportRepairWindowViewModel : ZCViewBinder<RepairWindowModel, TransportRepairWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The heading depends only on the vehicle type and the page, which are fixed while the
        // window is open, so it is set once without a binder.
        View.StoreName.Text = Model.StoreName;
        return
        [
            new ValueBinder<TransportValues>(Model.Vehicle, View.ShowVehicle),
            new ViewBinder<RepairWindowCardModel, TransportRepairWindowCardView, TransportRepairWindowCardViewModel>(Model.Cards, View.Cards),
            new ButtonBinder(View.Leave, Model.CloseReceiver),
        ];
    }
}
