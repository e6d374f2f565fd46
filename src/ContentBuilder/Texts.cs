/*
 * Gathers texts by key into one sorted dictionary, from which lookups, checks and the JSON table
 * are served. Entries that are empty, not text or repeated go to Problems and are left out. Add
 * all files before calling Find, which sees only the keys added so far.
 */
using System.Text.Json.Nodes;

namespace Ostrevia.ContentBuilder;

/// <summary>The English texts of the game, each under its key.</summary>
public sealed class Texts(Problems problems)
{
    readonly SortedDictionary<string, Source> _english = new(StringComparer.Ordinal);

    public IEnumerable<Source> All => _english.Values;

    /// <summary>
    /// Throws KeyNotFoundException for an unknown key, so ask Has first.
    /// </summary>
    public string this[string key] => _english[key].Text;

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
        // The first text of a key stays; a later one is only reported, with the place of the
        // first.
        if (!text.IsText || text.Text.Length == 0) problems.Add(text.Place, $"\"{key}\" should be a text, but is {text.Kind}");
        else if (!_english.TryAdd(key, text)) problems.Add(text.Place, $"\"{key}\" has a text already: {_english[key].Place}");
    }

    /// <summary>
    /// Keys come out in ordinal order, whatever the order of the files.
    /// </summary>
    public string Table(Func<string, string> translate) =>
        new JsonObject(_english.Select(text => KeyValuePair.Create(text.Key, (JsonNode?)translate(text.Value.Text)))).ToJsonString(Database.Plain);
}
