using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>Plays a score. All parts sound as if they were played in the same room, and the whole piece is as loud as the score asks.</summary>
static class Orchestra
{
    /// <summary>The greatest number of notes whose sounds are in memory at the same time.</summary>
    const int AtOnce = 32;

    /// <param name="Body">the filters that give every tone the sound of the instrument's wood or metal</param>
    sealed record Voice(Func<Note, Wave> Play, params Filter[] Body);

    static readonly Dictionary<string, Voice> Voices = new()
    {
        ["felt"] = new(Instruments.Felt),
        ["strings"] = new(Instruments.Strings, Filter.Bell(330, 2.5), Filter.Bell(1300, -3)),
        ["cello"] = new(Instruments.Cello, Filter.Bell(240, 3), Filter.Bell(650, 2)),
        ["brass"] = new(Instruments.Brass, Filter.Bell(620, 4), Filter.Bell(3200, -4)),
        ["pluck"] = new(Instruments.Pluck),
        ["marimba"] = new(Instruments.Marimba),
        ["vibes"] = new(Instruments.Vibraphone),
        ["celesta"] = new(Instruments.Celesta),
        ["glock"] = new(Instruments.Glockenspiel),
        ["bass"] = new(Instruments.Bass),
        ["timpani"] = new(Instruments.Timpani),
        ["chime"] = new(Instruments.Chime),
        ["shaker"] = new(Instruments.Shaker),
        ["brush"] = new(Instruments.Brush),
        ["swell"] = new(Instruments.Swell),
        ["kick"] = new(Instruments.Kick),
        ["tok"] = new(Noises.Tok),
        ["thud"] = new(Noises.Thud),
        ["gravel"] = new(Noises.Gravel),
        ["creak"] = new(Noises.Creak),
        ["coin"] = new(Noises.Coin),
        ["stamp"] = new(Noises.Stamp),
        ["jet"] = new(Noises.Jet),
        ["diesel"] = new(Noises.Diesel),
        ["horn"] = new(Noises.Horn),
        ["murmur"] = new(Noises.Murmur),
        ["bird"] = new(Noises.Bird),
        ["car"] = new(Noises.Car),
        ["air"] = new(Noises.Air),
        ["hum"] = new(Noises.Hum),
    };

    public static Wave Record(Score score)
    {
        bool ring = score["loop", 0] > 0;
        double seconds = ring ? score["loop", 0] : score["length", score.End + 4];
        var dry = new Wave(seconds);
        var wet = new Wave(seconds);
        var track = new Wave(seconds);
        foreach (var notes in score.Notes.GroupBy(note => note.Part))
        {
            var part = notes.Key;
            Play(part, notes, track.Cleared(), ring);
            double gain = Pow(10, part["gain", 0] / 20), pan = part["pan", 0] / 100, room = part["room", 20] / 100;
            double left = gain * Min(1, 1 - pan), right = gain * Min(1, 1 + pan);
            dry.Add(track, 0, left, right);
            wet.Add(track, 0, left * room, right * room);
        }

        dry.Add(Room.Answer(wet.Through(Filter.HighPass(180), ring), score["tail", 1.2], score["dark", 3800], ring));
        Finish(dry, score, ring);
        return dry;
    }

    /// <summary>Plays a part. Its notes are made on all cores, yet added in their order, so that the same score gives the same bytes.</summary>
    static void Play(Part part, IEnumerable<Note> notes, Wave track, bool ring)
    {
        if (!Voices.TryGetValue(part.Voice, out var voice)) throw new ScoreException($"there is no voice named {part.Voice}");
        foreach (var few in notes.Chunk(AtOnce))
            foreach (var (start, sound) in few.AsParallel().AsOrdered().Select(note => (note.Start, voice.Play(note))))
                track.Add(sound, (int)(start * Wave.Rate), ring: ring);

        foreach (var filter in voice.Body) track.Through(filter, ring);
        if (part["chorus", 0] > 0) Widen(track, part["chorus", 0] / 100);
        if (part["low", 0] > 0) track.Through(Filter.HighPass(part["low", 0]), ring);
        if (part["high", 0] > 0) track.Through(Filter.LowPass(part["high", 0]), ring);
    }

