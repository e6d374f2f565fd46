using static Ostrevia.Game.TransportUpgradeTypes;

namespace Ostrevia.Game;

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
    const int SpareEngineId = 5025;

    static readonly Step[] AircraftSteps =
    [
        .. SpeedSteps(EntityExtension.SmallIcon(SpareEngineId)),
        new(FuelRequirementsUpgradeLvl1, "text_upg_fuel_1", "IconsClean/Ico_Fuel_Oil"),
        new(FuelRequirementsUpgradeLvl2, "text_upg_fuel_2", "IconsClean/Ico_Fuel_Oil"),
    ];

    static readonly Step[] TruckSteps =
    [
        .. SpeedSteps("Images/truck_engine"),
        new(CargoSizeUpgradeLvl1, "text_upg_cargo_1", "IconsClean/Ico_Tonnage"),
        new(CargoSizeUpgradeLvl2, "text_upg_cargo_2", "IconsClean/Ico_Tonnage"),
    ];

    public Transport Transport => request.Transport;
    public ObservableValue<TransportValues> Vehicle { get; } = new(TransportValues.Of(request.Transport, texts));

    /// <summary>How many more upgrades the vehicle may get, as text.</summary>
    public ObservableString StepsLeft { get; } = new();

    public ObservableCollection<TransportUpgradeCardModel> Cards { get; } = new();

    TransportUpgrades Upgrades => Transport.TransportUpgrades;

    public void Subscribe()
    {
        Upgrades.OnCharacteristicsUpdated += UpdateCards;
        UpdateCards();
    }

    public void Unsubscribe() => Upgrades.OnCharacteristicsUpdated -= UpdateCards;

    static Step[] SpeedSteps(string engine) => [new(SpeedUpgradeLvl1, "text_upg_spd_1", engine), new(SpeedUpgradeLvl2, "text_upg_spd_2", engine)];

    void UpdateCards()
    {
        Vehicle.Value = TransportValues.Of(Transport, texts);
        StepsLeft.Value = Upgrades.IsAtLimit
            ? texts.Localize("text_upg_none_left")
            : texts.LocalizeFormat("text_upg_left", Upgrades.MaxUpgradeCount - Upgrades.Upgrades.Count);
        Cards.Clear();
        foreach (var step in Transport.TransportType is TransportType.Truck ? TruckSteps : AircraftSteps) Cards.Add(MakeCard(step));
    }

    TransportUpgradeCardModel MakeCard(Step step)
    {
        var characteristic = TransportUpgrades.CharacteristicType(step.Kind)!.Value;
        var terms = Upgrades.PossibleUpgrades.FirstOrDefault(terms => terms.TransportUpgradeType == step.Kind);
        bool isBought = Upgrades.Upgrades.Any(taken => taken.TransportUpgradeType == step.Kind);
        string? statusKey =
            isBought ? "text_upg_built_in"
            : terms is null ? "text_upg_not_for_model"
            : Upgrades.IsAtLimit ? "text_upg_no_star"
            : Upgrades.GetNextUpgrade(characteristic)?.TransportUpgradeType != step.Kind ? "text_upg_after_first"
            : null;
        var card = new TransportUpgradeCardModel
        {
            Kind = step.Kind,
            Icon = step.Icon,
            Name = texts.Localize(step.NameKey),
            ParamName = texts.Localize(characteristic.NameKey()),
            ParamValue = terms is null ? "" : characteristic.FormatGain(terms.Value),
            IsBought = isBought,
            Status = statusKey is null ? null : texts.Localize(statusKey),
        };
        if (terms is null || statusKey is not null) return card;

        card.ApplyButton.Setup(texts.Localize(GameConst.BTN_LC_UPGRADE), () => Buy(characteristic));
        card.ApplyButton.SetPrice(terms.PriceItem, terms.Count, texts);
        return card;
    }

    void Buy(TransportCharacteristic characteristic) =>
        controller.TryUpgradeCharacteristic(Transport, characteristic, price => till.Check(price, LeaveToFindItem, whenBought: () => Buy(characteristic)));

    void LeaveToFindItem()
    {
        CloseWindow();
        request.CloseParentWindow?.Invoke();
    }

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

    /// <summary>Why the upgrade is not for sale. Null when it is for sale.</summary>
    public required string? Status { get; init; }

    public UiViewTextIconTextButtonModel ApplyButton { get; } = new();
}

