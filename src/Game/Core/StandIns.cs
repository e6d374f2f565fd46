namespace Ostrevia.Game;

// What the start needs of areas that are still to be built, under the names that they will have. Each type here goes
// when the real one comes.

public interface IResourceSystem
{
    /// <summary>The content of a text asset; fails when there is none.</summary>
    Task<string> LoadStringAsync(string assetName);
}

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

/// <summary>Answers what the start asks for, a frame later; nobody is signed in.</summary>
public sealed class StandInNetwork : INetworkSystem, ISession
{
    readonly Stage _stage;

    public StandInNetwork(Stage stage)
    {
        _stage = stage;
        Log.Info("The network is a stand-in: it knows the game's parameters and an empty timetable.");
    }

    public bool IsActive => false;

    public ISession GetSession() => this;

    public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type) => Answer(command).Forget();

    async Task Answer(INetCommand command)
    {
        await _stage.Tasks.NextFrame();
        command.HandleResult(command.MethodName switch
        {
            "params.json" => new(true, new()
            {
                ["adv"] = 1L,
                ["level_rate_window"] = 5L,
                ["delay_rate_window"] = 172800L,
                ["min_version"] = "0.0.0",
                ["friend_min_version"] = "0.0.0",
            }, null),
            "timetable.json" => new(true, new() { ["timetable"] = new List<object?>() }, null),
            "log" => new(true, null, null),
            _ => new(false, null, "Nobody answers yet."),
        });
    }
}

public interface ILocalizationService
{
    string? Localize(string? key, string? defaultResult = null);
    string LocalizeFormat(string key, params object[] args);
}

public enum ButtonBackground { Green, Blue, Orange, Grey, White, Red }
