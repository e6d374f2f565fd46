namespace Ostrevia.Game;

/// <summary>Opens the hangar for aircraft and the garage for trucks, when all windows before it have closed.</summary>
public interface IFleetWindows
{
    /// <param name="vehicle">the one to select; null for the first card</param>
    /// <param name="button">gets an arrow</param>
    void Show(TransportType type, IFleetActions actions, KeyObject? vehicle = null, HighlightButtonType? button = null);

    /// <summary>On the first card where no stand is empty.</summary>
    void ShowOnEmptyStand(TransportType type, IFleetActions actions);

    /// <summary>The choice of flights or tenders alone.</summary>
    void CloseTripChoice(TransportType type);

    /// <summary>The hangar or garage, and the choice of trips above it.</summary>
    void CloseAll(TransportType type);
}
