using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Ostrevia.Game;

public enum DiffReason
{
    /// <summary>The difference lies deeper.</summary>
    None,

    /// <summary>Only the second file has the value.</summary>
    OutF1,

    /// <summary>Only the first file has the value.</summary>
    OutF2,

    /// <summary>The two files have different values.</summary>
    Value,
}

/// <summary>A difference between two copies of the game data.</summary>
/// <param name="Msg">the name of the value, and what it was and is</param>
/// <param name="Obj">the value; that of the first file, if both have one</param>
/// <param name="Layer">the differences in the parts of the value</param>
public sealed record DiffReport(string Msg, JsonNode? Obj, DiffReason Reason, IReadOnlyList<DiffReport>? Layer = null) : IJsonContent
{
    static readonly JsonSerializerOptions Short = new(JsonSerializerOptions.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault, Converters = { new JsonStringEnumConverter() },
    };

    public JsonNode? Serialize() => JsonSerializer.SerializeToNode(this, Short);
}
