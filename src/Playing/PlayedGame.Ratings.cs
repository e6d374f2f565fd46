namespace Ostrevia.Playing;

public sealed partial class PlayedGame
{
    /// <summary>
    /// Adds points to the player's score in the weekly rating of a destination, or of a building with orders. He gets nothing else that a
    /// flight or an order would bring.
    /// </summary>
    public void Score(Thing rated, int points)
    {
        for (int point = 0; point < points; point++) Do(() => Get<IBureauAnalyticEventDispatcher>().DispatchCompleteEventEntity(Entity(rated)));
        Wait(1 + points / 10f);
    }
}
