/*
 * Opens windows with offers on cards while two events run: guest planes, flights, truck trips and
 * a restaurant's order. WithTwoEvents goes first in each sample and returns the game, so the
 * vehicle, building or message can be chained to it.
 */
namespace Ostrevia.Gallery;

/// <summary>Shows cards with as many rewards as they can have, because a festival and a race both add their tokens.</summary>
static class EventTokenSamples
{
    [Sample<GuestPlanesWindow>]
    static void Guests(PlayedGame game)
    {
        WithTwoEvents(game).AcceptGuest(1);
        game.Send(new OpenGuestAircraftWindowMessage());
    }

    /// <summary>
    /// The argument is worked out before Send is called, so the events run and the aircraft exists
    /// by the time the window opens.
    /// </summary>
    [Sample<SelectFlightWindow2>]
    static void Flights(PlayedGame game) => game.Send(new OpenSelectFlightWindowMessage(WithTwoEvents(game).GiveVehicle("little-sparrow")));

    /// <summary>
    /// Asks for a flight by its id instead of an aircraft, and at level 36 instead of the default
    /// 8.
    /// </summary>
    [Sample<SelectFlightWindow2>(Seconds = 2)]
    static void RichFlights(PlayedGame game) =>
        WithTwoEvents(game, level: 36).Send(new OpenSelectFlightWindowMessage(FlightId: game.Entity("sunrise-metropolis").Id));

    [Sample<SelectTenderWindow>]
    static void Trips(PlayedGame game) => game.Send(new OpenSelectTruckContractWindowMessage(WithTwoEvents(game).GiveVehicle("husky-pup")));

    [Sample<CommercialBuildingWithOrderWindow>(Seconds = 2)]
    static void Order(PlayedGame game) => game.Tap(WithTwoEvents(game).Build("italian-restaurant"));

    /// <summary>
    /// The level is raised before the events start, and the windows are closed last, so that those
    /// opened by either step do not cover the sample's own.
    /// </summary>
    static PlayedGame WithTwoEvents(PlayedGame game, int level = 8)
    {
        game.AtLevel(level).RunEvent("big-business");
        game.RunEvent("logistics-race");
        game.CloseWindows();
        return game;
    }
}
