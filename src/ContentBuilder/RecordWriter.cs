using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Turns what an author wrote into a record as the game reads it. The record classes of the game say which keys there are, and what belongs
/// into them. Authors write names instead of numbers, and may leave out a key where its value is clear without it.
/// </summary>
public sealed partial class RecordWriter(Library library, Problems problems)
{
    static readonly Dictionary<string, OperatorTypes> Operators = new()
    {
        ["="] = OperatorTypes.Equal, [">="] = OperatorTypes.MoreOrEqual, [">"] = OperatorTypes.More,
        ["<="] = OperatorTypes.LessOrEqual, ["<"] = OperatorTypes.Less, ["in"] = OperatorTypes.Or,
    };

    /// <summary>The thing that is being written, and the name of its record or key. Messages about a problem name the record or key.</summary>
    readonly record struct Spot(Thing Thing, string Part);

    /// <summary>The keys of all texts that the records name. There must be a text for each of them.</summary>
    public List<Source> TextKeys { get; } = [];
    public List<Source> PictureKeys { get; } = [];

    public JsonObject Write(RecordKind kind, Source value, Thing thing)
    {
        var record = new JsonObject { ["id"] = (int)kind.Id };
        Fill(record, kind.Layout, Body(kind.Layout, value), new(thing, kind.Id.ToString()));
        return record;
    }

    /// <summary>Adds the missing key to a record for which the author wrote only a list or a single value.</summary>
    static Source Body(RecordLayout layout, Source value)
    {
        if (value.IsObject && value.Members.Exists(member => layout.Keys.Any(key => key.Name == member.Key))) return value;
        if (layout.Keys.Count == 0) return value.IsBool ? Source.Object(value.Place, []) : value;
        var only = layout.Keys.FirstOrDefault(key => key.Form is JsonForm.List) ?? (value.IsObject ? null : layout.Keys[0]);
        return only is null ? value : Source.Object(value.Place, [new(only.Name, value)]);
    }

    void Fill(JsonObject target, RecordLayout layout, Source source, Spot spot)
    {
        if (!source.IsObject)
        {
            problems.Add(source.Place, $"{spot.Part} should be an object, but is {source.Kind}");
            return;
        }

        foreach (var (name, value) in source.Members)
        {
            if (layout.Keys.FirstOrDefault(key => key.Name == name) is { } key) target[name] = Value(key, value, spot);
            else FillPair(target, layout, name, value, spot);
        }

        foreach (var key in layout.Keys.Where(key => !key.Json.Optional && !target.ContainsKey(key.Name)))
        {
            if (key.Form is JsonForm.List) target[key.Name] = new JsonArray();
            if (key.Form is JsonForm.Entity) problems.Add(source.Place, $"{spot.Part} needs \"{key.Name}\"");
        }
    }

    /// <summary>
    /// Fills in several keys of a record from one pair. "bricks": 3 stands for an entity and its amount, "Electricity": 12 for a choice and its
    /// value. A value such as "3 at 25%" also fills in the key for the chance.
    /// </summary>
    void FillPair(JsonObject target, RecordLayout layout, string name, Source value, Spot spot)
    {
        var choice = layout.Keys.FirstOrDefault(key => key.Choices is { } choices && Enum.GetNames(choices).Contains(name));
        var entity = layout.Keys.FirstOrDefault(key => key.Form is JsonForm.Entity);
        if ((choice ?? (library.Find(name) is null ? null : entity)) is not { } subject)
        {
            var known = layout.Keys.SelectMany(key => key.Choices is { } choices ? Enum.GetNames(choices) : [key.Name]);
            problems.Add(value.Place, $"{spot.Part} knows no \"{name}\"{Spelling.Guess(name, entity is null ? known : known.Concat(library.Keys))}");
            return;
        }

        target[subject.Name] = Value(subject, Source.Word(value.Place, name), spot);
        var amount = layout.Keys.FirstOrDefault(key => key.Name == (choice is null ? "count" : "value"))
            ?? layout.Keys.FirstOrDefault(key => key != subject && key.Form is not JsonForm.List && !key.Json.Sorts);
        if (value.IsObject) Fill(target, layout, value, spot);
        else if (amount is null) problems.Add(value.Place, $"{spot.Part}: \"{name}\" needs no value; write a list of names");
        else if (ChanceOf(layout) is { } chance && Notation.TryChance(value, out int count, out var share))
            (target[amount.Name], target[chance.Name]) = (count, Value(chance, share, spot));
        else target[amount.Name] = Value(amount, value, spot with { Part = $"{spot.Part}, {name}" });
    }

    static RecordKey? ChanceOf(RecordLayout layout) => layout.Keys.FirstOrDefault(key => key.Name == "chance");

