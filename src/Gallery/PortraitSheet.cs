using Ostrevia.Art;

namespace Ostrevia.Gallery;

/// <summary>Shows chosen models as windows show them, each as large as the sheet allows.</summary>
sealed class PortraitSheet : Sheet
{
    public PortraitSheet(Studio studio, string[] names)
    {
        int columns = (int)Math.Ceiling(Math.Sqrt(names.Length * 16 / 9.0));
        int rows = (names.Length + columns - 1) / columns;
        int side = Math.Min(1920 / columns, 1080 / rows);
        for (int i = 0; i < names.Length; i++)
            Put(new PhotoPicture(studio.Take(Models.OnPlot(names[i]), side, side)), i % columns * side, i / columns * side, side, side);
    }
}
