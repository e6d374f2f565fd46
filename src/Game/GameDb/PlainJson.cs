using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Json;

namespace Ostrevia.Game;

/// <summary>
/// Reads JSON into plain values: dictionaries, lists, long, double, string, bool and null. <see cref="DictionaryExtantion"/> reads the fields
/// of such a dictionary.
/// </summary>
public static class PlainJson
{
    static readonly string?[] Names = new string?[1024];

    public static object? Parse(string text) => Parse(Encoding.UTF8.GetBytes(text));

    /// <exception cref="JsonException">The text is not JSON.</exception>
    public static object? Parse(ReadOnlySpan<byte> utf8)
    {
        var reader = new Utf8JsonReader(utf8);
        try
        {
            reader.Read();
            object? value = Value(ref reader);
            if (reader.Read()) throw new JsonException("There is more text after the end of the JSON.");
            return value;
        }
        catch (InvalidOperationException exception)
        {
            throw new JsonException("A text in the JSON is no valid Unicode.", exception);
        }
    }

    /// <summary>Reads a text that should be a JSON object. False when the text is anything else.</summary>
    public static bool TryParseObject(string? text, [NotNullWhen(true)] out Dictionary<string, object?>? map)
    {
        map = null;
        if (string.IsNullOrWhiteSpace(text)) return false;
        try
        {
            map = Parse(text) as Dictionary<string, object?>;
        }
        catch (JsonException)
        {
        }

        return map is not null;
    }

    static object? Value(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.StartObject => Map(ref reader),
        JsonTokenType.StartArray => List(ref reader),
        JsonTokenType.String => reader.GetString(),
        JsonTokenType.Number when reader.TryGetInt64(out long whole) => whole,
        JsonTokenType.Number => reader.GetDouble(),
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        _ => null,
    };

    static Dictionary<string, object?> Map(ref Utf8JsonReader reader)
    {
        var map = new Dictionary<string, object?>();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            string name = Name(ref reader);
            reader.Read();
            map[name] = Value(ref reader);
        }

        return map;
    }

    /// <summary>
    /// Reads the name of a field. The same few names occur thousands of times, so the method keeps the strings and returns them again.
    /// </summary>
    static string Name(ref Utf8JsonReader reader)
    {
        var text = reader.ValueSpan;
        if (text.IsEmpty) return "";
        ref string? known = ref Names[(text.Length * 37 + text[0] * 5 + text[^1] * 11 + text[text.Length / 2]) % Names.Length];
        return known is { } name && reader.ValueTextEquals(name) ? name : known = reader.GetString()!;
    }

    static List<object?> List(ref Utf8JsonReader reader)
    {
        var list = new List<object?>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) list.Add(Value(ref reader));
        return list;
    }
}
