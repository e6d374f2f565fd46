/*
 * Checks the authored things, turns their keys into records and writes them all as one JSON
 * document. The constructor does the work in passes over the whole library, and each pass relies
 * on the ones before it: ids, then records, then the links between levels, and only then the
 * conditions, lists and shop pages that use them. The later passes add to the Records of things
 * through Entries, often to those of another thing. ToJson reads the finished result, so the
 * shortcuts such as "sold" and "listed" end up as ordinary records.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ostrevia.ContentBuilder;

/// <summary>Turns the library of authored things into the document that the game loads as its database.</summary>
public sealed class Database
{
    /// <summary>The keys that a thing may have besides its records.</summary>
    static readonly string[] Words = ["id", "name", "database name", "about", "icon", "tags", "opens", "sort", "sold", "listed", "orders", "scenes"];
    internal static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly Dictionary<string, RecordKind> Kinds = RecordKind.All.ToDictionary(kind => kind.Id.ToString());

    readonly Library _library;
    readonly Problems _problems;
    /// <summary>
    /// Holds only things with a valid id that no earlier thing has taken. ToJson writes from here,
    /// so the others do not reach the document.
    /// </summary>
    readonly Dictionary<int, Thing> _byId = [];
    /// <summary>
    /// The next level of a building, and in _previous the level before it. Link fills both.
    /// </summary>
    readonly Dictionary<Thing, Thing> _next = [];
    readonly Dictionary<Thing, Thing> _previous = [];

    public Database(Library library, Problems problems)
    {
        (_library, _problems) = (library, problems);
        // Must be finished for all things before Link, which looks up the next level by its id.
        foreach (var thing in library.Things) Name(thing);
        Writer = new RecordWriter(library, problems);
        // Must come before the passes below, because it assigns whole records and would replace
        // entries that they had added.
        foreach (var thing in library.Things) WriteRecords(thing);
        // All links must exist before the next two passes: OpenFrom asks for the previous level,
        // and PutOnLists walks through the later ones.
        foreach (var thing in library.Things) Link(thing);
        foreach (var thing in library.Things) OpenFrom(thing);
        foreach (var thing in library.Things) PutOnLists(thing);
        foreach (var thing in library.Things) PutOnSale(thing);
        // Runs last, when every thing is on its pages.
        foreach (var thing in library.Things) SortPage(thing);
    }

    public RecordWriter Writer { get; }

    public Thing? Find(int id) => _byId.GetValueOrDefault(id);

    void Name(Thing thing)
    {
        if (thing.Id is <= 0 or >= 10000)
            _problems.Add(thing.Place, $"\"{thing.Key}\" needs an \"id\" from 1 to 9999; {FreeId()} is free");
        else if (!_byId.TryAdd(thing.Id, thing))
            _problems.Add(
                thing.Place,
                $"\"{thing.Key}\" and \"{_byId[thing.Id].Key}\" ({_byId[thing.Id].Place}) have the same id {thing.Id}; {FreeId()} is free");

        foreach (var tag in thing.Source["tags"]?.Items ?? [])
            if (_library.FindTag(tag.Text, tag.Place) is { } found) thing.Tags.Add(found);
        // A key must be one of the Words or the name of a record kind. An unknown key is reported
        // with a guess at the spelling, but does not stop the other keys from being read.
        foreach (var (name, value) in thing.Source.Members)
            if (!Words.Contains(name) && !Kinds.ContainsKey(name))
                _problems.Add(value.Place, $"\"{thing.Key}\" knows no \"{name}\"{Spelling.Guess(name, Words.Concat(Kinds.Keys))}");
    }

    /// <summary>
    /// Looks from 5000 to 6999. It asks the library and not _byId, which is still being filled at
    /// this time, so that ids of things further on also count as taken.
    /// </summary>
    int FreeId() => Enumerable.Range(5000, 2000).First(id => !_library.Things.Exists(thing => thing.Id == id));

    void WriteRecords(Thing thing)
    {
        foreach (var (name, value) in thing.Source.Members)
            if (Kinds.TryGetValue(name, out var kind)) thing.Records[kind.Id] = Writer.Write(kind, value, thing);
        if (thing.Records.GetValueOrDefault(BehaviorsType.Quest) is not { } quest) return;
        // TryAdd keeps a key that the author set. The default matches the text keys made from
        // "name" and "about": quest 120 gets "n120" and "d120".
        quest.TryAdd("TitleLocalizationKey", $"n{thing.Id}");
        quest.TryAdd("DescriptionLocalizationKey", $"d{thing.Id}");
    }

    void Link(Thing thing)
    {
        if (thing.Records.GetValueOrDefault(BehaviorsType.Upgrade)?["itemId"] is not { } id || Find((int)id) is not { } next) return;
        // Checked before the link is stored, so the stored links never form a circle and
        // LevelsFrom always ends. If A leads to B and B now names A, the levels from A already
        // contain B, and the link is refused.
        if (LevelsFrom(next).Contains(thing))
        {
            _problems.Add(thing.Source["Upgrade"]?.Place ?? thing.Place, $"\"{thing.Key}\" becomes \"{next.Key}\", but its levels lead in a circle");
            return;
        }

        _next[thing] = next;
        // When two things lead to the same level, the first stays its predecessor and the second
        // is reported, though its own step forward is kept.
        if (_previous.TryAdd(next, thing)) return;
        _problems.Add(thing.Place, $"\"{thing.Key}\" and \"{_previous[next].Key}\" both become \"{next.Key}\"; a level has one predecessor");
    }

    IEnumerable<Thing> LevelsFrom(Thing first)
    {
        for (var level = first; level is not null; level = _next.GetValueOrDefault(level)) yield return level;
    }

    /// <summary>
    /// Reads "opens", the player level from which a thing is open. The next level of a building is on sale only while the level before it
    /// stands.
    /// </summary>
    void OpenFrom(Thing thing)
    {
        // True if the thing is sold on at least one page other than the shortage store. A thing
        // sold only there does not have to wait for the level before it.
        bool inShop = thing.Source["sold"]?.Members.Exists(sale => _library.Find(sale.Key)?.Id != ITEM_SHORTAGE_STORE_ID) is true;
        if (inShop && _previous.TryGetValue(thing, out var previous))
            NeedFirst(thing, GameConditionType.BuildingBuilt, OperatorTypes.Equal, previous.Id);
        if (thing.Source["opens"] is not { } opens) return;
        // Inserted at the front after the condition on the building, so the player level comes
        // first, then the building, then the conditions that the author wrote.
        if (opens.TryWhole(out long level) && level > 0) NeedFirst(thing, GameConditionType.PlayerLevel, OperatorTypes.MoreOrEqual, level);
        else _problems.Add(opens.Place, $"\"opens\" should be a player level, but is {opens.Kind}");
    }

    static void NeedFirst(Thing thing, GameConditionType kind, OperatorTypes sign, long value) =>
        Entries(thing, BehaviorsType.AccessibilityConditions).Insert(0, RecordWriter.Condition(kind, sign, $"{value}"));

    /// <summary>
    /// Reads "listed", which adds a thing to a list of another thing, as in "listed": { "left-runway": "ItemsGroup" }. If the other thing is a
    /// building with later levels, their lists get the thing, too.
    /// </summary>
    void PutOnLists(Thing thing)
    {
        // The key names the owner and the value names the list. Each level gets a new JSON object,
        // because a node can have only one parent.
        foreach (var (owner, list) in thing.Source["listed"]?.Members ?? [])
        {
            if (!Kinds.TryGetValue(list.Text, out var kind))
                _problems.Add(list.Place, $"there is no list \"{list.Text}\"{Spelling.Guess(list.Text, Kinds.Keys)}");
            else if (_library.Find(owner, list.Place) is { } first)
                foreach (var level in LevelsFrom(first)) Entries(level, kind.Id).Add(new JsonObject { ["id"] = thing.Id });
        }
    }

    /// <summary>
    /// Reads "sold", as in "sold": { "page-shops": { "coins": 800 } }, which puts a thing on a page of a shop with its price.
    /// </summary>
    void PutOnSale(Thing thing)
    {
        foreach (var (page, price) in thing.Source["sold"]?.Members ?? [])
        {
            if (_library.Find(page, price.Place) is not { } shop) continue;
            // A price is exactly one currency with a whole amount of at least 1; an empty price or
            // two currencies are reported.
            if (price.Members is not [var (currency, count)] || !count.TryWhole(out long amount) || amount < 1)
                _problems.Add(price.Place, $"\"{thing.Key}\" needs a price such as {{ \"coins\": 800 }}");
            else if (_library.Find(currency, price.Place) is { } money)
                Entries(shop, BehaviorsType.StorePage).Add(new JsonObject { ["goods_id"] = thing.Id, ["cur_id"] = money.Id, ["count"] = amount });
        }
    }

    /// <summary>Sorts a page of a shop by the player level at which things open.</summary>
    void SortPage(Thing page)
    {
        // Without this test, Entries would give an empty shop page to every thing that is not a
        // page.
        if (!page.Records.ContainsKey(BehaviorsType.StorePage)) return;
        var lines = Entries(page, BehaviorsType.StorePage);
        // OrderBy is stable, so things that open at the same level keep the order in which they
        // were put on the page. The lines are copied out first because the array has to be emptied
        // before the same nodes can go back in.
        JsonNode[] sorted = [.. lines.Select(line => line!).OrderBy(line => Opens(Find((int)line["goods_id"]!)))];
        lines.Clear();
        foreach (var line in sorted)
        {
            // Count is read before the line is added, so the numbers start at 1.
            line["sortNumber"] = lines.Count + 1;
            lines.Add(line);
        }
    }

    /// <summary>
    /// A thing without a readable "opens" counts as level 0 and so comes first on its page.
    /// </summary>
    static long Opens(Thing? thing) => thing?.Source["opens"]?.TryWhole(out long level) is true ? level : 0;

    /// <summary>
    /// Returns the live array, so adding to it changes the record. A missing record or list is
    /// created first, which means that even a call that only reads leaves one behind.
    /// </summary>
    static JsonArray Entries(Thing thing, BehaviorsType kind)
    {
        if (!thing.Records.TryGetValue(kind, out var record)) thing.Records[kind] = record = new JsonObject { ["id"] = (int)kind };
        if (record["items"] is not JsonArray items) record["items"] = items = [];
        return items;
    }

    public string ToJson()
    {
        int links = 0;
        // Sorting by id makes the order independent of the order in which the files were read.
        var things = _byId.Values.OrderBy(thing => thing.Id).ToList();
        // The records of a thing go in as a string that itself contains JSON, not as a nested
        // array. They are cloned because a node in one array cannot join another, so ToJson can be
        // called again.
        return new JsonObject
        {
            ["entity"] = new JsonArray([.. things.Select(thing => new JsonObject
            {
                ["id"] = thing.Id,
                ["sortnum"] = thing.Sort,
                ["name"] = (thing.Source["database name"] ?? thing.Source["name"])?.Text,
                ["description"] = thing.Source["about"]?.Text,
                ["export"] = true,
                ["behavior"] = new JsonArray([.. thing.Records.Values.Select(record => record.DeepClone())]).ToJsonString(Plain),
            })]),
            ["tag"] = new JsonArray([.. _library.Tags.Select(tag =>
                new JsonObject { ["id"] = tag.Id, ["name"] = tag.Name, ["description"] = tag.Source["about"]?.Text })]),
            ["link_entity_tag"] = new JsonArray([.. things.SelectMany(thing => thing.Tags.Select(tag =>
                new JsonObject { ["id"] = ++links, ["entity_id"] = thing.Id, ["tag_id"] = tag.Id }))]),
        }.ToJsonString(Plain);
    }
}
