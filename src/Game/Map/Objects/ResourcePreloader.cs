using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Makes models ahead of use, on all cores, so that no frame waits for them.</summary>
public static class ResourcePreloader
{
    public static Task Preload(IEnumerable<string> keys)
    {
        var known = Models.Names.ToHashSet(StringComparer.OrdinalIgnoreCase);
        string[] names = [.. keys.Select(key => key[(key.LastIndexOf('/') + 1)..]).Distinct().Where(known.Contains)];
        return Task.Run(() => Models.Prepare(names));
    }
}
