using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>Writes a file with the errors that the game reports. The player can hand this file to the developers.</summary>
sealed class ErrorReports(PlayerFolder folder, TimeProvider clock) : IDisposable
{
    readonly BackgroundQueue _writes = new();

    /// <param name="record">the length of the meta data, then the meta data, then the compressed message</param>
    public void Add(Stream record)
    {
        using var reader = new BinaryReader(record);
        byte[] meta = reader.ReadBytes(reader.ReadInt32());
        using var document = JsonDocument.Parse(meta);
        using var message = new StreamReader(new DeflateStream(record, CompressionMode.Decompress));

        // The player's id is left out, because it is also the key to the account.
        string version = document.RootElement.GetProperty("version").GetString()!;
        string text = message.ReadToEnd();
        var time = clock.GetUtcNow();
        _writes.Run(() => ErrorLog.Append(folder.Path, time, version, text));
    }

    public void Dispose() => _writes.Finish();
}

/// <summary>The file in the player's folder that holds the errors.</summary>
public static class ErrorLog
{
    public const string FileName = "errors.log";

    const long LargestFile = 1 << 20;

    /// <summary>Writes an error at once, and returns false when that failed.</summary>
    public static bool Append(string folder, DateTimeOffset time, string version, string message)
    {
        string path = Path.Combine(folder, FileName);
        try
        {
            if (File.Exists(path) && new FileInfo(path).Length > LargestFile) File.Move(path, $"{path}.last", overwrite: true);
            File.AppendAllText(path, $"{time:yyyy-MM-dd HH:mm:ss} {version} {message}\n\n");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An error report could not be kept: {exception.Message}");
            return false;
        }
    }
}
