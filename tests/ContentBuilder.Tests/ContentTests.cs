/*
 * Checks that the content folder passes its own checks, and that mistakes put into it are
 * explained with the right words and, in most cases, the right line. The tests that break
 * something take a temporary copy from Repository, change or add one file there and pass the
 * folder to Check, which reads it, applies the rules and returns the messages as plain lines. An
 * empty list therefore means sound content. Two further tests compare the game's source with the
 * known texts, and try a translation built in memory.
 */
using System.Text.RegularExpressions;

namespace Ostrevia.ContentBuilder.Tests;

/// <summary>
/// The cases quote the real content word for word, so an edit to a content file can call for an
/// edit here as well. The class holds no state and changes go to fresh copies, so the order in
/// which tests run does not matter.
/// </summary>
public sealed class ContentTests
{
    /// <summary>
    /// The other tests rest on this one: where they expect a single message in a copy, a mistake in
    /// the content itself would add its own and make them fail too.
    /// </summary>
    [Fact]
    public void TheContentBreaksNoRule() => Assert.Empty(Check(Repository.Content));

    /// <summary>Each case is a mistake that an author may make, with the place where it is noticed and what he reads then.</summary>
    [Theory]
    // The file itself
    [InlineData("items/materials.json", "\"id\": 5001,", "\"id\": 5001", "this is no JSON", 1)]
    [InlineData("items/materials.json", "\"beams\": {", "\"bricks\": {", "\"bricks\" stands here twice, first in line 3")]
    [InlineData(
        "items/souvenirs.json",
        "\"postcard\": {",
        "\"bricks\": {",
        "the name \"bricks\" is taken: content/database/items/materials.json(3) uses it already")]
    [InlineData(
        "items/materials.json",
        "\"id\": 5002",
        "\"id\": 5001",
        "\"beams\" and \"bricks\" (content/database/items/materials.json(3)) have the same id 5001",
        -1)]
    [InlineData("items/materials.json", "\"id\": 5002,", "", "\"beams\" needs an \"id\" from 1 to 9999; ", -1)]
    // Names
    [InlineData("progress/levels.json", "\"bricks\": 5,", "\"briks\": 5,", "Drop knows no \"briks\"; did you mean \"bricks\"?")]
    [InlineData("city/shops.json", "\"tags\": [\"shop\"]", "\"tags\": [\"shops\"]", "there is no tag \"shops\"; did you mean \"shop\"?")]
    [InlineData(
        "city/power.json",
        "\"GameParamsModifiers\": { \"Electricity\": 12 }",
        "\"GameParamModifier\": { \"Electricity\": 12 }",
        "\"wind-turbine\" knows no \"GameParamModifier\"; did you mean \"GameParamsModifiers\"?")]
    [InlineData("airport/aircraft.json", "\"capacity\": 20", "\"capacty\": 20", "Transport knows no \"capacty\"; did you mean \"capacity\"?")]
    [InlineData("airport/aircraft.json", "\"Sparrow\"", "\"Swallow\"", "should be one of None, Sparrow, Albatross,")]
    // Values
    [InlineData(
        "airport/aircraft.json",
        "\"capacity\": 20",
        "\"capacity\": \"many\"",
        "\"capacity\" should be a whole number or a time such as \"1h 30m\", but is the text \"many\"")]
    [InlineData("friends/visits.json", "5 at 50%", "5 at times", "\"count\" should be a whole number")]
    [InlineData("airport/flights.json", "1 at 85%", "1 at 850%", "\"chance\" should be a chance from 0 to 1")]
    [InlineData(
        "progress/quests.json",
        "\"QuestComplete = a-second-diner\"",
        "\"after the second diner\"",
        "is no condition; write one such as \"PlayerLevel >= 6\"")]
    [InlineData("city/houses.json", "{ \"coins\": 400 }", "400", "\"little-cottage\" needs a price such as { \"coins\": 800 }")]
    [InlineData("road/trips.json", "\"tomatoes\": 120, ", "", "Tender needs \"itemId\"")]
    [InlineData(
        "airport/runways.json",
        "\"about\": \"Heavy aircraft land here as if on a pillow.\",",
        "\"Upgrade\": \"left-runway\",",
        "\"left-runway-4\" becomes \"left-runway\", but its levels lead in a circle")]
    // The world behind the words
    [InlineData(
        "airport/flights.json",
        "#aircraft from kingfisher",
        "husky-pup",
        "the game cannot load this: Flight Snowcap Lodge (5808) lists Husky Pup (100), which is no aircraft",
        null)]
    [InlineData(
        "city/shops.json",
        "\"Building\": { \"width\": 1, \"length\": 1 }",
        "\"Building\": { \"width\": 1, \"length\": 5 }",
        "diner: there is no scaffold of 1 x 5 tiles",
        9)]
    [InlineData("city/shops.json", "\"Drop\": { \"coins\":", "\"Drop\": { \"bricks\": 1, \"coins\":", "diner: must give coins every time, and nothing else")]
    [InlineData("city/shops.json", "\"id\": 5401,", "\"id\": 5399,", "diner-2: has no model: a catalogue in src/Art must give it one", -1)]
    [InlineData("city/shops.json", "\"sold\": { \"missing-items\": { \"coins\": 1200 } },", "", "diner-2: nobody can buy this level", -4)]
    [InlineData("city/landmarks.json", "\"citizens\": 100", "\"citizens\": 101", "gives 101 citizens, but the city has room for 100 when dormitory opens")]
    [InlineData("road/trips.json", "\"silk\": 240", "\"wool\": 240", "fetch-silk: brings wool like fetch-wool; of two such trips one is hidden")]
    [InlineData("progress/quests.json", "\"opens\": 39", "\"opens\": 93", "and-then: waits for PlayerLevel 93, which can never come true", 1)]
    [InlineData(
        "progress/quests.json",
        "\"QuestComplete = a-second-diner\"",
        "\"QuestComplete = a-room-under-the-roof\"",
        "red-doors: waits for QuestComplete a-room-under-the-roof, which can never come true")]
    [InlineData(
        "progress/quests.json",
        "\"items\": { \"flower-stall\": 1 }",
        "\"items\": { \"bookshop\": 1 }",
        "flowers-for-arrivals: opens at level 2, but bookshop comes at level 7")]
    [InlineData(
        "progress/quests.json",
        "\"CollectWithStorage\", \"characterId\": \"Stewardess\", \"items\": { \"citizens\": 30",
        "\"Collect\", \"characterId\": \"Stewardess\", \"items\": { \"citizens\": 30",
        "suitcases-packed: a full terminal lets nobody in, so this may wait for hours")]
    [InlineData("progress/levels.json", "\"banknotes\": 2, ", "\"tomatoes\": 2, ", "level-1: gives tomatoes, which is lost when the cargo storage is full")]
    [InlineData(
        "events/contract-race.json",
        "{ \"banknotes\": 15, \"captains-chest\": 1, \"truck-parts\": 3 }",
        "[{ \"banknotes\": 10 }, { \"banknotes\": 5 }]",
        "contract-race-prize-1: gives banknotes in 2 lines; write the sum")]
    [InlineData("progress/loyalty.json", "\"count\": 1, ", "", "loyalty-1: a friend's gift holds one thing")]
    [InlineData("progress/ranks.json", "\"any-aircraft\": 3", "\"any-aircraft\": 99", "UpgradeTransport asks for 99, but no more than")]
    [InlineData("progress/collections.json", "\"fridge-magnet\": 1, ", "", "first-souvenirs: a collection asks for exactly five different things")]
    [InlineData(
        "airport/aircraft.json",
        "\"listed\": { \"left-runway\": \"ItemsGroup\", \"right-runway\": \"ItemsGroup\" },",
        "",
        "little-sparrow: no runway admits it",
        -6)]
    [InlineData("city/power.json", "{ \"Electricity\": 12 }", "{ \"Electricity\": 2 }", "diner: the new city makes 4 electricity", null)]
    [InlineData(
        "events/mastery.json",
        "\"premium-bricks\", \"count\": 20",
        "\"premium-bricks\", \"count\": 30",
        "contract-mastery: shows 30 of premium-bricks, but that gives 20",
        -6)]
    [InlineData("shop/bank.json", "\"name\": \"Handful of coins\", \"tags\": [\"store", "\"tags\": [\"store", "handful-of-coins-product: needs a \"name\"")]
    // What code looks for
    [InlineData("items/materials.json", "\"id\": 5002", "\"id\": 415", "beams: the game keeps the id 415 for itself", -1)]
    [InlineData("airport/terminal.json", "\"Terminal lvl 2\"", "\"Terminal II\"", "terminal-2: needs a \"database name\" such as \"Terminal lvl 2\"", null)]
    [InlineData("road/logistics.json", "\"opens\": 6", "\"opens\": 5", "logistics-centre: trucks come at level 6; it must open then", null)]
    [InlineData("shop/shop.json", "\"page-kerosene\", ", "", "the shop must lead to page-kerosene, for other windows do", null)]
    // Texts
    [InlineData("../texts/city.json", "\"text_all_buildings_built\"", "\"text_available_from_lvl\"", "\"text_available_from_lvl\" stands here twice", 1)]
    [InlineData("../languages/Deutsch/friends.json", "vor {0} T.", "vor T.", "\"vor T.\" should have the same {0} as \"{0} d ago\"")]
    [InlineData("../languages/Deutsch/friends.json", "vor {0} T.", "vor {0} T.}", "should have the same {0} as \"{0} d ago\"")]
    [InlineData("../languages/Deutsch/friends.json", "vor {0} T.", "vor <b>{0} T.", "should have the same <tags> as \"{0} d ago\"")]
    // The forest
    [InlineData("../forest.json", "\"m m", "\"q m", "\"q\" is no block of the forest")]
    [InlineData("../forest.json", "\"m m", "\"m", "this line has 19 blocks in place of 20")]
    [InlineData("../forest.json", "2.3", "0", "the spacing of the trees should be a number from 1 to 24")]
    [InlineData("../forest.json", "1.25", "125", "the largest size of the trees should be a number from 0.1 to 5")]
    [InlineData("../forest.json", "\"seeds\"", "\"seed\"", "the forest knows no \"seed\"; did you mean \"seeds\"?")]
    public void AMistakeIsExplained(string file, string written, string wrong, string reason, int? linesAway = 0)
    {
        // A case overwrites one of the files, so it works on a copy of its own and leaves the
        // repository as it was.
        string copy = Repository.CopyContent();
        // Cases name their file as seen from the database folder. A name such as
        // "../texts/city.json" climbs out of it and ends at texts/city.json in the copy.
        string path = Path.GetFullPath(Path.Combine(copy, "database", file));
        string text = File.ReadAllText(path);
        // The first occurrence is the one that gets replaced. If a text stands in the file several
        // times, a case has to quote enough of it to hit the intended place.
        int at = text.IndexOf(written, StringComparison.Ordinal);
        // Without this check, content that has been reworded would surface as an index error in
        // the slicing below, rather than as a case that needs a new quotation.
        Assert.True(at >= 0, $"{file} no longer holds {written}");
        File.WriteAllText(path, text[..at] + wrong + text[(at + written.Length)..]);

        // One mistake may cause several messages, so others are allowed beside the expected one.
        // Exactly one line must hold the reason, though: the same complaint made twice fails as
        // well.
        string message = Assert.Single(Check(copy), line => line.Contains(reason));
        int line = text[..at].Count(letter => letter == '\n') + 1;
        // The offset is the distance from the edited line to the reported one. Dropping the comma
        // after an id is noticed one line further down, hence 1, while a message that points to
        // the entity's name just above its id needs -1. With null the place is left unchecked.
        // Messages write paths with forward slashes and from "content/" on, so the temporary path
        // is brought into that form.
        if (linesAway is { } away) Assert.StartsWith($"content/{Path.GetRelativePath(copy, path).Replace('\\', '/')}({line + away}): error: ", message);
    }

