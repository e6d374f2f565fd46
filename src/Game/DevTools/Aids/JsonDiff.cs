using System.Text.Json.Nodes;

namespace Ostrevia.Game;

/// <summary>Compares two copies of the game data.</summary>
public static class JsonDiff
{
    const string Rule = "------------------------------";

    /// <summary>
    /// A path says where a value stands in the dump, such as " > [1] > behavior". The path of the list of all entities is empty. The path of any
    /// other list has at least this many characters.
    /// </summary>
    const int ShortestInnerPath = 10;

    /// <summary>
    /// Writes each value of a copy on its own line. The lines of both copies and their difference go into files beside the first file. Returns the
    /// path of the difference.
    /// </summary>
    public static string Diff(string firstFile, string secondFile)
    {
        var first = Flatten(File.ReadAllText(firstFile));
        var second = Flatten(File.ReadAllText(secondFile));
        Write("out_j1.txt", first);
        Write("out_j2.txt", second);
        return Write("out.txt", [$"{Rule} 1 >> 2 {Rule}", .. first.Except(second), $"{Rule} 2 >> 1 {Rule}", .. second.Except(first)]);

        string Write(string name, List<string> lines)
        {
            string path = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(firstFile))!, name);
            File.WriteAllText(path, string.Join('\n', lines));
            return path;
        }
    }

    /// <summary>
    /// Compares two values part by part, and reports the parts that differ. The elements of a list are found by their ids, wherever they stand.
    /// </summary>
    public static List<DiffReport> Analise(JsonNode? first, JsonNode? second)
    {
        var (before, after) = (PartsOf(first), PartsOf(second));
        return [.. before.Keys.Union(after.Keys).Select(Compare).OfType<DiffReport>()];

        DiffReport? Compare(string name)
        {
            if (!before.TryGetValue(name, out var old)) return new(name, after[name], DiffReason.OutF1);
            if (!after.TryGetValue(name, out var now)) return new(name, old, DiffReason.OutF2);
            if (JsonNode.DeepEquals(old, now)) return null;
            return (old, now) is (JsonObject, JsonObject) or (JsonArray, JsonArray)
                ? new(name, null, DiffReason.None, Analise(old, now))
                : new($"{name} : {old} >> {now}", old, DiffReason.Value);
        }
    }

    static OrderedDictionary<string, JsonNode?> PartsOf(JsonNode? node)
    {
        OrderedDictionary<string, JsonNode?> parts = [];
        if (node is JsonObject members)
            foreach (var (name, value) in members) parts[name] = Unpack(name, value);
        if (node is not JsonArray list) return parts;

        for (int i = 0; i < list.Count; i++)
        {
            string name = LabelOf(list[i], i, "");

            // A list may name the same thing several times.
            while (!parts.TryAdd(name, list[i])) name += "+";
        }

        return parts;
    }

    static List<string> Flatten(string dump) => JsonNode.Parse(dump) is JsonObject root && root["entity"] is JsonArray entities
        ? [.. Flatten(entities, "").Order(StringComparer.Ordinal)]
        : throw new InvalidDataException("A dump has no list \"entity\".");

    static IEnumerable<string> Flatten(JsonNode? node, string path) => node switch
    {
        JsonArray list => list.SelectMany((element, i) => Flatten(element, $"{path} > {LabelOf(element, i, path)}")),
        JsonObject members => members.SelectMany(member => Flatten(Unpack(member.Key, member.Value), $"{path} > {member.Key}")),
        _ => [$"{path} : {node}"],
    };

    static string LabelOf(JsonNode? element, int index, string path) => (element as JsonObject)?["id"] switch
    {
        null => $"({index})",
        var id when path.Length < ShortestInnerPath => $"[{id}]",
        var id => $"{index}) [{id}]",
    };

    /// <summary>Reads a value. The records of an entity are a text that contains JSON.</summary>
    static JsonNode? Unpack(string name, JsonNode? value) => name is "behavior" && value is JsonValue text ? JsonNode.Parse($"{text}") : value;
}
