/*
 * Turns a Note into a new Wave with one method for each noise, and Orchestra lists these methods
 * as voices next to the instruments. The methods work in three ways: they hand Fill a function of
 * time, add decaying rings to an empty wave, or write the samples in a loop of their own.
 * Orchestra calls them for several notes at once, so filters, noise sources and phases belong to a
 * single call and no changing state is shared. Chance comes from note.Seed alone, so the order of
 * the random draws is part of the sound.
 */
using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>Noises of the town. They are made like instruments, so that scores can use them.</summary>
static class Noises
{
    const int Rate = Wave.Rate;

    /// <summary>A short knock on a wooden bar, like that of a xylophone.</summary>
    public static Wave Tok(Note note)
    {
        var (soft, noise) = (Filter.LowPass(1500, 0.6), new Noise(note.Seed));
        // The burst of noise stops after 11.3 milliseconds, when Exp(-t / 0.002) has fallen to
        // about 0.004, so the cut leaves no audible edge. The rings below are then added on top of
        // it.
        var sound = Fill(0.11, t => t < 0.0113 ? soft.Step(noise.Next()) * 0.25 * Exp(-t / 0.002) : 0);
        sound.Ring(note.Hertz, 0.6, 0.075);
        sound.Ring(note.Hertz * 1.62, 0.28, 0.045);
        sound.Ring(note.Hertz * 2.7, 0.1, 0.025);
        return sound.Scaled(note.Strength).Shaped(0.0015);
    }

    /// <summary>Something heavy lands: a falling tone and a dull puff.</summary>
    public static Wave Thud(Note note)
    {
        var (dull, noise) = (Filter.LowPass(420, 0.7), new Noise(note.Seed));
        double phase = 0;
        return Fill(0.34, t =>
        {
            // The phase counts cycles and grows by the present frequency at each sample, because
            // multiplying a changing frequency by t would give a wrong pitch. The tone starts at
            // 1.9 times note.Hertz and is at 1.33 times after 18 milliseconds.
            phase += note.Hertz * (1 + 0.9 * Exp(-t / 0.018)) / Rate;
            return note.Strength * (0.75 * Sin(Tau * phase) * Exp(-t / 0.055) + 1.1 * dull.Step(noise.Next()) * Exp(-t / 0.035));
        }).Shaped(0.002);
    }

    /// <summary>Small stones come to rest.</summary>
    public static Wave Gravel(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(note.Seconds + 0.05);
        for (int stone = 0; stone < 26; stone++)
        {
            // The power of 1.7 crowds the stones towards the start: a draw of 0.5 lands at 0.31 of
            // the duration. No stone starts after note.Seconds, and the wave is 0.05 seconds
            // longer to leave room for the last rings.
            double at = Pow(chance.NextDouble(), 1.7) * note.Seconds, tone = chance.Between(650, 2100), side = chance.Between(0.25, 0.75);
            double loud = 0.15 * note.Strength * Exp(-2.6 * at / note.Seconds) * chance.Between(0.3, 1);
            sound.Ring(tone, loud, 0.022, at, side);
            sound.Ring(tone * 1.47, loud * 0.5, 0.014, at, side);
        }

        return sound.Shaped(0.001);
    }

    /// <summary>A lid moves on an old hinge. The hinge sticks and slips ever faster, and makes the wood ring.</summary>
    public static Wave Creak(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(note.Seconds + 0.15);
        // Each round is one slip of the hinge. The step at the end of the loop is always above
        // zero, so the loop ends.
        for (double t = 0.01; t < note.Seconds;)
        {
            double way = t / note.Seconds, tone = note.Hertz * (1 + 0.35 * way);
            // The sine is zero at both ends and greatest at about 0.37 of the way, since 0.37 to
            // the power of 0.7 is 0.5. The creak therefore swells early and dies away slowly.
            double loud = note.Strength * 0.2 * Sin(PI * Pow(way, 0.7)) * chance.Between(0.6, 1);
            sound.Ring(tone, loud, 0.05, t);
            sound.Ring(tone * 1.83, loud * 0.7, 0.035, t);
            sound.Ring(tone * 3.1, loud * 0.3, 0.02, t);
            // The mean gap shrinks from 1/38 of a second (26 milliseconds) to almost 1/113 (9
            // milliseconds). The random factor keeps the slips from merging into a steady tone.
            t += 1 / (38 + 75 * way) * chance.Between(0.8, 1.25);
        }

        return sound.Shaped(0.004);
    }

