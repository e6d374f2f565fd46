using System.Runtime.Intrinsics;
using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Creates the sounds of the instruments. Each public method takes a note and returns its sound, together with what still sounds after the end
/// of the note.
/// </summary>
static class Instruments
{
    const int Rate = Wave.Rate;

    /// <summary>A piano with felt between hammer and strings: two strings for each note, few high partials, and a soft knock.</summary>
    public static Wave Felt(Note note)
    {
        var sound = new Wave(note.Seconds + 0.7);
        var chance = new Random(note.Seed);
        double stiff = 0.00025 * Pow(2, (note.Pitch - 48) / 9);
        double sustain = 16 * Pow(2, -(note.Pitch - 45) / 18);
        double edge = (500 + 2300 * note.Strength) * note.Part["bright", 1];
        var partials = (from k in Enumerable.Range(1, 36)
                        let hertz = note.Hertz * k * Sqrt(1 + stiff * k * k)
                        where hertz < 9000
                        select (Number: k, Hertz: hertz, Level: Pow(k, -0.7) * Exp(-hertz / edge) * (0.4 + 0.6 * Abs(Sin(PI * k / 7.4))))).ToArray();
        double loud = 0.42 * Pow(note.Strength, 1.3) / Sqrt(partials.Sum(partial => partial.Level * partial.Level));
        foreach (var (number, hertz, level) in partials)
        {
            double fall = sustain / (1 + 0.25 * (number - 1));
            double apart = 1 + 0.00022 * (1 + chance.NextDouble());
            Wave.Ring(sound.Left, hertz, loud * level * 0.72, fall * 0.6);
            Wave.Ring(sound.Right, hertz, loud * level * 0.68, fall * 0.63);
            Wave.Ring(sound.Left, hertz * apart, loud * level * 0.28, fall * 1.2);
            Wave.Ring(sound.Right, hertz / apart, loud * level * 0.32, fall * 1.2);
        }

        Knock(sound, note, Filter.LowPass(260 + note.Hertz * 0.4, 1.2), 0.05, 0.016);
        return sound.Shaped(0.006 - 0.004 * note.Strength, note.Seconds, 0.35);
    }

    /// <summary>A harp or nylon guitar: a burst of noise runs round a loop that is as long as the tone's period.</summary>
    public static Wave Pluck(Note note)
    {
        double held = Max(note.Seconds, 0.3);
        var sound = new Wave(held + 0.5);
        double soft = 0.5 - 0.28 * note.Strength * note.Part["bright", 1];
        double period = Rate / note.Hertz - soft;
        int whole = (int)(period - 0.2);
        double pass = (1 - period + whole) / (1 + period - whole);
        double loss = Pow(0.001, 1 / (note.Hertz * 5.5 * Pow(2, -(note.Pitch - 50) / 20)));

        double[] line = Burst(whole, note);
        double last = 0, passIn = 0, passOut = 0;
        double loud = 0.2 * Pow(note.Strength, 1.2) / (Sqrt(line.Average(x => x * x)) + 1e-9);
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            double x = line[at];
            double damped = ((1 - soft) * x + soft * last) * loss;
            last = x;
            (passIn, passOut) = (damped, pass * damped + passIn - pass * passOut);
            line[at] = passOut;
            sound.Left[i] = sound.Right[i] = (float)(x * loud);
            if (++at == whole) at = 0;
        }

