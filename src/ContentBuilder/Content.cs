using System.Security.Cryptography;

namespace Ostrevia.ContentBuilder;

/// <summary>Everything that the authors wrote. It is read and checked here, and then written as the assets of the game.</summary>
public sealed class Content
{
    readonly string _folder;

    public Content(string folder)
    {
        _folder = folder;
        Library = new Library(Problems);
        Texts = new Texts(Problems);
        if (Read("tags.json") is { } tags) Library.AddTags(tags);
        foreach (var file in ReadAll("database")) Library.Add(file);
        Database = new Database(Library, Problems);
        foreach (var file in ReadAll("texts")) Texts.Add(file);
        foreach (var thing in Library.Things) Say(thing);
        Calendar = new CalendarFile(Read("server/calendar.json"), Library, Problems);
        Forest = new ForestFile(Read("forest.json"), Problems);
        Scenes.Check(Library.Things, Problems);
        foreach (var key in Database.Writer.TextKeys) Texts.Find(key);
        Translations = [.. Locale.All.Except([Locale.English]).Select(language => new Translation(language, ReadLanguage(language), Texts, Problems))];
    }

    public Problems Problems { get; } = new();
    public Library Library { get; }
    public Texts Texts { get; }
    public IReadOnlyList<Translation> Translations { get; }
    public Database Database { get; }
    public CalendarFile Calendar { get; }
    internal ForestFile Forest { get; }

    /// <summary>
    /// Plans the cities that the player can visit. Call this only when the database has no problems: otherwise each city would report the
    /// mistakes of its buildings again.
    /// </summary>
    public List<CityPlan> PlanCities() => Read("cities/legend.json") is { } legend
        ? [.. ReadAll("cities/plans").Select(plan => new CityPlan(plan, legend, Library, Problems))]
        : [];

    /// <summary>Adds the name and the description of an entity to the texts.</summary>
    void Say(Thing thing)
    {
        if (thing.Source["name"] is { } name) Texts.Add($"n{thing.Id}", name);
        if (thing.Source["about"] is { } about) Texts.Add($"d{thing.Id}", about);
    }

    IEnumerable<Source> ReadLanguage(Locale language) =>
        Directory.Exists(Path.Combine(_folder, "languages", language.Name)) ? ReadAll($"languages/{language.Name}") : [];

    IEnumerable<Source> ReadAll(string folder) =>
        Directory.EnumerateFiles(Path.Combine(_folder, folder), "*.json", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(_folder, path).Replace('\\', '/')).Order(StringComparer.Ordinal).Select(Read).OfType<Source>();

    public Source? Read(string name)
    {
        string path = Path.Combine(_folder, name);
        return File.Exists(path) ? Source.Read(path, $"content/{name}", Problems) : null;
    }

    public void Write(string assets)
    {
        Directory.CreateDirectory(assets);
        var cipher = Cipher(assets);
        File.WriteAllText(Path.Combine(assets, "db_entity.txt"), cipher.EncodeUtf8InBase64(Database.ToJson()));
        WriteTexts(Locale.English, text => text);
        foreach (var translation in Translations) WriteTexts(translation.Language, translation.Translate);
        File.WriteAllText(Path.Combine(assets, "profanity_filter_dictionary_en.txt"), string.Join(',', ForbiddenNames()));
        Scenes.Write(Library.Things, assets);
        Calendar.Write(assets);
        Forest.Write(assets);
        foreach (var city in PlanCities()) city.Write(assets);
        TrafficGraphs.Write(assets);
        CopyDocuments(assets);

        void WriteTexts(Locale language, Func<string, string> translate)
        {
            File.WriteAllText(Path.Combine(assets, $"localize_{language.Name}.txt"), cipher.EncodeUtf8InBase64(Texts.Table(translate)));
            Pages.Write(assets, language, key => translate(Texts[key]));
        }
    }

    /// <summary>Copies the documents together with their subfolders, since the game asks for a document by its path.</summary>
    void CopyDocuments(string assets)
    {
        string documents = Path.Combine(_folder, "documents");
        foreach (string path in Directory.EnumerateFiles(documents, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(assets, Path.GetRelativePath(documents, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy, overwrite: true);
        }
    }

    /// <summary>Lists the words that names of players may not contain, in exactly this spelling.</summary>
    IEnumerable<string> ForbiddenNames() => File.ReadLines(Path.Combine(_folder, "forbidden-names.txt")).Where(line => line != "");

    /// <summary>Makes the cipher of the assets. Each copy of the sources has a key of its own.</summary>
    static CryptoSystem Cipher(string assets)
    {
        string path = Path.Combine(assets, $"{CryptoSystem.KeyAsset}.txt");
        if (!File.Exists(path)) File.WriteAllText(path, Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)));
        return new CryptoSystem(Convert.FromBase64String(File.ReadAllText(path)));
    }
}
