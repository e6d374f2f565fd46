using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// What the game says. Authors write English, each text under its key; a translation sets another language beside the
/// English text, so that equal texts are translated once. What is not translated yet stays English.
/// </summary>
public sealed partial class Texts(Problems problems)
{
    readonly SortedDictionary<string, Source> _english = new(StringComparer.Ordinal);

    public bool Has(string key) => _english.ContainsKey(key);

    /// <summary>Tells the author when a key that he names has no text.</summary>
    public void Find(Source key)
    {
        if (!Has(key.Text)) problems.Add(key.Place, $"there is no text \"{key.Text}\"{Spelling.Guess(key.Text, _english.Keys)}");
    }

    public void Add(Source file)
    {
        foreach (var (key, text) in file.Members) Add(key, text);
    }

    public void Add(string key, Source text)
    {
        if (!text.IsText || text.Text.Length == 0) problems.Add(text.Place, $"\"{key}\" should be a text, but is {text.Kind}");
        else if (!_english.TryAdd(key, text)) problems.Add(text.Place, $"\"{key}\" has a text already: {_english[key].Place}");
    }

    public string English() => Table(text => text);

    public string Translated(IEnumerable<Source> files)
    {
        var known = _english.Values.Select(text => text.Text).ToHashSet();
        var translation = new Dictionary<string, string>();
        foreach (var (english, text) in files.SelectMany(file => file.Members))
        {
            if (!text.IsText) problems.Add(text.Place, $"\"{english}\" should have a text, but has {text.Kind}");
            else if (!translation.TryAdd(english, text.Text)) problems.Add(text.Place, $"\"{english}\" is translated twice");
            else if (!known.Contains(english)) problems.Warn(text.Place, $"the game does not say \"{english}\" any more{Spelling.Guess(english, known)}");
            else if (!Places(english).SetEquals(Places(text.Text))) problems.Add(text.Place, $"\"{text.Text}\" should have the same {{0}} as \"{english}\"");
        }

        return Table(text => translation.GetValueOrDefault(text, text));
    }

    static HashSet<string> Places(string text) => [.. Braces().Matches(text).Select(match => match.Value)];

    string Table(Func<string, string> translate) =>
        new JsonObject(_english.Select(text => KeyValuePair.Create(text.Key, (JsonNode?)translate(text.Value.Text)))).ToJsonString(Database.Plain);

    [GeneratedRegex(@"\{\d+\}")]
    private static partial Regex Braces();
}