    /// <summary>A coin falls on other coins.</summary>
    public static Wave Coin(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(0.4);
        foreach (var (ratio, level, fall) in ((double, double, double)[])[(1, 0.5, 0.3), (1.52, 0.34, 0.2), (2.31, 0.16, 0.12), (3.2, 0.05, 0.06)])
        {
            // The first strike is out of tune by up to 1.5 percent, differently for each partial,
            // so that coins differ. The second, 31 milliseconds later, is softer, shorter and
            // exactly in tune.
            sound.Ring(note.Hertz * ratio * chance.Between(0.985, 1.015), level * note.Strength * 0.5, fall);
            sound.Ring(note.Hertz * ratio, level * note.Strength * 0.2, fall * 0.7, 0.031);
        }

        return sound.Shaped(0.001);
    }

    /// <summary>A rubber stamp hits paper on a desk.</summary>
    public static Wave Stamp(Note note)
    {
        var paper = Filter.BandPass(1700, 0.8);
        var desk = Filter.LowPass(300, 1);
        var noise = new Noise(note.Seed);
        return Fill(0.3, t =>
        {
            // A second rustle at a quarter of the strength starts at 0.14 seconds, when the thump
            // below has faded to about one percent.
            double rustle = Exp(-t / 0.012) + (t > 0.14 ? 0.25 * Exp(-(t - 0.14) / 0.03) : 0);
            return note.Strength * ((0.7 * Sin(
                Tau * note.Hertz * t) + 0.8 * desk.Step(noise.Next())) * Exp(-t / 0.03) + 0.5 * paper.Step(noise.Next()) * rustle);
        }).Shaped(0.001);
    }

    /// <summary>A turbine runs up: a whistle and a wind rise together, and fade away at the end.</summary>
    public static Wave Jet(Note note)
    {
        var sound = new Wave(note.Seconds);
        foreach (var (side, channel) in sound.Channels.Index())
        {
            var wind = Filter.BandPass(300, 0.7);
            var low = Filter.LowPass(200, 0.8);
            var roof = Filter.LowPass(2400, 0.6);
            // Each channel has its own seed, filters and starting phase, so the left and right
            // winds differ and the sound is wide.
            var noise = new Noise(note.Seed + side);
            double phase = side * 0.3;
            for (int i = 0; i < channel.Length; i++)
            {
                double t = (double)i / channel.Length, run = t * t * (3 - 2 * t);
                // Three factors are multiplied: a rise that is complete at 0.72 of the duration, a
                // short fade-in over the first 0.08, and a cosine fade-out over the rest. At 0.86
                // the last one is 0.5, and it approaches zero at the end.
                double loud = note.Strength * (0.12 + 0.88 * Pow(
                    Min(1, t / 0.72),
                    1.3)) * Min(1, t / 0.08) * (t > 0.72 ? 0.5 + 0.5 * Cos(PI * (t - 0.72) / 0.28) : 1);
                // The pitch climbs to 3.1 times note.Hertz. The phase must not be wrapped to one
                // cycle here, because the partial at 1.503 times the phase would jump at each
                // wrap.
                phase += note.Hertz * (1 + 2.1 * run) / Rate;
                // The filter follows the run-up in steps of 32 samples, which spares the work of
                // tuning it at each sample.
                if (i % 32 == 0) wind.Tune(260 + 1300 * run, 0.8);
                double air = noise.Next();
                double whistle = 0.09 * Sin(Tau * phase) + 0.05 * Sin(Tau * phase * 1.503) + 0.02 * Sin(Tau * phase * 2);
                channel[i] = (float)(loud * (whistle * (0.4 + run) + 0.2 * roof.Step(wind.Step(air)) + 0.22 * low.Step(air)));
            }
        }

        return sound;
    }

