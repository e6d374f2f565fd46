namespace Ostrevia.Engine;

/// <summary>How finely the game is drawn.</summary>
public enum Quality { Low, High }

/// <summary>What the game and its window have to know of each other.</summary>
public sealed class Display
{
    /// <summary>
    /// How many frames are wanted in a second. The window takes the nearest rate that its screen can show evenly. 0 asks for as many as
    /// possible.
    /// </summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Whether the game speaks Japanese. Characters that Chinese shares with Japanese then have their Japanese form.</summary>
    public bool IsJapanese { get; set; }

    /// <summary>The place on the screen where the player types. Null while he does not type. Input methods are then switched off.</summary>
    public Rect? Caret { get; internal set; }

    /// <summary>Whether a graphics card draws the game. Without a graphics card, the processor has to draw it.</summary>
    public bool HasGraphicsCard { get; internal set; } = true;

    /// <summary>The name of the graphics card, or of the driver that draws with the processor. Empty without a window.</summary>
    public string GraphicsCard { get; internal set; } = "";

    /// <summary>
    /// Whether the system has the window's thread at the moment. On Windows it keeps the thread, and no frame can begin, while the player holds
    /// the title bar or has the window's menu open.
    /// </summary>
    public bool IsWithSystem { get; internal set; }

    /// <summary>Whether somebody looks at the picture. If not, the game may leave out what is only there to be seen.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>How finely the world is drawn. Low quality shows the same world with fewer details.</summary>
    public Quality Quality { get; set; } = Quality.High;
}
