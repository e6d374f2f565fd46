/*
 * Offers the first purchasable expansion, identified by its Min position; at least one must be
 * available.
 */
namespace Ostrevia.Gallery;

static class LandSamples
{
    [Sample<ExpansionWindow>]
    static void ForSale(PlayedGame game) => game.Send(new BuyExpansionMessage(game.Get<IExpansionsSystem>().GetPurchasableExpansions()[0].Min));
}
