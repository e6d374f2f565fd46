using System.Security.Cryptography;
using System.Text;

namespace Ostrevia.Game;

/// <summary>Sends reports of errors.</summary>
public interface INetLogManager
{
    void SendLog(string title, string text, CmdLog.CmdLogType type);
}

/// <summary>
/// Sends the errors in the log to the log server, as soon as that is possible. Each error is sent only once, and no more than 200 errors are
/// sent until the game ends.
/// </summary>
public interface IExceptionManager : IActivatable
{
    /// <summary>Reports an error without writing it to the log.</summary>
    void Send(string title, string message, CmdLog.CmdLogType type);

    /// <summary>Changes the way in which reports are sent. Reports that still wait are sent in the new way.</summary>
    void SwitchLogManager(INetLogManager logManager);
}

public sealed class ExceptionManager(Stage stage) : IExceptionManager
{
    const int MostReports = 200;

    readonly int _mainThread = Environment.CurrentManagedThreadId;
    readonly HashSet<string> _reported = [];
    INetLogManager _logManager = new BufferLogManager();

    public bool IsActive { get; private set; }

    public void Activate()
    {
        if (!IsActive) Log.Written += HandleException;
        IsActive = true;
    }

    public void Deactivate()
    {
        Log.Written -= HandleException;
        IsActive = false;
    }

    public void Send(string title, string message, CmdLog.CmdLogType type) => _logManager.SendLog(title, message, type);

    public void SwitchLogManager(INetLogManager logManager)
    {
        var previous = _logManager;
        _logManager = logManager;
        (previous as BufferLogManager)?.MoveTo(logManager);
    }

    void HandleException(LogEntry entry)
    {
        if (entry.Kind is not (LogKind.Error or LogKind.Exception)) return;
        if (Environment.CurrentManagedThreadId == _mainThread) Report(entry);
        else stage.Tasks.Post(_ => Report(entry), null);
    }

    void Report(LogEntry entry)
    {
        // Each error is reported only once. An error that comes in every frame, or that a report itself causes, must not flood the server.
        string text = $"{entry.Message}\n{entry.Stack}";
        if (_reported.Count == MostReports || !_reported.Add(LogHasher.CreateHash(text))) return;
        Send(entry.Message, text, entry.Kind is LogKind.Exception ? CmdLog.CmdLogType.Exception : CmdLog.CmdLogType.Error);
    }
}

/// <summary>Keeps reports until they can be sent.</summary>
public sealed class BufferLogManager : INetLogManager
{
    readonly List<(string Title, string Text, CmdLog.CmdLogType Type)> _unsent = [];

    public void SendLog(string title, string text, CmdLog.CmdLogType type) => _unsent.Add((title, text, type));

    public void MoveTo(INetLogManager logManager)
    {
        foreach (var (title, text, type) in _unsent) logManager.SendLog(title, text, type);
        _unsent.Clear();
    }

    // Nothing in the game uses the method below.
    public IReadOnlyList<(string Title, string Text, CmdLog.CmdLogType Type)> GetUnsentMessages() => _unsent;
}

/// <summary>Sends reports together with the ids of the player.</summary>
public sealed class ProfileAwareNetLogManager(INetworkSystem networkSystem, ProfileIdV1 player) : INetLogManager
{
    public void SendLog(string title, string text, CmdLog.CmdLogType type)
    {
        networkSystem.Schedule(
            CmdLog.Command(null, type, text, player.ExtID, title, LogHasher.CreateHash(text), player.GUID, player.UserName),
            WorkerType.Log, CommandExecuteType.All);
    }
}

/// <summary>Sends reports of a start that has failed. There may be no profile yet, so they do not say who plays.</summary>
public sealed class AnonymousFailureLogManager(INetworkSystem networkSystem) : INetLogManager
{
    public void SendLog(string title, string text, CmdLog.CmdLogType type) => networkSystem.Schedule(
        CmdLog.Command(null, type, text, "00000000", title, LogHasher.CreateHash(text), "00000000", "Major Problem"),
        WorkerType.Log, CommandExecuteType.All);
}

/// <summary>Only writes reports to the log. Nothing in the game uses this class at present.</summary>
public sealed class MockNetLogManager : INetLogManager
{
    public void SendLog(string title, string text, CmdLog.CmdLogType type) => Log.Info(text);
}

public static class LogHasher
{
    /// <summary>Returns a hash of 128 bits, written as 32 digits. Reports with the same hash count as the same error.</summary>
    public static string CreateHash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}

public static class RegisterExceptionManager
{
    public static void AddExceptionManager(this ServicesSystem services)
    {
        var manager = services.New<ExceptionManager>();
        manager.Activate();
        services.Add<IExceptionManager>(manager);
    }
}

public static class NetLogManagerRegister
{
    public static void AddNetLogManager(this ServicesSystem services)
    {
        var manager = services.Add<INetLogManager, ProfileAwareNetLogManager>();
        services.Get<IExceptionManager>().SwitchLogManager(manager);
    }
}
