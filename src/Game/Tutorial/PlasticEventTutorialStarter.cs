/*
 * Checks, each time the squares, the events or the passes change, whether all that the lesson
 * needs is there, and only then hands its script to TutorialTries. Listen must be called once to
 * subscribe.
 */
namespace Ostrevia.Game;

/// <summary>Starts the lesson on the recycling festival once its square, its pass and its factory are there.</summary>
public sealed class PlasticEventTutorialStarter(
    TutorialScripts scripts,
    TutorialTries tries,
    GameState state,
    ProfileIdV1 profile,
    IFestivalSquareService squares,
    IEventsService events,
    IBattlePassService passes,
    IMapObjectSystem map)
{
    public void Listen()
    {
        squares.OnActiveFestivalSquaresChange += TryStartEventTutorial;
        events.OnEventsChange += TryStartEventTutorial;
        passes.OnBattlePassesChange += TryStartEventTutorial;
    }

    /// <summary>
    /// The conditions can come true in any order, so each event repeats the whole check. The loaded
    /// state and the factory have no event here and count from the next of the three.
    /// </summary>
    void TryStartEventTutorial()
    {
        if (!state.Loaded || !squares.GetActiveFestivalSquares().Contains(GameConst.PLASTIC_FESTIVAL_CAMP_ID)) return;
        if (events.ActiveEvents.Find(active => active.IsPlasticEvent()) is not { } festival) return;
        if (passes.GetBattlePass(GameConst.PLASTIC_RECYCLING_EVENT_ID) is null) return;
        if (map.FindByEntityId(GameConst.RECYCLING_FACTORY_ID).FirstOrDefault()?.MapObject is null) return;
        tries.TryCreate(scripts.PlasticEvent, new() { Event = festival }, ref profile.PlasticEventTutorialFinished, "Plastic Event Tutorial");
    }
}
