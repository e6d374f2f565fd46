namespace Ostrevia.Game.Tests;

public class ExceptionManagerTests
{
    [Fact]
    public void ErrorsWaitForSomebodyToSendThemToAndGoOutOnce()
    {
        var sent = new Reports();
        var manager = new ExceptionManager();
        manager.Activate();
        manager.Activate();
        Log.Error("first");
        Log.Warning("only a warning");
        Log.Exception(new InvalidOperationException("second"));
        manager.SwitchLogManager(sent);
        var other = new Thread(() => Log.Error("from another thread"));
        other.Start();
        other.Join();
        for (int i = 0; i < 3; i++) Log.Error("in every frame");
        manager.Deactivate();
        Log.Error("too late");
        manager.Send("Token", "by hand", CmdLog.CmdLogType.Warning);

        Assert.Equal(["Error first", "Exception InvalidOperationException: second", "Error in every frame", "Warning Token"], sent.Titles);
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
