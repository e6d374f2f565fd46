using System.Text.RegularExpressions;

namespace Ostrevia.Engine;

public enum LogKind { Error, Assert, Warning, Log, Exception }

public readonly record struct LogEntry(LogKind Kind, string Message, string Stack);

/// <summary>
/// The messages of the program for its developers. <see cref="Written"/> is raised for every message, so that listeners can report errors.
/// </summary>
public static partial class Log
{
    static readonly Lock Gate = new();

    public static event Action<LogEntry>? Written;

    /// <summary>
    /// Whether the terminal shows everything. If not, it shows only warnings and errors. Listeners of <see cref="Written"/> hear everything in
    /// either case.
    /// </summary>
    public static bool PrintsInfo { get; set; } = true;

    [GeneratedRegex("</?color(=[^>]*)?>")]
    private static partial Regex ColourTag { get; }

    public static void Info(string message) => Write(new(LogKind.Log, message, ""));

    public static void Warning(string message) => Write(new(LogKind.Warning, message, ""));

    public static void Error(string message) => Write(new(LogKind.Error, message, Environment.StackTrace));

    public static void Exception(Exception exception, string? context = null)
    {
        string message = $"{exception.GetType().Name}: {exception.Message}";
        Write(new(LogKind.Exception, context is null ? message : $"{context}: {message}", exception.ToString()));
    }

    static void Write(LogEntry entry)
    {
        try
        {
            lock (Gate)
            {
                var output = entry.Kind is LogKind.Log ? Console.Out : Console.Error;
                if (PrintsInfo || entry.Kind is not LogKind.Log) output.WriteLine($"{entry.Kind}: {ColourTag.Replace(entry.Message, "")}");
                if (entry.Kind is LogKind.Exception) output.WriteLine(entry.Stack);
            }
        }
        catch (Exception exception) when (exception is IOException or InvalidOperationException)
        {
            // The terminal was closed. The game goes on without it.
        }

        try
        {
            Written?.Invoke(entry);
        }
        catch (Exception exception)
        {
            Console.Error.WriteLine($"A listener of the log failed: {exception}");
        }
    }
}