    /// <summary>A sturdy engine pulls away, changes gear once and leaves.</summary>
    public static Wave Diesel(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(note.Seconds + 0.1);
        for (double t = 0.005; t < note.Seconds;)
        {
            // The gear value climbs from 0 to 1, drops to 0.35 at 0.45 of the way, and climbs
            // again to 0.95. It drives both the pitch and the rate of the strokes, so the two
            // change together.
            double way = t / note.Seconds, gear = way < 0.45 ? way / 0.45 : 0.35 + 0.6 * (way - 0.45) / 0.55;
            double loud = note.Strength * 0.32 * Min(1, t / 0.15) * (way < 0.55 ? 1 : Pow((1 - way) / 0.45, 1.3)) * chance.Between(0.8, 1);
            double tone = note.Hertz * (1 + 0.35 * gear);
            sound.Ring(tone, loud, 0.09, t);
            sound.Ring(tone * 2.1, loud * 0.65, 0.06, t);
            sound.Ring(tone * 4.3, loud * 0.3, 0.03, t);
            sound.Ring(tone * 8.1, loud * 0.1, 0.015, t);
            // The strokes come about 21 times a second at gear 0 and 55 times at gear 1, with only
            // 3 percent of chance, so that the engine runs evenly.
            t += 1 / (21 + 34 * gear) * chance.Between(0.97, 1.03);
        }

        return sound.Shaped(0.01);
    }

    /// <summary>The horn of a truck. It sounds friendly, like a reed instrument with a wide bell.</summary>
    public static Wave Horn(Note note)
    {
        // Harmonics near 620 hertz are the strongest whatever the note is, as with a bell of fixed
        // size. At 310 hertz, the second harmonic gets 1 * 0.7 = 0.7 and the first gets about
        // 0.59.
        double[] levels = [.. Enumerable.Range(1, 12).Select(k => Exp(-Pow(Log(note.Hertz * k / 620), 2) / 0.9) * (k % 2 == 1 ? 1 : 0.7))];
        double phase = 0;
        return Fill(note.Seconds + 0.12, t =>
        {
            phase += note.Hertz * (1 - 0.03 * Exp(-t / 0.02)) / Rate;
            return 0.2 * note.Strength * levels.Index().Sum(level => level.Item * Sin(Tau * phase * (level.Index + 1)));
        }).Shaped(0.018, note.Seconds, 0.09);
    }

