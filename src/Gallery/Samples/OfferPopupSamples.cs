/*
 * Shows the offer popup with different kinds of offer, one at a time or as several pages. The
 * samples differ only in the names they pass to Open.
 */
namespace Ostrevia.Gallery;

static class OfferPopupSamples
{
    [Sample<OfferPopupV2Window>]
    static void Pack(PlayedGame game) => Open(game, "kerosene-offer");

    [Sample<OfferPopupV2Window>]
    static void Materials(PlayedGame game) => Open(game, "materials-offer");

    [Sample<OfferPopupV2Window>]
    static void TwiceAsMuch(PlayedGame game) => Open(game, "double-coins");

    [Sample<OfferPopupV2Window>]
    static void Kit(PlayedGame game) => Open(game, "new-quarter");

    [Sample<OfferPopupV2Window>]
    static void SeveralPacks(PlayedGame game) => Open(game, "hangar-sale");

    [Sample<OfferPopupV2Window>]
    static void Pages(PlayedGame game) => Open(game, "town-festival", "lost-luggage", "hangar-sale");

    /// <summary>
    /// Takes one or more names; their order is the order of the offers in the message. The level
    /// comes first, and the offers are scheduled before they are looked up, because Offer is taken
    /// to return one for each name.
    /// </summary>
    static void Open(PlayedGame game, params string[] offers)
    {
        game.AtLevel(6).Wait(5);
        game.Send(new InGameAdCompleteSessionMessage());
        foreach (string offer in offers) game.Schedule(offer, hours: 47);
        game.Send(new OfferPopupV2WindowMessageStaticList([.. offers.Select(offer => game.Offer(offer)!)]));
    }
}
