/*
 * Shows the chest windows for owned chests, a chest for sale, a preview, an info card and an
 * opening. Only the samples about owned or opened chests put chests in stock first; the others
 * just pass an entity in the message.
 */
namespace Ostrevia.Gallery;

static class ChestSamples
{
    [Sample<ChestHudWindow>]
    static void Mine(PlayedGame game)
    {
        game.Give("wooden-crate", 3);
        game.Give("collectors-cabinet");
        game.Give("captains-chest", 25);
        game.Send(new ChestHudWindowMessage());
    }

    [Sample<ChestHudWindow>]
    static void ForSale(PlayedGame game) => game.Send(new ChestHudWindowMessage(game.Entity("travel-trunk")));

    [Sample<ChestPreviewBigWindow>]
    static void Preview(PlayedGame game) => game.Send(new ChestPreviewWindow(game.Entity("captains-chest"), IsPreview: false));

    [Sample<ChestInfoWindow>]
    static void Info(PlayedGame game) => game.Send(new ChestInfoMessage(game.Entity("collectors-cabinet")));

    [Sample<AnimatedChestWindow>(Seconds = 12)]
    static void Opened(PlayedGame game)
    {
        // The crates must be in stock before the opening is sent; 5 are given, which covers the 3
        // in the message.
        game.Give("wooden-crate", 5);
        game.Send(new ChestOpenWindow(game.Entity("wooden-crate"), 3));
    }
}