    /// <summary>Somebody speaks without words: a buzzing source goes through three resonances that wander between vowels.</summary>
    public static Wave Murmur(Note note)
    {
        const int block = 32;
        (double A, double B, double C)[] vowels = [(700, 1150, 2500), (480, 1750, 2450), (310, 850, 2300), (540, 950, 2400), (380, 2000, 2600)];
        var chance = new Random(note.Seed);
        // The rise is in semitones over the whole phrase. A "phrase" value replaces the length of
        // the note, and "slow" stretches the syllables.
        double rise = note.Part["rise", 0], length = note.Part["phrase", note.Seconds], slow = note.Part["slow", 1];
        var sound = new Wave(length + 0.1);
        var a = Filter.BandPass(500);
        var b = Filter.BandPass(1200);
        var c = Filter.BandPass(2400);
        var soft = Filter.LowPass(2600, 0.6);
        var breath = new Noise(note.Seed);
        var (now, goal) = (vowels[0], vowels[0]);
        double phase = 0, last = 0, begin = 0, end = 0, loud = 0, tilt = 0, mouth = 0, step = 0, side = chance.Between(0.2, 0.8);
        for (int i = 0; i < sound.Length; i++)
        {
            double t = (double)i / Rate;
            // A new syllable begins here. As end starts at 0, the first sample already chooses
            // one.
            if (t >= end)
            {
                (begin, end) = (end, end + chance.Between(0.12, 0.24) * slow);
                // A syllable that would end within 0.06 seconds of the phrase's end, or after it,
                // ends exactly there. From then on this branch runs at each sample with loud at 0,
                // which silences the last 0.1 seconds.
                if (end > length - 0.06) end = length;
                loud = t >= length ? 0 : chance.Between(0.55, 1);
                // A rising phrase keeps only 8 percent of the random tilt, about a quarter of a
                // semitone, so that the rise stays clear.
                tilt = chance.Between(-3.2, 3.2) * (rise > 0 ? 0.08 : 1);
                goal = vowels[chance.Next(vowels.Length)];
            }

            if (i % block == 0)
            {
                // The resonances move 2 percent of the remaining way in each block, so they glide
                // between vowels and cover half the distance in about 35 blocks.
                now = (now.A + (goal.A - now.A) * 0.02, now.B + (goal.B - now.B) * 0.02, now.C + (goal.C - now.C) * 0.02);
                a.Tune(now.A, 3.5);
                b.Tune(now.B, 5);
                c.Tune(now.C, 6);
                // In the silent tail, begin equals end, and the lower limit of 0.05 prevents a
                // division by zero.
                double way = (t - begin) / Max(0.05, end - begin);
                // The sum is in semitones: the syllable's tilt, the rise of the phrase, a fall
                // within each syllable that vanishes at a rise of 7, and a slight vibrato.
                step = note.Hertz * Pow(2, (tilt + rise * t / length - (1 - rise / 7) * way + 0.15 * Sin(Tau * 5.3 * t)) / 12) / Rate;
                mouth = Pow(Max(0, Sin(PI * Clamp(way, 0, 1))), 0.6) * loud;
            }

            phase = (phase + step) % 1;
            // The throat opens during 40 percent of the cycle, closes faster during the next 14
            // percent, and stays shut for the rest.
            double throat = phase < 0.4 ? 0.5 - 0.5 * Cos(PI * phase / 0.4) : phase < 0.54 ? Cos(PI * (phase - 0.4) / 0.28) : 0;
            // The source is the change of the opening since the last sample. This change grows
            // with the pitch, so dividing by note.Hertz keeps high and low voices about equally
            // strong.
            double source = soft.Step((throat - last) * 1500 / note.Hertz + breath.Next() * 0.02);
            last = throat;
            double voice = a.Step(source) * 0.5 + b.Step(source) * 0.42 + c.Step(source) * 0.2 + source * 0.04;
            double x = voice * mouth * note.Strength * 1.3;
            // The squares of the two factors add up to 1, so the power stays the same wherever the
            // speaker stands.
            sound.Left[i] = (float)(x * Sqrt(1 - side));
            sound.Right[i] = (float)(x * Sqrt(side));
        }

        return sound.Shaped(0.01);
    }

    /// <summary>A bird gives a few short whistles. Every bird has its own phrase.</summary>
    public static Wave Bird(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(1.6);
        double side = chance.NextDouble(), bend = chance.Between(-0.25, 0.3), pace = chance.Between(0.09, 0.19);
        int calls = chance.Next(1, 6);
        for (int call = 0; call < calls; call++)
        {
            // Whistles can last longer than the pace between them, so they may overlap and are
            // added to the samples below rather than replacing them.
            int from = (int)((call * pace + 0.02 * chance.NextDouble()) * Rate), span = (int)(chance.Between(0.05, 0.11) * Rate);
            double tone = note.Hertz * chance.Between(0.94, 1.07), phase = 0;
            for (int i = 0; i < span && from + i < sound.Length; i++)
            {
                double t = (double)i / span;
                phase += tone * (1 + bend * (t - 0.5) + 0.05 * Sin(PI * 3 * t)) / Rate;
                double x = 0.2 * note.Strength * Pow(Sin(PI * t), 2) * (Sin(Tau * phase) + 0.08 * Sin(Tau * 2 * phase));
                sound.Left[from + i] += (float)(x * Sqrt(1 - side));
                sound.Right[from + i] += (float)(x * Sqrt(side));
            }
        }

        return sound;
    }

