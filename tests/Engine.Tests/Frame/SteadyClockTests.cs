using Microsoft.Extensions.Time.Testing;

namespace Ostrevia.Engine.Tests;

public class SteadyClockTests
{
    static readonly DateTimeOffset Noon = new(2030, 1, 30, 12, 0, 0, TimeSpan.Zero);

    readonly FakeTimeProvider _computer = new(Noon);

    /// <summary>Each case lists moves of the computer's clock in hours, and after each the hours that have passed here.</summary>
    [Theory]
    [InlineData("+1 1", "+8 9")]
    [InlineData("-3 0", "+1 1", "+3 1")]
    [InlineData("-3 0", "+8 5")]
    [InlineData("-48 0", "+30 30", "+60 42")]
    [InlineData("-48 0", "+47.9 0", "+1 0.9")]
    [InlineData("+1080 1080", "-1080 1080", "+24 1104")]
    [InlineData("-3 0", "-600 0", "+5 5")]
    [InlineData("+400000 0", "+2 2", "-400000 2", "+1 3")]
    public void ItNeverRunsBackAndCatchesUp(params string[] moves)
    {
        var clock = new SteadyClock(_computer);
        clock.GetUtcNow();
        foreach (string move in moves)
        {
            double[] hours = [.. move.Split(' ').Select(double.Parse)];
            _computer.AdjustTime(_computer.GetUtcNow().AddHours(hours[0]));
            Assert.Equal(Noon.AddHours(hours[1]), clock.GetUtcNow(), TimeSpan.FromSeconds(1));
        }
    }

    /// <summary>Each case plays on from a moment that was seen before. All numbers are hours.</summary>
    /// <param name="moment">the latest moment that was seen, counted from now on</param>
    /// <param name="ahead">how far the computer's clock was ahead at that moment</param>
    /// <param name="expected">how much later it is here than by the computer's clock</param>
    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(-1, 48, 0)]
    [InlineData(2, 0, 2)]
    [InlineData(2, 3, 3)]
    [InlineData(30, 0, 48)]
    [InlineData(40, 48, 48)]
    [InlineData(47.5, 48.01, 48)]
    [InlineData(1, 600, 1)]
    [InlineData(-400_001, 0, -399_984)]
    [InlineData(-400_021, -399_984, -399_984)]
    public void ItGoesOnFromAMomentThatWasSeenBefore(double moment, double ahead, double expected)
    {
        var clock = new SteadyClock(_computer);
        clock.GoOnFrom(Noon.AddHours(moment), TimeSpan.FromHours(ahead));
        Assert.Equal(Noon.AddHours(expected), clock.GetUtcNow());
        _computer.Advance(TimeSpan.FromMinutes(10));
        Assert.Equal(Noon.AddHours(expected).AddMinutes(10), clock.GetUtcNow());
    }
}
