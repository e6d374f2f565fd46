namespace Ostrevia.Game;

/// <summary>The colour of an offer, and the pictures in that colour for its card in the bank and its popup.</summary>
public sealed class BackgroundTypeContainer(OfferCardBackgroundType type = OfferCardBackgroundType.Yellow)
{
    OfferCardBackgroundType _type = type;

    public BackgroundTypeContainer(Entity entity) : this() => Update(entity);

    /// <summary>The picture behind the goods of a card.</summary>
    public Picture Card => Festive.Card(Colour);

    /// <summary>The picture behind the turning shine of a card or popup with several goods.</summary>
    public Picture ShiningCard => Festive.Card(Colour, rays: false);

    /// <summary>
    /// The picture behind the turning shine of a popup with one pack. Such popups come in fewer colours than cards, so a yellow offer has an orange popup.
    /// </summary>
    public Picture PopupCard => Festive.Card(Colour switch
    {
        FestiveColour.Yellow => FestiveColour.Orange,
        FestiveColour.Magenta or FestiveColour.Violet => FestiveColour.Red,
        var other => other,
    }, rays: false);

    /// <summary>The frame around goods that are sold together.</summary>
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

    /// <summary>
    /// Takes over the colour of an offer's entity. If the entity names no colour, an offer for missing building materials becomes blue, and any
    /// other offer keeps its colour.
    /// </summary>
    public void Update(Entity entity)
    {
        if ((entity.GetFirstCard()?.CardBackgroundType ?? entity.Get<OfferBankPageReplacementMetaBeh>()?.CardBackgroundType) is { } named) _type = named;
        else if (entity.Get<TriggerMetaBeh>() is { TriggerType: TriggerTypes.NotEnoughConstructionItems }) _type = OfferCardBackgroundType.Blue;
    }
}
