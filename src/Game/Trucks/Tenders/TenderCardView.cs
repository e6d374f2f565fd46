namespace Ostrevia.Game;

/// <summary>A tender's ticket: its goods and the time of the trip, one of three faces, and the rewards above the one button.</summary>
public sealed class TenderCardView : Ticket
{
    static readonly TextStyle NameStyle = new(35, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Wraps = false };
    static readonly Colour LockedPicture = new("7485A3");

    public readonly TextButton RunButton = Buttons.Blue();
    public readonly TextButton SpeedUpButton = Buttons.Green("btn_speed_up");
    public readonly ProgressBar Cooldown = new(BarColour.Amber);
    public readonly UIAnimationShine CardAnimation;

    readonly Label _name = new("", NameStyle) { Inset = new(18, 160, 14, 12), Narrows = true };
    readonly Image _lock = new(Assets.Picture("thing_lock")) { At = Corner.Middle, Position = new(0, 14), Size = new(112) };
    readonly TripTime _time = new("symbol_truck", "symbol_home");
    readonly Image _goods = new() { Size = new(44) };
    readonly ProgressBar _remains = new(BarColour.Amber) { Grow = 1 };
    readonly TicketFigureRow _costs = new(), _rewards = new(areRewards: true);
    readonly Image _bureau = new() { Size = new(120) };
    readonly Label _lockedText = Labels.Body(align: TextAlign.Centre);

    /// <summary>In the order of <see cref="TenderCardState"/>.</summary>
    readonly Box _faces;

    public TenderCardView() : base(new(412, 770), pictureHeight: 220, stubHeight: 220)
    {
        Picture.Add(_lock, _name);
        _faces = new Box(OpenFace(), CooldownFace(), LockedFace()) { Grow = 1, Stretch = true };
        Face.Add(_time, _faces);
        Stub.Add(_rewards, RunButton, SpeedUpButton);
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
        Picture.Picture = _goods.Picture is { } goods ? Scenery.Of(goods, SkyOf(tender), 0.74f) : null;
        Picture.Tint = isLocked ? LockedPicture : Colour.White;
        _lock.Active = isLocked;
        _name.Text = card.Name;
        _time.Show(card.Duration, card.IsShortened);
        _time.Opacity = card.State is TenderCardState.Open ? 1 : 0.6f;

        _faces.ShowOnly((int)card.State);
        _remains.Show(card.Remains, tender.MaxCount.Value);
        _costs.Show(card.Costs);
        _bureau.ShowOrHide(tender.BuildingEntity?.GetPicture());
        _lockedText.Text = card.LockedText;

        _rewards.Show(card.Rewards);
        _rewards.Opacity = isLocked ? 0.55f : 1;
        SpeedUpButton.Active = card.State is TenderCardState.Cooldown;
        RunButton.Active = isLocked ? tender.BuildingEntity is not null : !SpeedUpButton.Active;
        RunButton.Colour = isLocked ? ButtonColour.Orange : ButtonColour.Blue;
        RunButton.LeftIcon = Assets.Picture(isLocked ? "symbol_show" : "symbol_truck");
        RunButton.Text = card.ButtonText;
    }

    /// <summary>Each resource keeps its sky, and neighbours differ.</summary>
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
    ];
}
