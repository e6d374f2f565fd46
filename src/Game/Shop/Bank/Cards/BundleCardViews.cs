using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A card whose colour reaches down to the stub: the caption stands on it, and below that its packs.</summary>
public abstract class BundleCardView : BankCardView
{
    readonly Label _caption = Labels.OnPicture(0);

    protected BundleCardView(Vector2 size, View packs, float stubHeight = UsualStub) : base(size, size.Y - stubHeight - 3 * PictureInset, stubHeight)
    {
        _caption.Style = _caption.Style with { Size = 40, Align = TextAlign.Centre };
        Timer.At = Corner.TopRight;
        Timer.Position = new(-14, -14);
        packs.Grow = 1;
        OnPicture.Add(new Column(new Box(_caption) { Height = 64 }, packs) { Inset = new(20, 62, 20, 22), Spacing = 12, Stretch = true });
    }

    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _caption.Text = card.Caption;
    }
}

/// <summary>Two packs above each other; with three, the first stands large at their left.</summary>
public sealed class OfferRowsCardView : BundleCardView
{
    public static readonly Vector2 DoubleSize = new(560, CardHeight), TripleSize = new(920, CardHeight);

    readonly BankGoodsView[] _goods;

    OfferRowsCardView(Vector2 size, View packs, BankGoodsView[] goods) : base(size, packs) => _goods = goods;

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
        foreach (var (view, goods) in _goods.Zip(card.Goods)) view.Show(goods);
    }

    static BankGoodsView CreateRow() => new(210, isRow: true) { Height = 242, Grow = 1 };

    static Column Stack(View[] rows) => new(rows) { Spacing = 16, Stretch = true, Grow = 1 };
}

/// <summary>Up to three small tickets, each with its own price.</summary>
public sealed class MultiOfferCardView : BankCardView
{
    public const int MostParts = 3;

    static readonly float[] Widths = [505, 860, 1220];

    readonly Label _caption = Labels.OnPicture(0);
    readonly PackCardView[] _parts;

    public MultiOfferCardView(int parts) : base(SizeFor(parts), CardHeight)
    {
        _parts = [.. Enumerable.Range(0, parts).Select(_ => new PackCardView(new(356, 670), pictureHeight: 320, countSize: 54))];
        _caption.Style = _caption.Style with { Size = 40, Align = TextAlign.Centre };
        Timer.At = Corner.TopRight;
        Timer.Position = new(-14, -14);

        // The colour covers the whole ticket, whose stub would have no button.
        Picture.Inset = 0;
        Face.Active = Stub.Active = false;
        var row = new Row(_parts) { Spacing = 24, Align = Corner.Middle };
        OnPicture.Add(new Column(new Box(_caption) { Height = 64 }, row) { Inset = new(20, 58, 20, 22), Spacing = 14, Stretch = true });
    }

    public static Vector2 SizeFor(int parts) => new(Widths[parts - 1], CardHeight);

    public override void Show(BankCardModel card)
    {
        base.Show(card);
        _caption.Text = card.Caption;
    }

    public override IEnumerable<IZCBinder> BindParts(BankCardModel card) => _parts.Zip(card.Parts, (view, part) => new BankCardViewModel().Setup(part, view));

    protected override void StateChanged() => Surface = null;
}