    /// <summary>A theme that has no entities yet is checked from its first one on.</summary>
    [Theory]
    [InlineData("""{ "sale": { "id": 7299, "name": "Sale", "tags": ["offer"] } }""", "sale: an offer without a card has a dead button")]
    [InlineData(
        """
        { "pass": { "id": 7299, "name": "Pass", "tags": ["battle-pass"],
          "BattlePassPage": { "bank_product_id": "coins", "currency_item_id": "mastery-star", "items": [{ "coins": 5, "price": 1 }] } } }
        """,
        "pass: a pass has 20 levels or more, but this one has 1")]
    [InlineData("""{ "fair": { "id": 7299, "name": "Fair", "tags": ["event"], "RatingToken": "bricks" } }""", "fair: bricks would stay when the event is over")]
    [InlineData(
        """{ "pack": { "id": 7299, "name": "Pack", "tags": ["pack"], "icon": "1f381", "Drop": { "coins": 5 } } }""",
        "pack: nothing gives, sells or lists it")]
    [InlineData(
        """
        { "welcome": { "id": 7299, "name": "Welcome", "tags": ["reward-chain"],
          "RewardsChainTimeBehavior": [{ "Id": 1, "Reward": "bricks", "Amount": 4, "TimeToOpen": 0 }] } }
        """,
        "welcome: its gifts would be announced, but only an offer has a window")]
    public void ANewThemeHasItsRules(string file, string reason)
    {
        // All cases can use the same id 7299, since no two of them share a copy.
        string copy = Repository.CopyContent();
        File.WriteAllText(Path.Combine(copy, "database", "new.json"), file);
        // A made-up entity may break further rules besides the one in question, so it is enough
        // that some message holds the reason.
        Assert.Contains(Check(copy), line => line.Contains(reason));
    }

