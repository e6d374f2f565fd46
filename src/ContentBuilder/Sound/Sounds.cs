using System.Security.Cryptography;
using System.Text;
using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Records the scores of content/sounds. A score is recorded again only when the score itself or the code in src/ContentBuilder/Sound has
/// changed.
/// </summary>
public sealed class Sounds(string repository, string assets)
{
    readonly string _folder = Path.Combine(assets, "audio");

    /// <summary>Makes the sounds. Returns the mistakes in the scores, with their places.</summary>
    public List<(Place Place, string Reason)> Make()
    {
        Directory.CreateDirectory(_folder);
        RemoveRecordingsWithoutScore();
        var wrong = new List<(Place, string)>();
        string voices = string.Concat(Directory.EnumerateFiles(Path.Combine(repository, "src", "ContentBuilder", "Sound"), "*.cs")
            .Order(StringComparer.Ordinal)
            .Select(File.ReadAllText));
        foreach (string path in Directory.EnumerateFiles(Path.Combine(repository, "content", "sounds"), "*.txt").Order(StringComparer.Ordinal))
        {
            string file = Path.GetFileName(path), text = File.ReadAllText(path);
            string target = Path.Combine(_folder, Path.ChangeExtension(file, ".wav"));
            byte[] mark = SHA256.HashData(Encoding.UTF8.GetBytes(text + voices));
            try
            {
                if (!IsMarked(target, mark)) Write(target, new Score(text), mark);
            }
            catch (ScoreException exception)
            {
                wrong.Add((new($"content/sounds/{file}", Math.Max(1, exception.Line)), exception.Message));
            }
        }

        return wrong;
    }

    void RemoveRecordingsWithoutScore()
    {
        foreach (string recording in Directory.GetFiles(_folder))
        {
            string score = Path.Combine(repository, "content", "sounds", Path.ChangeExtension(Path.GetFileName(recording), ".txt"));
            if (!File.Exists(score)) File.Delete(recording);
        }
    }

    /// <summary>
    /// Whether a recording was made from the present score with the present code. The end of each recording says what it was made from.
    /// </summary>
    static bool IsMarked(string path, byte[] mark)
    {
        if (!File.Exists(path)) return false;
        using var file = File.OpenRead(path);
        if (file.Length < mark.Length) return false;
        file.Seek(-mark.Length, SeekOrigin.End);
        byte[] last = new byte[mark.Length];
        file.ReadExactly(last);
        return last.AsSpan().SequenceEqual(mark);
    }

    /// <summary>
    /// Writes a recording. A running game may have the old file open, so the old file stays as it is until the new one is complete.
    /// </summary>
    static void Write(string path, Score score, byte[] mark)
    {
        var sound = Orchestra.Record(score);
        string unfinished = path + ".new";
        using (var file = File.Create(unfinished)) Write(file, sound, score["mono", 0] > 0 ? [sound.Left] : sound.Channels, mark);
        File.Move(unfinished, path, overwrite: true);
    }

    static void Write(Stream stream, Wave sound, float[][] channels, byte[] mark)
    {
        const int head = 36, chunk = 8, bytes = sizeof(short);
        int size = sound.Length * channels.Length * bytes;
        using var file = new BinaryWriter(stream);
        file.Write("RIFF"u8);
        file.Write(head + size + chunk + mark.Length);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels.Length);
        file.Write(Mixer.Rate);
        file.Write(Mixer.Rate * channels.Length * bytes);
        file.Write((short)(channels.Length * bytes));
        file.Write((short)(8 * bytes));
        file.Write("data"u8);
        file.Write(size);

        // A little noise hides the errors that rounding makes in the softest tones.
        var noise = new Noise(1);
        for (int i = 0; i < sound.Length; i++)
            foreach (float[] channel in channels)
                file.Write((short)Math.Clamp(Math.Round(channel[i] * short.MaxValue + noise.Next() / 3), short.MinValue, short.MaxValue));
        file.Write("mark"u8);
        file.Write(mark.Length);
        file.Write(mark);
    }
}
