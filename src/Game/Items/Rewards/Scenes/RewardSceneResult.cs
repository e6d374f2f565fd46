using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The end of a reward scene: the rewards in a row between lines of light, and the buttons below.</summary>
public sealed class RewardSceneResult : View
{
    /// <summary>The time at which the buttons are ready, in seconds from the start of the ending.</summary>
    public const float ButtonsReadyAt = ButtonsAt + ButtonSeconds;

    const float LineSeconds = 0.4f, ButtonsAt = 0.8f, ButtonSeconds = 0.4f, ButtonStartScale = 5;

    /// <summary>The widest row has room for seven rewards. With its margins, this row is as wide as the narrowest screen.</summary>
    const float WidestRow = 1880, Margin = 20;

    public readonly TextButton ButtonOk = Buttons.Orange(GameConst.BTN_CLAIM, 84);
    public readonly TextButton ToWarehouseButton = Buttons.White("btn_to_warehouse");

    /// <summary>
    /// The claim button, and below it those that a window adds. The claim button stands in the same place in every scene: a player who has
    /// learned to click there must never buy something instead.
    /// </summary>
    public readonly Column MainButtons;

    readonly Image _leftLine = MakeLine(Corner.Right, 420), _rightLine = MakeLine(Corner.Left, 420), _bottomLine = MakeLine(Corner.Middle, 1300);
    readonly ScrollView _scroll;

    /// <summary>Lies on the lower line. Without it nothing would tell that more than seven rewards go on beyond the edge of the screen.</summary>
    readonly ListScrollBar _scrollBar;

    readonly PoolViewProvider<RewardSlot> _slots;

    public RewardSceneResult()
    {
        Inset = 0;
        var row = new Row { Spacing = 28 };
        _slots = new(row, () => new RewardSlot());
        _scroll = new ScrollView(row) { MaxSize = new(WidestRow, float.PositiveInfinity), Overhang = new(Margin, 40, Margin, RewardSlot.Rise + 40) };
        _bottomLine.Position = new(0, -245);
        _scrollBar = new ListScrollBar(_scroll, isOnSky: true) { Position = _bottomLine.Position, Size = new(600, 14) };
        ButtonOk.MinSize = new(320, 84);
        MainButtons = new Column(ButtonOk) { Pivot = Corner.Top, Position = new(0, -298), Spacing = 20 };
        ToWarehouseButton.At = Corner.BottomRight;
        ToWarehouseButton.Position = new(-48, 40);
        ToWarehouseButton.LeftIcon = Assets.Picture("symbol_store");
        Add(_leftLine, _rightLine, _bottomLine, new Box(_scroll) { Position = new(0, -48) }, _scrollBar, MainButtons, ToWarehouseButton);
    }

    Image[] Lines => [_leftLine, _rightLine, _bottomLine];

    public IZCBinder BinderOf(ObservableCollection<ItemModel> rewards) => new ViewBinder<ItemModel, RewardSlot, RewardSlot.ViewModel>(rewards, _slots);

    internal void Reset()
    {
        _scroll.Offset = Vector2.Zero;
        foreach (var line in Lines) line.Scale = new(0, 1);
        foreach (var slot in _slots.Cards) slot.Reset();
        MainButtons.Scale = new(ButtonStartScale);
        MainButtons.Opacity = 0;
        _scrollBar.Opacity = 0;
        ToWarehouseButton.Opacity = 0;
    }

    internal void AddEntrance(Sequence ending, float linesAt, float headingWidth, float headingHeight, float secondsBetweenCells)
    {
        float besideHeading = headingWidth / 2 + 40;
        _leftLine.Position = new(-besideHeading, headingHeight);
        _rightLine.Position = new(besideHeading, headingHeight);
        foreach (var line in Lines) ending.Insert(linesAt, line.ScaleTo(1, LineSeconds));
        for (int i = 0; i < _slots.Cards.Count; i++) ending.Insert(i * secondsBetweenCells, _slots.Cards[i].Enter());
        ending.Insert(ButtonsAt, MainButtons.ScaleTo(1, ButtonSeconds))
            .Join(MainButtons.FadeTo(1, ButtonSeconds).Eased(Eases.InQuad))
            .Join(_scrollBar.FadeTo(1, ButtonSeconds))
            .Join(ToWarehouseButton.FadeTo(1, ButtonSeconds));
    }

    internal void StopBobbing()
    {
        foreach (var slot in _slots.Cards) slot.Cell.StopMotions();
    }

    static Image MakeLine(Vector2 pivot, float width) =>
        new(Marks.Word) { KeepsProportions = false, Pivot = pivot, Size = new(width, 6), Tint = Palette.Amber, TakesTaps = false };
}

/// <summary>Keeps the place of a cell in the row, so that the row stands still while the cell moves.</summary>
sealed class RewardSlot : View
{
    public const float Rise = 200;

    const float RiseSeconds = 0.3f, Dip = 20, DipSeconds = 0.1f, Bob = 10, BobSeconds = 2;

    public readonly ItemCell Cell = new(zoom: 1.85f);

    public RewardSlot()
    {
        Size = Cell.Size;
        Add(Cell);
    }

    public void Reset()
    {
        Cell.StopMotions();
        Cell.Opacity = 0;
        Cell.Position = new(0, -Rise);
    }

    public Motion Enter() => Stage!.Tweens.Sequence()
        .Append(Cell.MoveTo(Vector2.Zero, RiseSeconds))
        .Join(Cell.FadeTo(1, RiseSeconds))
        .Append(Cell.MoveTo(new(0, -Dip), DipSeconds))
        .Append(Cell.MoveTo(Vector2.Zero, DipSeconds))
        .OnComplete(() => Cell.SwayAround(Vector2.Zero, new(0, Bob), BobSeconds));

    public sealed class ViewModel : ZCViewBinder<ItemModel, RewardSlot>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() => [new ItemBinder().Setup(Model, View.Cell)];
    }
}