/// <summary>
/// Shows an upgrade on a ticket. The field behind the icon is blue while the upgrade is for sale, green when it was bought, and grey otherwise.
/// </summary>
public sealed class TransportUpgradeCardView : Ticket
{
    const float ButtonHeight = 64;

    public readonly TextButton ApplyButton = Buttons.Blue(height: ButtonHeight);

    readonly Image _icon = new() { Inset = 22 };
    readonly Label _name = Labels.CardName();
    readonly Fact _effect = new();
    readonly Label _status = Labels.Second(align: TextAlign.Centre);

    public TransportUpgradeCardView() : base(new(352, 400), pictureHeight: 160, stubHeight: 106)
    {
        _effect.Icon.Active = false;
        _effect.Padding = new(16, 0);
        _status.Height = ButtonHeight;
        ApplyButton.Padding = new(14, 0, 14, 6);
        Picture.Add(_icon);
        Face.Add(_name, _effect);
        Stub.Add(ApplyButton, _status);
    }

    public TransportUpgradeTypes Kind { get; private set; }

    public void Show(TransportUpgradeCardModel card)
    {
        bool isClosed = card is { Status: not null, IsBought: false };
        Kind = card.Kind;
        Look = isClosed ? TicketState.Locked : TicketState.Normal;
        Picture.Picture = Cards.Back(isClosed ? Rarity.Usual : card.IsBought ? Rarity.Unusual : Rarity.Rare, rays: !isClosed);
        _icon.Picture = Assets.Picture(card.Icon);
        _icon.Opacity = isClosed ? 0.55f : 1;
        _name.Text = card.Name;
        _effect.Caption.Text = card.ParamName;
        _effect.Value.Text = card.ParamValue;
        _effect.Value.Tint = isClosed ? Palette.SecondInk : Palette.Good;
        _status.ShowOrHide(card.Status);
        _status.Tint = card.IsBought ? Palette.Good : null;
        ApplyButton.Active = card.Status is null;
    }
}

public sealed class TransportUpgradeCardViewModel : ZCViewBinder<TransportUpgradeCardModel, TransportUpgradeCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new UiViewButtonBinder().Setup(Model.ApplyButton, View.ApplyButton)];
    }
}

public sealed class TransportUpgradeWindow : WindowView
{
    public readonly VehiclePortrait Portrait = new() { Size = new(352, 200) };
    public readonly Label StepsLeft = Labels.Body();
    public readonly PoolViewProvider<TransportUpgradeCardView> Cards;

    public TransportUpgradeWindow() : base(Frames.Popup(width: 1560))
    {
        var cards = new Row { Spacing = 24 };
        Cards = new(cards, () => new TransportUpgradeCardView());
        var about = new Column(Labels.Heading("text_transport_upgrade_desc"), StepsLeft) { Spacing = 10, Stretch = true, Grow = 1 };
        Body.Add(new Row(Portrait, about) { Spacing = 32 }, cards);
    }
}

public sealed class TransportUpgradeWindowViewModel : ZCViewBinder<TransportUpgradeWindowModel, TransportUpgradeWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Title.Text = Model.Vehicle.Value.Name;
        return
        [
            new ValueBinder<TransportValues>(Model.Vehicle, View.Portrait.Show),
            new StringBinder(Model.StepsLeft, View.StepsLeft),
            new ViewBinder<TransportUpgradeCardModel, TransportUpgradeCardView, TransportUpgradeCardViewModel>(Model.Cards, View.Cards),
        ];
    }
}
