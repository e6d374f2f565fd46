using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Builds models before they are needed, on all cores, so that no frame has to wait for them.</summary>
public static class ResourcePreloader
{
    public static Task Preload(IEnumerable<string> keys)
    {
        var known = Models.Names.ToHashSet(StringComparer.OrdinalIgnoreCase);
        string[] names = [.. keys.Select(key => key[(key.LastIndexOf('/') + 1)..]).Distinct().Where(known.Contains)];
        return Task.Run(() => Models.Prepare(names));
    }
}
