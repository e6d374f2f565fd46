using System.Numerics;

namespace Ostrevia.Game;

public enum ShieldType { Circle, Rectangle, ListCitizenRectangle }

/// <summary>What a plate shows, and what a tap on it does. The plate is drawn anew when one of these values has changed.</summary>
/// <param name="Icon">the key of a picture</param>
public readonly record struct ShieldDescriptionData(string Icon, SignColour Background, Action Handler)
{
    /// <summary>The text of the plate: a count, or the time that is left.</summary>
    public string Text { get; init; } = "";

    /// <summary>The share of the work that is done, which is shown as a ring. Null shows no ring.</summary>
    public float? Progress { get; init; }

    /// <summary>The colour that fills the middle of the plate. Null leaves the plate in one colour.</summary>
    public SignColour? FillBackground { get; init; }

    /// <summary>Whether a tap collects something. Such a plate lies above all others.</summary>
    public bool IsDone { get; init; }

    public bool AnimationHourGlassActive { get; init; }
    public PassengerCounts CitizenData { get; init; }

    /// <summary>Whether the plate lists each kind of passenger instead of showing their sum.</summary>
    public bool FullList { get; init; }
}

public readonly record struct PassengerCounts(int Common, int Medics, int Tourists, int Engineers)
{
    public int Total => Common + Medics + Tourists + Engineers;

    /// <summary>The kind to which all passengers belong. Null when there are several kinds.</summary>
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

/// <summary>One plate. The model writes its values here, and the view reads them.</summary>
/// <param name="components">decide what the plate shows; if several have something to show, the last of them wins</param>
public sealed class ShieldDescription(ShieldType type, ShieldModelComponent[] components) : IDisposable
{
    ShieldModelComponent? _winner;

    public ShieldType Type => type;
    public bool Active => _winner is not null;

    /// <summary>
    /// What the plate shows. The value stays after the plate was switched off, so that the plate keeps its picture while it disappears.
    /// </summary>
    public ShieldDescriptionData Data { get; private set; }

    /// <summary>The place in the world at which the tip of the plate points.</summary>
    public Vector3 Position { get; set; }

    /// <summary>
    /// The side to which the plate leans when there are two plates: 1 is left, -1 is right. A single plate has 0 and stands upright.
    /// </summary>
    public int TurnPosition { get; set; }

    /// <summary>
    /// Whether the plate has begun to appear with its present content. While this is false, the view lets the plate appear anew.
    /// </summary>
    public bool LastSeen { get; set; }

    /// <summary>The view that draws the plate. Null while the plate is out of view or has disappeared.</summary>
    public BaseShieldView? View { get; set; }

    /// <summary>Asks the components what the plate shows.</summary>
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
