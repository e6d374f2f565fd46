namespace Ostrevia.Game;

/// <summary>
/// The ticket of a trip. It shows the goods, the time that the trip takes, the state of the trip, and the rewards above the button.
/// </summary>
public sealed class TenderCardView : TripTicket
{
    public readonly TextButton RunButton = Buttons.Blue();
    public readonly TextButton SpeedUpButton = Buttons.Green("btn_speed_up");
    public readonly ProgressBar Cooldown = new(BarColour.Amber);
    public readonly UIAnimationShine CardAnimation;

    readonly Image _goods = new() { Size = new(44) };
    readonly ProgressBar _remains = new(BarColour.Amber) { Grow = 1 };
    readonly TicketFigureRow _costs = new();
    readonly Image _bureau = new() { Size = new(120) };
    readonly Label _lockedText = Labels.Body(align: TextAlign.Centre);

    /// <summary>The contents for the three states of a trip, in the order of <see cref="TenderCardState"/>.</summary>
    readonly Box _faces;

    public TenderCardView() : base("symbol_truck", "symbol_home")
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
        bool isLocked = card.State is TenderCardState.Locked;
        Look = isLocked ? TicketState.Locked : TicketState.Normal;
        _goods.Picture = tender.RewardEntity.GetPicture();
        var sky = isLocked ? SkyColour.Blue : SkyOf(tender);
        ShowPicture(_goods.Picture is { } goods ? Scenery.Of(goods, sky, 0.74f) : null, card.Name, isLocked);
        Time.Show(card.Duration, card.IsShortened);

        _faces.ShowOnly((int)card.State);
        _remains.Show(card.Remains, tender.MaxCount.Value);
        _costs.Show(card.Costs);
        _bureau.ShowOrHide(tender.BuildingEntity?.GetPicture());
        _lockedText.Text = card.LockedText;

        Rewards.Show(card.Rewards);
        IsOffered = card.State is TenderCardState.Open;
        SpeedUpButton.Active = card.State is TenderCardState.Cooldown;
        RunButton.Active = isLocked ? tender.BuildingEntity is not null : !SpeedUpButton.Active;
        RunButton.Colour = isLocked ? ButtonColour.Orange : ButtonColour.Blue;
        RunButton.LeftIcon = Assets.Picture(isLocked ? "symbol_show" : "symbol_truck");
        RunButton.Text = card.ButtonText;
    }

    /// <summary>Returns the colour of the sky behind the goods. The same goods always get the same colour.</summary>
    static SkyColour SkyOf(TruckTender tender) => (SkyColour)(tender.RewardEntity.Id % Enum.GetValues<SkyColour>().Length);

    static Column Centred(params ReadOnlySpan<View> parts) => new(parts) { Spacing = 12, Stretch = true, Align = Corner.Middle };

    Column OpenFace() =>
        new(Labels.Small("text_remains"), new Row(_goods, _remains) { Spacing = 12 }, new View { Height = 8 }, Labels.Small("text_trip_cost"), _costs)
        {
            Spacing = 6, Stretch = true, Align = Corner.Middle,
        };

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
        new StringBinder(Model.CooldownTimer, View.Cooldown.Text),
        new SliderBinder(Model.CooldownPart, View.Cooldown),
        new AnimatedWhileBinder(Model.CardAnimation, View.CardAnimation),
        new UiViewRectTransformBinder(Model.RunButtonRectTransformProvider, View.RunButton),
        new UiViewRectTransformBinder(Model.SpeedUpButtonRectTransformProvider, View.SpeedUpButton),
    ];
}
