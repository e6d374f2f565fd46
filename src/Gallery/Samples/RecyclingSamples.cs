/*
 * Shows the recycling event: its window on three tabs, the bank's event page and the info window
 * of the granules. Each sample starts the event through RunRecyclingDays before it asks for a
 * view, and the item keys come from RecyclingCamp.
 */
using static Ostrevia.Playing.RecyclingCamp;

namespace Ostrevia.Gallery;

static class RecyclingSamples
{
    [Sample<PlasticEventWindow>]
    static void About(PlayedGame game) => game.Send(new PlasticEventWindowMessage(game.RunRecyclingDays(), EventWindowTab.About));

    /// <summary>Shows the tasks: one card waits for its next task, one task is open and one is done.</summary>
    [Sample<PlasticEventWindow>]
    static void Tasks(PlayedGame game)
    {
        // The window is opened before the items are given, so the tasks advance while it is on
        // screen. The tap comes last, since it needs the view and its cards to exist.
        game.Send(new PlasticEventWindowMessage(game.RunRecyclingDays(), EventWindowTab.Quests));
        game.Give(Waste, 40);
        game.Give(Granules, 6);
        game.Wait(1);
        game.Hands.Tap(game.View<PlasticEventWindow>().MissionsTab.Cards[0].MainButton);
    }

    [Sample<PlasticEventWindow>]
    static void Rewards(PlayedGame game)
    {
        var festival = game.RunRecyclingDays();
        game.Give(Toys, 90);
        game.Send(new PlasticEventWindowMessage(festival, EventWindowTab.BattlePass));
    }

    [Sample<BankWindow>]
    static void EcoCoinPacks(PlayedGame game)
    {
        game.RunRecyclingDays();
        game.Send(new OpenBankWindowMessage(BankPageType.Event));
    }

    [Sample<ItemInfoWindow>]
    static void WhereGranulesComeFrom(PlayedGame game)
    {
        game.RunRecyclingDays();
        game.Send(new ItemInfoMessage(game.Entity(Granules), null));
    }
}
