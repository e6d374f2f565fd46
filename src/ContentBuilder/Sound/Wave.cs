using System.Numerics;
using System.Runtime.Intrinsics;
using Ostrevia.Engine;

namespace Ostrevia.ContentBuilder;

/// <summary>A sound with two channels of samples. Only samples between -1 and 1 can be saved.</summary>
sealed class Wave(int length)
{
    public const int Rate = Mixer.Rate;

    public Wave(double seconds) : this((int)Math.Ceiling(seconds * Rate)) { }

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public float[][] Channels => [Left, Right];
    public int Length => length;
    public double Seconds => (double)length / Rate;

    public Wave Cleared()
    {
        foreach (float[] channel in Channels) Array.Clear(channel);
        return this;
    }

    /// <summary>Mixes another sound into this one.</summary>
    /// <param name="ring">whether what runs over the end begins again at the start, so that a loop has no seam</param>
    public void Add(Wave other, int start = 0, double left = 1, double right = 1, bool ring = false)
    {
        int read = Math.Max(0, ring ? 0 : -start), write = ring ? (start % length + length) % length : Math.Max(0, start);
        while (read < other.Length && write < length)
        {
            int count = Math.Min(other.Length - read, length - write);
            Add(other.Left.AsSpan(read, count), Left.AsSpan(write), (float)left);
            Add(other.Right.AsSpan(read, count), Right.AsSpan(write), (float)right);
            if (!ring) return;
            read += count;
            write = 0;
        }
    }

    public Wave Scaled(double factor)
    {
        foreach (float[] channel in Channels)
            foreach (ref float sample in channel.AsSpan()) sample *= (float)factor;
        return this;
    }

    /// <param name="ring">whether the filter runs twice, so that its state at the end fits the start</param>
    public Wave Through(Filter filter, bool ring = false)
    {
        Parallel.ForEach(Channels, channel =>
        {
            var own = filter;
            if (ring) foreach (float sample in channel) own.Step(sample);
            foreach (ref float sample in channel.AsSpan()) sample = (float)own.Step(sample);
        });
        return this;
    }

    /// <summary>
    /// Fades the sound in at its start. After the given number of seconds, the sound dies away. Its last samples always fade to silence.
    /// </summary>
    public Wave Shaped(double attack, double seconds = double.PositiveInfinity, double release = 1)
    {
        const int tail = 400;
        int rise = (int)(attack * Rate) + 1, end = (int)Math.Min(length, seconds * Rate);
        float keep = (float)Math.Exp(-5 / (release * Rate));
        foreach (float[] channel in Channels)
        {
            for (int i = 0; i < rise && i < length; i++) channel[i] *= (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / rise));
            float gain = 1;
            foreach (ref float sample in channel.AsSpan(end)) sample *= gain *= keep;
            for (int i = 0; i < tail && i < length; i++) channel[^(i + 1)] *= i / (float)tail;
        }

        return this;
    }

    /// <summary>Adds a tone that dies away.</summary>
    /// <param name="fall">the seconds until the tone has become 60 decibels softer</param>
    public static void Ring(Span<float> channel, double hertz, double level, double fall, double from = 0)
    {
        const double silence = 1e-5;
        const int step = 16;
        if (hertz > 15000 || Math.Abs(level) <= silence) return;

        // The tone is one coordinate of a point that circles around zero and comes nearer to it. Sixteen samples of the tone are calculated at
        // once.
        double turn = Math.Tau * hertz / Rate, shrink = Math.Pow(0.001, 1 / (fall * Rate));
        Span<float> x = stackalloc float[step], y = stackalloc float[step];
        for (int i = 0; i < step; i++)
        {
            (double sin, double cos) = Math.SinCos(turn * i);
            double size = level * Math.Pow(shrink, i);
            (x[i], y[i]) = ((float)(size * cos), (float)(size * sin));
        }

        (Vector256<float> x1, Vector256<float> x2) = (Vector256.Create<float>(x), Vector256.Create<float>(x[8..]));
        (Vector256<float> y1, Vector256<float> y2) = (Vector256.Create<float>(y), Vector256.Create<float>(y[8..]));
        double shrinks = Math.Pow(shrink, step);
        var along = Vector256.Create((float)(shrinks * Math.Cos(turn * step)));
        var across = Vector256.Create((float)(shrinks * Math.Sin(turn * step)));
        int start = (int)(from * Rate), heard = (int)(fall * Rate * Math.Log10(Math.Abs(level) / silence) / 3);
        int end = Math.Min(channel.Length, start + heard);
        for (int i = start; i + step <= end; i += step)
        {
            var sound = channel[i..];
            (Vector256.Create<float>(sound) + y1).CopyTo(sound);
            (Vector256.Create<float>(sound[8..]) + y2).CopyTo(sound[8..]);
            (x1, y1) = (x1 * along - y1 * across, x1 * across + y1 * along);
            (x2, y2) = (x2 * along - y2 * across, x2 * across + y2 * along);
        }
    }

    /// <summary>Adds a tone to both channels.</summary>
    public void Ring(double hertz, double level, double fall, double from = 0, double side = 0.5)
    {
        Ring(Left, hertz, level * Math.Min(1, 2 - 2 * side), fall, from);
        Ring(Right, hertz, level * Math.Min(1, 2 * side), fall, from);
    }

    static void Add(ReadOnlySpan<float> from, Span<float> to, float gain)
    {
        int i = 0;
        for (; i + Vector<float>.Count <= from.Length; i += Vector<float>.Count)
            (new Vector<float>(to[i..]) + new Vector<float>(from[i..]) * gain).CopyTo(to[i..]);
        for (; i < from.Length; i++) to[i] += from[i] * gain;
    }
}
