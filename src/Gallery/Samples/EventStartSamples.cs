/*
 * Starts an event at level 6 and hands the object returned by RunEvent to the window's message.
 * The chest sample needs no running event, only the hamper's entity.
 */
namespace Ostrevia.Gallery;

static class EventStartSamples
{
    [Sample<EventStartWindow>]
    static void Begun(PlayedGame game) => game.Send(new EventStartWindowMessage(game.AtLevel(6).RunEvent("big-business")));

    [Sample<EventTeaserWindow>]
    static void Running(PlayedGame game) => game.Send(new EventTeaserWindowMessage(game.AtLevel(6).RunEvent("science-festival")));

    [Sample<ChestHudWindow>]
    static void OfTheFestivals(PlayedGame game) => game.Send(new ChestHudWindowMessage(game.Entity("festival-hamper")));
}
