/*
 * Shows the order window of commercial buildings with goods missing, with goods ready, during
 * events and with its rating open. The buildings are put up first, then stock, points or events
 * are added, and the window opens last, by a tap or by a message.
 */
namespace Ostrevia.Gallery;

static class OrderSamples
{
    /// <summary>
    /// Gives no goods, so the order opens with its items missing.
    /// </summary>
    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void Missing(PlayedGame game) => game.Tap(game.AtLevel(6).Build("italian-restaurant"));

    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void Ready(PlayedGame game)
    {
        var restaurant = game.AtLevel(8).Build("italian-restaurant");
        game.Build("furniture-shop");
        game.Do(() => game.Get<IPointsService>().AddPoints(restaurant, 22));
        // Reads the order and gives exactly what it asks for, so the sample stays ready whatever
        // the order contains. The restaurant must already have a slot.
        game.Get<IBureauSystem>().GetSlot(restaurant)!.Order.RequiredItems.ForEach(item => game.Give(item.Entity, item.Count));
        game.Send(new OpenCommercialContractBuildingWindowMessage(restaurant, UseArrow: true));
    }

    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void DuringEvents(PlayedGame game)
    {
        // Both events start before the shop is built and its window opens, so the order is shown
        // with both in force.
        game.AtLevel(12).RunEvent("contract-race");
        game.RunEvent("science-festival");
        game.Send(new OpenCommercialContractBuildingWindowMessage(game.Build("furniture-shop")));
    }

    [Sample<CommercialBuildingWithOrderWindow>]
    static void RatingEmpty(PlayedGame game) => ShowRating(game, points: 0);

    [Sample<CommercialBuildingWithOrderWindow>]
    static void Rating(PlayedGame game) => ShowRating(game, points: 8);

    /// <summary>
    /// Zero points take the same path as any other score, so RatingEmpty still calls Score.
    /// </summary>
    static void ShowRating(PlayedGame game, int points)
    {
        var restaurant = game.AtLevel(6).Build("italian-restaurant");
        game.Build("furniture-shop");
        game.Skip(hours: 72);
        game.Score(restaurant.Entity, points);
        game.Send(new OpenCommercialContractBuildingWindowMessage(restaurant));
        // The rating is reached only through a button in the window, so the window needs a moment
        // to appear before it can be tapped.
        game.Wait(1);
        game.Hands.Tap(game.View<CommercialBuildingWithOrderWindow>().RatingButton);
    }
}
