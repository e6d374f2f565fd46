namespace Ostrevia.Game;

/// <summary>A runway. The left one has the number 0, the right one has 1.</summary>
public sealed class Runway(int index)
{
    const int FirstLongLevel = 2;

    public int Index => index;

    /// <summary>The runway as an object of the city.</summary>
    public KeyObject? KeyObject { get; set; }

    /// <summary>The aircraft that uses the runway. Null while the runway is free.</summary>
    public KeyObject? Transport { get; set; }

    /// <summary>Whether the aircraft that uses the runway is landing.</summary>
    public bool IsForLanding { get; set; }

    /// <summary>The level, counted from 0. -1 while the runway is not built.</summary>
    public int Level { get; set; } = -1;

    public bool IsBusy => Transport is not null;
    public bool IsBought => Level >= 0;
    public bool IsLong => Level >= FirstLongLevel;
}
