namespace Ostrevia.Engine;

/// <summary>How much the graphics card is asked to do.</summary>
public enum Quality { Low, High }

/// <summary>What the game wants of its window. It may change at any time; without a window it changes nothing.</summary>
public sealed class Display
{
    /// <summary>Frames in a second. The window takes the nearest rate that its screen can show evenly. 0 asks for as many as possible.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>
    /// Whether the game speaks Japanese. Characters that Chinese has too then take their Japanese form even where no kana stands beside them.
    /// </summary>
    public bool IsJapanese { get; set; }

    /// <summary>Where somebody types on the screen; null while nobody does. Input methods work only there.</summary>
    public Rect? Caret { get; internal set; }

    /// <summary>Off where the processor has to draw everything itself.</summary>
    public bool HasGraphicsCard { get; internal set; } = true;

    /// <summary>Off where nobody will look at the picture: the game may leave out what is only there to be seen.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>Low draws the same world with fewer details.</summary>
    public Quality Quality { get; set; } = Quality.High;
}
