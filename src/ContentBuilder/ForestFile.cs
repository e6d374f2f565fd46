/*
 * Turns the author's forest description into one JSON object while it checks it. The constructor
 * does all the reading: it reports each fault to the shared Problems and carries on with a
 * fallback value, so that one run shows the author as many faults as possible. Trees come from a
 * grid of words, where the place of a word gives the position and the word itself gives kind and
 * angle. Write only saves what the constructor has gathered.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>Reads content/forest.json, which says where trees grow, and writes it as the asset "asset/ForestData".</summary>
sealed partial class ForestFile
{
    const int Blocks = 20;

    /// <summary>The letters of the kinds of woods. The place of a letter is the number by which the game knows the kind.</summary>
    const string Kinds = "mpro";

    static readonly string[] Names = ["spacing", "sizes", "seeds", "blocks"];

    readonly JsonArray _trees = [];
    /// <summary>
    /// Stays empty when there is no source, which Write takes as the sign to write nothing.
    /// </summary>
    readonly JsonObject _forest = [];

    public ForestFile(Source? source, Problems problems)
    {
        if (source is null) return;
        foreach (var (name, value) in source.Members)
            if (!Names.Contains(name)) problems.Add(value.Place, $"the forest knows no \"{name}\"{Spelling.Guess(name, Names)}");

        var sizes = source["sizes"];
        _forest["spacing"] = Number("the spacing", source["spacing"], 1, 24);
        // When the list lacks this item, the node of the sizes itself is used, so that a problem
        // still points at the right place.
        _forest["smallest"] = Number("the smallest size", sizes?.Items.ElementAtOrDefault(0) ?? sizes, 0.1, 5);
        _forest["largest"] = Number("the largest size", sizes?.Items.ElementAtOrDefault(1) ?? sizes, 0.1, 5);
        _forest["wildernessSeed"] = Seed("wilderness");
        _forest["blocksSeed"] = Seed("blocks");
        // The array is attached while still empty; the loop below fills the same object.
        _forest["trees"] = _trees;

        var lines = source["blocks"]?.Items ?? [];
        if (lines.Count != Blocks) problems.Add(source.Place, $"the forest has {lines.Count} lines of blocks in place of {Blocks}");
        foreach (var (y, line) in lines.Index())
        {
            // Dropping empty entries lets authors align the columns with several spaces.
            string[] blocks = line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (blocks.Length != Blocks) problems.Add(line.Place, $"this line has {blocks.Length} blocks in place of {Blocks}");
            foreach (var (x, block) in blocks.Index())
            {
                if (block == "-") continue;
                var match = Block().Match(block);
                // For example, "p90" as the third word of the first line gives type 1, x 2, y 0
                // and angle 90.
                if (!match.Success) problems.Add(line.Place, $"\"{block}\" is no block of the forest: try \"m\", \"p90\" or \"-\"");
                else _trees.Add(Tree(Kinds.IndexOf(match.Groups["kind"].Value[0]), x, y, match.Groups["angle"].Value));
            }
        }

        double Number(string what, Source? number, double least, double most)
        {
            if (number is { IsNumber: true } && double.Parse(number.Text, CultureInfo.InvariantCulture) is var value && value >= least && value <= most)
                return value;
            problems.Add((number ?? source).Place, FormattableString.Invariant($"{what} of the trees should be a number from {least} to {most}"));
            // The lower limit stands in for the faulty number, so that reading can go on.
            return least;
        }

        int Seed(string name)
        {
            // The upper limit also keeps the cast to int from overflowing.
            if (source["seeds"]?[name] is { } seed && seed.TryWhole(out long value) && value is >= 0 and < 1_000_000) return (int)value;
            problems.Add((source["seeds"] ?? source).Place, $"the seed \"{name}\" of the forest should be a whole number from 0 to 999999");
            return 0;
        }
    }

    public void Write(string assets)
    {
        if (_forest.Count == 0) return;
        string folder = Path.Combine(assets, "asset");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "ForestData.json"), _forest.ToJsonString());
    }

    static JsonObject Tree(int type, int x, int y, string angle) => new()
    {
        ["type"] = type,
        ["position"] = new JsonObject { ["x"] = x, ["y"] = y },
        ["angle"] = angle == "" ? 0 : int.Parse(angle, CultureInfo.InvariantCulture),
    };

    /// <summary>
    /// The letters must be the same as in Kinds, or IndexOf would give a tree the type -1.
    /// </summary>
    [GeneratedRegex("^(?<kind>[mpro])(?<angle>90|180|270)?$")]
    private static partial Regex Block();
}