    /// <summary>
    /// Each slot is wrong in one respect. The first lasts 23h 30m of a day and so leaves 30 minutes
    /// before the next turn, less than the hour that is asked for; the third names a weekday
    /// although it returns after 3 days, which is no whole number of weeks.
    /// </summary>
    [Theory]
    [InlineData("""{ "slot": 5, "every": "1d", "at": "06:00", "lasts": "23h 30m", "turns": ["full-tanks"] }""", "less than an hour lies between")]
    [InlineData("""{ "slot": 5, "every": "1d", "at": "06:00", "lasts": "1h", "turns": ["bricks"] }""", "bricks is neither an event nor an offer")]
    [InlineData("""{ "slot": 5, "every": "3d", "on": "Monday", "at": "06:00", "lasts": "1h", "turns": ["full-tanks"] }""", "in a slot of whole weeks")]
    [InlineData("""{ "slot": 100, "every": "1d", "at": "06:00", "lasts": "1h", "turns": ["full-tanks"] }""", "a whole number below 100")]
    public void AWrongCalendarIsRefused(string slot, string reason)
    {
        string copy = Repository.CopyContent();
        // The slot becomes the whole calendar, so no other slot can add a message or clash with
        // it.
        File.WriteAllText(Path.Combine(copy, "server", "calendar.json"), $"[{slot}]");
        // No filter here, unlike in the tests above: the expected reason must be the sole
        // complaint about the whole content.
        Assert.Contains(reason, Assert.Single(Check(copy)));
    }

