namespace Ostrevia.Game;

/// <summary>
/// The ticket of a trip: the goods, how long the trip takes, what it costs and what it brings. When all goods are collected, the ticket shows
/// only the time until there are more. For a locked trip, it shows only the building that the player needs.
/// </summary>
public sealed class TenderCardView : TripTicket
{
    public readonly TextButton RunButton = Buttons.Blue();
    public readonly TextButton SpeedUpButton = Buttons.Green("btn_speed_up");
    public readonly Label Cooldown = Labels.Heading(align: TextAlign.Centre);
    public readonly UIAnimationShine CardAnimation;

    readonly Fact _remains = new(key: "text_remains");
    readonly TicketFigureRow _costs = new();
    readonly Image _bureau = new() { Size = new(120) };
    readonly Label _lockedText = Labels.Body(align: TextAlign.Centre);

    /// <summary>The contents for the three states of a trip, in the order of <see cref="TenderCardState"/>.</summary>
    readonly Box _faces;

    public TenderCardView()
        : base(new("symbol_truck", "symbol_home", Backgrounds.Blue(Backgrounds.Pill), Colour.White), "text_trip_duration", "text_truck_reward")
    {
        _faces = new Box(OpenFace(), CooldownFace(), LockedFace()) { Grow = 1, Stretch = true };
        Face.Add(_faces);
        Stub.Add(RunButton, SpeedUpButton);
        CardAnimation = new(this);
    }

    public TenderCardContent? Content { get; private set; }

    public void Show(TenderCardContent card)
    {
        Content = card;
        var tender = card.Tender;
        bool isOpen = card.State is TenderCardState.Open, isLocked = card.State is TenderCardState.Locked;
        Look = isLocked ? TicketState.Locked : TicketState.Normal;
        var sky = isLocked ? SkyColour.Blue : SkyOf(tender);
        ShowPicture(tender.RewardEntity.GetPicture() is { } goods ? Scenery.Of(goods, sky, 0.74f) : null, card.Name, isLocked);
        ShowTime(card.Duration, card.IsShortened);

        _faces.ShowOnly((int)card.State);
        _remains.Icon.Picture = tender.RewardEntity.GetPicture();
        _remains.Value.Text = card.Remains.Grouped();
        _costs.Show(card.Costs);
        _bureau.ShowOrHide(tender.BuildingEntity?.GetPicture());
        _lockedText.Text = card.LockedText;

        ShowRewards(card.Rewards);
        SpeedUpButton.Active = card.State is TenderCardState.Cooldown;
        RunButton.Active = isOpen || (isLocked && tender.BuildingEntity is not null);
        RunButton.LeftIcon = isLocked ? Assets.Picture("symbol_show") : null;
        RunButton.Text = card.ButtonText;
        StubHeight = isOpen ? RewardStubHeight : SpeedUpButton.Active || RunButton.Active ? ButtonStubHeight : 0;
    }

    /// <summary>Returns the colour of the sky behind the goods. The same goods always get the same colour.</summary>
    static SkyColour SkyOf(TruckTender tender) => (SkyColour)(tender.RewardEntity.Id % Enum.GetValues<SkyColour>().Length);

    static Column Centred(params ReadOnlySpan<View> parts) => new(parts) { Spacing = 12, Stretch = true, Align = Corner.Middle };

    Column OpenFace() => new(_remains, Labels.Small("text_trip_cost", TextAlign.Centre), _costs) { Spacing = 6, Stretch = true, Align = Corner.Middle };

    Column CooldownFace() =>
        Centred(new Box(new Image(Assets.Picture("thing_time")) { Size = new(84) }), Labels.Second("text_tender_cooldown", TextAlign.Centre), Cooldown);

    Column LockedFace() => Centred(new Box(_bureau), _lockedText);
}

public sealed class TenderCardViewModel : ZCViewBinder<TenderCardModel, TenderCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<TenderCardContent>(Model.Content, View.Show),
        new ButtonBinder(View.RunButton, Model.RunButton),
        new UiViewButtonBinder().Setup(Model.SpeedUpButton, View.SpeedUpButton),
        new StringBinder(Model.CooldownTimer, View.Cooldown),
        new AnimatedWhileBinder(Model.CardAnimation, View.CardAnimation),
        new UiViewRectTransformBinder(Model.RunButtonRectTransformProvider, View.RunButton),
        new UiViewRectTransformBinder(Model.SpeedUpButtonRectTransformProvider, View.SpeedUpButton),
    ];
}
