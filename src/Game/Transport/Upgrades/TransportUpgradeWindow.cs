/*
 * Builds the upgrade window of one vehicle and sells from it. The model turns a fixed table of
 * steps, chosen by the type of vehicle, into card models, and the view models at the end bind
 * these to the views. A click on a card goes through Buy to the controller. Nothing is redrawn
 * there: the vehicle's OnCharacteristicsUpdated event leads to UpdateCards, which makes the texts
 * and cards anew.
 */
using static Ostrevia.Game.TransportUpgradeTypes;

namespace Ostrevia.Game;

/// <summary>
/// CloseParentWindow may be null, and then only the upgrade window closes when the player leaves to
/// find an item.
/// </summary>
public sealed record OpenTransportUpgradeWindowMessage(Transport Transport, Action? CloseParentWindow = null);

/// <summary>
/// Shows and sells the four upgrades of a vehicle: two for speed, and two for the fuel of an aircraft or the cargo of a truck.
/// </summary>
public sealed class TransportUpgradeWindowModel(
    OpenTransportUpgradeWindowMessage request,
    ITransportUpgradeController controller,
    ILocalizationService texts,
    Till till) : WindowModel, ISubscribing
{
    /// <summary>
    /// It must stand above the two tables below. Static fields are filled in the order of the text,
    /// and spreading this one while it is still null would throw.
    /// </summary>
    static readonly Step[] SpeedSteps =
    [
        new(SpeedUpgradeLvl1, "text_upg_spd_1", "IconsClean/Ico_Rapidity"),
        new(SpeedUpgradeLvl2, "text_upg_spd_2", "IconsClean/Ico_Rapidity"),
    ];

    /// <summary>
    /// Used for every vehicle that is not a truck. The order here is the order of the cards.
    /// </summary>
    static readonly Step[] AircraftSteps =
    [
        .. SpeedSteps,
        new(FuelRequirementsUpgradeLvl1, "text_upg_fuel_1", "IconsClean/Ico_Fuel_Oil"),
        new(FuelRequirementsUpgradeLvl2, "text_upg_fuel_2", "IconsClean/Ico_Fuel_Oil"),
    ];

    static readonly Step[] TruckSteps =
    [
        .. SpeedSteps,
        new(CargoSizeUpgradeLvl1, "text_upg_cargo_1", "IconsClean/Ico_Tonnage"),
        new(CargoSizeUpgradeLvl2, "text_upg_cargo_2", "IconsClean/Ico_Tonnage"),
    ];

    public Transport Transport => request.Transport;
    /// <summary>
    /// Filled at construction, so the name for the window's title is there even before Subscribe
    /// runs.
    /// </summary>
    public ObservableValue<TransportValues> Vehicle { get; } = new(TransportValues.Of(request.Transport, texts));
    public ObservableValue<string> About { get; } = new("");
    public ObservableCollection<TransportUpgradeCardModel> Cards { get; } = new();

    TransportUpgrades Upgrades => Transport.TransportUpgrades;

    /// <summary>
    /// The event reports only later changes, so the first set of cards is made here.
    /// </summary>
    public void Subscribe()
    {
        Upgrades.OnCharacteristicsUpdated += UpdateCards;
        UpdateCards();
    }

    public void Unsubscribe() => Upgrades.OnCharacteristicsUpdated -= UpdateCards;

    /// <summary>
    /// Card models cannot be changed after they are made, apart from their button, so a purchase
    /// replaces the whole set.
    /// </summary>
    void UpdateCards()
    {
        Vehicle.Value = TransportValues.Of(Transport, texts);
        About.Value = texts.Localize(Upgrades.IsAtLimit ? "text_transport_upgrade_complete" : "text_transport_upgrade_desc");
        Cards.Clear();
        foreach (var step in Transport.TransportType is TransportType.Truck ? TruckSteps : AircraftSteps) Cards.Add(MakeCard(step));
    }

    /// <summary>
    /// A card is for sale only if its step is the very next one for its characteristic. While
    /// GetNextUpgrade gives SpeedUpgradeLvl1 for speed, the card for SpeedUpgradeLvl2 is not for
    /// sale. At the limit, no card is for sale and OpensLater is false.
    /// </summary>
    TransportUpgradeCardModel MakeCard(Step step)
    {
        // Each kind in the step tables must belong to a characteristic. One without it would throw
        // here.
        var characteristic = TransportUpgrades.CharacteristicType(step.Kind)!.Value;
        // Null when the vehicle does not offer this step. The card then has no gain to show and
        // gets no price.
        var terms = Upgrades.PossibleUpgrades.FirstOrDefault(terms => terms.TransportUpgradeType == step.Kind);
        var card = new TransportUpgradeCardModel
        {
            Kind = step.Kind,
            Icon = step.Icon,
            Name = texts.Localize(step.NameKey),
            ParamName = texts.Localize(characteristic.NameKey()),
            ParamValue = terms is null ? "" : characteristic.FormatGain(terms.Value),
            IsBought = Upgrades.Upgrades.Any(taken => taken.TransportUpgradeType == step.Kind),
            IsForSale = !Upgrades.IsAtLimit && Upgrades.GetNextUpgrade(characteristic)?.TransportUpgradeType == step.Kind,
            OpensLater = !Upgrades.IsAtLimit,
        };
        // The button is set up only for a card that can be bought. The view hides it on the
        // others.
        if (terms is null || !card.IsForSale) return card;

        card.ApplyButton.Setup(texts.Localize(GameConst.BTN_LC_UPGRADE), () => Buy(characteristic));
        card.ApplyButton.SetPrice(terms.PriceItem, terms.Count, texts);
        return card;
    }

    /// <summary>
    /// The callback runs only when items are missing. The till then gets the price, the way out of
    /// the window, and this same method as whenBought, so the purchase can be tried again from the
    /// start.
    /// </summary>
    void Buy(TransportCharacteristic characteristic) =>
        controller.TryUpgradeCharacteristic(Transport, characteristic, price => till.Check(price, LeaveToFindItem, whenBought: () => Buy(characteristic)));

    /// <summary>
    /// Closes this window first and then the one from which the player came, if the request names
    /// it.
    /// </summary>
    void LeaveToFindItem()
    {
        CloseWindow();
        request.CloseParentWindow?.Invoke();
    }

    /// <summary>
    /// One row of the tables: the upgrade, the text key of its name and the path of its icon.
    /// </summary>
    sealed record Step(TransportUpgradeTypes Kind, string NameKey, string Icon);
}

