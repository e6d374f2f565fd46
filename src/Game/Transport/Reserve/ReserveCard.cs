namespace Ostrevia.Game;

/// <summary>
/// The kinds of places in the reserve hangar and the reserve garage. A placeholder stands for a place that a later level of the building will
/// offer.
/// </summary>
public enum ReserveCardKind { Vehicle, Vacant, ForSale, Placeholder }

/// <summary>The card of one place in the reserve. All cards are created anew after each change.</summary>
public sealed class ReserveCardModel(ReserveCardKind kind)
{
    public ReserveCardKind Kind => kind;
    public Transport? Transport { get; init; }
    public TransportValues? Values { get; init; }
    public string Title { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>The price of a place that the player can buy only after another place.</summary>
    public ReserveSlotDb? LaterOffer { get; init; }

    /// <summary>The button of the card. Null when the player can do nothing with this place.</summary>
    public UiViewIconTextButtonModel? Button { get; init; }
}

public sealed class ReserveCardView : Ticket
{
    public const float CardHeight = 530;

    public readonly TextButton BuyButton = Buttons.Blue(height: 64);

    readonly VehiclePortrait _portrait = new() { Inset = 0 };
    readonly Image _icon = new() { Inset = 36 };
    readonly Label _title = Labels.CardName();
    readonly Label _description = Labels.Second(align: TextAlign.Centre);
    readonly ProgressBar _health = new(height: 32);
    readonly Fact _cargo = new("IconsClean/Ico_Cargo", TransportCharacteristic.Cargo.NameKey());
    readonly Fact _speed = new("IconsClean/Ico_Speed", TransportCharacteristic.Speed.NameKey());
    readonly Fact _fuel = new("IconsClean/Ico_Fuel", TransportCharacteristic.Fuel.NameKey());
    readonly TextButton _laterPrice = new(ButtonColour.Green, height: 64) { Enabled = false };

    public ReserveCardView() : base(new(330, CardHeight), pictureHeight: 190, stubHeight: 106)
    {
        _speed.Value.Tint = Palette.Good;
        _fuel.Value.Tint = Palette.Good;
        BuyButton.Padding = new(14, 0, 14, 6);
        Picture.Add(_portrait, _icon);
        Face.Add(_title, _description, _health, _cargo, _speed, _fuel);
        Stub.Add(BuyButton, _laterPrice);
    }

    public ReserveCardModel? Card { get; private set; }

    public void Show(ReserveCardModel card)
    {
        bool isOpen = card.Button is not null;
        bool isVacant = card.Kind is ReserveCardKind.Vacant;
        Card = card;
        Look = isOpen ? TicketState.Normal : TicketState.Locked;
        Picture.Picture = card.Values is null ? Cards.Back(!isOpen ? Rarity.Usual : isVacant ? Rarity.Unusual : Rarity.Epic, rays: isOpen) : null;
        _icon.ShowOrHide(card.Values is null ? Assets.Picture(isVacant ? "IconsClean/Ico_Inboxing" : "IconsClean/Ico_Lock2") : null);
        _icon.Effect = isOpen ? Effect.None : Effect.Grey;
        _title.ShowOrHide(card.Title);
        _description.ShowOrHide(card.Description);
        BuyButton.Active = isOpen;
        _laterPrice.Active = card.LaterOffer is not null;
        _laterPrice.Icon = card.LaterOffer?.Currency?.GetPicture();
        _laterPrice.Text = $"{card.LaterOffer?.Cost}";
        ShowVehicle(card.Values, truck: card.Transport is { TransportType: TransportType.Truck } truck ? truck : null);
    }

    void ShowVehicle(TransportValues? vehicle, Transport? truck)
    {
        _portrait.Active = vehicle is not null;
        _health.Active = vehicle is not null;
        _cargo.ShowOrHide(truck is null ? null : DescribeCargo(truck));
        _speed.ShowOrHide(vehicle?.Speed);
        _fuel.ShowOrHide(truck is null ? vehicle?.Fuel : null);
        if (vehicle is null) return;

        _portrait.Show(vehicle);
        _health.Show(vehicle.Health, vehicle.MaxHealth);
    }

    /// <summary>Returns the capacity without upgrades and what they add, such as "20 +5".</summary>
    static string DescribeCargo(Transport truck) =>
        truck.DefaultCapacity.Grouped() + (truck.Cargo > truck.DefaultCapacity ? InlineValues.DescribeGain(truck.Cargo - truck.DefaultCapacity) : "");
}

public sealed class ReserveCardViewModel : ZCViewBinder<ReserveCardModel, ReserveCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new UiViewButtonBinder().Setup(Model.Button ?? new(), View.BuyButton)];
    }
}
