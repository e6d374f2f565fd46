using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// What all cards of the bank have in common: a ticket with a coloured picture, a ribbon, a caption, the time that is left, and a button.
/// </summary>
public abstract class BankCardView : Ticket
{
    public const float CardHeight = 840;

    protected const float StubOfCard = 132;

    public readonly BankButtonView Buy = new();
    public readonly VideoButton Video = new(height: 80);
    public readonly IndicatorView Indicator = new() { Position = new(-8, -8) };

    readonly LuggageTag _ribbon = new() { At = Corner.TopLeft, Position = new(14, -14) };
    readonly Label _timer = new("", new(23, TextWeight.Black) { Colour = Colour.White, Wraps = false });
    readonly Row _timerPill;

    protected BankCardView(Vector2 size, float pictureHeight) : base(size, pictureHeight, StubOfCard)
    {
        var clock = new Image(Assets.Picture("symbol_time")) { Size = new(24), Tint = Palette.Amber };
        _timerPill = new Row(clock, _timer)
        {
            Surface = Marks.Count, At = Corner.BottomRight, Position = new(-14, 14), Height = 42, Padding = new(12, 0, 16, 0), Spacing = 8,
        };
        OnPicture = new View { Inset = 0 };
        Picture.Add(OnPicture, _ribbon, _timerPill);
        Face.Padding = new(0, 14, 0, 0);
        Face.Spacing = 12;
        Stub.Add(Buy, Video);
        Add(Indicator);
    }

    /// <summary>The card that is shown at present.</summary>
    public BankCardModel? Card { get; private set; }

    public string TimeLeft { set => _timer.Text = value; }

    /// <summary>A layer as large as the picture. It lies on the picture, but below the ribbon and the timer.</summary>
    protected View OnPicture { get; }

    /// <summary>Shows a card. Every value has to be set, since the view may have shown another card before.</summary>
    public virtual void Show(BankCardModel card)
    {
        Card = card;
        Picture.Picture = card.Background;
        _ribbon.Show(card.Ribbon.Text, card.Ribbon.Colour);
        _timerPill.Active = card.Timer is not null;
        Buy.Active = card.Button is not null;
        Video.Active = card.Video is not null;
        Indicator.Active = card.Indicator is not null;
    }

    /// <summary>Creates the binders for the cards within this card.</summary>
    public virtual IEnumerable<IZCBinder> BindParts(BankCardModel card) => [];

    protected static Label CreateCaption() => new("", new(30, TextWeight.Black) { Align = TextAlign.Centre, Wraps = false }) { Narrows = true };

    /// <summary>
    /// Adds the caption to the picture, and the packs below the caption. The timer moves up to the height of the ribbon, to make room for the
    /// packs. This is for a card that is coloured all over.
    /// </summary>
    protected Label AddCaptionOver(View packs)
    {
        var caption = new Label("", new(40, TextWeight.Black)
        {
            Colour = Colour.White, Outline = Palette.Deep, OutlineWidth = 9, Align = TextAlign.Centre, Wraps = false,
        }) { Height = 64, Narrows = true };
        _timerPill.At = Corner.TopRight;
        _timerPill.Position = new(-14, -14);
        packs.Grow = 1;
        OnPicture.Add(new Column(caption, packs) { Inset = new(20, 62, 20, 22), Spacing = 12, Stretch = true });
        return caption;
    }
}

public sealed class BankCardViewModel : ZCViewBinder<BankCardModel, BankCardView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        List<IZCBinder> binders = [new IndicatorViewBinder(Model.Indicator, View.Indicator), .. View.BindParts(Model)];
        if (Model.Button is { } button) binders.Add(new BankButtonViewModel().Setup(button, View.Buy));
        if (Model.Video is { } video) binders.Add(new VideoButtonViewModel().Setup(video, View.Video));
        if (Model.Timer is { } timer) binders.Add(new ValueBinder<int>(timer.Seconds, _ => View.TimeLeft = timer.Text));
        return binders;
    }
}
