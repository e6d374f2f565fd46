namespace Ostrevia.Game;

/// <summary>The left runway has index 0, the right one 1.</summary>
public sealed class Runway(int index)
{
    const int FirstLongLevel = 2;

    public int Index => index;

    /// <summary>The runway's building.</summary>
    public KeyObject? KeyObject { get; set; }

    /// <summary>The aircraft that occupies it.</summary>
    public KeyObject? Transport { get; set; }

    /// <summary>The occupant lands on it.</summary>
    public bool IsForLanding { get; set; }

    /// <summary>From 0 on, and -1 while it is not built.</summary>
    public int Level { get; set; } = -1;

    public bool IsBusy => Transport is not null;
    public bool IsBought => Level >= 0;
    public bool IsLong => Level >= FirstLongLevel;
}
