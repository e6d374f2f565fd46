/*
 * Shows the settings, sponsor and rating windows.
 */
namespace Ostrevia.Gallery;

static class SettingsSamples
{
    [Sample<SettingsWindow>]
    static void All(PlayedGame game)
    {
        // Sound is set to 60 percent and music is switched off, so one picture holds both states.
        game.Get<IAudioSystem>().SetVolume(Volume.Sound, 0.6f);
        game.Get<IAudioSystem>().SetVolumeEnabled(Volume.Music, false);
        game.Send(new OpenSettingsWindowMessage());
    }

    [Sample<SponsorWindow>(Seconds = 2)]
    static void Sponsor(PlayedGame game)
    {
        game.Wait(5);
        game.Do(() => game.Get<IADService>().TryShowVideo(new(AdvPlace.ShopBuff), null, null));
    }

    [Sample<RateUsWindow>]
    static void Stars(PlayedGame game)
    {
        game.AtLevel(6).Skip(hours: 49);
        game.CloseWindows();
        game.Send(new RateUsWindowMessage());
        game.Settle();
        // Settle comes first, because the tap needs the opened view; index 3 is the fourth button.
        game.Hands.Tap(game.View<RateUsWindow>().RateButtons[3]);
    }
}
