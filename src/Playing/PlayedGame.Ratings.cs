namespace Ostrevia.Playing;

public sealed partial class PlayedGame
{
    /// <summary>
    /// Adds to the score in the weekly rating of a flight or a restaurant, without anything else that flights and orders bring.
    /// </summary>
    public void Score(Thing rated, int points)
    {
        for (int point = 0; point < points; point++) Do(() => Get<IBureauAnalyticEventDispatcher>().DispatchCompleteEventEntity(Entity(rated)));
        Wait(1 + points / 10f);
    }
}
