using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Ostrevia.Game;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Turns what an author wrote into a record as the game reads it. The game's own record classes say which keys there
/// are and what belongs into them; names take the place of numbers, and what goes without saying may be left out.
/// </summary>
public sealed partial class RecordWriter(Library library, Problems problems)
{
    public JsonObject Write(RecordKind kind, Source value, Thing thing)
    {
        var record = new JsonObject { ["id"] = (int)kind.Id };
        Fill(record, kind.Layout, Body(kind.Layout, value), thing, kind.Id.ToString());
        return record;
    }

    /// <summary>A record with one list or one value may be written as that list or value alone.</summary>
    static Source Body(RecordLayout layout, Source value)
    {
        if (value.IsObject && value.Members.Exists(member => layout.Keys.Any(key => key.Name == member.Key))) return value;
        if (layout.Keys.Count == 0) return value.IsBool ? Source.Object(value.Place, []) : value;
        if ((layout.Keys.FirstOrDefault(key => key.Form is JsonForm.List) ?? (value.IsObject ? null : layout.Keys[0])) is not { } only) return value;
        return Source.Object(value.Place, [new(only.Name, value)]);
    }

    void Fill(JsonObject target, RecordLayout layout, Source source, Thing thing, string where)
    {
        if (!source.IsObject)
        {
            problems.Add(source.Place, $"{where} should be an object, but is {source.Kind}");
            return;
        }

        foreach (var (name, value) in source.Members)
        {
            if (layout.Keys.FirstOrDefault(key => key.Name == name) is { } key) target[name] = Value(key, value, thing, where);
            else FillPair(target, layout, name, value, thing, where);
        }

        foreach (var key in layout.Keys)
            if (key.Form is JsonForm.List && !key.Json.Optional && !target.ContainsKey(key.Name)) target[key.Name] = new JsonArray();
    }

    /// <summary>"bricks": 3 stands for an entity and its amount, "Electricity": 12 for a choice and its value.</summary>
    void FillPair(JsonObject target, RecordLayout layout, string name, Source value, Thing thing, string where)
    {
        var choice = layout.Keys.FirstOrDefault(key => key.Choices is { } choices && Enum.TryParse(choices, name, out object? _) && !char.IsDigit(name[0]));
        var entity = layout.Keys.FirstOrDefault(key => key.Form is JsonForm.Entity);
        if (choice is null && (entity is null || library.Find(name) is null))
        {
            var known = layout.Keys.Select(key => key.Name).Concat(layout.Keys.SelectMany(key => key.Choices is { } choices ? Enum.GetNames(choices) : []));
            if (entity is not null) known = known.Concat(library.Keys);
            problems.Add(value.Place, $"{where} knows no \"{name}\"{Spelling.Guess(name, known)}");
            return;
        }

        var subject = choice ?? entity!;
        target[subject.Name] = Value(subject, Source.Word(value.Place, name), thing, where);
        if (value.IsObject)
        {
            Fill(target, layout, value, thing, where);
            return;
        }

        var amount = layout.Keys.FirstOrDefault(key => key.Name == (choice is null ? "count" : "value"))
            ?? layout.Keys.FirstOrDefault(key => key != subject && key.Form is not JsonForm.List && !key.Json.Sorts);
        if (amount is null)
        {
            problems.Add(value.Place, $"{where}: \"{name}\" needs no value; write a list of names");
            return;
        }

        if (AmountAtChance().Match(value.IsText ? value.Text : "") is { Success: true } match
            && layout.Keys.FirstOrDefault(key => key.Name == "chance") is { } chance)
        {
            target[amount.Name] = long.Parse(match.Groups["amount"].Value, CultureInfo.InvariantCulture);
            target[chance.Name] = Value(chance, Source.Word(value.Place, match.Groups["chance"].Value), thing, where);
            return;
        }

        target[amount.Name] = Value(amount, value, thing, $"{where}, {name}");
    }

