using Ostrevia.Engine;
using SkiaSharp;

namespace Ostrevia.ContentBuilder;

/// <summary>Makes the icon that Windows shows for the file of the program.</summary>
static class ProgramIcon
{
    const int HeadLength = 6, EntryLength = 16;

    static readonly int[] Sizes = [16, 24, 32, 48, 64, 256];

    /// <summary>Writes an ICO file: a head, an entry for each size, and then a PNG picture for each size.</summary>
    /// <param name="file">the file to write</param>
    /// <param name="thing">the file of the picture that the icon shows</param>
    public static void Write(string file, string thing)
    {
        var shown = ImagePicture.Open(thing)!;
        var pictures = Sizes.Select(size => Paint(shown, size)).ToList();
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write([0, 0, 1, 0, (byte)Sizes.Length, 0]);
        int place = HeadLength + (EntryLength * Sizes.Length);
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            // A byte cannot hold 256, so 0 stands for it. One plane of 32 bits for each pixel follows.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        pictures.ForEach(writer.Write);
    }

    static byte[] Paint(Picture thing, int size)
    {
        using var painted = WindowIcon.Paint(thing, size);
        using var data = painted.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
