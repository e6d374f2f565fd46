namespace Ostrevia.Engine;

/// <summary>How much the graphics card is asked to do.</summary>
public enum Quality { Low, High }

/// <summary>What the game wants of its window. It may change at any time; without a window it changes nothing.</summary>
public sealed class Display
{
    /// <summary>The most frames in a second.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Low draws the same world with fewer details.</summary>
    public Quality Quality { get; set; } = Quality.High;
}
