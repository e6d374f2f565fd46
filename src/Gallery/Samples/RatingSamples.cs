/*
 * Shows the ratings window without a chosen subject, for a scored flight, and for a scored
 * restaurant, where the trucks tab is pressed after the window has been requested.
 */
namespace Ostrevia.Gallery;

static class RatingSamples
{
    [Sample<RatingsWindow>]
    static void Empty(PlayedGame game) => game.Send(new RatingsWindowMessage());

    [Sample<RatingsWindow>]
    static void OfAFlight(PlayedGame game)
    {
        game.Skip(hours: 72);
        game.Score("storm-cape", 12);
        game.Send(new RatingsWindowMessage(game.Entity("storm-cape")));
    }

    [Sample<RatingsWindow>]
    static void OfARestaurant(PlayedGame game)
    {
        game.Score("italian-restaurant", 2);
        game.Send(new RatingsWindowMessage());
        game.Press("text_ratings_trucks");
    }
}
