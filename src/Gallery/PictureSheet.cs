/*
 * Lays out the picture files of the content build, folders below included, in a grid sorted by
 * name.
 */
namespace Ostrevia.Gallery;

/// <summary>Shows every picture that the content build has made, with its name.</summary>
sealed class PictureSheet : Sheet
{
    const int Columns = 24;

    public PictureSheet()
    {
        string folder = Path.Combine(AssetFolder.Path!, "pictures");
        var names = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(Path.GetFileNameWithoutExtension)
            .Order(StringComparer.Ordinal)
            .ToList();
        for (int i = 0; i < names.Count; i++)
        {
            // Picture 25 falls in column 1 of row 1, at 98.5 and 80. The 24 columns end at 1904.
            float x = 20 + i % Columns * 78.5f, y = 10 + i / Columns * 70;
            var image = Put(Thing(names[i]!), x + 14, y, 48, 48, keep: true);
            if (names[i]!.StartsWith("symbol")) image.Tint = Palette.Ink;
            Put(names[i]!.Replace('_', ' '), new(11) { Align = TextAlign.Centre }, x, y + 48, 76, 20);
        }
    }
}
