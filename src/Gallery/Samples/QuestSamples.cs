/*
 * Shows the quest window fresh, busy and empty, then the question asked before a claim and the
 * collections window. Each sample first changes the player's state and opens its view last, so
 * that the view is built from the finished state.
 */
namespace Ostrevia.Gallery;

static class QuestSamples
{
    [Sample<QuestsWindow>]
    static void First(PlayedGame game) => game.Send(new QuestsWindowMessage());

    [Sample<QuestsWindow>]
    static void Many(PlayedGame game)
    {
        game.AtLevel(6);
        game.Give("citizens", 12);
        game.Do(() => game.Get<IQuestSystem>().Complete(game.Entity("a-second-diner")));
        game.Send(new QuestsWindowMessage(game.Entity("suitcases-packed").Id));
    }

    /// <summary>
    /// Clear works on the very list the quest system hands out. The cast throws if that method ever
    /// returns something other than a List, and a copied list would leave the quests in place.
    /// </summary>
    [Sample<QuestsWindow>]
    static void None(PlayedGame game)
    {
        // The quests are taken away, because the game data never leave a new player without one.
        ((List<IGameQuest>)game.Get<IQuestSystem>().GetAllActiveQuest()).Clear();
        game.Send(new QuestsWindowMessage());
    }

    [Sample<NewAttentionPopup>]
    static void NoRoom(PlayedGame game)
    {
        game.Give("kerosene", 1000);
        game.Do(() => game.Get<ClaimQuestion>().Ask(game.Entity("a-longer-run-up"), () => { }));
    }

    [Sample<CollectionsWindow>]
    static void Collections(PlayedGame game)
    {
        // The cast gives the collection expression a type, which foreach needs here.
        foreach (string item in (string[])["fridge-magnet", "postcard", "key-ring", "paper-fan", "clay-piggy-bank", "spiral-shell"]) game.Give(item);
        game.Give("life-ring", 3);
        game.Send(new CollectionsWindowMessage());
    }
}
