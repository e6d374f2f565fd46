using System.Globalization;
using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>One instrument of a score, with the numbers that are written behind its name.</summary>
sealed record Part(string Name, string Voice, Dictionary<string, double> Settings)
{
    public double this[string name, double otherwise] => Settings.GetValueOrDefault(name, otherwise);
}

/// <summary>A note that is ready to be played by an instrument.</summary>
/// <param name="Pitch">the pitch in half tones; 69 is the A of 440 Hertz</param>
/// <param name="Strength">the strength of the touch, from 0 to 1</param>
sealed record Note(Part Part, double Start, double Seconds, double Pitch, double Strength, int Seed)
{
    public double Hertz => 440 * Pow(2, (Pitch - 69) / 12);
}

sealed class ScoreException(string reason) : Exception(reason)
{
    public int Line { get; init; }
}

/// <summary>A piece of music or noise as its author wrote it. content/README.md explains how scores are written.</summary>
sealed class Score
{
    readonly Dictionary<string, double> _settings = [];
    readonly Dictionary<string, Part> _parts = [];
    readonly Dictionary<string, string> _patterns = [];
    readonly OrderedDictionary<string, Section> _sections = [];
    readonly List<Note> _notes = [];
    string[] _form = [];

    public Score(string text)
    {
        Section? section = null;
        foreach (var (i, line) in text.Split('\n').Index())
        {
            string[] words = line.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length > 0) At(i + 1, () => section = Read(i + 1, words, section));
        }

        foreach (string name in _form.Length > 0 ? _form : [.. _sections.Keys])
            Play(_sections.GetValueOrDefault(name) ?? throw new ScoreException($"there is no section named {name}"));
        _notes.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    public IReadOnlyList<Note> Notes => _notes;

    /// <summary>The time in seconds at which the last section ends.</summary>
    public double End { get; private set; }

    public double this[string name, double otherwise] => _settings.GetValueOrDefault(name, otherwise);

    public static double Number(string text) => text.Split('/') is [var above, var below]
        ? Number(above) / Number(below)
        : double.Parse(text, CultureInfo.InvariantCulture);

    internal string Pattern(string name) => _patterns.GetValueOrDefault(name) ?? throw new ScoreException($"there is no pattern named {name}");

    /// <summary>Runs an action that reads a line. If it fails, the error names the number of the line.</summary>
    internal static void At(int line, Action read)
    {
        try
        {
            read();
        }
        catch (Exception exception) when (exception is FormatException or IndexOutOfRangeException or ArgumentException or ScoreException { Line: 0 })
        {
            throw new ScoreException(exception.Message) { Line = line };
        }
    }

    Section? Read(int line, string[] words, Section? section)
    {
        if (words is ["section", var title, .. var tempo])
        {
            double first = tempo.Length > 0 ? Number(tempo[0]) : this["tempo", 60];
            return _sections[title] = new(first, tempo.Length > 1 ? Number(tempo[1]) : first);
        }

        if (words is ["part", var name, var voice, .. var settings]) _parts[name] = new(name, voice, Pairs(settings).ToDictionary());
        else if (words is ["pattern", var pattern, .. var notes]) _patterns[pattern] = string.Join(' ', notes);
        else if (words is ["play", .. var form]) _form = form;
        else if (section is null) foreach (var (setting, value) in Pairs(words)) _settings[setting] = value;
        else if (words[0] == "chords") section.Chords.Add((line, string.Join(' ', words[1..])));
        else if (_parts.TryGetValue(words[0], out var part)) section.Lines.Add((line, part, string.Join(' ', words[1..])));
        else throw new ScoreException($"there is no part named {words[0]}");
        return section;
    }

    static IEnumerable<KeyValuePair<string, double>> Pairs(string[] words) => words.Length % 2 == 0
        ? words.Chunk(2).Select(pair => KeyValuePair.Create(pair[0], Number(pair[1])))
        : throw new ScoreException("every setting is a name and a number");

    void Play(Section section)
    {
        double meter = this["meter", 4];
        var harmony = new Harmony(meter);
        foreach (var (line, text) in section.Chords) At(line, () => harmony.Add(text));
        var players = section.Lines.GroupBy(line => line.Part).Select(lines => new Player(this, lines.Key, harmony, meter).Read(lines)).ToList();
        double start = End, beats = harmony.Beats > 0 ? harmony.Beats : players.Max(player => player.Beat);
        foreach (var player in players)
        {
            player.TieSharedTones();
            foreach (var tone in player.Tones) _notes.Add(Perform(player, tone, beats, beat => start + section.SecondsTo(beat, beats)));
        }

        End = start + section.SecondsTo(beats, beats);
    }

    /// <summary>
    /// Makes a note from a tone. The settings "loose" and "uneven" let chance change its time and its strength a little, as when a person
    /// plays.
    /// </summary>
    Note Perform(Player player, Tone tone, double beats, Func<double, double> secondsTo)
    {
        var part = player.Part;
        int seed = part.Name.Aggregate(17, (sum, letter) => (sum * 31 + letter) & 0xFFFFFF) + _notes.Count * 7919 + (int)this["seed", 1];
        var chance = new Random(seed);
        double late = this["loose", 0] * part["loose", 1] / 1000 * chance.Around();
        double strength = player.StrengthAt(tone.Beat) * tone.Accent * (1 + this["uneven", 0] / 100 * chance.Around());
        double end = part["pedal", 0] > 0 ? Max(tone.End, player.PedalUp(tone, beats)) : tone.End;
        return new(
            part,
            Max(0, secondsTo(tone.Beat) + late),
            secondsTo(end) - secondsTo(tone.Beat),
            tone.Pitch + 12 * part["octave", 0],
            Clamp(strength, 0.05, 1),
            seed);
    }

    sealed record Section(double Tempo, double LastTempo)
    {
        public List<(int Line, string Text)> Chords { get; } = [];
        public List<(int Line, Part Part, string Text)> Lines { get; } = [];

        /// <summary>
        /// Returns the seconds from the beginning of the section to a beat. The tempo may change evenly from the first beat to the last.
        /// </summary>
        public double SecondsTo(double beat, double beats)
        {
            double change = (LastTempo - Tempo) / beats;
            return Abs(change) < 1e-9 ? 60 * beat / Tempo : 60 / change * Log(1 + change * beat / Tempo);
        }
    }
}
