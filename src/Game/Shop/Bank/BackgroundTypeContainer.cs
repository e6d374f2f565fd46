namespace Ostrevia.Game;

/// <summary>The colour of an offer, and the pictures that its card in the bank and its popup take from it.</summary>
public sealed class BackgroundTypeContainer(OfferCardBackgroundType type = OfferCardBackgroundType.Yellow)
{
    OfferCardBackgroundType _type = type;

    public BackgroundTypeContainer(Entity entity) : this() => Update(entity);

    /// <summary>Behind the goods of a bank card, and of a popup with several goods.</summary>
    public Picture Card => Festive.Card(Colour);

    /// <summary>Behind a popup with one pack, which knows fewer colours.</summary>
    public Picture PopupCard => Festive.Card(Colour switch
    {
        FestiveColour.Yellow => FestiveColour.Orange,
        FestiveColour.Magenta or FestiveColour.Violet => FestiveColour.Red,
        var other => other,
    });

    /// <summary>Around goods that are sold together.</summary>
    public Picture Border => Festive.Border(Colour);

    public Colour ShineColor => Colour switch
    {
        FestiveColour.Green => GameConst.GreenShineColor,
        FestiveColour.Orange => GameConst.OrangeShineColor,
        FestiveColour.Blue => GameConst.BlueShineColor,
        FestiveColour.Magenta => GameConst.MagentaShineColor,
        FestiveColour.Violet => GameConst.VioletShineColor,
        _ => GameConst.YellowShineColor,
    };

    FestiveColour Colour => _type switch
    {
        OfferCardBackgroundType.Green => FestiveColour.Green,
        OfferCardBackgroundType.Orange => FestiveColour.Orange,
        OfferCardBackgroundType.Blue or OfferCardBackgroundType.LightBlue => FestiveColour.Blue,
        OfferCardBackgroundType.Magenta => FestiveColour.Magenta,
        OfferCardBackgroundType.Violet => FestiveColour.Violet,
        _ => FestiveColour.Yellow,
    };

    /// <summary>An entity that names no colour leaves it as it is.</summary>
    public void Update(Entity entity)
    {
        if ((entity.GetFirstCard()?.CardBackgroundType ?? entity.Get<OfferBankPageReplacementMetaBeh>()?.CardBackgroundType) is { } named) _type = named;
        else if (entity.Get<TriggerMetaBeh>() is { TriggerType: TriggerTypes.NotEnoughConstructionItems }) _type = OfferCardBackgroundType.Blue;
    }
}
