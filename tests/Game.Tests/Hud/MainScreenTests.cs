/*
 * Tests the controls around the city: the menu, the quest list, the tracking panel and the list of
 * citizens, and how they give way to windows, the city editor and the first lesson. Input comes
 * from Hands, Press and messages or, through Do, from the controllers. Settle gives the screen
 * time to come to rest, so a check without one before it expects its change at once.
 */
namespace Ostrevia.Game.Tests;

public sealed class MainScreenTests
{
    [Fact]
    public void MailOpensAndShowsItsBadgeFromLevelFourAndAFoldedMenuShowsTheNews()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var menu = game.View<MenuWidgetView>();
        game.Press("btn_menu_mail");
        game.Settle();
        Assert.True(game.Hands.Sees("Available from level 4."));
        game.CloseWindows();
        Assert.False(game.Hands.Sees(menu.MailButton.Indicator.Find<Image>()!));

        game.AtLevel(4).Settle();
        // A window left open after the level change would cover the mail button.
        game.CloseWindows();
        game.Press("btn_menu_mail");
        game.Settle();
        Assert.IsType<MailWindow>(game.TopWindow);
        game.CloseWindows();
        game.Settle();
        Assert.True(game.Hands.Sees(menu.MailButton.Indicator.Find<Image>()!));

        game.Hands.Tap(menu.MenuButton);
        game.Settle();
        Assert.False(game.Sees("btn_build"));
        // With the menu folded the mail button's badge is out of sight, so the indicator of the
        // main menu has to carry the news.
        Assert.True(game.Hands.Sees(menu.IndicatorMainMenu.Find<Image>()!));
        Assert.True(game.Hands.Sees(game.Get<IHUDController>().ItemsTransform!));
    }

    [Fact]
    public void AFoldedQuestListStaysFoldedAfterARestart()
    {
        using var game = PlayedGame.Start();
        Assert.True(game.Hands.Sees(game.View<QuestMiniView>()));
        game.WaitForAutosave();
        game.Hands.Tap(game.View<QuestsWidgetView>().ExpandButton);
        // The fold must be in a save before the crash, since the restarted game has to learn of it
        // from there.
        game.WaitForAutosave();

        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<IHUDController>().IsQuestShortPanelOpened);
        later.Hands.Tap(later.View<QuestsWidgetView>().ExpandButton);
        later.Settle();
        Assert.True(later.Hands.CanTap(later.View<QuestMiniView>()));
    }

    [Fact]
    public void TheSidesStayAwayUntilTheWindowThatHidThemCloses()
    {
        using var game = PlayedGame.Start();
        var plates = new List<bool>();
        game.Get<IMessageService>().AddListener<ActivateDeactivateShieldsMessage>(message => plates.Add(message.Activate));
        game.Send(new QuestsWindowMessage());
        game.Send(new OkPopupMessage("Above"));
        game.Press("btn_ok");
        game.Settle();
        // Closing the upper window must not bring the sides back while the quests window is still
        // open beneath it.
        Assert.False(game.Sees("btn_menu_shop"));

        game.CloseWindows();
        Assert.True(game.Sees("btn_menu_shop"));
        // Two windows opened and closed, yet the plates were told just once to go and once to
        // return.
        Assert.Equal([false, true], plates);
    }

    [Fact]
    public void SidesThatReturnWhileTheCityEditorOpensAreThereWhenItCloses()
    {
        using var game = PlayedGame.Start();
        game.Send(new QuestsWindowMessage());
        game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
        // There is no Settle before this, because the editor has to open while the sides are still
        // on their way back.
        game.Send(new StartCityEditorMoveBuilding(null));
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.True(game.Hands.CanTap(game.View<MenuWidgetView>().ShopButton));
        Assert.Equal(1, game.View<QuestsWidgetView>().Opacity);
    }

    [Fact]
    public void TheBackKeyClosesTheTrackingPanelBeforeItAsksToQuit()
    {
        using var game = PlayedGame.Start();
        game.Hands.Tap(game.View<RadarWidgetView>().RadarButton);
        game.Settle();
        Assert.True(game.Sees("btn_to_hangar"));
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.False(game.Sees("btn_to_hangar"));
        // An empty TopWindow shows that the same key press did not also bring up the question
        // about quitting.
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void TheTrackingPanelOutlastsARefusalAndPassesOnlyAClosingClickToAPlate()
    {
        using var game = PlayedGame.Start();
        var hud = game.Get<IHUDController>();
        var site = game.Place("flower-stall");
        game.LookAt(site.MapObject!.GetVisualCenter());
        // Taken once as a point on the screen, so it fits the plate only as long as the camera
        // stays where it is.
        var plate = game.Plates(site)[0].ScreenBounds.Centre;
        OpenPanel();
        game.Press("btn_to_garage");
        game.Settle();
        Assert.True(game.Hands.Sees("Available from level 6."));
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.True(hud.TransportTrackingPanelIsVisible);

        game.Hands.MoveTo(plate);
        // The pointer rests on the plate while the key closes the panel, and the plate must not
        // take that for a click.
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.Null(game.TopWindow);

        OpenPanel();
        // A real tap does both: it closes the panel and opens the plate's window.
        game.Hands.Tap(plate);
        game.Settle();
        Assert.False(hud.TransportTrackingPanelIsVisible);
        Assert.NotNull(game.TopWindow);

        void OpenPanel()
        {
            game.Hands.Tap(game.View<RadarWidgetView>().RadarButton);
            game.Settle();
        }
    }

    [Fact]
    public void TheListOfCitizensFoldsByItselfButNotUnderThePointer()
    {
        using var game = PlayedGame.Start();
        game.Do(() => game.Get<IHUDController>().SetLevelInView(14));
        var citizens = game.View<CitizensWidgetView>();
        game.Hands.Tap(citizens.MenuButton);
        game.Settle();
        game.Hands.MoveTo(citizens.Engineers.ScreenBounds.Centre);
        // Longer than the five seconds after which the list has folded once the pointer is
        // elsewhere.
        game.Wait(6);
        Assert.True(game.Hands.Sees(citizens.Engineers));
        Assert.False(game.Hands.Sees(citizens.Medics));

        game.Hands.MoveTo(new(900, 500));
        game.Wait(5);
        Assert.False(game.Hands.Sees(citizens.Engineers));
    }

    [Fact]
    public void TheFirstLessonLeavesOnlyTheMuteButtonAndBringsBackTheRest()
    {
        using var game = PlayedGame.Start();
        var hud = game.Get<IHUDController>().GetTutorialController();
        var before = game.Hands.Buttons();
        game.Do(hud.HideAll);
        game.Do(() => hud.SetSoundButtonActive(true));
        game.Settle();
        game.Hands.Tap(Assert.Single(InHud(game.Hands.Buttons())));
        Assert.False(game.Get<IAudioSystem>().GetVolumeEnabled(Volume.Master));

        game.Do(hud.ShowAll);
        // The mute button was not among the buttons at the start, so it has to go before the lists
        // are compared.
        game.Do(() => hud.SetSoundButtonActive(false));
        game.Settle();
        Assert.Equal(InHud(before), InHud(game.Hands.Buttons()));

        List<Button> InHud(List<Button> buttons)
        {
            var own = new List<Button>();
            hud.View.FindAll(own);
            // Intersect keeps the order of own, so the comparison does not depend on the order in
            // which Hands lists the buttons.
            return [.. own.Intersect(buttons)];
        }
    }
}
