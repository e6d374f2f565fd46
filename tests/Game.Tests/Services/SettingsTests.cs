/*
 * Drives the settings window and the rating window as a player would, by pressing texts and
 * tapping controls, and checks the effect on the screen, in the services and after a restart. Open
 * brings up the settings, Switches takes a snapshot of their toggles, and IsAsked tries to bring
 * up the rating window. The rating tests depend on order, since earlier answers and passed hours
 * decide whether the question comes.
 */
namespace Ostrevia.Game.Tests;

public class SettingsTests
{
    [Fact]
    public void EveryChoiceHoldsAfterACrash()
    {
        using var game = PlayedGame.Start();
        // Lets an autosave pass first, so that it does not cover the choices made below; they have
        // to survive the crash by themselves.
        game.WaitForAutosave();
        var window = Open(game);
        var before = Switches(window);
        foreach (string key in (string[])["text_notifications", "text_graphics_lvl", "text_settings_60_fps"]) game.Press(key);
        game.Hands.Tap(window.SettingsGameView.Animations.Toggle);
        game.Press("text_music");
        // The tap lands in the middle of the slider, hence the volume of about 0.5 expected after
        // the restart.
        game.Hands.Tap(window.SettingsSoundView.SoundEffectsLine.Slider);
        game.Press("text_language_english");
        game.Press("text_language_deutch");
        game.Settle();
        game.Press("btn_ok");
        // Each of the five switches was used once, so the whole row must be the opposite of
        // before, whatever the defaults are.
        Assert.Equal(before.Select(isOn => !isOn), Switches(window));

        using var later = game.RestartAfterCrash();
        Assert.Equal(before.Select(isOn => !isOn), Switches(Open(later)));
        Assert.Equal(0.5f, later.Get<IAudioSystem>().GetVolume(Volume.Sound), 0.02f);
        Assert.Equal("Deutsch", later.Get<ILocalizationService>().CurrentLanguage.Name);
    }

    [Fact]
    public void MovingTheSliderOfASilentVolumeSwitchesItOn()
    {
        using var game = PlayedGame.Start();
        var music = Open(game).SettingsSoundView.MusicEffectsLine;
        game.Press("text_music");
        Assert.False(game.Get<IAudioSystem>().GetVolumeEnabled(Volume.Music));

        // Only the slider is touched here, yet both the audio system and the toggle on screen must
        // change, so the two cannot drift apart.
        game.Hands.Tap(music.Slider);
        Assert.True(game.Get<IAudioSystem>().GetVolumeEnabled(Volume.Music));
        Assert.True(music.Switch.Toggle.Checked);
    }

    [Theory]
    [InlineData("btn_support", "support.html")]
    [InlineData("text_tou", "terms-of-use.html")]
    [InlineData("text_pp", "privacy-policy.html")]
    public void APageIsOpenedAndItsFileIsNamedForAPlayerWithoutABrowser(string button, string page)
    {
        using var game = PlayedGame.Start();
        var window = Open(game);
        game.Press(button);
        // Only the end is compared, because the folder before the file name depends on where the
        // game runs.
        Assert.EndsWith(page, Assert.Single(game.Pages), StringComparison.Ordinal);
        Assert.EndsWith(page, window.PageFile.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void OnlyAPlayerWhoIsNotSignedInIsAskedTo()
    {
        using var game = PlayedGame.Start();
        Open(game);
        Assert.False(game.Sees("text_login_to_save"));

        // Dropping the token signs the player out while the window stays open, so the request to
        // log in must appear without reopening it.
        game.Do(game.Get<INetworkSystem>().GetSession().ResetToken);
        Assert.True(game.Sees("text_login_to_save"));
        game.Press("btn_google_play");
        // Signing in takes time and replaces the settings window. Pressing btn_ok before that
        // could hit the wrong window.
        game.WaitUntil(() => game.TopWindow is not SettingsWindow, 10);
        game.Settle();
        game.Press("btn_ok");
        Assert.True(game.Sees("text_connection_done"));
        Assert.False(game.Sees("btn_google_play"));
    }

    [Theory]
    [InlineData(3, "btn_confirm", "text_desc_neg_rate_the_game")]
    [InlineData(5, "btn_great", "text_rate_thanks")]
    public void StarsAreAskedForAfterDaysUntilThePlayerGivesSome(int stars, string button, string answer)
    {
        using var game = PlayedGame.Start().AtLevel(4);
        Assert.False(IsAsked(game));
        game.AtLevel(5);
        // Reaching level 5 already brings the question once, so a second one must wait. After 48
        // hours it may come again.
        Assert.False(IsAsked(game), "The window of the new level has asked already.");
        game.Skip(hours: 48);
        Assert.True(IsAsked(game));

        // The buttons count from zero, so three stars are at index 2. The window is still open
        // from the IsAsked call above.
        game.Hands.Tap(game.View<RateUsWindow>().RateButtons[stars - 1]);
        game.Press(button);
        game.Settle();
        Assert.True(game.Sees(answer));
        // Even five stars open no page; both answers stay within the game.
        Assert.Empty(game.Pages);
        game.Skip(hours: 100);
        Assert.False(IsAsked(game));
    }

    [Fact]
    public void StarsAreAskedForAsSoonAsACollectionHasPaidButNotDuringALesson()
    {
        using var game = PlayedGame.Start().AtLevel(5);
        game.Skip(hours: 48);
        game.Send(new OpenSettingsWindowMessage());
        // A reward taken during a lesson must not put the question off until later: after the
        // lesson, a reward from elsewhere still leaves the settings on top. Only the next
        // collection reward brings the rating window.
        game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        TakeReward(RewardContext.Collection);
        game.Get<GameState>().CurrentTutorial = null;
        TakeReward(RewardContext.None);
        Assert.IsType<SettingsWindow>(game.TopWindow);
        TakeReward(RewardContext.Collection);
        Assert.IsType<RateUsWindow>(game.TopWindow);

        // The reward window has to be closed, as the window beneath or the rating window shows
        // only then.
        void TakeReward(RewardContext context)
        {
            game.Send(new RewardMessage([], context));
            game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
        }
    }

    /// <summary>
    /// Not a pure check: it closes the open windows first, and when the answer is yes it leaves the
    /// rating window on top for the caller to use.
    /// </summary>
    static bool IsAsked(PlayedGame game)
    {
        game.CloseWindows();
        game.Send(new RateUsWindowMessage());
        return game.TopWindow is RateUsWindow;
    }

    static SettingsWindow Open(PlayedGame game)
    {
        game.Send(new OpenSettingsWindowMessage());
        game.Settle();
        return game.View<SettingsWindow>();
    }

    /// <summary>
    /// Copies the states, so a result taken earlier keeps its values while the toggles change. The
    /// order is fixed, which makes two snapshots comparable, also across a restart.
    /// </summary>
    static bool[] Switches(SettingsWindow window)
    {
        var rows = window.SettingsGameView;
        ToggleButtonText[] all =
        [
            rows.Notifications,
            rows.HdGraphic,
            rows.FPS,
            rows.Animations,
            window.SettingsSoundView.MusicEffectsLine.Switch,
        ];
        return [.. all.Select(row => row.Toggle.Checked)];
    }
}
