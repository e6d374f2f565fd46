/*
 * Logs errors before, during and after the manager's active time and checks which reach the
 * receiver, in which order and how often.
 */
namespace Ostrevia.Game.Tests;

public class ExceptionManagerTests
{
    [Fact]
    public void ErrorsWaitForSomebodyToSendThemToAndGoOutOnce()
    {
        var sent = new Reports();
        using var stage = new Stage();
        var manager = new ExceptionManager(stage);
        manager.Activate();
        // Activating twice must not make the manager listen twice, or lines would go out double.
        manager.Activate();
        Log.Error("first");
        Log.Warning("only a warning");
        Log.Exception(new InvalidOperationException("second"));
        manager.SwitchLogManager(sent);
        // Joined before the frame, so the line is surely logged by then; it is still expected
        // after those of the main thread.
        var other = new Thread(() => Log.Error("from another thread"));
        other.Start();
        other.Join();
        // Three equal errors are expected as one report.
        for (int i = 0; i < 3; i++) Log.Error("in every frame");
        stage.Frame(0);
        manager.Deactivate();
        Log.Error("too late");
        manager.Send("Token", "by hand", CmdLog.CmdLogType.Warning);

        // The games of other tests write to the same log, so only these lines are looked for.
        string[] expected =
            ["Error first", "Exception InvalidOperationException: second", "Error in every frame", "Error from another thread", "Warning Token"];
        // The two unwanted titles pass the filter on purpose: if either was sent, the lists would
        // differ.
        Assert.Equal(expected, sent.Titles.Where(title => expected.Contains(title) || title is "Error too late" or "Error only a warning"));
    }

    sealed class Reports : INetLogManager
    {
        public List<string> Titles { get; } = [];

        public void SendLog(string title, string text, CmdLog.CmdLogType type)
        {
            Assert.StartsWith(title == "Token" ? "by hand" : $"{title}\n", text);
            Titles.Add($"{type} {title}");
        }
    }
}