    JsonNode? Value(RecordKey key, Source value, Spot spot)
    {
        switch (key.Form)
        {
            case JsonForm.List:
                return List(key, value, spot);
            case JsonForm.Entity:
                return value.IsText ? Entity(value, spot.Thing) : Wrong("the name of something");
            case JsonForm.Choice:
                string[] names = Enum.GetNames(key.Choices!);
                return names.Contains(value.Text) ? (int)Enum.Parse(key.Choices!, value.Text) : Wrong($"one of {string.Join(", ", names)}");
            case JsonForm.Truth:
                return value.IsBool ? value.IsTrue : Wrong("true or false");
            case JsonForm.Flag:
                return value.IsBool ? value.IsTrue ? 1 : 0 : Wrong("true or false");
            case JsonForm.Whole or JsonForm.WholeOrFraction:
                if (!value.TryWhole(out long whole) && !Notation.TrySeconds(value, out whole)) return Wrong("a whole number or a time such as \"1h 30m\"");
                return whole is >= int.MinValue and <= int.MaxValue ? whole : Wrong("a number below 2,147,483,648");
            case JsonForm.Fraction or JsonForm.FractionOrWhole or JsonForm.Chance:
                if (!Notation.TryFraction(value, out decimal fraction)) return Wrong("a number such as 0.25 or \"25%\"");
                return key.Form is JsonForm.Chance && fraction is < 0 or > 1 ? Wrong("a chance from 0 to 1") : fraction.ToString(CultureInfo.InvariantCulture);
            case JsonForm.TextKey when value.Text is "@name" or "@about":
                return Value(key, Source.Word(value.Place, $"{(value.Text is "@name" ? 'n' : 'd')}{spot.Thing.Id}"), spot);
            default:
                if (key.Form is JsonForm.TextKey) TextKeys.Add(value);
                if (key.Form is JsonForm.AssetKey) PictureKeys.Add(value);
                return value.IsText ? value.Text : Wrong("a text");
        }

        JsonNode? Wrong(string expected)
        {
            problems.Add(value.Place, $"{spot.Part}: \"{key.Name}\" should be {expected}, but is {value.Kind}");
            return null;
        }
    }

    JsonArray List(RecordKey key, Source value, Spot spot)
    {
        var list = new JsonArray();
        var layout = key.Items!;
        var sort = layout.Keys.FirstOrDefault(item => item.Json.Sorts);
        if (!value.IsObject && !value.IsList) problems.Add(value.Place, $"{spot.Part}: \"{key.Name}\" should be a list, but is {value.Kind}");
        var entries = value.IsObject ? value.Members.Select(member => Source.Object(member.Value.Place, [member])) : value.Items;
        foreach (var entry in entries.SelectMany(Tagged))
        {
            var item = new JsonObject();
            if (entry.IsText && layout.Type == typeof(BaseConditions.Condition)) item = Condition(entry, spot.Thing);
            else Fill(item, layout, entry.IsObject ? entry : Alone(layout, entry), spot);
            if (sort is not null) item.TryAdd(sort.Name, list.Count + 1);
            if (ChanceOf(layout) is { } chance) item.TryAdd(chance.Name, "1");
            list.Add(item);
        }

        return list;
    }

    /// <summary>Completes an entry of a list for which the author wrote only a name or a number.</summary>
    static Source Alone(RecordLayout layout, Source entry)
    {
        var key = layout.Keys.FirstOrDefault(key => entry.IsText && key.Form is JsonForm.Entity)
            ?? layout.Keys.FirstOrDefault(key => entry.IsText && key.Form is JsonForm.Choice)
            ?? layout.Keys.First(key => !key.Json.Sorts);
        return Source.Object(entry.Place, [new(key.Name, entry)]);
    }

    /// <summary>
    /// Replaces a tag by the things that have it. "#truck" stands for everything with this tag, and "#truck from buffalo" leaves out the things
    /// before the buffalo.
    /// </summary>
    IEnumerable<Source> Tagged(Source entry)
    {
        if (!entry.IsText || !entry.Text.StartsWith('#')) return [entry];
        string[] words = entry.Text[1..].Split(" from ", 2);
        if (library.FindTag(words[0], entry.Place) is not { } tag) return [];
        var members = library.Things.Where(thing => thing.Tags.Contains(tag)).OrderBy(thing => thing.Sort).ThenBy(thing => thing.Id).ToList();
        int first = words.Length < 2 ? 0 : members.FindIndex(thing => thing.Key == words[1]);
        if (first >= 0) return members.Skip(first).Select(thing => Source.Word(entry.Place, thing.Key));
        problems.Add(
            entry.Place,
            $"nothing with the tag \"{words[0]}\" is called \"{words[1]}\"{Spelling.Guess(words[1], members.Select(thing => thing.Key))}");
        return [];
    }

    JsonNode? Entity(Source name, Thing thing)
    {
        if (name.Text == "@" && thing.Owner is { } owner) return owner.Id;
        return library.Find(name.Text, name.Place)?.Id;
    }

    /// <summary>Reads a condition, such as "PlayerLevel >= 6", "BuildingBuilt = diner" or "BuildingBuilt in diner, bakery".</summary>
    JsonObject Condition(Source text, Thing thing)
    {
        var match = ConditionParts().Match(text.Text);
        if (!match.Success || !Enum.TryParse(match.Groups["kind"].Value, out GameConditionType kind))
        {
            string kinds = string.Join(", ", Enum.GetNames<GameConditionType>());
            problems.Add(text.Place, $"\"{text.Text}\" is no condition; write one such as \"PlayerLevel >= 6\" or \"BuildingBuilt = diner\" ({kinds})");
            return [];
        }

        string[] values = match.Groups["value"].Value.Split(',', StringSplitOptions.TrimEntries);
        if (kind is >= GameConditionType.BuildingBuilt and <= GameConditionType.QuestActive)
            values = [.. values.Select(value => $"{Entity(Source.Word(text.Place, value), thing)}")];
        else if (kind is GameConditionType.PlayerLevel or GameConditionType.MaxCountInInventory && !values.All(value => int.TryParse(value, out _)))
            problems.Add(text.Place, $"\"{text.Text}\" should compare with a whole number");
        return Condition(kind, Operators[match.Groups["sign"].Value], string.Join(',', values));
    }

    public static JsonObject Condition(GameConditionType kind, OperatorTypes sign, string value) =>
        new() { ["conditionName"] = (int)kind, ["operator"] = (int)sign, ["value"] = value };

    [GeneratedRegex(@"^(?<kind>\w+) (?<sign>=|>=|>|<=|<|in) (?<value>.+)$")]
    private static partial Regex ConditionParts();
}
