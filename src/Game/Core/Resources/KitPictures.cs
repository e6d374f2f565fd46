namespace Ostrevia.Game;

/// <summary>
/// Gives keys to the surfaces that code paints, so that the game can ask for them in the same way as for pictures from files.
/// </summary>
static class KitPictures
{
    static readonly (string Name, FestiveColour Colour)[] Colours =
    [
        ("Yellow", FestiveColour.Yellow), ("Orange", FestiveColour.Orange), ("Red", FestiveColour.Red), ("Magenta", FestiveColour.Magenta),
        ("Violet", FestiveColour.Violet), ("Blue", FestiveColour.Blue), ("Green", FestiveColour.Green),
    ];

    static readonly string[] FestiveCards =
    [
        "Action_Slot_Triple_{0}",
        "Art_Action_{0}",
        "Back_Action_{0}",
        "Back_Action_{0}_2",
        "Bank_card_Action_{0}",
        "Bank_card_{0}2",
        "Bank_card_{0}3-1",
        "Bank_card_{0}3",
    ];

    /// <summary>Squares behind the icons of offers and events on the main screen. Their keys do not name the colour.</summary>
    static readonly (string Key, FestiveColour Colour)[] OfferSquares =
    [
        ("Back_Action_X2", FestiveColour.Yellow),
        ("Back_Action_Currency_2", FestiveColour.Orange),
        ("Back_Action_Expansion_2", FestiveColour.Green),
        ("Back_Action_Starter_2", FestiveColour.Magenta),
        ("Back_Action_Starter2_2", FestiveColour.Violet),
    ];

    public static void Register()
    {
        foreach (var colour in Enum.GetValues<ButtonColour>())
            Assets.Add($"Elements/Btn_Rect_Back_{(colour is ButtonColour.White ? "Light" : colour)}", ButtonFaces.Of(colour).Normal);
        foreach (var rarity in Enum.GetValues<Rarity>()) Assets.Add($"Images/ElementsClean/Item_Slot_{rarity}", Cards.Frame(rarity));
        Assets.Add("Images/ElementsClean/Board_Back_Duble_White", Cards.Frame(Rarity.Usual));
        Assets.Add("Images/ElementsClean/Board_Back_Duble_Orange", Cards.Frame(Rarity.Epic));
        foreach (var (key, colour) in OfferSquares) Assets.Add(key, Festive.Card(colour));
        foreach (var (name, colour) in Colours)
        {
            Assets.Add($"Art_Action_Boarder_{name}", Festive.Border(colour));
            foreach (string card in FestiveCards) Assets.Add(string.Format(null, card, name), Festive.Card(colour));
        }
    }
}
