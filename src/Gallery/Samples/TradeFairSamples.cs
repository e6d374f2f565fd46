/*
 * Shows the trade fair's window with its challenges, pass and description. Open starts the event,
 * gives tokens, shows the chosen tab and returns the event, so that a sample can go on working
 * with the open window.
 */
namespace Ostrevia.Gallery;

static class TradeFairSamples
{
    [Sample<EventWindow2>]
    static void Challenges(PlayedGame game) => Open(game, EventWindowTab.Quests);

    [Sample<EventWindow2>(Seconds = 3)]
    static void DoneAndWaiting(PlayedGame game)
    {
        // Open runs first, inside the argument, so the window is already on screen when the pool
        // is read.
        var pool = game.Get<IQuestSystem>().GetQuestPool(Open(game, EventWindowTab.Quests).EventEntity)!;
        game.Do(pool.GetPoolSlot(1).ActiveQuest!.Complete);
        game.Do(pool.GetPoolSlot(2).ActiveQuest!.Complete);
        // Slots 1 and 2 are both completed, but just the card at index 2 is tapped, so the two end
        // in different states.
        game.Hands.Tap(game.View<EventWindow2>().Quests.Cards[2].MainButton);
        game.Give("fountain-pen");
        game.Give("card-index", 2);
    }

    [Sample<EventWindow2>(Seconds = 1.5f)]
    static void NoTaskAndTheCollectionPointedAt(PlayedGame game)
    {
        var fair = Open(game, EventWindowTab.Quests);
        // Empties the third card in the window's model alone; the quest pool isn't touched. The
        // model exists because Open has shown the window.
        game.Do(() => game.Get<IWindowQueueController>().GetWindowModel<EventWindowModel>()!.Quests.Cards[2].SetupQuest(null));
        game.Send(new EventWindowMessage(fair, EventWindowTab.Quests, ShowCollection: true));
    }

    [Sample<EventWindow2>]
    static void Pass(PlayedGame game) => Open(game, EventWindowTab.BattlePass);

    [Sample<EventWindow2>]
    static void About(PlayedGame game) => Open(game, EventWindowTab.About);

    static GameEvent Open(PlayedGame game, EventWindowTab tab)
    {
        var fair = game.AtLevel(8).RunEvent("big-business", hours: 100);
        game.Give("deal-token", 110);
        game.Send(new EventWindowMessage(fair, tab));
        game.Wait(1);
        return fair;
    }
}
