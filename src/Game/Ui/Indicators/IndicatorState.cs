namespace Ostrevia.Game;

/// <summary>The two markers of a badge: the red dot for news, and the gift for something that can be collected.</summary>
public enum IndicatorType { DefaultIndicator, GiftIndicator }

/// <summary>
/// The state of a badge. A marker is shown while it is active and not acknowledged. "Acknowledged" means that the player has seen the news or
/// has collected the gift.
/// </summary>
public interface IReadOnlyIndicatorState
{
    bool Active { get; }
    bool ActiveGift { get; }
    bool Acknowledged { get; }
    bool AcknowledgedGift { get; }
}

public sealed class IndicatorState : IReadOnlyIndicatorState
{
    public bool Active { get; private set; }
    public bool ActiveGift { get; private set; }
    public bool Acknowledged { get; private set; }
    public bool AcknowledgedGift { get; private set; }

    /// <summary>Switches a marker on or off. Afterwards the marker counts as not acknowledged.</summary>
    public void SetActive(bool active, IndicatorType indicatorType)
    {
        if (indicatorType is IndicatorType.GiftIndicator)
        {
            ActiveGift = active;
            AcknowledgedGift = false;
        }
        else
        {
            Active = active;
            Acknowledged = false;
        }
    }

    public void SetAcknowledge(IndicatorType indicatorType)
    {
        if (indicatorType is IndicatorType.GiftIndicator) AcknowledgedGift = ActiveGift;
        else Acknowledged = Active;
    }
}

public static class IndicatorStateExtensions
{
    public static bool IsActive(this IReadOnlyIndicatorState state, IndicatorType indicatorType) =>
        indicatorType is IndicatorType.GiftIndicator ? state.ActiveGift : state.Active;

    public static bool IsShown(this IReadOnlyIndicatorState state, IndicatorType indicatorType) =>
        state.IsActive(indicatorType) && !(indicatorType is IndicatorType.GiftIndicator ? state.AcknowledgedGift : state.Acknowledged);
}