    JsonNode? Value(RecordKey key, Source value, Thing thing, string where)
    {
        string what = $"{where}: \"{key.Name}\"";
        switch (key.Form)
        {
            case JsonForm.List:
                return List(key, value, thing, where);
            case JsonForm.Entity:
                return value.IsText ? Entity(value, thing) : Wrong("the name of something");
            case JsonForm.Choice:
                if (value.IsText && !char.IsDigit(value.Text.FirstOrDefault()) && Enum.TryParse(key.Choices!, value.Text, out object? chosen))
                    return Convert.ToInt64(chosen, CultureInfo.InvariantCulture);
                problems.Add(value.Place, $"{what} should be one of {string.Join(", ", Enum.GetNames(key.Choices!))}, but is {value.Kind}");
                return null;
            case JsonForm.Truth:
                return value.IsBool ? value.Type is System.Text.Json.JsonTokenType.True : Wrong("true or false");
            case JsonForm.Flag:
                return value.IsBool ? value.Type is System.Text.Json.JsonTokenType.True ? 1 : 0 : Wrong("true or false");
            case JsonForm.Whole or JsonForm.WholeOrFraction:
                return value.TryWhole(out long whole) ? InRange(whole) : value.IsText && TrySeconds(value.Text, out long seconds) ? InRange(seconds) : Wrong("a whole number or a time such as \"1h 30m\"");
            case JsonForm.Fraction or JsonForm.FractionOrWhole or JsonForm.Chance:
                if (!TryFraction(value, out decimal fraction)) return Wrong("a number such as 0.25 or \"25%\"");
                if (key.Form is JsonForm.Chance && fraction is < 0 or > 1) return Wrong("a chance from 0 to 1");
                return fraction.ToString(CultureInfo.InvariantCulture);
            default:
                return value.IsText ? value.Text : Wrong("a text");
        }

        JsonNode? Wrong(string expected)
        {
            problems.Add(value.Place, $"{what} should be {expected}, but is {value.Kind}");
            return null;
        }

        JsonNode? InRange(long number) => number is >= int.MinValue and <= int.MaxValue ? number : Wrong("a number below 2,147,483,648");
    }

    JsonArray List(RecordKey key, Source value, Thing thing, string where)
    {
        var list = new JsonArray();
        var layout = key.Items!;
        IEnumerable<Source> entries = value.IsObject ? value.Members.Select(member => Source.Object(member.Value.Place, [member])) : value.Items;
        if (!value.IsObject && !value.IsList) problems.Add(value.Place, $"{where}: \"{key.Name}\" should be a list, but is {value.Kind}");

        var sort = layout.Keys.FirstOrDefault(item => item.Json.Sorts);
        var chance = layout.Keys.FirstOrDefault(item => item.Name == "chance");
        foreach (var entry in entries.SelectMany(Tagged))
        {
            var item = new JsonObject();
            if (entry.IsText && layout.Type == typeof(BaseConditions.Condition)) item = Condition(entry, thing);
            else Fill(item, layout, entry.IsObject ? entry : Alone(layout, entry), thing, where);
            if (sort is not null && !item.ContainsKey(sort.Name)) item[sort.Name] = list.Count + 1;
            if (chance is not null && !item.ContainsKey(chance.Name)) item[chance.Name] = "1";
            list.Add(item);
        }

        return list;
    }

    /// <summary>An entry that is a mere name or number.</summary>
    static Source Alone(RecordLayout layout, Source entry)
    {
        var key = layout.Keys.FirstOrDefault(key => entry.IsText && key.Form is JsonForm.Entity)
            ?? layout.Keys.FirstOrDefault(key => entry.IsText && key.Form is JsonForm.Choice)
            ?? layout.Keys.FirstOrDefault(key => !key.Json.Sorts);
        return key is null ? entry : Source.Object(entry.Place, [new(key.Name, entry)]);
    }

    /// <summary>"#truck" stands for everything with this tag, "#truck from buffalo" leaves out what comes before.</summary>
    IEnumerable<Source> Tagged(Source entry)
    {
        if (!entry.IsText || !entry.Text.StartsWith('#')) return [entry];
        string[] words = entry.Text[1..].Split(" from ", 2);
        if (library.FindTag(words[0], entry.Place) is not { } tag) return [];
        var members = library.Things.Where(thing => thing.Tags.Contains(tag)).OrderBy(thing => thing.Sort).ThenBy(thing => thing.Id).ToList();
        int first = words.Length < 2 ? 0 : members.FindIndex(thing => thing.Key == words[1]);
        if (first < 0) problems.Add(entry.Place, $"nothing with the tag \"{words[0]}\" is called \"{words[1]}\"{Spelling.Guess(words[1], members.Select(thing => thing.Key))}");
        return members.Skip(first).Select(thing => Source.Word(entry.Place, thing.Key));
    }