/// <summary>One upgrade. The cards are created anew after each purchase.</summary>
public sealed class TransportUpgradeCardModel
{
    public required TransportUpgradeTypes Kind { get; init; }
    public required string Icon { get; init; }
    public required string Name { get; init; }
    public required string ParamName { get; init; }
    public required string ParamValue { get; init; }
    public required bool IsBought { get; init; }
    public required bool IsForSale { get; init; }

    /// <summary>Whether the vehicle may still get an upgrade that is not for sale yet.</summary>
    public required bool OpensLater { get; init; }

    public UiViewTextIconTextButtonModel ApplyButton { get; } = new();
}

/// <summary>
/// Shows an upgrade on a ticket. The field behind the icon is blue while the upgrade is for sale, green when it was bought, and grey otherwise.
/// An upgrade that is not for sale has a tick or a lock in the place of the button. The lock is gone when the vehicle has all its upgrades.
/// </summary>
public sealed class TransportUpgradeCardView : Ticket
{
    public readonly TextButton ApplyButton = Buttons.Blue(height: 64);

    readonly Image _icon = new() { Inset = 22 };
    readonly Label _name = Labels.CardName();
    readonly Fact _effect = new();
    readonly Image _mark = new() { Size = new(52) };

    public TransportUpgradeCardView() : base(new(352, 400), pictureHeight: 160, stubHeight: 106)
    {
        // The icon stands large on the ticket's picture, so the line with the effect goes without
        // one.
        _effect.Icon.Active = false;
        _effect.Padding = new(16, 0);
        ApplyButton.Padding = new(14, 0, 14, 6);
        Picture.Add(_icon);
        Face.Add(_name, _effect);
        // The button and the mark share the stub, and Show decides which of them is active.
        Stub.Add(ApplyButton, new Box(_mark));
    }