    /// <summary>
    /// The rows fail for different causes: a letter that the legend lacks, letters that do not
    /// cover the shape of their building, and a building that comes later than level 7.
    /// </summary>
    [Theory]
    [InlineData("c?#", "the legend has no letter '?'")]
    [InlineData("II#", "the letters 'I' do not fit italian-restaurant")]
    [InlineData("!.#", "a player of level 7 cannot have clock-tower yet")]
    public void AWrongCityIsRefused(string row, string reason)
    {
        string copy = Repository.CopyContent();
        // With two dollar signs, single braces are plain JSON and the doubled ones take in the
        // row. The plan is replaced as a whole by a map of this one row.
        File.WriteAllText(Path.Combine(copy, "cities", "plans", "village-1.json"), $$"""{ "level": 7, "map": ["{{row}}"] }""");
        Assert.Contains(reason, Assert.Single(Check(copy)));
    }

    /// <summary>
    /// Many other files refer to the materials. If checking went on without them, one missing comma
    /// would bring a flood of messages about unknown names and hide the real cause.
    /// </summary>
    [Fact]
    public void WhileAFileCannotBeReadNothingElseIsBlamed()
    {
        string copy = Repository.CopyContent();
        string file = Path.Combine(copy, "database", "items", "materials.json");
        // If the quoted id were ever to change, nothing would be replaced, the copy would stay
        // sound and the test would fail on an empty list.
        File.WriteAllText(file, File.ReadAllText(file).Replace("\"id\": 5001,", "\"id\": 5001"));
        // Asking for a single message without a filter is the point of this test: a second one of
        // whatever kind makes it fail.
        Assert.Contains("this is no JSON", Assert.Single(Check(copy)));
    }

