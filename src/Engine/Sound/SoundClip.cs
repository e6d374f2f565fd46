using System.Buffers.Binary;
using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;

namespace Ostrevia.Engine;

/// <summary>
/// A recording with 16 bits for each sample. It stays on the disk, and the system loads only what is heard, so minutes of music cost no more
/// memory than a click.
/// </summary>
sealed unsafe class SoundClip
{
    const int MostChannels = 2;

    readonly short* _samples;

    /// <param name="file">a WAV file at the rate of the <see cref="Mixer"/></param>
    public SoundClip(string file)
    {
        // The view of the file is never closed, because the clip reads its samples there until the program ends.
        using var mapped = MemoryMappedFile.CreateFromFile(file, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        var view = mapped.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle;
        byte* start = null;
        view.AcquirePointer(ref start);
        var bytes = new ReadOnlySpan<byte>(start, (int)new FileInfo(file).Length);

        if (bytes.Length < 12 || !bytes.StartsWith("RIFF"u8)) throw new InvalidDataException($"{file} is no WAV file.");
        for (int at = 12; at + 8 <= bytes.Length;)
        {
            var chunk = bytes.Slice(at + 8, Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(bytes[(at + 4)..]), 0, bytes.Length - at - 8));
            if (bytes[at..].StartsWith("fmt "u8)) Channels = ReadFormat(chunk);
            if (bytes[at..].StartsWith("data"u8) && Channels > 0)
            {
                _samples = (short*)(start + at + 8);
                Frames = chunk.Length / sizeof(short) / Channels;
            }

            at += 8 + chunk.Length + (chunk.Length & 1);
        }

        if (Frames == 0) throw new InvalidDataException($"{file} holds nothing that can be played: only 16 bits at {Mixer.Rate} Hz can.");
    }

    public int Channels { get; }
    public int Frames { get; }

    /// <summary>The samples of all channels for the first moment, then those for the next one, and so on.</summary>
    public ReadOnlySpan<short> Samples => new(_samples, Frames * Channels);

    static int ReadFormat(ReadOnlySpan<byte> chunk)
    {
        var numbers = MemoryMarshal.Cast<byte, short>(chunk);
        bool fits = chunk.Length >= 16
            && numbers[0] == 1
            && numbers[1] is > 0 and <= MostChannels
            && BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]) == Mixer.Rate
            && numbers[7] == 16;
        return fits ? numbers[1] : 0;
    }
}
