namespace Ostrevia.Gallery;

/// <summary>Shows the posters of all destinations, and those of some events and gifts.</summary>
sealed class PosterSheet : Sheet
{
    public PosterSheet()
    {
        string folder = Path.Combine(AssetFolder.Path!, "pictures", "posters");
        string[] names = [.. Directory.EnumerateFiles(folder, "big_*").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];
        for (int i = 0; i < names.Length; i++) Put(Thing(names[i]), 14 + i % 5 * 380, 20 + i / 5 * 262, 372, 209);
    }
}
