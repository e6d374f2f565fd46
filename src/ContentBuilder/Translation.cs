using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// The texts of the game in another language. Each translation stands beside its English text, so that equal texts are translated only once. A
/// text without a translation stays English.
/// </summary>
public sealed partial class Translation
{
    readonly Texts _english;
    readonly Problems _problems;
    readonly Dictionary<string, Source> _texts = [];

    public Translation(Locale language, IEnumerable<Source> files, Texts english, Problems problems)
    {
        Language = language;
        _english = english;
        _problems = problems;
        var known = english.All.Select(text => text.Text).ToHashSet();
        foreach (var (original, text) in files.SelectMany(file => file.Members))
        {
            if (!text.IsText || text.Text.Length == 0) problems.Add(text.Place, $"\"{original}\" should have a text, but has {text.Kind}");
            else if (!_texts.TryAdd(original, text)) problems.Add(text.Place, $"\"{original}\" is translated twice");
            else if (!known.Contains(original)) problems.Warn(text.Place, $"the game does not say \"{original}\" any more{Spelling.Guess(original, known)}");
            else CompareMarks(original, text);
        }
    }

    public Locale Language { get; }

    /// <summary>The English texts that have no translation, in the order of their files.</summary>
    public List<Source> Lacking =>
    [
        .. _english.All.Where(text => !_texts.ContainsKey(text.Text))
            .OrderBy(text => text.Place.File, StringComparer.Ordinal).ThenBy(text => text.Place.Line).DistinctBy(text => text.Text),
    ];

    public string Translate(string english) => _texts.GetValueOrDefault(english)?.Text ?? english;

    /// <summary>Checks that the fonts have all letters of the translation. Call this only when the fonts are among the assets.</summary>
    public void CheckLetters()
    {
        foreach (var text in _texts.Values)
            if (Letters.WithoutGlyph(text.Text) is { Length: > 0 } letters)
                _problems.Add(text.Place, $"no font has \"{letters}\", which \"{text.Text}\" needs");
    }

    /// <summary>Lists the missing texts for the translator, grouped by the files that contain them in English.</summary>
    public void WriteLacking(string folder)
    {
        var files = Lacking.GroupBy(text => text.Place.File).Select(file => KeyValuePair.Create(file.Key, Blanks(file)));
        var indented = new JsonSerializerOptions(Database.Plain) { WriteIndented = true };
        File.WriteAllText(Path.Combine(folder, $"{Language.Name}.json"), new JsonObject(files).ToJsonString(indented));

        static JsonNode? Blanks(IEnumerable<Source> texts) => new JsonObject(texts.Select(text => KeyValuePair.Create(text.Text, (JsonNode?)"")));
    }

    void CompareMarks(string original, Source text)
    {
        if (!Find(Placeholders(), original).ToHashSet().SetEquals(Find(Placeholders(), text.Text)))
            _problems.Add(text.Place, $"\"{text.Text}\" should have the same {{0}} as \"{original}\"");
        if (!Find(Tags(), original).Order().SequenceEqual(Find(Tags(), text.Text).Order()))
            _problems.Add(text.Place, $"\"{text.Text}\" should have the same <tags> as \"{original}\"");
    }

    static IEnumerable<string> Find(Regex marks, string text) => marks.Matches(text).Select(match => match.Value);

    /// <summary>Finds placeholders. A single brace counts, too, because the game could not fill in a text that contains one.</summary>
    [GeneratedRegex(@"\{\d+\}|[{}]")]
    private static partial Regex Placeholders();

    [GeneratedRegex("<[^<>]+>")]
    private static partial Regex Tags();
}
