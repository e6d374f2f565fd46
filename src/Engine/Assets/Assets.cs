using System.Collections.Concurrent;

namespace Ostrevia.Engine;

/// <summary>
/// Finds pictures, sounds and data, and builds nodes, all by their keys. A key looks like "Images/i15[i15]", "images/Ico_Gift" or
/// "Assets/Content/traffic/train_l.json". Case, brackets and file endings do not matter. Folders matter only where two files have the same
/// name. A loaded picture stays in memory until the game ends.
/// </summary>
public static class Assets
{
    /// <summary>The beginning of the names of all large pictures of entities.</summary>
    internal const string Large = "big_";

    static readonly string[] Pictures = [".webp", ".png"], Sounds = [".wav", ".ogg"], Texts = [".txt", ".json"];

    static readonly Lazy<AssetIndex> Index = new(() => new(AssetFolder.Path));
    static readonly ConcurrentDictionary<string, Picture?> LoadedPictures = new();
    static readonly ConcurrentDictionary<string, Picture> MadePictures = new(StringComparer.OrdinalIgnoreCase);
    static readonly ConcurrentDictionary<string, Func<Node>> Builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly ConcurrentDictionary<string, bool> Missed = new();

    /// <summary>
    /// Finds a picture. When the large picture of a thing is missing, its usual picture is returned. Null for an empty or unknown key.
    /// </summary>
    public static Picture? Picture(string key) => key == "" ? null : LoadedPictures.GetOrAdd(key, static key =>
    {
        string name = AssetIndex.NameOf(key);
        var picture = FindPicture(key, name);
        if (picture is null && name.StartsWith(Large, StringComparison.OrdinalIgnoreCase)) picture = FindPicture(name[Large.Length..], name[Large.Length..]);
        if (picture is null) Miss(key);
        return picture;
    });

    /// <summary>Whether there is a file with this key. A missing file is no error here, so the log stays silent.</summary>
    public static bool Has(string key) => Index.Value.Find(key, []) is not null;

    public static string? Text(string key) => Find(key, Texts) is { } file ? File.ReadAllText(file) : null;

    public static byte[]? Data(string key) => Find(key, []) is { } file ? File.ReadAllBytes(file) : null;

    /// <summary>Finds the path of a sound file, for the mixer.</summary>
    public static string? Sound(string key) => Find(key, Sounds);

    /// <summary>Registers how the node or view with this key is built.</summary>
    public static void Add(string key, Func<Node> build) => Builders[AssetIndex.NameOf(key)] = build;

    /// <summary>Gives a key to a picture that the program makes itself. If there is a file of that name, the file is used instead.</summary>
    public static void Add(string key, Picture picture) => MadePictures[AssetIndex.NameOf(key)] = picture;

    /// <summary>Builds a new node at each call. Returns null when the key is unknown or belongs to a node of another type.</summary>
    public static T? Build<T>(string key) where T : Node
    {
        if (Builders.TryGetValue(AssetIndex.NameOf(key), out var build)) return build() as T;
        Miss(key);
        return null;
    }

    static Picture? FindPicture(string key, string name) =>
        Index.Value.Find(key, Pictures) is { } file ? ImagePicture.Open(file) : MadePictures.GetValueOrDefault(name);

    static string? Find(string key, string[] endings)
    {
        string? file = Index.Value.Find(key, endings);
        if (file is null) Miss(key);
        return file;
    }

    static void Miss(string key)
    {
        if (Missed.TryAdd(key, true)) Log.Warning($"Resource was not loaded at {key}");
    }
}

/// <summary>The files of a folder, found by their names.</summary>
sealed class AssetIndex
{
    static readonly string[] Endings = [".webp", ".png", ".wav", ".ogg", ".txt", ".json"];

    readonly ILookup<string, string> _files;
    readonly string _folder;

    public AssetIndex(string? folder)
    {
        _folder = folder ?? "";
        var files = folder is null ? [] : Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories);
        _files = files.Order(StringComparer.Ordinal).ToLookup(NameOf, StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>Returns the last part of a key, without brackets and without the file ending.</summary>
    public static string NameOf(string key)
    {
        int bracket = key.IndexOf('[');
        string name = bracket < 0 ? key : key[..bracket];
        name = name[(name.LastIndexOfAny(['/', '\\']) + 1)..];
        return Endings.Contains(Path.GetExtension(name), StringComparer.OrdinalIgnoreCase) ? Path.GetFileNameWithoutExtension(name) : name;
    }

    /// <summary>
    /// Finds the path of the file whose folders are most like those of the key. "endings" lists the file endings that are allowed; an empty
    /// list allows all.
    /// </summary>
    public string? Find(string key, string[] endings) =>
        _files[NameOf(key)]
            .Where(file => endings.Length == 0 || endings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase))
            .MaxBy(file => SharedFolders(key, Path.GetRelativePath(_folder, file)));

    static int SharedFolders(string key, string file)
    {
        string[] wanted = key.Split('/', '\\'), has = file.Split('/', '\\');
        int shared = 0;
        while (shared + 2 <= Math.Min(wanted.Length, has.Length)
            && wanted[^(shared + 2)].Equals(has[^(shared + 2)], StringComparison.OrdinalIgnoreCase)) shared++;
        return shared;
    }
}
