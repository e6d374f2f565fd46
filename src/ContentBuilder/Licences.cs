using System.Text.Json;
using System.Xml.Linq;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Collects the licences of everything in the game that others have made, because they must be delivered together with the game. Where a
/// package only names its licence, the text comes from content/licences. The names of the holders then come from the package or from
/// content/licences/holders.
/// </summary>
public sealed class Licences(string content, string assets)
{
    const string RuntimePack = "runtimepack.";
    static readonly EnumerationOptions AnyCase = new() { MatchCasing = MatchCasing.CaseInsensitive };

    readonly string _folder = Directory.CreateDirectory(Path.Combine(assets, "licences")).FullName;

    /// <summary>Adds the licences of the fonts, pictures and symbols.</summary>
    public void AddModules(string modules)
    {
        foreach (string package in Directory.GetDirectories(modules, "@*").SelectMany(Directory.GetDirectories))
        {
            string name = Path.GetRelativePath(modules, package).TrimStart('@').Replace(Path.DirectorySeparatorChar, '-');
            if (Copy(name, package, "LICENSE*")) continue;
            using var description = JsonDocument.Parse(File.ReadAllText(Path.Combine(package, "package.json")));
            Write(name, description.RootElement.GetProperty("license").GetString(), copyright: null);
        }
    }

    /// <summary>Adds the licences of the libraries, with their third-party notices.</summary>
    /// <param name="dependencies">the .deps.json of a published program, which lists the libraries that belong to it</param>
    /// <param name="packages">the folder of the .NET packages</param>
    public void AddLibraries(string dependencies, string packages)
    {
        using var list = JsonDocument.Parse(File.ReadAllText(dependencies));
        foreach (var library in list.RootElement.GetProperty("libraries").EnumerateObject())
        {
            if (library.Value.GetProperty("type").GetString() is not ("package" or "runtimepack")) continue;
            string nameAndVersion = library.Name.Replace(RuntimePack, "");
            AddLibrary(nameAndVersion.Split('/')[0], Path.Combine(packages, nameAndVersion.ToLowerInvariant()));
        }
    }

    void AddLibrary(string name, string package)
    {
        Copy(name, package, "THIRD-PARTY-NOTICES*");
        if (Copy(name, package, "LICENSE*")) return;
        var description = XDocument.Load(Directory.GetFiles(package, "*.nuspec").Single());
        Write(name, Read("license"), Read("copyright") ?? Read("authors"));

        string? Read(string field) => description.Descendants().FirstOrDefault(element => element.Name.LocalName == field)?.Value;
    }

    bool Copy(string name, string package, string pattern)
    {
        string[] files = Directory.GetFiles(package, pattern, AnyCase);
        foreach (string file in files)
            File.WriteAllBytes(Path.Combine(_folder, $"{name}-{Path.GetFileNameWithoutExtension(file)}.txt"), File.ReadAllBytes(file));
        return files.Length > 0;
    }

    void Write(string name, string? licence, string? copyright)
    {
        string holders = Authored($"holders/{name}") ?? copyright ?? throw Missing($"holders/{name}");
        string text = Authored($"{licence}") ?? throw Missing($"{licence}");
        File.WriteAllText(Path.Combine(_folder, $"{name}-LICENSE.txt"), $"{holders.TrimEnd()}\n\n{text}");

        FileNotFoundException Missing(string file) => new($"{name} brings no licence of its own and needs content/licences/{file}.txt.");
    }

    string? Authored(string name)
    {
        string file = Path.Combine(content, "licences", $"{name}.txt");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
