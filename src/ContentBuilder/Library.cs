using System.Text.Json.Nodes;

namespace Ostrevia.ContentBuilder;

/// <summary>An entity: what its author wrote, and the records that the game will read.</summary>
public sealed class Thing(string key, Source source, Thing? owner, int position)
{
    public string Key { get; } = key;
    public Source Source { get; } = source;

    /// <summary>
    /// The thing in whose list the author wrote this one as a part. Null for a thing that has its own entry in the file, and for each level of
    /// such an entry.
    /// </summary>
    public Thing? Owner { get; } = owner;
    public Place Place => Source.Place;
    public int Id { get; } = source["id"] is { } id && id.TryWhole(out long number) ? (int)Math.Clamp(number, 0, int.MaxValue) : 0;
    public int Sort { get; } = source["sort"] is { } sort && sort.TryWhole(out long number) ? (int)number : position;
    public List<Tag> Tags { get; } = [];
    public SortedDictionary<BehaviorsType, JsonObject> Records { get; } = [];
}

/// <summary>A tag, with the rules that its author gave it.</summary>
public sealed record Tag(int Id, string Name, Source Source)
{
    public IEnumerable<Source> List(string name) => Source[name]?.Items ?? [];
}

/// <summary>
/// All things that the authors wrote, each under its name. Authors use short forms for the levels of a building, for the parts of a thing, and
/// for what all entries of a file have in common. The library turns them into complete things.
/// </summary>
public sealed class Library(Problems problems)
{
    const string Common = "*";
    const string CommonIn = "* in ";
    readonly Dictionary<string, Thing> _byKey = [];
    readonly Dictionary<string, Tag> _tags = [];

    public List<Thing> Things { get; } = [];
    public IEnumerable<Tag> Tags => _tags.Values.OrderBy(tag => tag.Id);

    public void AddTags(Source file)
    {
        foreach (var (name, tag) in file.Members)
            if (tag["id"]?.TryWhole(out long id) is true) _tags[name] = new((int)id, name, tag);
            else problems.Add(tag.Place, $"the tag \"{name}\" needs an \"id\"");
    }

    public Tag? FindTag(string name, Place place)
    {
        if (_tags.TryGetValue(name, out var tag)) return tag;
        problems.Add(place, $"there is no tag \"{name}\"{Spelling.Guess(name, _tags.Keys)}");
        return null;
    }

    public Thing? Find(string key) => _byKey.GetValueOrDefault(key);

    /// <summary>Finds a thing as <see cref="Find(string)"/> does, but tells the author when there is none.</summary>
    public Thing? Find(string key, Place place)
    {
        if (Find(key) is { } thing) return thing;
        problems.Add(place, $"nothing is called \"{key}\"{Spelling.Guess(key, Keys)}");
        return null;
    }

    public IEnumerable<string> Keys => _byKey.Keys;

    public void Add(Source file)
    {
        int position = 0;
        foreach (var (key, value) in file.Members)
        {
            if (key == Common || key.StartsWith(CommonIn, StringComparison.Ordinal)) continue;
            if (!value.IsObject) problems.Add(value.Place, $"\"{key}\" should be an object, but is {value.Kind}");
            else AddFamily(key, value.Over(file[Common]), file, ref position);
        }
    }

    void AddFamily(string key, Source source, Source file, ref int position)
    {
        if (source["levels"] is not { } levels)
        {
            Add(key, source, file, null, ++position);
            return;
        }

        var shared = source.Without("levels");
        for (int i = 0; i < levels.Items.Count; i++)
        {
            var level = levels.Items[i];
            var number = Source.Object(level.Place, [new("level", Source.Whole(level.Place, i + 1))]);
            var next = Source.Word(level.Place, LevelKey(key, i + 1));
            var links = Source.Object(level.Place, [new(nameof(BehaviorsType.Building), number), new(nameof(BehaviorsType.Upgrade), next)]);
            if (i + 1 == levels.Items.Count) links = links.Without(nameof(BehaviorsType.Upgrade));
            Add(LevelKey(key, i), level.Over(shared).Over(links), file, null, ++position);
        }
    }

    static string LevelKey(string key, int index) => index == 0 ? key : $"{key}-{index + 1}";

    void Add(string key, Source source, Source file, Thing? owner, int position)
    {
        // Each part in a list becomes a thing of its own. The list then contains the name of the part instead.
        var parts = new List<(string Key, Source Source, int Position)>();
        var thing = new Thing(key, source.Map((member, value) => !value.IsList ? value : value.MapItems((item, index) =>
        {
            if (!item.IsObject || item["id"] is not { IsNumber: true }) return item;
            string part = $"{key}.{parts.Count + 1}";
            parts.Add((part, item.Over(file[CommonIn + member]), index + 1));
            return Source.Word(item.Place, part);
        })), owner, position);

        if (_byKey.TryAdd(key, thing)) Things.Add(thing);
        else problems.Add(thing.Place, $"the name \"{key}\" is taken: {_byKey[key].Place} uses it already");
        foreach (var part in parts) Add(part.Key, part.Source, file, thing, part.Position);
    }
}
