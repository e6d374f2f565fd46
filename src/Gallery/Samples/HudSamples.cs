/*
 * Fills the main screen with what can appear on it: items, a buff, a notification, offers and the
 * radar with its vehicles. The samples name no window, since they show the screen itself. Windows
 * opened by levels, offers or new vehicles are therefore closed along the way, and taps come last.
 */
namespace Ostrevia.Gallery;

static class HudSamples
{
    [Sample]
    static void Busy(PlayedGame game)
    {
        game.AtLevel(14).Wait(2);
        game.CloseWindows();
        game.Give("bricks", 5);
        game.Give("wooden-crate");
        game.Give(GameConst.EXPERIENCE_ID, 900);
        game.Give(game.Get<ICollectionsService>().Collections[0].RequireItems[0].GameItem);
        var buffs = game.Get<IBuffSystem>();
        // Takes the first entity that counts as a buff; First throws if there is none.
        game.Do(() => buffs.AddBuff(game.Get<IDb>().GetEntities().First(buffs.IsBuff)));
        game.Get<IInGameNotificationsService>().AddNotification(game.Services.New<AchievementNotification>());
        // The notification takes a while to appear, so the menu is opened only once its text can
        // be seen. That way both are on screen together.
        game.WaitUntil(() => game.Sees("text_notification_show"));
        game.Hands.Tap(game.View<CitizensWidgetView>().MenuButton);
    }

    [Sample]
    static void Offers(PlayedGame game)
    {
        game.AtLevel(6);
        foreach (string offer in (string[])["new-quarter", "room-to-grow", "hangar-sale", "double-coins"]) game.Schedule(offer, hours: 47);

        // Offers also open windows, one after the other.
        for (int popup = 0; popup < 3; popup++)
        {
            game.Wait(5);
            game.CloseWindows();
        }
    }

    [Sample]
    static void Radar(PlayedGame game) => game.Hands.Tap(game.View<RadarWidgetView>().RadarButton);

    [Sample]
    static void RadarWithFleet(PlayedGame game)
    {
        game.AtLevel(12);
        game.StartTender(game.GiveVehicle("husky-pup"), "tomatoes");
        // Three minutes lie between the two trips, so the trucks are at different points of their
        // way.
        game.Skip(minutes: 3);
        game.StartTender(game.GiveVehicle("husky-pup"), "flour");
        game.StartFlight(game.GiveVehicle("dragonfly"));
        // Adds two aircraft and two trucks that stay idle, which makes seven vehicles with the two
        // trucks and the aircraft under way.
        for (int idle = 0; idle < 2; idle++)
        {
            game.GiveVehicle("little-sparrow");
            game.GiveVehicle("husky-pup");
        }

        // An open window would cover the button that Radar taps.
        game.CloseWindows();
        Radar(game);
    }
}
