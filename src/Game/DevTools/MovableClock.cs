namespace Ostrevia.Game;

/// <summary>The system's clock, which a developer or a test may set forward. The game takes a jump of a minute or more for a pause.</summary>
public class MovableClock : TimeProvider
{
    public TimeSpan Jump { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Jump;
}
