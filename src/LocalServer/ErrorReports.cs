using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>Writes the errors that the game reports into a file that the player can hand to its developers.</summary>
sealed class ErrorReports(PlayerFolder folder, TimeProvider clock) : IDisposable
{
    const long LargestFile = 1 << 20;

    readonly string _path = Path.Combine(folder.Path, "errors.log");
    readonly BackgroundQueue _writes = new();

    /// <param name="record">the length of the meta data, the meta data, and the compressed message</param>
    public void Add(Stream record)
    {
        using var reader = new BinaryReader(record);
        byte[] meta = reader.ReadBytes(reader.ReadInt32());
        using var document = JsonDocument.Parse(meta);
        using var message = new StreamReader(new DeflateStream(record, CompressionMode.Decompress));

        // Who plays is left out: the id is also the key to the account.
        string version = document.RootElement.GetProperty("version").GetString()!;
        string text = $"{clock.GetUtcNow():yyyy-MM-dd HH:mm:ss} {version} {message.ReadToEnd()}\n\n";
        _writes.Run(() => Write(text));
    }

    public void Dispose() => _writes.Finish();

    bool Write(string text)
    {
        try
        {
            if (File.Exists(_path) && new FileInfo(_path).Length > LargestFile) File.Move(_path, $"{_path}.last", overwrite: true);
            File.AppendAllText(_path, text);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An error report could not be kept: {exception.Message}");
            return false;
        }
    }
}
