/*
 * Checks the developer console with its commands and views, and the file tools behind some of
 * them. Most tests start a developer game with OpenConsole, send lines with Run and then read the
 * screen or the game's state. The comparison of JSON files and the generator of tutorial steps are
 * called directly, without a game. Files go into a temporary folder made for the test, and paths
 * inside it are passed to the commands as arguments.
 */
using System.Text.Json.Nodes;

namespace Ostrevia.Game.Tests;

public sealed class DeveloperToolsTests
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so every case gets a folder of its own and
    /// file names can be reused.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("ostrevia").FullName;

    [Fact]
    public void APlayerHasNoneOfTheTools()
    {
        using var game = PlayedGame.Start();
        foreach (var key in (Key[])[Key.Backquote, Key.F1]) game.Hands.PressKey(key);
        Assert.Null(game.Get<RootCanvas>().Find<BaseIMGUIConsole>());
        Assert.False(game.Services.Has<DeveloperCommands>() || game.Services.Has<IDebugControl>());
        Assert.DoesNotContain(game.Get<IOverlayController>().DebugInfoParent.Children, readout => readout.Active);
    }

    [Fact]
    public void TypedCommandsChangeTheCity()
    {
        using var game = OpenConsole();
        int bricks = game.Count("bricks");
        game.Hands.Type("gi");
        // Two letters are enough to bring up the hint with the parameters. Tab then completes the
        // name, and the next line adds the arguments to what is already typed, so its leading
        // space matters.
        Assert.True(game.Hands.Sees("give ID COUNT"));
        game.Hands.PressKey(Key.Tab);
        Run(game, $" {game.Entity("bricks").Id} 7 ");
        Assert.Equal(bricks + 7, game.Count("bricks"));

        var before = game.Now;
        Run(game, "clock 1.5");
        Assert.InRange((game.Now - before).TotalMinutes, 90, 91);
        game.Settle();

        // Command names are matched without regard to case.
        Run(game, "LEVEL 4");
        Assert.Equal(4, game.Get<IPlayerLevelController>().CurrentLevel);
    }

    /// <summary>
    /// Two spaces in a row enclose an empty argument. "level  5" therefore has one argument too
    /// many, while in "diff  dump" the number is right and the empty first path is only refused
    /// later, by the code that opens it.
    /// </summary>
    [Theory]
    [InlineData("Foo 1", "Command foo was not found")]
    [InlineData("level  5", "Command format does not match LEVEL")]
    [InlineData("level five", "Could not parse integer value")]
    [InlineData("zoom NaN", "Could not parse integer value")]
    [InlineData("clock NaN", "The clock goes only forward, and by a year at most.")]
    [InlineData("lesson recycling", "The recycling festival is not running.")]
    [InlineData("give 999999 1", "Nothing has the id 999999.")]
    [InlineData("diff  dump", "The value cannot be an empty string. (Parameter 'path')")]
    public void AWrongLineIsAnswered(string line, string answer)
    {
        using var game = OpenConsole();
        Run(game, line);
        Assert.True(game.Hands.Sees(answer));
    }

    [Fact]
    public void ALessonClosesTheConsoleAndShowsItsStep()
    {
        using var game = OpenConsole();
        Run(game, "show step");
        Assert.True(game.Hands.Sees("step: shown"));
        Run(game, "lesson career");
        game.Settle();
        Assert.False(game.Hands.Sees("step: shown"));
        Assert.True(game.Hands.Sees("v2_7_1_show_city_hall_shield"));
    }

    [Theory]
    [InlineData("boosts")]
    [InlineData("trucks")]
    [InlineData("mastery")]
    [InlineData("collections")]
    [InlineData("idle")]
    [InlineData("land")]
    [InlineData("flights")]
    public void ALessonBearsBeingStartedBeforeItsTime(string name)
    {
        using var game = OpenConsole();
        int started = 0;
        game.Get<ITutorialSystemEventDispatcher>().OnStartTutorial += _ => started++;
        Run(game, $"lesson {name}");
        // Ten seconds give a lesson that lacks its usual conditions time to fail or to start
        // again. Exactly one start is expected.
        game.Wait(10);
        Assert.Equal(1, started);
    }

    [Theory]
    [InlineData("mastery", "text_mastering_tutorial")]
    [InlineData("collections", "text_collection_tutorial")]
    [InlineData("flights", "text_tutorial_old_contract_flights")]
    public void ALessonIsGivenWhatItTalksAbout(string name, string firstWords)
    {
        using var game = OpenConsole();
        Run(game, $"lesson {name}");
        game.WaitUntil(() => game.Sees(firstWords), atMostSeconds: 5);
    }

    [Fact]
    public void TheRecyclingLessonStartsDuringItsFestival()
    {
        // The lesson is refused while the festival is not running, so the event has to be started
        // before the command.
        using var game = PlayedGame.Start(new() { IsDeveloper = true }).AtLevel(9);
        game.RunEvent("recycling-festival");
        game.Hands.PressKey(Key.Backquote);
        Run(game, "lesson recycling");
        game.Settle();
        Assert.IsType<PlasticEventTutorialV1>(game.Get<TutorialRunner>().CurrentTutorial);
    }

    [Fact]
    public void TheViewsShowTheCityLetTapsThroughAndLeaveNothing()
    {
        using var game = OpenConsole();
        string[] views = ["clicks", "gestures", "position", "tiles", "terrain", "plates", "fps", "version", "step"];
        foreach (string view in views) Run(game, $"show {view}");
        // The console is closed first so that the tap lands on the city. The views remain, and the
        // tap must pass through them to the building.
        game.Hands.PressKey(Key.Backquote);
        game.Tap(game.Building(game.Get<IMapObjectSystem>().FindByTag(GameConst.CITY_HALL_TAG_ID).First().Entity));
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.StartsWith("MapObject clicked"));
        Assert.True(game.Hands.Sees("20.00FPS"));

        game.Hands.PressKey(Key.Backquote);
        // The same command hides a view that is shown, so a second round must leave no active
        // readout behind.
        foreach (string view in views) Run(game, $"show {view}");
        Assert.DoesNotContain(game.Get<IOverlayController>().DebugInfoParent.Children, view => view.Active);
    }

    [Fact]
    public void PlatesStayHiddenOnlyAsLongAsTheirViewIsShown()
    {
        using var game = OpenConsole();
        var plates = game.Get<IOverlayController>().ShieldsParent;
        Run(game, "show plates");
        game.Hands.PressKey(Key.Backquote);
        // The button belongs to the view and hides the plates. Closing the view below has to bring
        // them back, or they would stay hidden with no button left to press.
        game.Hands.Tap("TOGGLE SHIELDS LAYER");
        Assert.False(plates.Visible);

        game.Hands.PressKey(Key.Backquote);
        Run(game, "show plates");
        Assert.True(plates.Visible);
    }

    [Fact]
    public void TheDifferenceOfTwoDumpsNamesTheChangedRecord()
    {
        string[] dumps = [Path.Combine(_folder, "a"), Path.Combine(_folder, "b")];
        // The value of "behavior" is itself JSON inside a string. The dumps differ only in its
        // price, 0 or 1, and the comparison must look into the string to find that.
        for (int i = 0; i < dumps.Length; i++)
            File.WriteAllText(dumps[i], $$"""{ "entity": [{ "id": 5, "name": "Foo", "behavior": "[{ \"id\": 12, \"price\": {{i}} }]" }] }""");
        // Lines that begin with a dash are left out. In the paths that remain, [5] and [12] are
        // ids of records and not positions in a list.
        var lines = File.ReadAllLines(JsonDiff.Diff(dumps[0], dumps[1])).Where(line => !line.StartsWith('-'));
        Assert.Equal([" > [5] > behavior > 0) [12] > price : 0", " > [5] > behavior > 0) [12] > price : 1"], lines);
    }

    /// <summary>
    /// OutF2 marks what the second side lacks, and OutF1 what the first side lacks. Records in a
    /// list are paired by id, so in the third case 6 and 5 find their partners despite the new
    /// order and only 7 is unmatched. A repeated id gets a plus sign. Numbers are compared by value
    /// and embedded JSON by content, so 1.0 and extra spaces make no difference.
    /// </summary>
    [Theory]
    [InlineData("""{ "a": 1 }""", """{ "a": 1.0 }""", "")]
    [InlineData("""{ "a": 1, "b": { "c": null } }""", """{ "b": { "c": 2 }, "d": 3 }""", "OutF2 a, None b, Value c :  >> 2, OutF1 d")]
    [InlineData("""[{ "id": 5, "x": 1 }, { "id": 6 }]""", """[{ "id": 6 }, { "id": 7 }, { "id": 5, "x": [] }]""", "None [5], Value x : 1 >> [], OutF1 [7]")]
    [InlineData("""[{ "id": 5 }, { "id": 5 }]""", """[{ "id": 5 }]""", "OutF2 [5]+")]
    [InlineData("""{ "behavior": "[{\"id\":1}]" }""", """{ "behavior": "[ { \"id\": 1 } ]" }""", "")]
    public void TheStructuredComparisonNamesWhatDiffers(string first, string second, string differences)
    {
        Assert.Equal(differences, string.Join(", ", Describe(JsonDiff.Analise(JsonNode.Parse(first), JsonNode.Parse(second)))));

        // Reports form a tree. Each one is listed before the reports in its layer, and a missing
        // layer ends the branch.
        static IEnumerable<string> Describe(IEnumerable<DiffReport> reports) =>
            reports.SelectMany(report => Describe(report.Layer ?? []).Prepend($"{report.Reason} {report.Msg}"));
    }

    [Fact]
    public void TheGeneratorKeepsAFinishedStep()
    {
        string finished = Path.Combine(_folder, "V7_TS_A.cs");
        File.WriteAllText(finished, "done");
        // Step A already has a file, which must survive. Step B gets a new one. The name "/../C"
        // points out of its place and must add no file to the folder.
        new TutorialStepGenerator(_folder, "Demo", "7", ["A", "B", "/../C"]).Generate();
        Assert.Equal("done", File.ReadAllText(finished));
        Assert.Contains("\"v7_B\"", File.ReadAllText(Path.Combine(_folder, "V7_TS_B.cs")));
        Assert.Equal(["DemoV7.cs", "V7_TS_A.cs", "V7_TS_B.cs"], Directory.GetFiles(_folder).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void ADumpThatCannotBeWrittenSaysSo()
    {
        using var game = OpenConsole();
        // The folder "missing" is never created, so writing fails and the error has to reach the
        // screen.
        Run(game, $"dump {Path.Combine(_folder, "missing", "dump")}");
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.StartsWith("Could not find"));
    }

    [Theory]
    [InlineData("signin", "Success: a token was received.")]
    [InlineData("signin-header", "response: a token")]
    public void TheSignInTrialsShowNeitherCodeNorToken(string trial, string answer)
    {
        using var game = OpenConsole();
        Run(game, trial);
        game.Settle();
        // The player's code is read from the settings only to make sure that no text on the screen
        // contains it.
        string code = game.Get<SettingsStore>().GetText(ProfileServiceInstaller.PLAYER_PREFS_GUID_KEY);
        Assert.Contains(game.Hands.Texts(), text => text == answer);
        Assert.DoesNotContain(game.Hands.Texts(), text => text.Contains(code));
    }

    [Fact]
    public void TwoPathsAreJoinedByMirroredControlPointsAndLoseAPoint()
    {
        string paths = Path.Combine(_folder, "paths");
        string joined = Path.Combine(_folder, "joined");
        string shorter = Path.Combine(_folder, "shorter");
        const string line = """ "points": [[0, 0, 0], [1, 0, 0], [2, 0, 0], [3, 0, 0]], "angles": [5, 6] """;
        File.WriteAllText(paths, $$"""[{ {{line}} }, { "position": [10, 0, 0], {{line}} }]""");
        using var game = OpenConsole();
        // The second path is moved by its position to 10 through 13. The gap gets two control
        // points, each mirrored at the end of its path: 3 + (3 - 2) = 4 and 10 - (11 - 10) = 9.
        // Two zeros are put between the angles.
        Run(game, $"join {paths} {joined}");
        Run(game, $"shorten {joined} {shorter}");

        Assert.Equal([0, 1, 2, 3, 4, 9, 10, 11, 12, 13], Read(joined, "points", point => point[0]!));
        Assert.Equal([5, 6, 0, 0, 5, 6], Read(joined, "angles", angle => angle));
        // Shortening removes the inner point 3 together with the control points 2 and 4 beside it,
        // so 1 and 9 now shape a single curve from 0 to 10.
        Assert.Equal([0, 1, 9, 10, 11, 12, 13], Read(shorter, "points", point => point[0]!));

        static IEnumerable<int> Read(string file, string list, Func<JsonNode, JsonNode> number) =>
            JsonNode.Parse(File.ReadAllText(file))![list]!.AsArray().Select(item => (int)number(item!));
    }

    static PlayedGame OpenConsole()
    {
        var game = PlayedGame.Start(new() { IsDeveloper = true });
        game.Hands.PressKey(Key.Backquote);
        return game;
    }

    static void Run(PlayedGame game, string line)
    {
        // The text is added to whatever the input line already holds, and Enter runs the whole
        // line.
        game.Hands.Type(line);
        game.Hands.PressKey(Key.Enter);
    }
}
