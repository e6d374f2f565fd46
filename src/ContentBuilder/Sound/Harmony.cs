using System.Text.RegularExpressions;
using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <param name="Tones">the pitches of the four tones, from the lowest up</param>
sealed record Chord(double Beat, int Bass, int[] Tones);

/// <summary>The chords of a section. The tones of each chord lie close to those of the chord before.</summary>
sealed partial class Harmony(double meter)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7], ["6"] = [0, 4, 7, 9], ["69"] = [0, 2, 4, 9], ["add9"] = [0, 2, 4, 7],
        ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m9"] = [2, 3, 7, 10], ["maj9"] = [2, 4, 7, 11],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["9sus4"] = [0, 5, 10, 14],
    };

    readonly List<Chord> _chords = [];
    int[] _before = [57, 62, 66, 69];

    /// <param name="text">bars between upright lines, each with one chord or with several that share the bar</param>
    public void Add(string text)
    {
        foreach (string bar in text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string[] names = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (var (i, name) in names.Index())
            {
                var (bass, tones) = Spell(name);
                _before = Near(tones, _before);
                _chords.Add(new(Beats + i * meter / names.Length, bass, _before));
            }

            Beats += meter;
        }
    }

    /// <summary>The length of all chords in beats; 0 for a section without chords.</summary>
    public double Beats { get; private set; }

    /// <summary>Returns the beat on which the next chord begins, or the given end when there is none.</summary>
    public double NextChange(double beat, double end) => _chords.Find(chord => chord.Beat > beat + 1e-6)?.Beat ?? end;

    /// <summary>
    /// Finds the pitch of a note. The note is given by its name, such as "C4", or as a tone of the present chord: 1 is the lowest, 5 is the
    /// same tone an octave higher, and b is the bass. An x stands for a fixed pitch, for sounds that need no melody.
    /// </summary>
    public int Pitch(string name, double beat)
    {
        if (name == "x") return 60;
        if (NoteName().Match(name) is { Success: true } note) return Letter(note.Groups[1].Value) + 12 * (int.Parse(note.Groups[2].Value) + 1);
        if (name[0] != 'b' && !char.IsDigit(name[0])) throw new ScoreException($"there is no note {name}");

        var chord = _chords.FindLast(chord => chord.Beat <= beat + 1e-6) ?? throw new ScoreException($"{name} needs a chord");
        if (name[0] == 'b') return (chord.Bass + 8) % 12 + 40 + 12 * (name.Length - 1);
        int step = int.Parse(name) - 1;
        return chord.Tones[step % chord.Tones.Length] + 12 * (step / chord.Tones.Length);
    }

    static (int Bass, int[] Tones) Spell(string name)
    {
        var match = ChordName().Match(name);
        if (!match.Success || !Kinds.TryGetValue(match.Groups[2].Value, out int[]? steps)) throw new ScoreException($"there is no chord {name}");
        int root = Letter(match.Groups[1].Value);
        return (match.Groups[3].Success ? Letter(match.Groups[3].Value) : root, [.. steps.Select(step => (root + step) % 12)]);
    }

    /// <summary>
    /// Chooses the pitches of a chord: close together, near those of the chord before, and if possible without two that are a half tone apart.
    /// </summary>
    static int[] Near(int[] tones, int[] before)
    {
        const int lowest = 53, highest = 64, middle = 63;
        var positions = from low in Enumerable.Range(lowest, highest - lowest + 1)
                        where tones.Contains(low % 12)
                        select Enumerable.Range(low, 24).Where(pitch => tones.Contains(pitch % 12)).Take(4).ToArray();
        return positions.MinBy(chord =>
            chord.Zip(before, (a, b) => Abs(a - b)).Sum()
            + 0.8 * Abs(chord.Average() - middle)
            + 20 * chord.Zip(chord.Skip(1)).Count(pair => pair.Second - pair.First == 1))!;
    }

    static int Letter(string name) => ("C D EF G A B".IndexOf(name[0]) + (name.EndsWith('#') ? 1 : name.EndsWith('b') ? 11 : 0)) % 12;

    [GeneratedRegex("^([A-G][#b]?)([a-z0-9]*)(?:/([A-G][#b]?))?$")] private static partial Regex ChordName();
    [GeneratedRegex(@"^([A-G][#b]?)(\d)$")] private static partial Regex NoteName();
}