    /// <summary>A key without a text would be shown as it is.</summary>
    [Fact]
    public void EveryTextThatTheGameNamesExists()
    {
        var texts = new Content(Repository.Content).Texts;
        // Finds keys by their look: a quoted literal that starts with one of five prefixes and
        // ends in a letter or digit. "text_all_buildings_built" counts, whereas "text_" or another
        // literal ending in an underscore does not, so beginnings to which code adds the rest are
        // passed over. Keys put together at run time are thus not covered, nor are those with
        // another prefix.
        var named = Directory.EnumerateFiles(Path.Combine(Repository.Content, "..", "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file =>
                Regex.Matches(File.ReadAllText(file), "\"((?:text|txt|btn|caption|title)_\\w*[a-zA-Z0-9])\"")).Select(match => match.Groups[1].Value);
        // A key may be named in many places but is looked up once. Assert.All goes through the
        // whole list before it fails, so one run shows all the missing keys.
        Assert.All(named.Distinct(), key => Assert.True(texts.Has(key), $"content/texts has no \"{key}\""));
    }

    /// <summary>
    /// A missing translation and an unwritable letter are told in different ways: the first goes to
    /// the translation's own list and falls back to English, the second becomes a problem line.
    /// </summary>
    [Fact]
    public void ATranslationTellsWhatItLacksAndWhatNoFontCanWrite()
    {
        var problems = new Problems();
        var place = new Place("texts.json", 1);
        var english = new Texts(problems);
        // The English texts set what a translation has to cover. Of these three, the file below
        // leaves out "No".
        foreach (string text in (string[])["Yes", "No", "Snow"]) english.Add(text, Source.Word(place, text));
        // The text for "Yes" mixes Japanese, Cyrillic and Arabic letters with a zero-width space,
        // and all of it must pass. The text for "Snow" uses Canadian syllabics, which must be
        // refused.
        var file = Source.Object(place, [new("Yes", Source.Word(place, "はい, да,\u200Bنعم")), new("Snow", Source.Word(place, "ᐊᐳᑦ"))]);

        var translation = new Translation(Locale.All[1], [file], english, problems);
        translation.CheckLetters();
        Assert.Equal("No", Assert.Single(translation.Lacking).Text);
        Assert.Equal("No", translation.Translate("No"));
        // The single line proves three things at once: the syllabics are reported, the mixed text
        // is not, and the missing "No" is no problem of this kind.
        Assert.Contains("no font has \"ᐊᐳᑦ\"", Assert.Single(problems.Lines));
    }

    /// <summary>
    /// Reading collects its problems first, and the rules run when there are none. A case that aims
    /// at a rule must therefore be content that can be read without complaint, or the rule is not
    /// reached.
    /// </summary>
    static List<string> Check(string folder)
    {
        var content = new Content(folder);
        if (!content.Problems.Any) RuleSet.CheckAll(content);
        return [.. content.Problems.Lines];
    }
}

/// <summary>
/// Finds the content in the working tree and hands out copies of it. Tests may read the folder
/// behind Content directly, but must take a copy before they write.
/// </summary>
static class Repository
{
    /// <summary>
    /// Worked out once, when the class is first used, and shared by all tests from then on.
    /// </summary>
    public static string Content { get; } = Path.Combine(Find(), "content");

    /// <summary>Copies all content into a temporary folder, where a test may change it.</summary>
    public static string CopyContent()
    {
        // The system adds a unique ending to the prefix, so tests that run side by side get
        // separate folders.
        string copy = Directory.CreateTempSubdirectory("content").FullName;
        // Installed packages are left out at the top level, before the search descends, so that
        // their many files are not even listed. Files that lie directly in the content folder
        // belong to none of these folders and are added separately below.
        var folders = Directory.GetDirectories(Content).Where(folder => Path.GetFileName(folder) != "node_modules");
        foreach (string source in folders.SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            .Concat(Directory.EnumerateFiles(Content)))
        {
            string target = Path.Combine(copy, Path.GetRelativePath(Content, source));
            // File.Copy creates no folders, so the target's folder must exist first. For one that
            // is already there this call does nothing.
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(source, target);
        }

        return copy;
    }

    /// <summary>
    /// Climbs from the folder of the built tests, not from the working directory, which depends on
    /// how the tests are started. The build output must therefore lie somewhere below the folder
    /// that holds the solution file.
    /// </summary>
    static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Ostrevia.slnx"))) folder = folder.Parent!;
        return folder.FullName;
    }
}
