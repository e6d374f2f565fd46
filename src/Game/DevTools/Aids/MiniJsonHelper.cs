using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrevia.Game;

/// <summary>Something that can be written as JSON.</summary>
public interface IJsonContent
{
    JsonNode? Serialize();
}

public static class MiniJsonHelper
{
    static readonly JsonSerializerOptions Readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Writes a list as JSON, in lines that people can read.</summary>
    public static string Serialize(IEnumerable<IJsonContent> items) => new JsonArray([.. items.Select(item => item.Serialize())]).ToJsonString(Readable);
}
