namespace Ostrevia.Playing;

/// <summary>
/// The errors and warnings of one game. Many games run side by side in a test process, so each log keeps only the entries of its own game.
/// </summary>
public sealed class GameLog : IDisposable
{
    // The log of the game that the present test has started last. This log also keeps errors from code outside the frames, such as a test that
    // calls a service, or a thread that writes a file.
    static readonly AsyncLocal<GameLog?> StartedLast = new();

    readonly Stage _stage;
    readonly List<LogEntry> _entries = [];
    readonly List<string> _expected = [];

    public GameLog(Stage stage)
    {
        _stage = stage;
        StartedLast.Value = this;
        Log.Written += Keep;
    }

    public List<string> Warnings => Entries().Where(entry => entry.Kind is LogKind.Warning).Select(entry => entry.Message).ToList();

    public void ExpectError(string text) => _expected.Add(text);

    /// <summary>Throws an exception when the game has logged an error that nobody expected, or when an expected error never came.</summary>
    public void Check()
    {
        var errors = Entries().FindAll(IsError);
        var unexpected = Describe(errors.Where(error => !_expected.Exists(error.Message.Contains)));
        var missing = _expected
            .Where(text => !errors.Exists(error => error.Message.Contains(text)))
            .Select(text => $"The game has logged no error with \"{text}\".");
        string report = string.Join("\n", unexpected.Concat(missing));
        if (report != "") throw new InvalidOperationException(report);
    }

    /// <summary>Returns and removes all errors so far, for a caller that deals with them itself.</summary>
    public List<string> TakeErrors()
    {
        lock (_entries)
        {
            List<string> errors = [.. Describe(_entries.Where(IsError))];
            _entries.RemoveAll(IsError);
            return errors;
        }
    }

    public void Dispose() => Log.Written -= Keep;

    static bool IsError(LogEntry entry) => entry.Kind is not LogKind.Warning;

    static IEnumerable<string> Describe(IEnumerable<LogEntry> errors) => errors
        .GroupBy(error => error.Message)
        .Select(same => $"The game has logged an error ({same.Count()} times): {same.Key}\n{same.First().Stack}");

    List<LogEntry> Entries()
    {
        lock (_entries) return [.. _entries];
    }

    void Keep(LogEntry entry)
    {
        bool isOwn = SynchronizationContext.Current is MainThread tasks ? tasks == _stage.Tasks : StartedLast.Value == this;
        if (!isOwn || entry.Kind is LogKind.Log) return;
        lock (_entries) _entries.Add(entry);
    }
}
