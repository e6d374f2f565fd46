using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Ostrevia.Game;

/// <summary>
/// Reads fields of parsed JSON. A missing key gives 0, false, an empty text or null. In the game's documents, whole numbers are JSON numbers,
/// and fractions are texts such as "0.25". Whoever reads a whole number or a flag gets an exception when the value is something else.
/// </summary>
public static class DictionaryExtantion
{
    // Letters of all languages stay as they are. Only what would end or break a text is escaped.
    static readonly JsonSerializerOptions PlainText = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static int GetInt(this Dictionary<string, object?>? data, string name) =>
        !data.Has(name, out object? value) ? 0
        : value is long whole ? unchecked((int)whole)
        : throw WrongType(name, "a whole number", value);

    public static bool GetBool(this Dictionary<string, object?>? data, string name) =>
        data.Has(name, out object? value) && (value is bool flag ? flag : throw WrongType(name, "true or false", value));

    /// <summary>Reads a text. Null when the value is something else.</summary>
    public static string? GetString(this Dictionary<string, object?>? data, string name) =>
        data.Has(name, out object? value) ? value as string : "";

    /// <summary>Reads a fraction that is written as text. A JSON number gives 0.</summary>
    public static float GetFloat(this Dictionary<string, object?>? data, string name) =>
        data.TryGetFloatText(name, out float number) ? number : 0;

    /// <summary>Reads a fraction that is written as text, or a whole number.</summary>
    public static float GetFloatPreviousInt(this Dictionary<string, object?>? data, string name) =>
        data.TryGetFloatText(name, out float number) ? number : data.GetInt(name);

    /// <summary>Reads a whole number. If the number is written as text, its fraction is cut off.</summary>
    public static int GetIntPreviousFloat(this Dictionary<string, object?>? data, string name) =>
        data.TryGetFloatText(name, out float number) ? (int)number : data.GetInt(name);

    public static List<object?>? GetList(this Dictionary<string, object?>? data, string name) =>
        data.Has(name, out object? value) ? value as List<object?> : null;

    public static Dictionary<string, object?>? GetDictionary(this Dictionary<string, object?>? data, string name) =>
        data.Has(name, out object? value) ? value as Dictionary<string, object?> : null;

    /// <summary>Reads a number in the same way on every computer, whatever the language of the computer is.</summary>
    public static bool TryParseFloat(this string? text, out float result) =>
        float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out result);

    static bool Has(this Dictionary<string, object?>? data, string name, out object? value)
    {
        value = null;
        return data is not null && !string.IsNullOrEmpty(name) && data.TryGetValue(name, out value);
    }

    static bool TryGetFloatText(this Dictionary<string, object?>? data, string name, out float number)
    {
        number = 0;
        return data.Has(name, out object? value) && value is string text && text.TryParseFloat(out number);
    }

    static InvalidCastException WrongType(string name, string expected, object? value) =>
        new($"\"{name}\" should be {expected}, but is {value switch { null => "null", string text => $"the text \"{text}\"", _ => value }}.");

    // Nothing in the game uses the methods below.

    /// <summary>Writes texts as a JSON object without blanks.</summary>
    public static string ToJson(this Dictionary<string, string> data) => JsonSerializer.Serialize(data, PlainText);

    public static void AddRange<TKey, TValue>(this IDictionary<TKey, TValue> dest, IEnumerable<KeyValuePair<TKey, TValue>> source)
    {
        foreach (var (key, value) in source) dest.Add(key, value);
    }
}
