/*
 * Draws one gift of a chain as a ticket with a numbered stop below it. The view binder first calls
 * Show with the gift, for the parts that stay, and then binds the gift's state to the other Show,
 * which sets sizes, colours and the lower part of the ticket on each change. Neighbouring views
 * each draw their own half of the line to the next gift, so their colours have to agree.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Shows a gift on a ticket, and below it the number of the gift on the line that joins all gifts of the chain.</summary>
public sealed class RetentionRewardView : Column
{
    /// <summary>
    /// RetentionBoxWindow uses this as the height of its row. A ticket that can be claimed grows by
    /// 580 - 540 = 40, but its stub by 184 - 130 = 54. The missing 14 come from Info, which fills
    /// whatever height is left.
    /// </summary>
    public const float BigHeight = 580;
    const float NormalHeight = 540, Wide = 280, NormalStub = 130, BigStub = 184, StopSize = 52;

    static readonly Colour Travelled = GameConst.MainGreenColor, Ahead = GameConst.MainGreyColor;

    /// <summary>
    /// This covers the whole upper part of the ticket, so a press on the picture, and not just on
    /// the small mark, asks for the explanation.
    /// </summary>
    public readonly Button Info = new() { Grow = 1, PressedScale = 1 };
    public readonly TextButton ClaimButton = Buttons.Orange("btn_collect", 66);
    public readonly VideoButton AdButton = new("btn_double_reward", 66);
    public readonly Label Timer = Labels.Heading(align: TextAlign.Centre);

    readonly Image _icon = new() { At = Corner.Middle, Size = new(176) };
    readonly Label _count = Labels.OnPicture(new(16, 0, 16, 10));
    readonly Label _name = Labels.CardName();
    readonly Label _number = new("", Marks.BadgeText with { Size = 28 });
    /// <summary>
    /// Each piece is 280 / 2 = 140 wide and is moved 8 outwards. That leaves a gap of 16 in the
    /// middle, which the stop, 52 wide, covers.
    /// </summary>
    readonly Image _leftLine = MakeLine(Corner.Left), _rightLine = MakeLine(Corner.Right);
    readonly Image _stop = new(Marks.Word) { At = Corner.Middle, Size = new(StopSize), KeepsProportions = false };
    readonly Column _ticket;
    readonly Box _stub;

    public RetentionRewardView()
    {
        Width = Wide;
        Stretch = true;
        Spacing = 16;
        _count.AlignY = 0;
        _name.Height = 60;
        ClaimButton.Icon = Assets.Picture("symbol_gift");
        Info.Add(_icon, _count, new Image(Marks.Info) { At = Corner.TopRight, Position = new(-10, -10), Size = new(38) });

        // The lower part of the ticket shows one of these four views at a time. They are listed in the order of RewardState.
        _stub = new Box(
            new Box(new Image(Assets.Picture("symbol_ok")) { Size = new(72), Tint = Travelled }),
            new Column(ClaimButton, AdButton) { Spacing = 8, Stretch = true, Align = Corner.Middle },
            new Column(Labels.Second("text_avaliable_in", TextAlign.Centre), Timer) { Stretch = true, Align = Corner.Middle },
            Labels.Second("text_get_previous", TextAlign.Centre)) { Padding = new(10, 16, 10, 18), Stretch = true };
        _ticket = new Column(Info, _name, _stub) { Padding = new(10, 10, 10, 0), Stretch = true };

        var line = new View { Height = StopSize };
        _number.At = Corner.Middle;
        // This disc is 10 smaller than _stop and lies on top of it, so a ring 5 wide stays visible
        // in the colour of the state. The order in Add below matters for this.
        var dark = new Image(Marks.Word) { At = Corner.Middle, Size = new(StopSize - 10), KeepsProportions = false, Tint = Palette.Deep };
        line.Add(_leftLine, _rightLine, _stop, dark, _number);
        Add(new Box(_ticket) { Padding = new(8, 0), Stretch = true, Grow = 1 }, line);
    }

    /// <summary>Shows the parts of a gift that stay the same as long as the gift is shown.</summary>
    public void Show(RetentionRewardModel gift)
    {
        _icon.Picture = gift.Item.Reward.GetPicture();
        _count.ShowOrHide(gift.CountText);
        _name.Text = gift.ItemName;
        _number.Text = $"{gift.Item.Id}";
        // In a chain of three, gift 1 has just the right piece, gift 2 has both, and gift 3 has
        // just the left one.
        _leftLine.Active = gift.LeftLineVisibility;
        _rightLine.Active = gift.RightLineVisibility;
        AdButton.Active = gift.Item.HasAds;
    }

    public void Show(RewardState state)
    {
        bool isReady = state is RewardState.Complete;
        bool isClaimed = state is RewardState.Claimed;
        Height = isReady ? BigHeight : NormalHeight;
        _stub.Height = isReady ? BigStub : NormalStub;
        // The value of the state is used as an index: Next is 2 and picks the column with the
        // timer. A new or moved RewardState needs the same change in _stub.
        _stub.ShowOnly((int)state);
        // The surface gets the same height as _stub above, and the two have to change together.
        _ticket.Surface = Tickets.Of(isReady ? TicketState.Hovered : TicketState.Normal, isReady ? BigStub : NormalStub);
        Info.Surface = Cards.Back(BackOf(state), rays: state is RewardState.Complete or RewardState.Next);
        _icon.Opacity = isClaimed ? 0.55f : 1;
        // The line is green up to the current gift. If gift 2 is Next, gift 1 is green on both
        // sides, gift 2 has a green left piece but a grey stop and right piece, and gift 3 is all
        // grey.
        _leftLine.Tint = state is RewardState.ComingSoon ? Ahead : Travelled;
        _rightLine.Tint = isClaimed ? Travelled : Ahead;
        _stop.Tint = isReady || isClaimed ? Travelled : Ahead;
        _stop.Scale = new(isReady ? 1.2f : 1);
        _number.Tint = NumberColourOf(state);
    }

    /// <summary>Returns the colour behind the gift, which is one of the colours of rarities.</summary>
    static Rarity BackOf(RewardState state) => state switch
    {
        RewardState.Claimed => Rarity.Usual,
        RewardState.ComingSoon => Rarity.Rare,
        RewardState.Next => Rarity.Unique,
        _ => Rarity.Epic,
    };

    static Colour NumberColourOf(RewardState state) => new(state switch
    {
        RewardState.Claimed => "B9BBC6",
        RewardState.Complete => "FEDB73",
        RewardState.Next => "FFDF7E",
        _ => "ABCCFD",
    });

    /// <summary>Creates a piece of the line. Its round end overlaps the next piece.</summary>
    static Image MakeLine(Vector2 side) =>
        new(Marks.Word) { At = side, Position = new(side == Corner.Left ? -8 : 8, 0), Size = new(Wide / 2, 10), KeepsProportions = false };
}

public sealed class RetentionRewardViewModel : ZCViewBinder<RetentionRewardModel, RetentionRewardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        // The views come from a pool and may have shown another gift before, so Show has to set
        // every part that depends on the gift, including those it hides.
        View.Show(Model);
        return
        [
            new ValueBinder<RewardState>(Model.State, View.Show),
            new StringBinder(Model.Timer, View.Timer),
            new ButtonBinder(View.Info, Model.InfoButton),
            new ButtonBinder(View.ClaimButton, Model.ClaimButton),
            new VideoButtonViewModel().Setup(Model.AdButton, View.AdButton),
        ];
    }
}
