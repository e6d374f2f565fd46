using System.Numerics;

namespace Ostrevia.Game;

// The views of cards that are coloured all over, with the caption and several packs on the colour.

/// <summary>
/// Shows two packs one above the other. When there are three packs, the first is larger, and stands to the left of the others.
/// </summary>
public sealed class OfferRowsCardView : BankCardView
{
    public static readonly Vector2 DoubleSize = new(560, CardHeight), TripleSize = new(920, CardHeight);

    readonly Label _caption;
    readonly BankGoodsView[] _goods;

    OfferRowsCardView(Vector2 size, View packs, BankGoodsView[] goods) : base(size, pictureHeight: CardHeight - StubOfCard - 30)
    {
        _caption = AddCaptionOver(packs);
        _goods = goods;
    }

    public static OfferRowsCardView CreateDouble()
    {
        BankGoodsView[] rows = [CreateRow(), CreateRow()];
        return new(DoubleSize, Stack(rows), rows);
    }

    public static OfferRowsCardView CreateTriple()
    {
        var main = new BankGoodsView(290, isRow: false) { Width = 344 };
        BankGoodsView[] rows = [CreateRow(), CreateRow()];
        return new(TripleSize, new Row(main, Stack(rows)) { Spacing = 16, Stretch = true }, [main, .. rows]);
    }

    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _caption.Text = card.Caption;
        foreach (var (view, goods) in _goods.Zip(card.Goods)) view.Show(goods);
    }

    static BankGoodsView CreateRow() => new(210, isRow: true) { Height = 242, Grow = 1 };

    static Column Stack(View[] rows) => new(rows) { Spacing = 16, Stretch = true, Grow = 1 };
}

/// <summary>Shows up to three small tickets, each with its own price. The card around them is coloured all over, and has no stub.</summary>
public sealed class MultiOfferCardView : BankCardView
{
    public const int MostParts = 3;

    static readonly float[] Widths = [505, 960, 1220];

    readonly Label _caption;
    readonly Spinner _shine = new(Lights.Glory) { At = Corner.Middle, Size = new(1300), Speed = 6, TakesTaps = false };
    readonly PackCardView[] _parts;

    public MultiOfferCardView(int parts) : base(SizeFor(parts), pictureHeight: 0)
    {
        _parts = [.. Enumerable.Range(0, parts).Select(_ => new PackCardView(new(356, 660), pictureHeight: 340, countSize: 54))];
        _caption = AddCaptionOver(new Row(_parts) { Spacing = 24, Align = Corner.Middle });
        Picture.Inset = 0;
        var withinEdge = Picture.Add(new View { Inset = 9, Clips = true });
        withinEdge.SiblingIndex = 0;
        withinEdge.Add(_shine);
        Face.Active = false;
        Stub.Active = false;
    }

    public static Vector2 SizeFor(int parts) => new(Widths[parts - 1], CardHeight);

    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _caption.Text = card.Caption;
        _shine.Tint = card.Shine;
    }

    public override IEnumerable<IZCBinder> BindParts(BankCardModel card) => _parts.Zip(card.Parts, (view, part) => new BankCardViewModel().Setup(part, view));

    protected override void StateChanged() => Surface = null;
}
