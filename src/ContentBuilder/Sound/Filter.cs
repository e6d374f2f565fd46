using static System.Math;

namespace Ostrevia.ContentBuilder;

/// <summary>A filter with two poles. Its frequency may change while a sound runs through it. Each copy has a state of its own.</summary>
struct Filter
{
    const double Even = 0.707;

    readonly double _dry, _low, _band, _high;
    double _first, _second, _pitch, _damping, _share;

    Filter(double hertz, double q, double dry = 0, double low = 0, double band = 0, double high = 0)
    {
        _dry = dry;
        _low = low;
        _band = band;
        _high = high;
        Tune(hertz, q);
    }

    public static Filter LowPass(double hertz, double q = Even) => new(hertz, q, low: 1);
    public static Filter HighPass(double hertz, double q = Even) => new(hertz, q, high: 1);
    public static Filter BandPass(double hertz, double q = Even) => new(hertz, q, band: 1);

    /// <summary>Makes a filter that makes the frequencies around the given one louder or softer.</summary>
    public static Filter Bell(double hertz, double decibels, double q = 1) => new(hertz, q, dry: 1, band: (Pow(10, decibels / 20) - 1) / q);

    /// <summary>Makes a filter that makes all frequencies above the given one louder or softer.</summary>
    public static Filter Shelf(double hertz, double decibels)
    {
        double gain = Pow(10, decibels / 20);
        return new(hertz, Even, low: 1, band: Sqrt(gain) / Even, high: gain);
    }

    public void Tune(double hertz, double q = Even)
    {
        _pitch = Tan(PI * Clamp(hertz, 10, 19000) / Wave.Rate);
        _damping = 1 / q;
        _share = 1 / (1 + _pitch * (_pitch + _damping));
    }

    public double Step(double x)
    {
        double high = (x - (_pitch + _damping) * _first - _second) * _share;
        double band = _pitch * high + _first;
        double low = _pitch * band + _second;
        _first = _pitch * high + band;
        _second = _pitch * band + low;
        return _dry * x + _low * low + _band * band + _high * high;
    }
}

/// <summary>White noise. The same seed always gives the same noise.</summary>
struct Noise(int seed)
{
    uint _state = (uint)seed * 2654435761 | 1;

    /// <summary>Returns the next sample. The samples have a mean power of 1.</summary>
    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state * (2 * 1.732 / uint.MaxValue) - 1.732;
    }
}

static class Chance
{
    /// <summary>Returns a random number that is mostly near 0, and never beyond 3.4.</summary>
    public static double Around(this Random random) =>
        (random.NextDouble() + random.NextDouble() + random.NextDouble() + random.NextDouble() - 2) * 1.7;

    public static double Between(this Random random, double low, double high) => low + (high - low) * random.NextDouble();
}
