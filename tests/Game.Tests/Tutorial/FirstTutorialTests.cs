/*
 * Plays the first tutorial from a new city up to level two, both undisturbed and with clicks,
 * keys, pauses, restarts and closed windows in between. StartNew starts the game and a Pupil
 * follows the arrows, either to a named step, where the test interferes, or to the end with null.
 * AssertHasLearnt then checks the number of steps and, through AssertHasFlownAndBuilt, the state
 * of the city. A pupil knows just the game it was made for, so a restart needs a new one.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class FirstTutorialTests
{
    /// <summary>
    /// The number of steps a pupil must have met in a full run; it has to change along with the
    /// lesson.
    /// </summary>
    const int AllSteps = 28;

    [Fact]
    public void APupilComesToLevelTwoWithoutALongWaitAndIsNotTaughtAgain()
    {
        using var game = StartNew();
        int dinerSeconds = DinerSeconds(game);
        var pupil = new Pupil(game);
        List<double> beginnings = [game.Stage.Now];
        game.Get<ITutorialSystemEventDispatcher>().OnActiveTutorialStep += _ => beginnings.Add(game.Stage.Now);

        pupil.FollowUntil(null);

        AssertHasLearnt(pupil);
        // Pairs each beginning with the next: times 0, 4 and 9 give (0, 4) and (4, 9), so waits of
        // 4 and 5 seconds. More than 20 fails.
        Assert.All(beginnings.Zip(beginnings.Skip(1)), step => Assert.InRange(step.Second - step.First, 0, 20));
        // The diner's building time belongs to its entity, which outlives the lesson, so any
        // change made for the pupil must be undone by the end.
        Assert.Equal(dinerSeconds, DinerSeconds(game));
        Assert.True(game.Get<IAnnoyingArrowService>().IsActive);
        Assert.True(game.Hands.CanTap(game.View<QuestMiniView>()));

        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<GameState>().TutorialIsActive);
        Assert.Equal(2, later.Buildings("diner").Count);
        Assert.Single(later.Get<ITransportSystem>().Transports.CollectionElements);
    }

    [Fact]
    public void OnlyTheFlightThatThePupilStartsScoresHoweverOftenTheLessonBegins()
    {
        using var early = StartNew();
        new Pupil(early).FollowUntil("v7_2_11_flight_contract_choose");

        // The crash comes while the flight is being chosen, so the lesson begins a second time and
        // could count a flight twice.
        using var game = early.RestartAfterCrash();
        var pupil = new Pupil(game);
        pupil.FollowUntil(null);
        game.WaitUntil(() => game.Fleet[0].Contract.Value is null);
        game.Settle();

        var ratings = game.Get<IRatingSystem>();
        game.Do(() => ratings.RequestUpdateFlightsRating(FirstTutorialV7.FLIGHT_ID));
        game.Settle();
        // A missing rating list gives null here, which fails the comparison just as a wrong count
        // does.
        Assert.Equal(1, ratings.GetRatingList(FirstTutorialV7.FLIGHT_ID)?.Ratings[game.Get<IPlayerData>().UserId].Counter);
    }

    [Fact]
    public void AWarningCanBeReadAndClosedBeforeTheGuideSpeaks()
    {
        string folder = Directory.CreateTempSubdirectory("city").FullName;
        File.WriteAllText(Path.Combine(folder, ProfileSerializer.PRIVATE_PROFILE), "half a ci");
        using var game = PlayedGame.Start(new() { Tutorials = true, City = folder });
        game.ExpectError("The saved city is damaged");
        var pupil = new Pupil(game);
        // Even after three minutes the guide must still be waiting for the player to close the
        // warning.
        game.Wait(minutes: 3);
        Assert.Equal((true, false), (game.Sees("text_save_lost"), game.Sees("text_tutorial_orlena_hello")));

        game.Press("btn_ok");
        game.Settle();
        Assert.Equal((false, true), (game.Sees("text_save_lost"), game.Sees("text_tutorial_orlena_hello")));
        pupil.FollowUntil(null);
        AssertHasLearnt(pupil);
    }

    [Fact]
    public void WhileThePupilPlacesTheDinerOnlyTheTickTakesClicks()
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        pupil.FollowUntil("v7_4_3_click_on_quest_2");
        game.WaitUntil(() => pupil.Target is not null);
        var editor = game.View<BuildingHUDView>();
        // The buttons stay switched on and yet take no tap: it is the lesson that holds the clicks
        // back, not the editor.
        Assert.All<Button>(
            [editor.Back, editor.Buildings, editor.Roads, editor.Handle, editor.Turn, editor.Cancel],
            button => Assert.Equal((true, false), (button.IsOn, game.Hands.CanTap(button))));
    }

    [Theory]
    [InlineData("clicks")]
    [InlineData("keys")]
    [InlineData("resizes")]
    [InlineData("pauses")]
    [InlineData("slow frames")]
    public void NothingThatThePlayerDoesMeanwhileDisturbsIt(string habit)
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        // A fixed seed makes the same clicks and sizes come in each run, so a failure can be
        // repeated.
        var random = new Random(3);
        (int Width, int Height)[] sizes = [(1024, 768), (3440, 1440), (1280, 720), (900, 1400)];
        HashSet<string?> pausedIn = [];

        pupil.FollowUntil(null, () =>
        {
            if (habit is "clicks") ClickAbout();
            if (habit is "keys") PressKeys();
            if (habit is "resizes") Resize();
            if (habit is "slow frames") PlaySlowFrames();
            // The callback runs many times within a step. Add returns true only for a step not yet
            // in the set, so there is one pause per step.
            if (habit is "pauses" && pausedIn.Add(pupil.Step)) Pause();
        });

        // Where the lesson only advises, a click beside it may have opened something.
        if (habit is "clicks") game.CloseWindows();
        AssertHasLearnt(pupil);

        void ClickAbout()
        {
            // A tap may end the last step, so the step is checked before each one; later taps
            // would hit the city after the lesson.
            for (int i = 0; i < 5 && pupil.Step is not null; i++)
                game.Hands.Tap(game.Get<RootCanvas>().Size * new Vector2(random.NextSingle(), random.NextSingle()));
        }

        void PressKeys()
        {
            foreach (var key in (Key[])[Key.Escape, Key.Enter, Key.R, Key.Left])
                if (pupil.Step is not null) game.Hands.PressKey(key);
        }

        void Resize()
        {
            var (width, height) = sizes.Random(random);
            game.Hands.Resize(width, height);
            game.Wait(0.2f);
        }

        void PlaySlowFrames()
        {
            // Twenty frames of 0.1 seconds make two slow seconds per round.
            for (int i = 0; i < 20; i++) game.Stage.Frame(0.1f);
        }

        void Pause()
        {
            game.Leave(TimeSpan.FromHours(2));
            // After the fourth, eighth and each further fourth pause the player also idles for two
            // minutes.
            if (pausedIn.Count % 4 == 0) game.Wait(minutes: 2);
        }
    }

    [Theory]
    [InlineData("v7_2_9_focus_on_plane", GameConst.AIRCRAFT_PARKING_TAG_ID)]
    [InlineData("v7_TS_2_13_terminal_click", GameConst.TERMINAL_TAG_ID)]
    public void ATapOnTheThingBelowTheArrowCounts(string step, int tag)
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        pupil.FollowUntil(step);
        game.WaitUntil(() => pupil.Target is not null);
        game.Settle();

        // Finds where the building's marker lies on the screen, so the tap goes to the thing in
        // the world and not to the pupil's target.
        game.Get<World>().Camera.TryGetScreen(game.Get<ServiceContainer>().FindBuilding(tag)!.MapObject!.GetMarkerPosition(), out var ground);
        game.Hands.Tap(ground);
        game.Wait(0.2f);

        Assert.NotEqual(step, pupil.Step);
    }

    [Theory]
    [InlineData("v7_2_9_focus_on_plane")]
    [InlineData("v7_2_11_flight_contract_choose")]
    [InlineData("v7_4_5_quest_complete")]
    public void WhoClicksBesideTheArrowOrWantsBackIsRemindedOfIt(string step)
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        pupil.FollowUntil(step);
        game.WaitUntil(() => pupil.Target is not null);
        game.Settle();
        game.Hands.Tap(new Vector2(1900, 500));
        game.WaitUntil(() => game.Sees("text_tutorial_return_to_quest"), atMostSeconds: 1);
        // The reminder must not cover the tip of the arrow it speaks of.
        Assert.False(game.View<DialogView>().Paper.Contains(game.View<ArrowController>().Tip!.Value));
        game.Wait(2);
        // The first reminder has to be gone, or the check after the back key could pass on the old
        // one.
        Assert.False(game.Sees("text_tutorial_return_to_quest"));

        // A player who presses the back key is led back, too.
        game.Hands.PressKey(Key.Escape);
        game.WaitUntil(() => game.Sees("text_tutorial_return_to_quest"), atMostSeconds: 1);
        game.Settle();
        pupil.FollowUntil(null);
        AssertHasLearnt(pupil);
    }

    [Theory]
    [InlineData("v7_2_6_bus_loading")]
    [InlineData("v7_TS_2_15_reward_window")]
    [InlineData("v7_5_3_orlena_goodbye")]
    public void ClosedHalfWayItBeginsAnewInAnUntouchedCity(string step)
    {
        using var game = StartNew();
        int[] goods = Goods(game);
        new Pupil(game).FollowUntil(step);

        using var later = game.Restart(TimeSpan.FromHours(3));

        var pupil = new Pupil(later);
        // The goods were counted before the lesson began. The game is set to earn while away, so
        // equal numbers after three hours show that neither lesson nor absence left anything
        // behind.
        Assert.Equal(goods, Goods(later));
        pupil.FollowUntil(null);
        AssertHasLearnt(pupil);

        static int[] Goods(PlayedGame game) =>
            [game.Count(GameConst.SOFT_ID), game.Count(GameConst.PASSENGERS_ID), game.Count(GameConst.EXPERIENCE_ID), game.Buildings("diner").Count];
    }

    [Theory]
    [InlineData("v7_2_11_flight_contract_choose")]
    [InlineData("v7_TS_2_11_pass_boarding")]
    [InlineData("v7_TS_2_14_reward_click")]
    [InlineData("v7_4_3_click_on_quest_1")]
    [InlineData("v7_5_1_lvl_up")]
    public void AWindowThatHasGoneDoesNotLockTheGame(string step)
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        pupil.FollowUntil(step);
        game.WaitUntil(() => pupil.Target is not null);

        game.CloseWindows();
        pupil.FollowUntil(null);

        // Checks the city but not the number of steps, since closing windows may cut some of them
        // out.
        AssertHasFlownAndBuilt(game);
    }

    [Fact]
    public void AStepWhoseCitizenNeverComesIsPassedOver()
    {
        using var game = StartNew();
        var pupil = new Pupil(game);
        // Fills the city with as many passengers as it can hold, so that no more can arrive. The
        // step that waits for one must still count among the 28.
        game.Give(GameConst.PASSENGERS_ID, game.Get<ICityParams>().MaxPassengers);

        pupil.FollowUntil(null);

        AssertHasLearnt(pupil);
    }

    static PlayedGame StartNew() => PlayedGame.Start(new() { Tutorials = true, EarnsWhileAway = true });

    static int DinerSeconds(PlayedGame game) => game.Entity("diner").Get<ConstructionRequirements>()!.Interval;

    static void AssertHasLearnt(Pupil pupil)
    {
        Assert.Equal(AllSteps, pupil.Steps.Count);
        AssertHasFlownAndBuilt(pupil.Game);
    }

    /// <summary>
    /// Completed flights must have been collected and windows closed, so the player is left with a
    /// free view of the city.
    /// </summary>
    static void AssertHasFlownAndBuilt(PlayedGame game)
    {
        Assert.Equal(2, game.Get<IPlayerData>().CurrentLevel);
        Assert.Equal(2, game.Buildings("diner").Count);
        Assert.Equal(2, game.Get<IAircraftFlightService>().TotalFlightCount());
        Assert.False(game.Get<IFlightService>().HaveCompletedFlights);
        Assert.Null(game.TopWindow);
    }
}
