namespace Ostrevia.Game;

public enum BankCardLayout { Pack, Pair, Double, Triple, Art, Multi }

/// <summary>
/// What a card of the bank or a page of the offer popup shows. Whenever the bank fills its row of cards, it creates new models. In between,
/// only the timer, the badge and the video button of a card change.
/// </summary>
public sealed record BankCardModel(BankCardLayout Layout, string Caption, Picture Background)
{
    public RibbonModel Ribbon { get; init; } = RibbonModel.None;
    public IReadOnlyList<BankGoodsModel> Goods { get; init; } = [];

    /// <summary>The large picture of the whole card. Null when the card shows only the pictures of its packs.</summary>
    public Picture? Art { get; init; }

    /// <summary>A mark on the picture of the card, such as "-30%".</summary>
    public string Sale { get; init; } = "";

    public string Description { get; init; } = "";

    /// <summary>The cards within this card, when an offer sells its packs one by one.</summary>
    public IReadOnlyList<BankCardModel> Parts { get; init; } = [];

    /// <summary>The colour of the rays behind the cards within this card.</summary>
    public Colour Shine { get; init; }

    /// <summary>The product that the button buys.</summary>
    public BankProduct? Product { get; init; }

    public BankButtonModel? Button { get; init; }

    /// <summary>A button that starts a video. It replaces the button with the price.</summary>
    public VideoButtonModel? Video { get; init; }

    public BankCardTimer? Timer { get; init; }
    public IndicatorModel? Indicator { get; init; }
}

/// <summary>The time that an offer still lasts.</summary>
public sealed record BankCardTimer(ObservableInt Seconds, ILocalizationService Texts)
{
    public string Text => Texts.LocalizeTime(Seconds.Value).Trim();
}

/// <summary>A few words of praise on a coloured ribbon, such as "Sale".</summary>
public sealed record RibbonModel(string Text, TagColour Colour)
{
    public static readonly RibbonModel None = new("", TagColour.Red);

    public static RibbonModel Of(RibbonType type, ILocalizationService texts) => type switch
    {
        RibbonType.JustGetItOrange => new(texts.Localize("text_ribbon_just_get_it"), TagColour.Amber),
        RibbonType.HotRed => new(texts.Localize("text_ribbon_hot"), TagColour.Red),
        RibbonType.OnSaleGreen => new(texts.Localize("text_ribbon_sale"), TagColour.Green),
        RibbonType.TopRed => new(texts.Localize("text_ribbon_top"), TagColour.Red),
        RibbonType.X2Yellow => new(texts.Localize("text_ribbon_x2"), TagColour.Amber),
        RibbonType.BonusGreen => new(texts.Localize("text_ribbon_bonus"), TagColour.Green),
        _ => None,
    };
}
