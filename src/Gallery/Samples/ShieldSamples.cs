namespace Ostrevia.Gallery;

static class ShieldSamples
{
    [Sample]
    static void Town(PlayedGame game)
    {
        game.AtLevel(6);
        var stop = game.Build("city-bus-stop");
        game.Build("canteen-kitchen");
        game.Build("italian-restaurant");
        game.Place("travel-school");
        var waiting = game.Get<IPassagerWalkerContainer>();
        waiting.Add(stop.MapObject!, 9, PassengerType.Common);
        waiting.Add(stop.MapObject!, 3, PassengerType.Tourist);
        game.LookAt(stop.MapObject!.GetVisualCenter());
    }

    [Sample]
    static void Speech(PlayedGame game)
    {
        var cottage = game.Building("little-cottage");
        game.Do(() => game.Buildings("city-bus-stop").ForEach(game.Get<IMapObjectSystem>().Remove));
        game.LookAt(cottage.MapObject!.GetVisualCenter());
        game.WaitUntil(() => game.Sees(SpeechIntentType.NeedMoreBusStop));
    }
}
