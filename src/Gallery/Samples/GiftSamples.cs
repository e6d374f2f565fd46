/*
 * Shows gift offers that unlock with time. Open raises the level, schedules the offer and presses
 * its widget; the samples then let time pass or claim a reward with the window already open.
 */
namespace Ostrevia.Gallery;

static class GiftSamples
{
    [Sample<OfferRetentionWindow>]
    static void Waiting(PlayedGame game) => Open(game, "air-mail-parcel");

    [Sample<OfferRetentionWindow>]
    static void Ready(PlayedGame game)
    {
        Open(game, "air-mail-parcel");
        game.Skip(hours: 1);
    }

    [Sample<RetentionBoxWindow>]
    static void Countdown(PlayedGame game)
    {
        Open(game, "gift-week");
        // Claiming the first reward brings up a window of its own, which is closed again so that
        // the countdown to the next gift is visible.
        game.Do(() => game.Get<IRewardChainService>().Chains[0].ClaimCurrentReward(withAds: false));
        game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
    }

    [Sample<RetentionBoxWindow>]
    static void SecondGift(PlayedGame game)
    {
        Countdown(game);
        game.Skip(minutes: 15);
    }

    static void Open(PlayedGame game, string gift)
    {
        game.AtLevel(4).Wait(5);
        game.Schedule(gift);
        // Works only after Schedule, since the offer and its widget are taken to be non-null.
        game.Do(game.Offer(gift)!.GetComponent<IWidget>()!.OnButtonClick);
    }
}
