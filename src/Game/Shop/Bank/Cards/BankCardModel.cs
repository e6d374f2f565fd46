namespace Ostrevia.Game;

public enum BankCardLayout { Pack, Pair, Double, Triple, Art, Multi }

/// <summary>What a card of the bank shows. It is made anew whenever its page is filled; only its timer and its video button change.</summary>
public sealed record BankCardModel(BankCardLayout Layout, string Caption, Picture Background)
{
    public RibbonModel Ribbon { get; init; } = RibbonModel.None;
    public IReadOnlyList<BankGoodsModel> Goods { get; init; } = [];

    /// <summary>The one picture of a pair or of an art card.</summary>
    public Picture? Art { get; init; }

    /// <summary>The mark on that picture.</summary>
    public string Sale { get; init; } = "";

    public string Description { get; init; } = "";

    /// <summary>The cards within the card of an offer that sells its packs one by one.</summary>
    public IReadOnlyList<BankCardModel> Parts { get; init; } = [];

    /// <summary>Of the rays behind those cards.</summary>
    public Colour Shine { get; init; }

    /// <summary>What the button buys.</summary>
    public BankProduct? Product { get; init; }

    public BankButtonModel? Button { get; init; }

    /// <summary>In the place of the button.</summary>
    public VideoButtonModel? Video { get; init; }

    public BankCardTimer? Timer { get; init; }
    public IndicatorModel? Indicator { get; init; }
}

/// <summary>The seconds that an offer has left.</summary>
public sealed record BankCardTimer(ObservableInt Seconds, ILocalizationService Texts)
{
    public string Text => Texts.LocalizeTime(Seconds.Value).Trim();
}

/// <summary>The word that praises a card.</summary>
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