    /// <summary>A car passes two streets away.</summary>
    public static Wave Car(Note note)
    {
        var chance = new Random(note.Seed);
        var sound = new Wave(chance.Between(6, 11));
        bool fromLeft = chance.Next(2) == 0;
        var tyres = Filter.BandPass(500, 0.6);
        var motor = Filter.BandPass(130, 1.5);
        var noise = new Noise(note.Seed);
        for (int i = 0; i < sound.Length; i++)
        {
            // The car is loudest in the middle and silent at both ends, while side moves steadily
            // from one channel to the other.
            double t = (double)i / sound.Length, near = Pow(Sin(PI * t), 3), side = fromLeft ? t : 1 - t;
            if (i % 64 == 0) tyres.Tune(240 + 520 * near, 0.6);
            double air = noise.Next(), x = note.Strength * near * (0.2 * tyres.Step(air) + 0.12 * motor.Step(air));
            sound.Left[i] = (float)(x * Sqrt(1 - side));
            sound.Right[i] = (float)(x * Sqrt(side));
        }

        return sound;
    }

    /// <summary>A quiet noise between two frequencies, which slowly becomes louder and softer. The sound can repeat without a break.</summary>
    public static Wave Air(Note note)
    {
        var sound = new Wave(note.Seconds);
        double low = note.Part["from", 80], high = note.Part["to", 400], breath = note.Part["breath", 0.3];
        foreach (var (side, channel) in sound.Channels.Index())
        {
            var noise = new Noise(note.Seed + side);
            foreach (ref float sample in channel.AsSpan()) sample = (float)noise.Next();
        }

        sound.Through(Filter.HighPass(low), ring: true).Through(Filter.LowPass(high), ring: true).Through(Filter.LowPass(high * 1.6), ring: true);
        foreach (var (side, channel) in sound.Channels.Index())
        {
            for (int i = 0; i < channel.Length; i++)
            {
                double t = Tau * i / channel.Length;
                // The factors 3, 7 and 11 must stay whole numbers, so that each swell ends where
                // it began. The weights add up to 1, so a breath of 0.3 keeps the volume between
                // 0.7 and 1.3 times note.Strength.
                channel[i] *= (float)(note.Strength * (1 + breath * (0.5 * Sin(3 * t + side) + 0.3 * Sin(7 * t + 2) + 0.2 * Sin(11 * t + side * 2))));
            }
        }

        return sound;
    }

    /// <summary>
    /// The running engines of an aircraft that stands still: two propellers and a turbine. Every wave ends where it began, so that the sound
    /// can repeat.
    /// </summary>
    public static Wave Hum(Note note)
    {
        var chance = new Random(note.Seed);
        List<(double Turn, double Level, double Phase)> waves = [(Fit(10.68), 0.05, 0), (Fit(16.02), 0.018, 0)];
        for (int k = 1; k <= 14; k++)
        {
            waves.Add((Fit(k), Pow(k, -0.85), Tau * chance.NextDouble()));
            // A second wave, 1.1 percent higher, beats slowly against each harmonic, like two
            // propellers that do not turn quite alike.
            waves.Add((Fit(k * 1.011), 0.14 * Pow(k, -0.8), Tau * chance.NextDouble()));
        }

        double chop = Fit(0.25);
        return Fill(note.Seconds, t => 0.2 * note.Strength * (1 + 0.08 * Sin(chop * t)) * waves.Sum(wave => wave.Level * Sin(wave.Turn * t + wave.Phase)));

        // Rounds to a whole number of cycles in the sound and returns radians per second. With 20
        // hertz, a ratio of 1.011 and 10 seconds, 202.2 cycles become 202, which is 20.2 hertz.
        double Fit(double ratio) => Tau * Round(note.Hertz * ratio * note.Seconds) / note.Seconds;
    }

    /// <summary>Makes the same sound in both channels from a function of time.</summary>
    public static Wave Fill(double seconds, Func<double, double> wave)
    {
        var sound = new Wave(seconds);
        // The function is called once for each sample, in order of time. Callers rely on this,
        // because their functions advance phases, filters and noise with each call.
        for (int i = 0; i < sound.Length; i++) sound.Left[i] = sound.Right[i] = (float)wave((double)i / Rate);
        return sound;
    }
}
