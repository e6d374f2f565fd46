/*
 * Plays the later tutorials, from what sets them off to the window and the profile flag they end
 * with. Lessons.Start loads a city in which one tutorial is still to come, and the test then
 * causes its event, such as a new level or a first star. Other tests hand a script to
 * TutorialRunner themselves. In both cases a Pupil follows the steps, up to a named one or, with
 * null, until no step is left.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class FeatureTutorialTests
{
    [Fact]
    public void LevelFiveLeadsToTheCareer()
    {
        using var game = Lessons.Start(4, flags => flags.RoadmapTutorialFinished = false);
        game.GainLevel();
        var pupil = new Pupil(game);
        pupil.FollowUntil("v2_7_3_roadmap_tutorial_finish");
        game.WaitUntil(() => game.Sees("text_roadmap_tutorial_stats_desc"), atMostSeconds: 3);
        pupil.FollowUntil(null);

        Assert.IsType<ProfileWindow>(game.TopWindow);
        Assert.True(game.Flags().RoadmapTutorialFinished);
    }

    [Fact]
    public void ACompleteCollectionIsShownThroughTheBlackout()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        var collection = game.Get<ICollectionsService>().Collections[0];
        game.Do(() => game.Get<TutorialRunner>().StartTutorial(game.Get<TutorialScripts>().Collections(collection)));
        // The lesson is running but the collection is incomplete, so even after two minutes it
        // must not have taken the lead.
        game.Wait(minutes: 2);
        Assert.False(game.Get<GameState>().TutorialLeads);

        foreach (var item in collection.RequireItems) game.Give(item.GameItem.Id, item.Count);
        game.WaitUntil(() => game.Sees("text_collection_tutorial"), atMostSeconds: 5);
        game.Settle();
        game.Hands.Tap(game.Get<RootCanvas>().Size / 2);
        Assert.True(game.Get<GameState>().TutorialLeads);

        // Taps a point on the screen instead of the button itself, so the click has to get through
        // whatever the lesson has laid over it.
        game.Hands.Tap(game.Get<ServiceContainer>().Hud.View.OrdersWidget.OrdersButton.ScreenBounds.Centre);
        game.Settle();
        Assert.IsType<CollectionsWindow>(game.TopWindow);
        Assert.True(game.Flags().CollectionsTutorialFinished);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFirstStarLeadsToThePassAlsoFromAnOpenHangar(bool isInHangar)
    {
        // The aircraft is given before the city is saved, so it is there when the game with
        // tutorials loads.
        using var game = Lessons.Start(3, flags => flags.MasteringTutorialFinished = false, grown => grown.GiveVehicle(FirstTutorialV7.AIRCRAFT_ID));
        if (isInHangar) game.Send(new OpenFlightWindowMessage());
        game.Send(new MasteringStarWindowMessage(game.Entity(FirstTutorialV7.FLIGHT_ID), GameConst.FLIGHTS_BATTLE_PASS, 1));
        Assert.True(game.Sees("text_mastering_tutorial"));

        bool hasSeenStar = false;
        // The star window is gone by the time the lesson ends, so its appearance is noted along
        // the way; |= keeps a true once it is found.
        new Pupil(game).FollowUntil(null, () => hasSeenStar |= game.TopWindow is MasteringStarWindow);

        Assert.True(hasSeenStar);
        Assert.IsType<BattlePassWindow>(game.TopWindow);
        Assert.True(game.Flags().MasteringTutorialFinished);
    }

    [Fact]
    public void TheLessonOnTheFirstStarWaitsUntilTheGarageIsClosed()
    {
        using var game = Lessons.Start(3, flags => flags.MasteringTutorialFinished = false);
        game.Send(new OpenTruckContractWindowOnTransportMessage(game.GiveVehicle("husky-pup").KeyObject));
        game.Send(new MasteringStarWindowMessage(game.Entity(FirstTutorialV7.FLIGHT_ID), GameConst.FLIGHTS_BATTLE_PASS, 1));
        Assert.IsType<GarageWindow3_0>(game.TopWindow);
        Assert.False(game.Sees("text_mastering_tutorial"));

        // The lesson was held back, not dropped: closing the garage must be enough to bring it up,
        // without a second message.
        game.Hands.PressKey(Key.Escape);
        game.Wait(2);
        Assert.True(game.Sees("text_mastering_tutorial"));
    }

    [Fact]
    public void NothingBesideItsArrowsEndsTheLessonOnTheFirstStar()
    {
        using var game = Lessons.Start(3, flags => flags.MasteringTutorialFinished = false, grown => grown.GiveVehicle(FirstTutorialV7.AIRCRAFT_ID));
        game.Send(new MasteringStarWindowMessage(game.Entity(FirstTutorialV7.FLIGHT_ID), GameConst.FLIGHTS_BATTLE_PASS, 1));
        var pupil = new Pupil(game);
        var screen = game.Get<RootCanvas>().Size;
        foreach (string step in (string[])["6_2_highlight_congratulation_button", "6_4_focus_hud_mastering"])
        {
            pupil.FollowUntil(step);
            game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive, atMostSeconds: 3);
            // Three places beside the arrow: the centre, a point near the left edge (X 40 / 1.2,
            // about 33, at five sixths of the height) and one 80 units in from both far edges.
            foreach (var place in (Vector2[])[screen / 2, screen with { X = 40 } / 1.2f, screen - new Vector2(80)]) game.Hands.Tap(place);
            game.Hands.PressKey(Key.Escape);
            game.Settle();
            Assert.Equal(step, pupil.Step);
        }

        pupil.FollowUntil(null);
        Assert.IsType<BattlePassWindow>(game.TopWindow);
    }

    [Fact]
    public void ALockedBoostDoesNotKeepThePlayerInTheWarehouse()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        game.Do(() => game.Get<TutorialRunner>().StartTutorial(game.Get<TutorialScripts>().Buffs(new())));
        var pupil = new Pupil(game);
        pupil.FollowUntil("20_2_buff_click");
        // The pupil does nothing from here on, so the lesson has to end by itself when the boost
        // can't be used.
        game.WaitUntil(() => pupil.Step is null, atMostSeconds: 15);
    }

    [Fact]
    public void TheBackKeyTapsADialogAwayAndRemindsOfTheArrow()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        game.Do(() => game.Get<TutorialRunner>().StartTutorial(game.Get<TutorialScripts>().Buffs(new())));
        game.WaitUntil(() => game.Sees("text_tutorial_buff_storage_click"), atMostSeconds: 10);
        game.Settle();
        game.Hands.PressKey(Key.Escape);
        game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive, atMostSeconds: 3);
        game.Settle();
        Assert.False(game.Sees("text_tutorial_buff_storage_click"));

        // The first press closed the dialog. With only the arrow left, the second one brings the
        // reminder instead of ending the lesson.
        game.Hands.PressKey(Key.Escape);
        game.WaitUntil(() => game.Sees("text_tutorial_return_to_quest"), atMostSeconds: 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheQuestForABoostLeadsThroughTheWarehouseUnlessOneRuns(bool isRunning)
    {
        using var game = Lessons.Start(7, flags => flags.BuffsTutorialFinished = false);
        if (isRunning) game.StartBoost(BuffTutorial.BUFF_ID);
        game.Do(game.View<MenuWidgetView>().MenuButton.Press);
        game.GainLevel();
        new Pupil(game).FollowUntil(null);

        Assert.IsType<BuffsWindow>(game.TopWindow);
        // With a boost already running, one stays in stock unused; otherwise the lesson has the
        // player spend it, and none is left.
        Assert.Equal(isRunning ? 1 : 0, game.Count(BuffTutorial.BUFF_ID));
        Assert.True(game.Flags().BuffsTutorialFinished);
    }

    [Fact]
    public void TheStepsThatNoTutorialListsCanBePlayed()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        var service = game.Get<ServiceContainer>();
        var scene = game.Services.New<FirstTutorialScene>();
        // These steps run without the lessons that would normally prepare for them, so the test
        // supplies what they work on: an aircraft in the scene and a truck on a trip.
        scene.Aircraft = game.GiveVehicle(FirstTutorialV7.AIRCRAFT_ID);
        game.StartTender(game.GiveVehicle(TruckErrand.TRUCK_ID), "tomatoes");

        Play(new V2_TS_13_1_active_trips(service), new V2_TS_13_2_truck_shown(service));
        Assert.IsType<GarageWindow3_0>(game.TopWindow);

        game.CloseWindows();
        Play(new V7_TS_1_6_plane_click(service, scene), new V7_TS_6_1_arrow_on_quests_2(service));
        Assert.Null(game.TopWindow);
        Assert.True(game.Get<IAnnoyingArrowService>().IsActive);

        // Runs the given steps as one lesson and returns when the last is over.
        void Play(params BaseTutorialStep[] steps)
        {
            game.Do(() => game.Get<TutorialRunner>().StartTutorial(new Lesson(steps)));
            new Pupil(game).FollowUntil(null);
        }
    }

    sealed class Lesson(BaseTutorialStep[] steps) : BaseTutorial(TutorialType.Truck, "lesson", steps)
    {
        /// <summary>
        /// Saves nothing, so playing loose steps sets no flag in the profile.
        /// </summary>
        public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) { }
    }
}