        return sound.Through(Filter.Bell(210, 3)).Shaped(0.003, held, 0.4);
    }

    public static Wave Strings(Note note) => Bowed(note, players: 7, attack: 0.45, release: 0.9, cents: 5, vibrato: 7, open: 1500);
    public static Wave Cello(Note note) => Bowed(note, players: 1, attack: 0.16, release: 0.4, cents: 0, vibrato: 11, open: 1500, scoop: 8);
    public static Wave Brass(Note note) => Bowed(note, players: 4, attack: 0.035, release: 0.16, cents: 3, vibrato: 4, open: 3000, scoop: 35);

    public static Wave Marimba(Note note) => Struck(note, 0.002, 0.1, (1, 1, 1.1), (3.93, 0.16, 0.25), (9.6, 0.04, 0.08));
    public static Wave Vibraphone(Note note) => Struck(note, 0.003, 0.03, (1, 1, 4.5), (4, 0.12, 1.3), (10.1, 0.02, 0.3)).Shaped(0, note.Seconds, 0.6);
    public static Wave Celesta(Note note) => Struck(note, 0.002, 0.04, (1, 1, 2), (2, 0.10, 1.2), (4.1, 0.09, 0.5), (6.8, 0.02, 0.2));
    public static Wave Glockenspiel(Note note) => Struck(note, 0.001, 0.02, (1, 1, 1.7), (2.76, 0.16, 0.7), (5.4, 0.05, 0.25));
    public static Wave Bass(Note note) => Struck(note, 0.008, 0.02, (1, 1, 4), (2, 0.35, 2.2), (3, 0.16, 1.4), (4, 0.05, 0.8)).Shaped(0, note.Seconds, 0.25);
    public static Wave Timpani(Note note) => Struck(note, 0.003, 0.25, (1, 1, 2), (1.5, 0.5, 1.4), (1.98, 0.3, 1), (2.44, 0.15, 0.7));

    /// <summary>
    /// The chime of the airport's terminal: a sine wave that a second sine wave distorts, strongly at first and then hardly at all.
    /// </summary>
    public static Wave Chime(Note note)
    {
        double fall = note.Part["ring", 1] * 1.5;
        var sound = new Wave(fall * 1.1);
        for (int i = 0; i < sound.Length; i++)
        {
            double t = (double)i / Rate, turn = Tau * note.Hertz * t;
            double bend = (0.25 + 0.9 * note.Strength) * Exp(-t / 0.09) + 0.12;
            double wave = Sin(turn + bend * Sin(turn * 3.001)) + 0.22 * Sin(turn * 2.002) * Exp(-t / 0.25);
            double loud = 0.36 * note.Strength * Exp(-6.9 * t / fall);
            sound.Left[i] = (float)(loud * wave);
            sound.Right[i] = (float)(loud * (wave * 0.9 + 0.1 * Sin(turn * 1.002)));
        }

        return sound.Shaped(0.005);
    }

    public static Wave Shaker(Note note) => Hiss(note, 4500, 8500, 0.022, 0.09, 0.12);
    public static Wave Brush(Note note) => Hiss(note, 900, 4200, 0.012, 0.22, 0.14);
    public static Wave Swell(Note note) => Hiss(note, 2500, 8000, note.Part["attack", 1.2], 1.6, 0.12);

    public static Wave Kick(Note note)
    {
        double phase = 0;
        return Noises.Fill(0.4, t =>
        {
            phase += (68 + 60 * Exp(-t / 0.025)) / Rate;
            return 0.7 * note.Strength * Sin(Tau * phase) * Exp(-t / 0.075);
        }).Shaped(0.004);
    }

    /// <summary>Strings or wind instruments: the saw waves of one or more musicians go through a filter that opens with the tone.</summary>
    /// <param name="cents">how far the musicians are out of tune with each other, in hundredths of a half tone</param>
    /// <param name="scoop">how far below the tone the musicians begin, in hundredths of a half tone</param>
    static Wave Bowed(Note note, int players, double attack, double release, double cents, double vibrato, double open, double scoop = 0)
    {
        const int block = 64;
        attack = note.Part["attack", attack];
        release = note.Part["release", release];
        var sound = new Wave(note.Seconds + release);
        var chance = new Random(note.Seed);
        double[] tunes = [.. Enumerable.Range(0, players).Select(_ => chance.Around() * cents)];
        for (int player = 0; player < players; player++)
        {
            double side = players == 1 ? 0.5 : 0.1 + 0.8 * player / (players - 1), share = 1 / Sqrt(players);
            double tune = tunes[player] - tunes.Average(), phase = chance.NextDouble();
            double speed = chance.Between(4.7, 5.7), depth = vibrato * chance.Between(0.7, 1.2), begin = chance.NextDouble();
            for (int i = 0; i < sound.Length; i += block)
            {
                double t = (double)i / Rate;
                double sway = depth * Min(1, t / 0.9) * Sin(Tau * (speed * t + begin)) + 2 * Sin(Tau * (0.23 * t + begin * 3));
                double step = note.Hertz * Pow(2, (tune + sway - scoop * Exp(-t / 0.03)) / 1200) / Rate;
                int count = Min(block, sound.Length - i);
                phase = AddSaw(sound.Left.AsSpan(i, count), sound.Right.AsSpan(i, count), phase, step, share * Cos(side * PI / 2), share * Sin(side * PI / 2));
            }
        }

        double loud = 0.3 * Pow(note.Strength, 1.1), ease = note.Part["ease", 0], bright = open * note.Part["bright", 1] * (0.25 + 0.75 * note.Strength);
        foreach (var (side, channel) in sound.Channels.Index())
        {
            var first = Filter.LowPass(1000);
            var second = Filter.LowPass(1000);
            var breath = Filter.BandPass(1900, 0.8);
            var noise = new Noise(note.Seed + side);
            double tone = 0;
            for (int i = 0; i < channel.Length; i += block)
            {
                double next = Tone((double)(i + block) / Rate), step = (next - tone) / block;
                double cut = note.Hertz * 1.1 + bright * (0.35 + 0.65 * next);
                first.Tune(cut, 0.6);
                second.Tune(cut * 1.5, 0.7);
                foreach (ref float sample in channel.AsSpan(i, Min(block, channel.Length - i)))
                {
                    tone += step;
                    double air = breath.Step(noise.Next()) * 0.012;
                    sample = (float)(second.Step(first.Step(sample + air)) * tone * loud);
                }
            }
        }

        return sound;

        // Returns how loud the bow or the breath makes the tone at this moment, from 0 to 1. The tone rises, may become softer while it is
        // held, and fades at its end.
        double Tone(double t) =>
            (t < attack ? 0.5 - 0.5 * Cos(PI * t / attack) : 1)
            * (1 - ease * (1 - Exp(-t / 0.35)))
            * (t > note.Seconds ? 0.5 + 0.5 * Cos(PI * Min(1, (t - note.Seconds) / release)) : 1);
    }

    /// <summary>Adds a saw wave with a rounded edge. A sharp edge would add false tones.</summary>
    /// <returns>the share of its period that the wave has reached</returns>
    static double AddSaw(Span<float> left, Span<float> right, double phase, double step, double toLeft, double toRight)
    {
        int wide = Vector256<float>.Count;
        var ramp = Vector256.Create(0f, 1, 2, 3, 4, 5, 6, 7) * (float)step;
        var (one, perStep) = (Vector256.Create(1f), (float)(1 / step));
        for (int i = 0; i + wide <= left.Length; i += wide)
        {
            var at = ramp + Vector256.Create((float)phase);
            at -= Vector256.Floor(at);
            var (after, before) = (at * perStep, (at - one) * perStep);
            var saw = at + at - one;
            saw -= Vector256.ConditionalSelect(Vector256.LessThan(after, one), after + after - after * after - one, default);
            saw -= Vector256.ConditionalSelect(Vector256.GreaterThan(before, -one), before * before + before + before + one, default);
            (Vector256.Create<float>(left[i..]) + saw * (float)toLeft).CopyTo(left[i..]);
            (Vector256.Create<float>(right[i..]) + saw * (float)toRight).CopyTo(right[i..]);
            phase += wide * step;
            phase -= Floor(phase);
        }

        return phase;
    }

    /// <summary>An instrument that is struck, and then sounds in a few known partials.</summary>
    static Wave Struck(Note note, double attack, double knock, params ReadOnlySpan<(double Ratio, double Level, double Fall)> modes)
    {
        var sound = new Wave(modes[0].Fall * 1.1);
        double shorter = Pow(2, -(note.Pitch - 72) / 24) * note.Part["ring", 1];
        foreach (var (ratio, level, fall) in modes)
        {
            double loud = 0.4 * level * Pow(note.Strength, ratio > 1.5 ? 1.9 : 1.2);
            sound.Ring(note.Hertz * ratio, loud * 0.85, fall * shorter);
            Wave.Ring(sound.Left, note.Hertz * ratio * 1.0011, loud * 0.18, fall * shorter);
            Wave.Ring(sound.Right, note.Hertz * ratio * 0.9989, loud * 0.18, fall * shorter);
        }

        Knock(sound, note, Filter.BandPass(900, 1.5), knock, 0.005);
        return sound.Shaped(attack);
    }

    /// <summary>Adds the knock of the hammer.</summary>
    static void Knock(Wave sound, Note note, Filter filter, double loud, double fall)
    {
        foreach (var (side, channel) in sound.Channels.Index())
        {
            var (own, noise) = (filter, new Noise(note.Seed + side));
            for (int i = 0; i < channel.Length && i < 6 * fall * Rate; i++)
                channel[i] += (float)(own.Step(noise.Next()) * loud * note.Strength * Exp(-i / (fall * Rate)));
        }
    }

    /// <summary>
    /// Makes the first moment of a plucked string: soft noise, without the partials that the position of the finger suppresses.
    /// </summary>
    static double[] Burst(int length, Note note)
    {
        double[] burst = new double[length];
        double dull = 0, duller = 0;
        var noise = new Noise(note.Seed);
        for (int i = 0; i < length * 2; i++)
        {
            dull += (noise.Next() - dull) * (0.18 + 0.4 * note.Strength);
            duller += (dull - duller) * 0.5;
            burst[i % length] = duller;
        }

        return [.. burst.Select((x, i) => x - burst[(i + length / 5) % length])];
    }

    /// <summary>Noise between two frequencies that fades: a shaker, a brush or a cymbal.</summary>
    static Wave Hiss(Note note, double low, double high, double attack, double fall, double level)
    {
        var sound = new Wave(attack + fall);
        foreach (var (side, channel) in sound.Channels.Index())
        {
            var floor = Filter.HighPass(low);
            var roof = Filter.LowPass(high);
            var noise = new Noise(note.Seed + side);
            for (int i = 0; i < channel.Length; i++)
            {
                double t = (double)i / Rate;
                double loud = t < attack ? Pow(t / attack, 1.6) : Exp(-6.9 * (t - attack) / fall);
                channel[i] = (float)(roof.Step(floor.Step(noise.Next())) * loud * level * note.Strength);
            }
        }

        return sound.Shaped(0.001);
    }
}
