/*
 * Starts the whole game on a temporary folder and checks that it succeeds, or that a failure is
 * reported, logged and shown to the player. The first test uses PlayedGame; the others build a
 * Stage and a Runner themselves so that they can cause a particular failure. A start makes
 * progress only while frames are run, so they step the stage with Hands, or through RunUntilDone,
 * until the task or the expected text is there.
 */
namespace Ostrevia.Game.Tests;

public class StartTests
{
    [Fact]
    public void ANewPlayerComesIntoTheCityAndFindsItAgain()
    {
        using var game = PlayedGame.Start();
        Assert.True(game.Services.Get<GameState>().Loaded);
        Assert.NotEmpty(game.Services.Get<IDb>().GetEntities());
        Assert.False(game.Hands.Sees("Ostrevia"));

        game.Wait(minutes: 1);
        game.Leave(TimeSpan.FromHours(1));
        // Read after the absence, which may itself begin a session, so that the restart accounts
        // for exactly one more.
        int session = game.Services.Get<ITimeService>().SessionNum;
        using var later = game.Restart(TimeSpan.FromDays(2));
        Assert.Equal(session + 1, later.Services.Get<ITimeService>().SessionNum);
    }

    [Fact]
    public void AFailedStartIsReportedInTheWayOfThatMoment()
    {
        string folder = Directory.CreateTempSubdirectory("ostrevia").FullName;
        using var stage = new Stage();
        var reports = new Reports();
        using var runner = new Runner(stage, folder, _ => { })
        {
            AddSystems = services =>
            {
                // The reports must be redirected before the throw, or this failure would go to the
                // log manager set before.
                services.Get<IExceptionManager>().SwitchLogManager(reports);
                throw new InvalidDataException("no city");
            },
        };
        var hands = new Hands(stage);
        Task<bool>? start = null;
        stage.Run(() => start = runner.Start());
        // The start may stop at a window, so OK is tapped whenever it shows; otherwise the loop
        // would not end.
        while (!start!.IsCompleted)
        {
            if (hands.Sees("OK")) hands.Tap("OK");
            hands.Wait(0.02f);
        }

        // The log belongs to all games of this process. So there may be errors of other tests among the reports, and other failed starts before this
        // one.
        string[] expected = ["InvalidDataException: no city", "init task failed"];
        // Skips to the first report of this failure. Intersect then drops everything foreign and
        // repeated but keeps the order, so the cause must come before "init task failed".
        Assert.Equal(expected, reports.SkipWhile(report => report != expected[0]).Intersect(expected));
    }

    [Fact]
    public void AStartThatFailsBeforeTheServersAreKnownLeavesItsReasonInTheErrorLog()
    {
        string folder = Directory.CreateTempSubdirectory("ostrevia").FullName;
        using var stage = new Stage();
        using var runner = new Runner(stage, folder, _ => { });
        // Has to be in place before the start reads the addresses.
        runner.Services.Substitute<IEnvironmentSystem>(new OpenAddress());
        stage.RunUntilDone(runner.Start);
        // Read while the runner is still open, so the reason must already have reached the disk.
        Assert.Contains("\"http://friends.example/\"", File.ReadAllText(Path.Combine(folder, "errors.log")));
    }

    [Theory]
    [InlineData("another game has the folder", "Das Spiel läuft schon.")]
    [InlineData("the city cannot be read", "Deine Stadt lässt sich nicht öffnen. Schließe, was sie sonst noch benutzt, und versuche es noch einmal.")]
    public void AStartThatFailsSaysWhyInTheLanguageOfTheSystemAndCanBeTriedAgain(string trouble, string message)
    {
        string folder = Directory.CreateTempSubdirectory("ostrevia").FullName;
        // Holding the folder open for the whole test plays the part of the other game.
        using var other = trouble.StartsWith("another") ? new PlayerFolder(folder) : null;
        // A directory under the profile's name cannot be read as a file, which makes the city
        // unreadable.
        if (other is null) Directory.CreateDirectory(Path.Combine(folder, ProfileSerializer.PRIVATE_PROFILE));

        using var stage = new Stage { Language = "de" };
        using var runner = new Runner(stage, folder, _ => { });
        var hands = new Hands(stage);
        // The task cannot be awaited here, because the loops below have to run the frames it waits
        // for.
        stage.Run(() => Start().Forget());
        Until(() => hands.Sees(message));
        hands.Wait(1);
        hands.Tap("Noch einmal");
        Until(() => stage.HasQuit);
        // Trying again means that this stage quits and the runner asks its owner for a new start.
        Assert.True(runner.WantsRestart);

        async Task Start()
        {
            if (!await runner.Start()) await runner.AskToTryAgain();
        }

        // Gives up after 10,000 rounds, or 200 seconds of stage time, so a text that does not
        // appear fails the test instead of hanging it.
        void Until(Func<bool> isSo)
        {
            for (int i = 0; !isSo(); i++)
            {
                Assert.InRange(i, 0, 10_000);
                if (hands.Sees("OK")) hands.Tap("OK");
                hands.Wait(0.02f);
                // Stage time runs faster than real time; the short sleep lets work on other
                // threads keep up.
                Thread.Sleep(1);
            }
        }
    }

    sealed class OpenAddress : IEnvironmentSystem
    {
        public Dictionary<string, object?> GetDescription() =>
            new() { ["urls"] = new Dictionary<string, object?> { ["friends"] = "http://friends.example/" } };
    }

    /// <summary>
    /// Keeps only the titles, in the order in which they arrive.
    /// </summary>
    sealed class Reports : List<string>, INetLogManager
    {
        public void SendLog(string title, string text, CmdLog.CmdLogType type) => Add(title);
    }
}
