/*
 * Shows the trip of the selected vehicle, from its start until the reward is collected. Setup
 * points a TransportWatch at the vehicle, and the watch gets Refresh and ShowTime as its
 * callbacks. Refresh sets the description and the state and then calls ShowTime, which sets only
 * the progress, the time left and the cost of speeding up. The view has one Show for the
 * description and one for the state, and both are driven by binders.
 */
namespace Ostrevia.Game;

/// <summary>
/// The ticket of the selected vehicle's trip. During the trip, the ticket shows the time that is left. After the trip, the player can collect
/// the reward here.
/// </summary>
public sealed class ContractCardModel3_0 : ISubscribing
{
    readonly TransportWatch _watch;
    readonly FleetWindowServices _services;
    /// <summary>
    /// Turns a vehicle and its contract into the texts, picture and rewards of the ticket. The
    /// caller supplies it, so this class does not depend on how they are found.
    /// </summary>
    readonly Func<Transport, IContract, TripDescription> _describe;

    public ContractCardModel3_0(FleetWindowServices services, Func<Transport, IContract, TripDescription> describe)
    {
        _services = services;
        _describe = describe;
        // Made here and not at the field, because a field initialiser cannot refer to methods of
        // the instance.
        _watch = new(Refresh, ShowTime);
    }

    /// <summary>The trip of the vehicle. Null when there is none.</summary>
    public ObservableValue<TripDescription?> Trip { get; } = new(null);

    public ObservableValue<ContractState> State { get; } = new(ContractState.None);
    public ObservableFloat Progress { get; } = new();
    public ObservableString Timer { get; } = new();
    public UIViewButtonReceiver CompleteButton { get; } = new();
    public UiViewTextIconTextButtonModel SpeedUpButton { get; } = new();
    public UiViewRectTransformProvider SpeedUpButtonRectTransformProvider { get; } = new();
    public UiViewRectTransformProvider CompleteButtonRectTransformProvider { get; } = new();

    /// <summary>
    /// The watch must follow the new vehicle before Refresh reads from it. With null there is no
    /// trip, so the state becomes None and the ticket hides.
    /// </summary>
    public void Setup(Transport? transport)
    {
        _watch.Follow(transport);
        Refresh();
    }

    public void Subscribe()
    {
        _services.Buffs.OnAddBuff += OnBuffChange;
        _services.Buffs.OnRemoveBuff += OnBuffChange;
    }

    /// <summary>
    /// This also lets go of the vehicle. Subscribe does not bring it back, so Setup has to be
    /// called again afterwards.
    /// </summary>
    public void Unsubscribe()
    {
        _services.Buffs.OnAddBuff -= OnBuffChange;
        _services.Buffs.OnRemoveBuff -= OnBuffChange;
        _watch.Follow(null);
    }

    /// <summary>
    /// It does not matter which buff came or went. The trip is described anew, so that the ticket
    /// does not keep figures from before the change.
    /// </summary>
    void OnBuffChange(Entity buff) => Refresh();

    void Refresh()
    {
        Trip.Value = _watch is { Transport: { } transport, Trip: { } trip } ? _describe(transport, trip) : null;
        // A contract whose vehicle is no longer away counts as Completed. None is left for a
        // vehicle without a contract.
        State.Value = _watch.Trip is null ? ContractState.None : _watch.IsAway ? ContractState.InProgress : ContractState.Completed;
        ShowTime();
    }

    /// <summary>
    /// Without a trip the old values stay in place. They are not seen, because the state None hides
    /// the ticket.
    /// </summary>
    void ShowTime()
    {
        if (_watch.Trip is not { } trip) return;
        Progress.Value = _watch.TripPart;
        Timer.Value = _services.Texts.LocalizeTime(trip.TimeLeft.Value);

        var acceleration = trip.GetContractComponent<IAccelerateContractComponent>();
        // Null when the contract cannot be accelerated. Both the icon and the cost are then
        // cleared. When it is not null, acceleration is not null either, which is why the next use
        // of it needs no check.
        var currency = acceleration?.ExistBeh() is true ? acceleration.AccelerationItem() : null;
        SpeedUpButton.Icon.Value = currency?.GetPicture();
        SpeedUpButton.Text2.Value = currency is null ? null : $"{acceleration!.GetCurrentCost()}";
    }
}

public sealed class ContractCardView3_0 : Ticket
{
    const float PictureHeight = 210;

    /// <summary>How many rewards have room side by side. If there are more, they stand in two rows.</summary>
    const int RowLength = 5;

    static readonly TextStyle CaptionStyle = new(24, TextWeight.Black) { Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 7, Wraps = false };