    public TransportUpgradeTypes Kind { get; private set; }

    /// <summary>
    /// Sets every part that depends on the card, in both directions, so a view that is shown again
    /// with another card keeps nothing of the last one.
    /// </summary>
    public void Show(TransportUpgradeCardModel card)
    {
        // Closed means neither bought nor for sale. A bought card keeps the normal look and the
        // bright background.
        bool isClosed = card is { IsForSale: false, IsBought: false };
        Kind = card.Kind;
        Look = isClosed ? TicketState.Locked : TicketState.Normal;
        // Rarity only picks the colour of the background here. It says nothing about the upgrade
        // itself.
        Picture.Picture = Cards.Back(isClosed ? Rarity.Usual : card.IsBought ? Rarity.Unusual : Rarity.Rare, rays: !isClosed);
        _icon.Picture = Assets.Picture(card.Icon);
        _icon.Opacity = isClosed ? 0.55f : 1;
        _name.Text = card.Name;
        _effect.Caption.Text = card.ParamName;
        _effect.Value.Text = card.ParamValue;
        _effect.Value.Tint = isClosed ? Palette.SecondInk : Palette.Good;
        ApplyButton.Active = card.IsForSale;
        _mark.Active = card.IsBought || (isClosed && card.OpensLater);
        // A card for sale gets the tick as well, but its mark is not active, so the tick does not
        // show.
        _mark.Picture = Assets.Picture(isClosed ? "symbol_locked" : "symbol_check");
        _mark.Tint = isClosed ? Palette.SecondInk : Palette.Good;
    }
}

public sealed class TransportUpgradeCardViewModel : ZCViewBinder<TransportUpgradeCardModel, TransportUpgradeCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // Shown once and not bound, because the card's values are fixed. Only the button has
        // values that can change.
        View.Show(Model);
        return [new UiViewButtonBinder().Setup(Model.ApplyButton, View.ApplyButton)];
    }
}

public sealed class TransportUpgradeWindow : WindowView
{
    public readonly VehiclePortrait Portrait = new() { Size = new(352, 200) };
    /// <summary>
    /// Makes card views on demand and places them in the row that the constructor passes in.
    /// </summary>
    public readonly PoolViewProvider<TransportUpgradeCardView> Cards;
    public readonly Label About = Labels.Heading();
    public readonly TextButton Leave = Buttons.White("btn_close");

    public TransportUpgradeWindow() : base(Frames.Popup(width: 1560))
    {
        var cards = new Row { Spacing = 24 };
        Cards = new(cards, () => new TransportUpgradeCardView());
        About.Grow = 1;
        Body.Add(new Row(Portrait, About) { Spacing = 32 }, cards, new Row(Leave) { Align = Corner.Middle });
    }
}

public sealed class TransportUpgradeWindowViewModel : ZCViewBinder<TransportUpgradeWindowModel, TransportUpgradeWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The title is set once. The portrait and the text beside it follow the model through
        // binders.
        View.Title.Text = Model.Vehicle.Value.Name;
        return
        [
            new ValueBinder<TransportValues>(Model.Vehicle, View.Portrait.Show),
            new ValueBinder<string>(Model.About, text => View.About.Text = text),
            new ViewBinder<TransportUpgradeCardModel, TransportUpgradeCardView, TransportUpgradeCardViewModel>(Model.Cards, View.Cards),
            new ButtonBinder(View.Leave, Model.CloseReceiver),
        ];
    }
}
