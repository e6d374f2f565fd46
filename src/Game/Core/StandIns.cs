namespace Ostrevia.Game;

// What the start needs of areas that are still to be built, under the names that they will have. Each type here goes
// when the real one comes.

public enum WorkerType { MAIN, ANALYTICS, PROFILE, Token, Log }

public enum CommandExecuteType { All, OnlyLast }

public readonly record struct NetResult(bool IsOk, Dictionary<string, object?>? Data, string? Error);

public interface IResultHandler
{
    void HandleResult(NetResult result);
}

public interface INetCommand : IResultHandler
{
    string MethodName { get; }
    ServerType Server { get; }
}

public interface ISession
{
    bool IsActive { get; }
}

public interface INetworkSystem
{
    ISession GetSession();
    void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type);
}

public sealed class AsyncNetResultHandler : IResultHandler
{
    readonly TaskCompletionSource _wait = new();

    public Dictionary<string, object?>? Success { get; private set; }
    public string? Error { get; private set; }

    public Task Wait() => _wait.Task;

    public void HandleResult(NetResult result)
    {
        Success = result.IsOk ? result.Data : null;
        Error = result.Error;
        _wait.SetResult();
    }
}

public sealed record StandInCommand(IResultHandler? Handler, ServerType Server, string MethodName) : INetCommand
{
    public void HandleResult(NetResult result) => Handler?.HandleResult(result);
}

public static class CmdGameParams
{
    public static INetCommand Command(IResultHandler handler) => new StandInCommand(handler, ServerType.CDN, "params.json");
}

public static class CmdTimeTableData
{
    public static INetCommand Command(IResultHandler handler) => new StandInCommand(handler, ServerType.CDN, "timetable.json");
}

public static class CmdGetMyProfile
{
    public static INetCommand Command(IResultHandler handler, int saveNumber) =>
        new StandInCommand(handler, ServerType.Profile, "das.get_private_profile");
}

public static class CmdLog
{
    public enum CmdLogType { Error, Exception, Warning }

    public static INetCommand Command(
        IResultHandler? handler, CmdLogType type, string message, string? uid, string title, string hash, string? guid, string? name) =>
        new StandInCommand(handler, ServerType.Log, "log");
}

/// <summary>Answers with the documents of the build; nobody is signed in.</summary>
public sealed class StandInNetwork : INetworkSystem, ISession
{
    readonly IResourceSystem _resourceSystem;

    public StandInNetwork(IResourceSystem resourceSystem)
    {
        _resourceSystem = resourceSystem;
        Log.Info("The network is a stand-in: it knows documents alone.");
    }

    public bool IsActive => false;

    public ISession GetSession() => this;

    public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type) => Answer(command).Forget();

    async Task Answer(INetCommand command)
    {
        if (command.Server != ServerType.CDN) return;
        var result = new NetResult(false, null, $"There is no document \"{command.MethodName}\".");
        try
        {
            if (PlainJson.TryParseObject(await _resourceSystem.LoadStringAsync(command.MethodName), out var reply)) result = new(true, reply, null);
        }
        catch (IOException exception)
        {
            Log.Exception(exception);
        }

        command.HandleResult(result);
    }
}

/// <summary>The way of a player into the game, as the analytics see it.</summary>
public interface IAnalyticProfileLoginTable
{
    void EventInstall();
    void EventShowToS();
    void EventReadToS();
    void EventReadPolicy();
    void EventAcceptToS();
    void EventLoginStart();
    void EventLoginFinish();
}

public sealed class StandInAnalytics : IAnalyticProfileLoginTable
{
    public StandInAnalytics() => Log.Info("The analytics are a stand-in: they count nothing.");

    public void EventInstall() { }
    public void EventShowToS() { }
    public void EventReadToS() { }
    public void EventReadPolicy() { }
    public void EventAcceptToS() { }
    public void EventLoginStart() { }
    public void EventLoginFinish() { }
}

public interface IRemoveAccountSystem
{
    /// <summary>Ends when the player wants to play although the account will be removed.</summary>
    Task BlockLoading(int secondsLeft);
}

public interface ITutorialSystem
{
    /// <summary>True when a tutorial has begun; it then hides the loading screen itself.</summary>
    bool TryStartWithTutorial();
}

public sealed class StandInTutorials : ITutorialSystem
{
    public StandInTutorials() => Log.Info("The tutorials are a stand-in: none begins.");

    public bool TryStartWithTutorial() => false;
}
