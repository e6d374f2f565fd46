/*
 * Builds the request that carries an error or a warning to the log server. CmdLog.Command turns
 * the facts about the report into JSON, and LogNetCommand packs this JSON and the message into one
 * binary body, anew for each call of GetRequest.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Ostrevia.Game;

/// <summary>Sends a report of an error or a warning to the log server.</summary>
public sealed class LogNetCommand(IResultHandler? handler, byte[] meta, string message) : INetCommand
{
    public string MethodName => "log";
    public ServerType Server => ServerType.Log;
    public bool NeedToken => false;

    public HttpRequestMessage GetRequest(string address)
    {
        var content = new ByteArrayContent(GetBody());
        content.Headers.ContentType = new("text/deflate");
        return new(HttpMethod.Post, address) { Content = content };
    }

    public void HandleResult(NetResult result) => handler?.HandleResult(result);

    /// <summary>
    /// Writes the length of the additional data, the data itself, and the message, which is compressed and begins with a byte-order mark.
    /// </summary>
    byte[] GetBody()
    {
        // With 300 bytes of meta, the body begins with 2C 01 00 00, the meta fills bytes 4 to 303,
        // and the compressed message starts at byte 304.
        using var body = new MemoryStream();
        Span<byte> length = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, meta.Length);
        body.Write(length);
        body.Write(meta);
        // Both streams must be closed before ToArray: the writer first hands its last characters
        // to deflate, which then writes its final block. Otherwise the end of the message would be
        // missing.
        using (var deflate = new DeflateStream(body, CompressionLevel.Optimal, leaveOpen: true))
        using (var writer = new StreamWriter(deflate, Encoding.UTF8)) writer.Write(message);
        return body.ToArray();
    }
}

public static class CmdLog
{
    public enum CmdLogType { Error, Exception, Warning }

    public static LogNetCommand Command(
        IResultHandler? handler, CmdLogType type, string message, string? uid, string title, string hash, string? guid, string? name)
    {
        // The property names become the JSON keys, so renaming a parameter such as uid or hash
        // changes what the server receives.
        var meta = new
        {
            type = type.ToString().ToLowerInvariant(),
            circuit = "prod",
            platform = "google",
            version = GameVersion.Text,
            project = "zan",
            uid,
            guid,
            name,
            title,
            hash,
        };
        return new(handler, JsonSerializer.SerializeToUtf8Bytes(meta), message);
    }
}
