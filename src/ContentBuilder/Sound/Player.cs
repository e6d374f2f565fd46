using static System.Math;

namespace Ostrevia.ContentBuilder;

readonly record struct Tone(double Beat, double Length, double Pitch, double Accent)
{
    public double End => Beat + Length;
}

/// <summary>Reads what one part plays in a section.</summary>
sealed class Player(Score score, Part part, Harmony harmony, double meter)
{
    static readonly Dictionary<string, double> Dynamics = new()
    {
        ["ppp"] = 0.16, ["pp"] = 0.26, ["p"] = 0.38, ["mp"] = 0.5, ["mf"] = 0.62, ["f"] = 0.78, ["ff"] = 0.95,
    };

    readonly List<(double Beat, double Strength, bool Glides)> _marks = [(0, Dynamics["mp"], false)];
    readonly Random _chance = new(part.Name.Sum(letter => letter));
    double _length = 1;
    bool _untilChord;

    public Part Part => part;
    public List<Tone> Tones { get; } = [];

    /// <summary>The beat up to which the part has been read.</summary>
    public double Beat { get; private set; }

    public Player Read(IEnumerable<(int Line, Part Part, string Text)> lines)
    {
        foreach (var (line, _, text) in lines) Score.At(line, () => ReadWords(text));
        return this;
    }

    public double StrengthAt(double beat)
    {
        int last = _marks.FindLastIndex(mark => mark.Beat <= beat + 1e-6);
        var mark = _marks[last];
        if (last + 1 == _marks.Count || !_marks[last + 1].Glides) return mark.Strength;
        var next = _marks[last + 1];
        return double.Lerp(mark.Strength, next.Strength, (beat - mark.Beat) / (next.Beat - mark.Beat));
    }

    /// <summary>
    /// Returns the beat on which the pedal is let go: shortly after the next chord begins, or sooner when another tone begins that is one
    /// semitone away and would sound wrong with this one.
    /// </summary>
    public double PedalUp(Tone tone, double end) => Tones
        .Where(other => other.Beat > tone.Beat && Abs(other.Pitch - tone.Pitch) == 1).Select(other => other.Beat)
        .Append(harmony.NextChange(tone.Beat, end) + 0.1).Min();

    /// <summary>
    /// Joins equal tones that follow one another without a pause. A joined tone has at most as many beats as the score gives for "tie". Without
    /// this value, no tones are joined.
    /// </summary>
    public void TieSharedTones()
    {
        for (int i = 0; i < Tones.Count; i++)
        {
            var tone = Tones[i];
            int next = Tones.FindIndex(other => other.Pitch == tone.Pitch && Abs(other.Beat - tone.End) < 1e-6);
            if (next < 0 || tone.Length + Tones[next].Length > part["tie", 0]) continue;
            Tones[i--] = tone with { Length = tone.Length + Tones[next].Length };
            Tones.RemoveAt(next);
        }
    }

    void ReadWords(string text)
    {
        int strewn = 0;
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|") CheckBar();
            else if (word[0] == '@') Repeat(word[1..].Split('*'));
            else if (word[0] == '~') strewn = int.Parse(word[1..]);
            else if (Dynamics.TryGetValue(word.TrimStart('<', '>'), out double strength)) _marks.Add((Beat, strength, word[0] is '<' or '>'));
            else
            {
                Play(word, strewn);
                strewn = 0;
            }
        }
    }

    void CheckBar()
    {
        double bars = Beat / meter;
        if (Abs(bars - Round(bars)) > 1e-6) throw new ScoreException($"the bar line comes at beat {Beat % meter + 1:0.##}");
    }

    void Repeat(string[] pattern)
    {
        double end = pattern.Length > 1 ? Beat + meter * Score.Number(pattern[1]) : harmony.Beats;
        while (Beat < end - 1e-6)
        {
            double before = Beat;
            ReadWords(score.Pattern(pattern[0]));
            if (Beat <= before) throw new ScoreException($"the pattern {pattern[0]} lasts no time");
        }
    }

    void Play(string word, int strewn)
    {
        string[] halves = word.TrimEnd('!').Split(':');
        if (halves.Length > 1) _untilChord = halves[1] == "c";
        if (_untilChord) _length = harmony.NextChange(Beat, harmony.Beats) - Beat;
        else if (halves.Length > 1) _length = Score.Number(halves[1]);

        if (strewn > 0) Strew(strewn, halves[0].Split(".."));
        else if (halves[0] != "-")
            foreach (string tone in halves[0].Split('+')) Tones.Add(new(Beat, _length, harmony.Pitch(tone, Beat), word.EndsWith('!') ? 1.25 : 1));
        Beat += _length;
    }

    /// <summary>
    /// Places notes at random within a range of pitches. The method uses only D, E, F#, A and B, which fit every chord of the game's music. If
    /// the range is a single pitch, all notes have this pitch.
    /// </summary>
    void Strew(int count, string[] range)
    {
        int low = harmony.Pitch(range[0], Beat), high = harmony.Pitch(range[^1], Beat);
        int[] fitting = [.. Enumerable.Range(low, high - low + 1).Where(pitch => low == high || pitch % 12 is 2 or 4 or 6 or 9 or 11)];
        for (int i = 0; i < count; i++)
            Tones.Add(new(Beat + _length * (i + _chance.NextDouble()) / count, 1, fitting[_chance.Next(fitting.Length)], 0.6 + 0.5 * _chance.NextDouble()));
    }
}