    public readonly TextButton SpeedUpButton = Buttons.Blue("btn_speed_up");
    public readonly TextButton CompleteButton = Buttons.Orange("btn_complete");
    public readonly ProgressBar Progress = new(BarColour.Amber);
    public readonly Stars Mastery = new(36) { Align = Corner.Middle };
    public readonly Label TripName = Labels.OnPicture(new(16, PictureHeight - 58, 16, 10));

    /// <summary>
    /// The second row stays empty unless there are more than RowLength rewards.
    /// </summary>
    readonly TicketFigureRow _upperRewards = new(areRewards: true), _lowerRewards = new(areRewards: true);
    readonly Image _rarity = new() { At = Corner.Top, Height = 18 };
    readonly Label _arrived = Labels.Heading("text_arrived", TextAlign.Centre);
    readonly Column _time, _rewards;

    public ContractCardView3_0(FleetWindowKind kind, float width) : base(new(width, kind.TicketHeight), PictureHeight, stubHeight: 116)
    {
        _arrived.Tint = Palette.Good;
        _time = Block(Labels.Second(kind.Duration, TextAlign.Centre), Progress);
        _rewards = Block(Labels.Second("text_hangar_reward", TextAlign.Centre), _upperRewards, _lowerRewards);

        // Both texts are placed from the picture's height: the caption at 210 - 94 = 116 and
        // TripName at 210 - 58 = 152, so the caption stands above the name.
        var caption = new KeyLabel(kind.TripCaption, CaptionStyle) { Inset = new(16, PictureHeight - 94, 16, 60) };
        Picture.Add(caption, TripName, _rarity);
        Face.Align = Corner.Middle;
        Face.Spacing = 6;
        Face.Add(Mastery, _time, _arrived, _rewards);
        // Both buttons share the stub. The state decides which one is active, so they do not
        // appear together.
        Stub.Add(SpeedUpButton, CompleteButton);

        static Column Block(params ReadOnlySpan<View> parts) => new(parts) { Spacing = 4, Stretch = true };
    }

    /// <summary>
    /// Null clears the picture, name, rarity, stars and rewards, so nothing of the last trip
    /// remains.
    /// </summary>
    public void Show(TripDescription? trip)
    {
        Picture.Picture = trip?.Picture;
        TripName.ShowOrHide(trip?.Name);
        _rarity.ShowOrHide(trip?.Rarity is { } rarity ? Cards.Tab((Rarity)rarity) : null);
        // Null hides the stars, while 0 keeps the row visible with a count of 0.
        Mastery.Active = trip?.Stars is not null;
        Mastery.Count = trip?.Stars ?? 0;

        var rewards = trip?.Rewards ?? [];
        // The upper row takes the odd one when the rewards are split. Five stay in one row, six
        // become 3 and 3, and seven become 4 and 3.
        int upper = rewards.Count > RowLength ? (rewards.Count + 1) / 2 : rewards.Count;
        _rewards.Active = rewards.Count > 0;
        _upperRewards.Show([.. rewards.Take(upper)]);
        _lowerRewards.Show([.. rewards.Skip(upper)]);
    }

    /// <summary>
    /// Switches between the time with its button and the arrival text with the other one. The
    /// rewards are left alone, as they depend on the trip and not on the state.
    /// </summary>
    public void Show(ContractState state)
    {
        Active = state is not ContractState.None;
        _time.Active = SpeedUpButton.Active = state is ContractState.InProgress;
        _arrived.Active = CompleteButton.Active = state is ContractState.Completed;
        Look = state is ContractState.Completed ? TicketState.Done : TicketState.Normal;
    }

    /// <summary>Only the buttons on the ticket can be clicked. So the ticket itself does not light up below the pointer.</summary>
    protected override void StateChanged() => Surface = Tickets.Of(Look, StubHeight);
}

public sealed class ContractCardViewModel3_0 : ZCViewBinder<ContractCardModel3_0, ContractCardView3_0>
{
    /// <summary>
    /// View.Show has two overloads, and the type argument of each ValueBinder picks the right one.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ValueBinder<TripDescription?>(Model.Trip, View.Show),
        new ValueBinder<ContractState>(Model.State, View.Show),
        new SliderBinder(Model.Progress, View.Progress),
        new StringBinder(Model.Timer, View.Progress.Text),
        new ButtonBinder(View.CompleteButton, Model.CompleteButton),
        new UiViewButtonBinder().Setup(Model.SpeedUpButton, View.SpeedUpButton),
        new UiViewRectTransformBinder(Model.SpeedUpButtonRectTransformProvider, View.SpeedUpButton),
        new UiViewRectTransformBinder(Model.CompleteButtonRectTransformProvider, View.CompleteButton),
    ];
}