    JsonNode? Entity(Source name, Thing thing)
    {
        if (name.Text == "@" && thing.Owner is { } owner) return owner.Id;
        if (library.Find(name.Text) is { } found) return found.Id;
        problems.Add(name.Place, $"nothing is called \"{name.Text}\"{Spelling.Guess(name.Text, library.Keys)}");
        return null;
    }

    static readonly Dictionary<string, OperatorTypes> Operators = new()
    {
        ["="] = OperatorTypes.Equal, [">="] = OperatorTypes.MoreOrEqual, [">"] = OperatorTypes.More,
        ["<="] = OperatorTypes.LessOrEqual, ["<"] = OperatorTypes.Less, ["in"] = OperatorTypes.Or,
    };

    /// <summary>"PlayerLevel >= 6", "BuildingBuilt = diner" or "BuildingBuilt in diner, bakery".</summary>
    JsonObject Condition(Source text, Thing thing)
    {
        var match = ConditionParts().Match(text.Text);
        if (!match.Success || !Enum.TryParse(match.Groups["kind"].Value, out GameConditionType kind))
        {
            problems.Add(text.Place, $"\"{text.Text}\" is no condition; write one such as \"PlayerLevel >= 6\" or \"BuildingBuilt = diner\" ({string.Join(", ", Enum.GetNames<GameConditionType>())})");
            return [];
        }

        string[] values = match.Groups["value"].Value.Split(',', StringSplitOptions.TrimEntries);
        if (kind is GameConditionType.BuildingBuilt or GameConditionType.QuestComplete or GameConditionType.OfferBought
            or GameConditionType.OfferCompleted or GameConditionType.BuildingAvailable or GameConditionType.QuestActive)
            values = [.. values.Select(value => $"{Entity(Source.Word(text.Place, value), thing)}")];
        else if (kind is GameConditionType.PlayerLevel or GameConditionType.MaxCountInInventory && !values.All(value => int.TryParse(value, out _)))
            problems.Add(text.Place, $"\"{text.Text}\" should compare with a whole number");

        return Condition(kind, Operators[match.Groups["sign"].Value], string.Join(',', values));
    }

    public static JsonObject Condition(GameConditionType kind, OperatorTypes sign, string value) =>
        new() { ["conditionName"] = (int)kind, ["operator"] = (int)sign, ["value"] = value };

    static bool TryFraction(Source value, out decimal fraction)
    {
        bool percent = value.IsText && value.Text.EndsWith('%');
        bool read = decimal.TryParse(percent ? value.Text[..^1] : value.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out fraction);
        if (percent) fraction /= 100;
        return read && (value.IsText || value.IsNumber);
    }

    /// <summary>Reads "1d 2h 30m 5s".</summary>
    static bool TrySeconds(string text, out long seconds)
    {
        var match = Span().Match(text);
        seconds = Part("d") * 86400 + Part("h") * 3600 + Part("m") * 60 + Part("s");
        return match.Success && text.Length > 0;
        long Part(string unit) => match.Groups[unit] is { Success: true } part ? long.Parse(part.Value, CultureInfo.InvariantCulture) : 0;
    }

    [GeneratedRegex(@"^(?<amount>\d+) at (?<chance>[\d.]+%?)$")]
    private static partial Regex AmountAtChance();

    [GeneratedRegex(@"^(?<kind>\w+) (?<sign>=|>=|>|<=|<|in) (?<value>.+)$")]
    private static partial Regex ConditionParts();

    [GeneratedRegex(@"^(?:(?<d>\d{1,9})d ?)?(?:(?<h>\d{1,9})h ?)?(?:(?<m>\d{1,9})m ?)?(?:(?<s>\d{1,9})s)?$")]
    private static partial Regex Span();
}
