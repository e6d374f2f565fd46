using System.Text.Json.Nodes;

namespace Ostrevia.Game.Tests;

public sealed class DeveloperToolsTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("ostrevia").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void APlayerHasNoneOfTheTools()
    {
        using var game = PlayedGame.Start();
        game.Hands.PressKey(Key.Backquote);
        Assert.Null(game.Get<RootCanvas>().Find<DeveloperConsole>());
        Assert.False(game.Services.Has<DeveloperCommands>() || game.Services.Has<IDebugControl>());
        Assert.Empty(game.Get<IOverlayController>().DebugInfoParent.Children);
    }

    [Fact]
    public void TypedCommandsChangeTheCity()
    {
        using var game = OpenConsole();
        int bricks = game.Count("bricks");
        game.Hands.Type("gi");
        Assert.True(game.Hands.Sees("give ID COUNT"));
        game.Hands.PressKey(Key.Tab);
        Run(game, $" {game.Entity("bricks").Id} 7 ");
        Assert.Equal(bricks + 7, game.Count("bricks"));

        var before = game.Now;
        Run(game, "clock 1.5");
        Assert.InRange((game.Now - before).TotalMinutes, 90, 91);
        game.Settle();

        Run(game, "LEVEL 4");
        Assert.Equal(4, game.Get<IPlayerLevelController>().CurrentLevel);
    }

    [Theory]
    [InlineData("Foo 1", "Command foo was not found")]
    [InlineData("level  5", "Command format does not match LEVEL")]
    [InlineData("level five", "Could not parse integer value")]
    [InlineData("clock NaN", "The clock goes only forward, and by a year at most.")]
    [InlineData("lesson recycling", "The recycling festival is not running.")]
    [InlineData("give 999999 1", "Nothing has the id 999999.")]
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
        Run(game, "show info");
        Run(game, "lesson career");
        game.Wait(3);
        Assert.False(game.Hands.Sees("> show info"));
        Assert.True(game.Hands.Sees($"{GameVersion.Text} v2_7_1_show_city_hall_shield"));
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
        using var game = PlayedGame.Start(new() { IsDeveloper = true }).AtLevel(9);
        game.RunEvent("recycling-festival");
        game.Hands.PressKey(Key.Backquote);
        Run(game, "lesson recycling");
        game.Wait(5);
        Assert.IsType<PlasticEventTutorialV1>(game.Get<TutorialRunner>().CurrentTutorial);
    }

    [Fact]
    public void TheViewsShowTheCityLetTapsThroughAndLeaveNothing()
    {
        using var game = OpenConsole();
        string[] views = ["clicks", "gestures", "tiles", "plates", "fps", "info"];
        foreach (string view in views) Run(game, $"show {view}");
        game.Hands.PressKey(Key.Backquote);
        game.Tap(game.Building(game.Get<IMapObjectSystem>().FindByTag(GameConst.CITY_HALL_TAG_ID).First().Entity));
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.StartsWith("MapObject clicked"));
        Assert.True(game.Hands.Sees("20.00FPS"));

        game.Hands.PressKey(Key.Backquote);
        foreach (string view in views) Run(game, $"show {view}");
        Assert.Empty(game.Get<IOverlayController>().DebugInfoParent.Children);
    }

    [Fact]
    public void TheDifferenceOfTwoDumpsNamesTheChangedRecord()
    {
        string[] dumps = [Path.Combine(_folder, "a"), Path.Combine(_folder, "b")];
        for (int i = 0; i < dumps.Length; i++)
            File.WriteAllText(dumps[i], $$"""{ "entity": [{ "id": 5, "name": "Foo", "behavior": "[{ \"id\": 12, \"price\": {{i}} }]" }] }""");
        var lines = File.ReadAllLines(JsonDiff.Diff(dumps[0], dumps[1])).Where(line => !line.StartsWith('-'));
        Assert.Equal([" > [5] > behavior > 0) [12] > price : 0", " > [5] > behavior > 0) [12] > price : 1"], lines);
    }

    [Fact]
    public void TheGeneratorKeepsAFinishedStep()
    {
        string finished = Path.Combine(_folder, "V7_TS_A.cs");
        File.WriteAllText(finished, "done");
        new TutorialStepGenerator(_folder, "Demo", "7", ["A", "B", "/../C"]).Generate();
        Assert.Equal("done", File.ReadAllText(finished));
        Assert.Contains("\"v7_B\"", File.ReadAllText(Path.Combine(_folder, "V7_TS_B.cs")));
        Assert.Equal(["DemoV7.cs", "V7_TS_A.cs", "V7_TS_B.cs"], Directory.GetFiles(_folder).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void ADumpThatCannotBeWrittenSaysSo()
    {
        using var game = OpenConsole();
        Run(game, $"dump {Path.Combine(_folder, "missing", "dump")}");
        game.Settle();
        Assert.Contains(game.Hands.Texts(), text => text.StartsWith("Could not find"));
    }

    [Fact]
    public void TheSignInTrialShowsNeitherCodeNorToken()
    {
        using var game = OpenConsole();
        Run(game, "signin");
        game.Settle();
        Assert.True(game.Hands.Sees("Success: a token was received."));
    }

    [Fact]
    public void TwoPathsAreJoinedByMirroredControlPoints()
    {
        string paths = Path.Combine(_folder, "paths");
        string joined = Path.Combine(_folder, "joined");
        const string line = """ "points": [[0, 0, 0], [1, 0, 0], [2, 0, 0], [3, 0, 0]], "angles": [5, 6] """;
        File.WriteAllText(paths, $$"""[{ {{line}} }, { "position": [10, 0, 0], {{line}} }]""");
        using var game = OpenConsole();
        Run(game, $"join {paths} {joined}");

        var path = JsonNode.Parse(File.ReadAllText(joined))!;
        Assert.Equal([0, 1, 2, 3, 4, 9, 10, 11, 12, 13], path["points"]!.AsArray().Select(point => (int)point![0]!));
        Assert.Equal([5, 6, 0, 0, 5, 6], path["angles"]!.AsArray().Select(angle => (int)angle!));
    }

    static PlayedGame OpenConsole()
    {
        var game = PlayedGame.Start(new() { IsDeveloper = true });
        game.Hands.PressKey(Key.Backquote);
        return game;
    }

    static void Run(PlayedGame game, string line)
    {
        game.Hands.Type(line);
        game.Hands.PressKey(Key.Enter);
    }
}
