using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Ostrevia.ContentBuilder;

/// <summary>A line in a file that an author wrote.</summary>
public readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>A value of an authored JSON file, together with its line. The file may contain comments, and commas at the end of lists.</summary>
public sealed class Source
{
    Source(Place place, JsonTokenType type)
    {
        Place = place;
        Type = type;
    }

    public Place Place { get; }
    public JsonTokenType Type { get; }

    /// <summary>The value of a text or a number, as the author wrote it. Empty for everything else.</summary>
    public string Text { get; private init; } = "";
    public List<Source> Items { get; } = [];
    public List<KeyValuePair<string, Source>> Members { get; } = [];

    public bool IsObject => Type is JsonTokenType.StartObject;
    public bool IsList => Type is JsonTokenType.StartArray;
    public bool IsText => Type is JsonTokenType.String;
    public bool IsNumber => Type is JsonTokenType.Number;
    public bool IsTrue => Type is JsonTokenType.True;
    public bool IsBool => Type is JsonTokenType.True or JsonTokenType.False;

    public Source? this[string name] => Members.Find(member => member.Key == name).Value;

    public string Kind => Type switch
    {
        JsonTokenType.StartObject => "an object",
        JsonTokenType.StartArray => "a list",
        JsonTokenType.String => $"the text \"{Text}\"",
        JsonTokenType.Number => $"the number {Text}",
        JsonTokenType.Null => "null",
        _ => Type is JsonTokenType.True ? "true" : "false",
    };

    public bool TryWhole(out long value) =>
        long.TryParse(Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value) && IsNumber;

    // The next three methods make values that do not stand in the file like this: the author has left them out or abbreviated them. The place
    // is the line that a message about the value names.
    public static Source Word(Place place, string text) => new(place, JsonTokenType.String) { Text = text };

    public static Source Whole(Place place, int number) =>
        new(place, JsonTokenType.Number) { Text = number.ToString(CultureInfo.InvariantCulture) };

    public static Source Object(Place place, IEnumerable<KeyValuePair<string, Source>> members)
    {
        var made = new Source(place, JsonTokenType.StartObject);
        made.Members.AddRange(members);
        return made;
    }

    public Source Without(string name) => Object(Place, Members.Where(member => member.Key != name));

    public Source Map(Func<string, Source, Source> change) =>
        Object(Place, Members.Select(member => KeyValuePair.Create(member.Key, change(member.Key, member.Value))));

    public Source MapItems(Func<Source, int, Source> change)
    {
        var made = new Source(Place, JsonTokenType.StartArray);
        made.Items.AddRange(Items.Select(change));
        return made;
    }

    /// <summary>
    /// Adds the members that only <paramref name="common"/> has. Where both have a member, this value keeps its own. If that member is a
    /// record, whose name begins with a capital letter, the record is completed in the same way.
    /// </summary>
    public Source Over(Source? common)
    {
        if (common is null || !IsObject || !common.IsObject) return this;
        var members = common.Members.Select(member => this[member.Key] is not { } own ? member
            : KeyValuePair.Create(member.Key, char.IsUpper(member.Key[0]) ? own.Over(member.Value) : own));
        return Object(Place, members.Concat(Members.Where(member => common[member.Key] is null)));
    }

    public static Source? Read(string path, string name, Problems problems)
    {
        byte[] bytes = File.ReadAllBytes(path);
        var reader = new Utf8JsonReader(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes,
            new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        var lines = new Lines(name, bytes);
        try
        {
            reader.Read();
            var source = Read(ref reader, lines, problems);
            reader.Read();
            return source;
        }
        catch (JsonException error)
        {
            string reason = error.Message.Split(" LineNumber:")[0];
            problems.AddUnreadable(new(name, (int)(error.LineNumber ?? 0) + 1), $"this is no JSON: {reason}");
            return null;
        }
    }

    static Source Read(ref Utf8JsonReader reader, Lines lines, Problems problems)
    {
        var place = lines.At(reader.TokenStartIndex);
        var type = reader.TokenType;
        if (type is JsonTokenType.String) return new(place, type) { Text = reader.GetString()! };
        if (type is JsonTokenType.Number) return new(place, type) { Text = Encoding.UTF8.GetString(reader.ValueSpan) };

        var source = new Source(place, type);
        if (type is JsonTokenType.StartArray)
        {
            while (reader.Read() && reader.TokenType is not JsonTokenType.EndArray)
                source.Items.Add(Read(ref reader, lines, problems));
        }
        else if (type is JsonTokenType.StartObject)
        {
            while (reader.Read() && reader.TokenType is not JsonTokenType.EndObject)
            {
                string name = reader.GetString()!;
                var at = lines.At(reader.TokenStartIndex);
                reader.Read();
                var value = Read(ref reader, lines, problems);
                if (source[name] is { } first) problems.Add(at, $"\"{name}\" stands here twice, first in line {first.Place.Line}");
                else source.Members.Add(new(name, value));
            }
        }

        return source;
    }

    /// <summary>Finds the line of each value. The values must be asked for in the order in which they stand in the file.</summary>
    sealed class Lines(string file, byte[] bytes)
    {
        long _position;
        int _line = 1;

        public Place At(long position)
        {
            for (; _position < position; _position++)
                if (bytes[_position] == '\n') _line++;
            return new(file, _line);
        }
    }
}
