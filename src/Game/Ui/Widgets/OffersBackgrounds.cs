namespace Ostrevia.Game;

/// <summary>
/// The keys of the pictures behind the cards of offers and events, and in the windows that offer the premium track of a pass.
/// </summary>
public static class OffersBackgrounds
{
    /// <summary>
    /// The ids of offers with a background of their own. At present the game data contain only the first two of these offers.
    /// </summary>
    const int NewQuarterOffer = 781, RoomToGrowOffer = 799, StarterOffer = 935, StarterOffer2 = 800;

    const string Cards = "Images2_0/Backgrounds/", Teasers = "Assets/Content/ImagesSorted/Big/";

    const string BackActionCurrency = Cards + "Back_Action_Currency_2";
    const string BackActionExpansion = Cards + "Back_Action_Expansion_2";
    const string BackActionGreen = Cards + "Back_Action_Green_2";
    const string BackActionBlue = Cards + "Back_Action_Blue_2";
    const string BackLightBlue = Cards + "Back_Action_Blue";
    const string BackActionStarter2 = Cards + "Back_Action_Starter2_2";
    const string BackActionStarter = Cards + "Back_Action_Starter_2";
    const string BackActionX2 = Cards + "Back_Action_X2";

    public static string GetWidgetBackground(OfferCardBackgroundType backgroundType) => backgroundType switch
    {
        OfferCardBackgroundType.Green => BackActionGreen,
        OfferCardBackgroundType.Orange => BackActionCurrency,
        OfferCardBackgroundType.Blue => BackActionBlue,
        OfferCardBackgroundType.Magenta => BackActionStarter,
        OfferCardBackgroundType.Violet => BackActionStarter2,
        OfferCardBackgroundType.LightBlue => BackLightBlue,
        _ => BackActionX2,
    };

    public static string GetTeaserBackground(AdWindowBackgroundType backgroundType) => Teasers + backgroundType switch
    {
        AdWindowBackgroundType.Triple => "Back_Teaser_BP_Triple.png",
        AdWindowBackgroundType.Newbie => "Back_Teaser_Newbie.png",
        AdWindowBackgroundType.Science => "Back_Teaser_Science.png",
        AdWindowBackgroundType.Season => "Back_Teaser_Season.png",
        _ => "Back_Teaser_BP_Simple.png",
    };

    /// <summary>Returns the key of the background for an offer or an event. Only a few of them have a background of their own.</summary>
    public static string GetBackground(int offerId) => offerId switch
    {
        GameConst.BIG_BUSINESS_EVENT_ID => BackActionBlue,
        RoomToGrowOffer => BackActionExpansion,
        NewQuarterOffer or StarterOffer or StarterOffer2 => BackActionStarter,
        _ => BackActionX2,
    };

    /// <summary>
    /// Returns the key of the background for an entity's card. Empty when the entity has no <see cref="IconPositionMetaBeh"/> record.
    /// </summary>
    public static string GetBackground(Entity entity) => entity.Get<IconPositionMetaBeh>() is { } icon ? GetWidgetBackground(icon.BackgroundType) : "";
}
