/*
 * Shows the signs and speech that float over the city, with the camera aimed at the building in
 * question.
 */
namespace Ostrevia.Gallery;

static class ShieldSamples
{
    [Sample(Seconds = 1)]
    static void Town(PlayedGame game)
    {
        game.AtLevel(6);
        var stop = game.Build("city-bus-stop");
        var kitchen = game.Component<ManufacturingComponent>(game.Build("canteen-kitchen"));
        // Gives exactly what the contract asks for, so that StartContract can go ahead. Contract
        // is read after that start and then completed at once.
        kitchen.RequirementItems.ForEach(input => game.Give(input.Entity, input.Count));
        game.Do(kitchen.StartContract);
        game.Do(() => kitchen.Contract!.Complete(acceleration: true));
        game.Build("italian-restaurant");
        game.Place("travel-school");
        var waiting = game.Get<IPassagerWalkerContainer>();
        waiting.Add(stop.MapObject!, 9, PassengerType.Common);
        waiting.Add(stop.MapObject!, 3, PassengerType.Tourist);
        game.LookAt(stop.MapObject!.GetVisualCenter());
        // Single throws unless the stop has exactly one shield, so the twelve waiting passengers
        // must not lead to a second one.
        game.Do(game.Get<IShieldManager>().GetShield(stop).Single().Press);
    }

    [Sample]
    static void Airport(PlayedGame game)
    {
        game.AtLevel(12);
        game.LookAt(game.Get<IMapObjectSystem>().FindByTag(GameConst.RADAR_TAG_ID).Single().MapObject!.GetVisualCenter());
        game.Get<ICameraSystem>().Camera.Distance = 230;
    }

    [Sample]
    static void Speech(PlayedGame game)
    {
        var cottage = game.Building("little-cottage");
        // With no bus stop left, the city has cause to complain, and the sample waits until that
        // speech is seen.
        game.Do(() => game.Buildings("city-bus-stop").ForEach(game.Get<IMapObjectSystem>().Remove));
        game.LookAt(cottage.MapObject!.GetVisualCenter());
        game.WaitUntil(() => game.Sees(SpeechIntentType.NeedMoreBusStop));
    }
}
