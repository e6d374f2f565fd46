using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>
/// Measures how loud a sound is to people, in LUFS. This is the power of the sound in decibels, in which very low tones count less and high
/// tones count more. A tone of 1000 hertz at full volume has 0, and softer sounds have negative numbers.
/// </summary>
static class Loudness
{
    const int Step = Wave.Rate / 10, StepsOfBlock = 4;
    const double Silence = 1e-12;

    /// <summary>
    /// Returns the loudness of a sound. Short sounds count by their loudest moment, long ones by everything that is not much softer than the
    /// rest.
    /// </summary>
    public static double Of(Wave sound)
    {
        double[] blocks = Blocks(sound);
        if (sound.Seconds < 5) return Level(blocks.Max());
        double gate = Level(Average(blocks, -70)) - 10;
        return Level(Average(blocks, gate));
    }

    static double Average(double[] blocks, double gate) => blocks.Where(power => Level(power) > gate).DefaultIfEmpty(Silence).Average();

    static double Level(double power) => -0.691 + 10 * Log10(power + Silence);

    /// <summary>Returns the power of each stretch of 0.4 seconds. A new stretch begins every 0.1 seconds.</summary>
    static double[] Blocks(Wave sound)
    {
        double[][] channels = [.. sound.Channels.AsParallel().Select(StepsOf)];
        double[] steps = [.. channels[0].Zip(channels[1], (left, right) => left + right)];
        return [.. Enumerable.Range(0, Max(1, steps.Length - StepsOfBlock + 1)).Select(i => steps.Skip(i).Take(StepsOfBlock).Sum())];
    }

    static double[] StepsOf(float[] channel)
    {
        // People hear little below 40 Hertz, and high sounds seem louder to them.
        var (low, high) = (Filter.HighPass(38.1, 0.5), Filter.Shelf(1682, 4));
        double[] powers = new double[channel.Length / Step + 1];
        for (int i = 0; i < channel.Length; i++)
        {
            double x = low.Step(high.Step(channel[i]));
            powers[i / Step] += x * x / (Step * StepsOfBlock);
        }

        return powers;
    }
}
