/*
 * Shows the choice of a flight and the boarding of passengers. The first window opens through a
 * message that carries an aircraft, a flight id or nothing; the popup has no message here, so
 * Board makes its model and queues it. Levels are raised through the local AtLevel, which also
 * waits, and not directly through the game.
 */
namespace Ostrevia.Gallery;

static class FlightSamples
{
    [Sample<SelectFlightWindow2>]
    static void Early(PlayedGame game)
    {
        var aircraft = AtLevel(game, 2).GiveVehicle("little-sparrow");
        // The order is filled before the window opens, so that the cards are made with it in
        // place.
        game.FillOrder("pebble-bay");
        game.Send(new OpenSelectFlightWindowMessage(aircraft));
    }

    [Sample<SelectFlightWindow2>(Seconds = 2)]
    static void Late(PlayedGame game) => AtLevel(game, 36).Send(new OpenSelectFlightWindowMessage(FlightId: game.Entity("sunrise-metropolis").Id));

    [Sample<SelectFlightWindow2>(Seconds = 3)]
    static void Ratings(PlayedGame game)
    {
        game.Skip(hours: 72);
        game.Score("clover-field", 12);
        game.Send(new OpenSelectFlightWindowMessage());
        // The model can only be fetched once the message has opened the window, hence the order of
        // these steps.
        var cards = game.Get<IWindowQueueController>().GetWindowModel<SelectFlightModel2>()!.Cards.CollectionElements;
        // Presses the rating button on the first two cards, or on fewer if there are not so many.
        foreach (var card in cards.Take(2)) game.Do(card.OnRatingButtonClick);
    }

    [Sample<OnboardingPassengersPopup>]
    static void Citizens(PlayedGame game) => Board(game, "little-sparrow", "clover-field");

    [Sample<OnboardingPassengersPopup>]
    static void Everybody(PlayedGame game)
    {
        // Must come before Board, because the popup's model is made there.
        game.Give("citizens", 60);
        Board(game, "starling-stardust", "clover-field");
    }

    [Sample<OnboardingPassengersPopup>]
    static void AllKinds(PlayedGame game)
    {
        AtLevel(game, 38).Give("tourists", 12);
        Board(game, "starling-stardust", "edge-of-the-map");
    }

    /// <summary>Raises the player's level, and waits until the icons of his rewards have flown away.</summary>
    static PlayedGame AtLevel(PlayedGame game, int level)
    {
        // Returns the game so that calls can be chained. Without the wait, the icons would still
        // cross the window that is opened next.
        game.AtLevel(level).Wait(8);
        return game;
    }

    /// <summary>
    /// Gives the aircraft, pairs it with the flight to the destination and shows the popup. Start
    /// and Leave do nothing, so neither button changes the game. Passengers have to be given before
    /// the call.
    /// </summary>
    static void Board(PlayedGame game, Thing aircraft, Thing destination)
    {
        var request = new OnboardingRequest(game.GiveVehicle(aircraft), game.Flight(destination), Start: _ => { }, Leave: () => { });
        var model = game.Services.New<OnboardingPassengersPopupWindowModel>(request);
        game.Do(() => game.Get<IWindowQueueController>()
            .Show<OnboardingPassengersPopup, OnboardingPassengersPopupWindowModel, OnboardingPassengersPopupWindowViewModel>(model));
    }
}