    /// <summary>
    /// Makes one musician sound like a group. Three copies of the sound are added, about 10 to 20 milliseconds late, and their delays change
    /// slowly.
    /// </summary>
    static void Widen(Wave track, double amount) => Parallel.ForEach(track.Channels, (channel, _, side) =>
    {
        const int block = 64;

        // The channel is changed from its end, because the copies are taken from earlier samples, which must not have changed yet.
        for (int end = channel.Length; end > 0; end -= block)
        {
            int start = Math.Max(0, end - block);
            for (int i = start; i < end; i++) channel[i] *= (float)(1 - amount * 0.4);
            for (int copy = 0; copy < 3; copy++)
            {
                double place = start - LateBy(copy, start), step = (end - LateBy(copy, end) - place) / (end - start);
                for (int i = start; i < end; i++, place += step)
                {
                    int whole = (int)place;
                    if (place > 0) channel[i] += (float)((channel[whole] + (channel[whole + 1] - channel[whole]) * (place - whole)) * amount * 0.45);
                }
            }
        }

        double LateBy(int copy, int sample) =>
            (0.011 + 0.004 * copy + 0.0022 * Sin(Tau * ((0.31 + 0.13 * copy) * sample / Wave.Rate + copy / 3.0 + side * 0.25))) * Wave.Rate;
    });

    static void Finish(Wave sound, Score score, bool ring)
    {
        double floor = score["floor", 60], loudness = score["loudness", -18];
        sound.Through(Filter.HighPass(floor, 0.54), ring).Through(Filter.HighPass(floor, 1.31), ring);
        if (score["mono", 0] > 0)
            for (int i = 0; i < sound.Length; i++) sound.Left[i] = sound.Right[i] = (sound.Left[i] + sound.Right[i]) / 2;
        sound.Scaled(Pow(10, (loudness - Loudness.Of(sound)) / 20));
        if (ring) return;

        Fade(sound, score["fade", 0.15]);
        Warm(sound, score["warm", 0.6]);
        for (int round = 0; round < 2; round++)
        {
            sound.Scaled(Pow(10, (loudness - Loudness.Of(sound)) / 20));
            Limit(sound);
        }
    }

    static void Fade(Wave sound, double seconds)
    {
        int count = Min(sound.Length, (int)(seconds * Wave.Rate));
        foreach (float[] channel in sound.Channels)
            for (int i = 0; i < count; i++) channel[^(i + 1)] *= (float)(0.5 - 0.5 * Cos(PI * i / count));
    }

    /// <summary>Rounds the loudest samples a little, as a tape recorder does, and leaves soft ones as they are.</summary>
    static void Warm(Wave sound, double drive)
    {
        if (drive <= 0) return;
        Parallel.ForEach(sound.Channels, channel =>
        {
            foreach (ref float sample in channel.AsSpan()) sample = (float)(Tanh(sample * drive) / drive);
        });
    }

    /// <summary>Turns down the sound around its loudest peaks, smoothly and from a moment before each peak.</summary>
    static void Limit(Wave sound)
    {
        const float highest = 0.69f; // 3.2 decibels below the loudest possible value
        const int moment = Wave.Rate / 60;
        float[] allowed = new float[sound.Length + moment];
        Array.Fill(allowed, 1);
        for (int i = 0; i < sound.Length; i++)
        {
            float peak = Max(Abs(sound.Left[i]), Abs(sound.Right[i]));
            if (peak > highest) foreach (ref float gain in allowed.AsSpan(i, moment)) gain = Min(gain, highest / peak);
        }

        // The volume at each sample is the mean of the volumes that are allowed there and at the next samples. At a peak, all of these are low
        // enough.
        double sum = allowed.Take(moment).Sum();
        for (int i = 0; i < sound.Length; i++)
        {
            float gain = (float)(sum / moment);
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
            sum += allowed[i + moment] - allowed[i];
        }
    }
}
