using System.Numerics;

namespace Ostrevia.Game;

public enum ShieldType { Circle, Rectangle, ListCitizenRectangle }

/// <summary>What a plate shows, and what a tap on it does. The plate is drawn anew when this is no longer equal to what it was.</summary>
/// <param name="Icon">a picture key</param>
public readonly record struct ShieldDescriptionData(string Icon, SignColour Background, Action Handler)
{
    /// <summary>A count, or the time that is left.</summary>
    public string Text { get; init; } = "";

    /// <summary>The share that is done; with one the plate has a ring.</summary>
    public float? Progress { get; init; }

    /// <summary>Something is finished and waits for the player: the whole plate is green.</summary>
    public bool IsDone { get; init; }

    public bool AnimationHourGlassActive { get; init; }
    public PassengerCounts CitizenData { get; init; }

    /// <summary>A list plate shows a row for each type of passenger, not their sum.</summary>
    public bool FullList { get; init; }
}

public readonly record struct PassengerCounts(int Common, int Medics, int Tourists, int Engineers)
{
    public int Total => Common + Medics + Tourists + Engineers;

    /// <summary>Null where there are several types.</summary>
    public PassengerType? OnlyType =>
        Common == Total ? PassengerType.Common
        : Medics == Total ? PassengerType.Medic
        : Tourists == Total ? PassengerType.Tourist
        : Engineers == Total ? PassengerType.Engineer
        : null;

    public int this[PassengerType type] => type switch
    {
        PassengerType.Medic => Medics,
        PassengerType.Tourist => Tourists,
        PassengerType.Engineer => Engineers,
        _ => Common,
    };
}

/// <summary>One plate of a shield: its model writes here, and its view reads.</summary>
/// <param name="components">the last one that has something to show fills the plate</param>
public sealed class ShieldDescription(ShieldType type, ShieldModelComponent[] components) : IDisposable
{
    ShieldModelComponent? _winner;

    public ShieldType Type => type;
    public bool Active => _winner is not null;

    /// <summary>Stays as it was while the plate is not active, so that it can shrink away.</summary>
    public ShieldDescriptionData Data { get; private set; }

    /// <summary>The point of the world at the tip of the plate.</summary>
    public Vector3 Position { get; set; }

    /// <summary>1 leans to the left and -1 to the right, for the two plates of a pair.</summary>
    public int TurnPosition { get; set; }

    /// <summary>The plate has popped in with what its present component shows.</summary>
    public bool LastSeen { get; set; }

    /// <summary>Null while the plate is out of view, or has shrunk away.</summary>
    public BaseShieldView? View { get; set; }

    /// <summary>Lets the components compete for the plate.</summary>
    public void Refresh(IShieldFilterService filter)
    {
        for (int i = components.Length - 1; i >= 0; i--)
        {
            if (filter.Hides(components[i]) || components[i].Describe() is not { } data) continue;
            if (components[i] != _winner) LastSeen = false;
            _winner = components[i];
            Data = data;
            return;
        }

        Clear();
    }

    public void Clear() => _winner = null;

    public void Dispose()
    {
        foreach (var component in components) (component as IDisposable)?.Dispose();
    }
}
