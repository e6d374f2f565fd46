namespace Ostrevia.Game;

/// <summary>
/// Opens and closes the hangar for aircraft and the garage for trucks. They open as soon as all windows before them have closed.
/// </summary>
public interface IFleetWindows
{
    /// <param name="vehicle">the vehicle that is selected; null selects the first card</param>
    /// <param name="button">the button at which an arrow points; null for none</param>
    void Show(TransportType type, IFleetActions actions, KeyObject? vehicle = null, HighlightButtonType? button = null);

    /// <summary>Opens the hangar or the garage at an empty stand. If there is none, the window opens at its first card.</summary>
    void ShowOnEmptyStand(TransportType type, IFleetActions actions);

    /// <summary>Closes the list from which the player chooses a trip, but not the hangar or the garage behind it.</summary>
    void CloseTripChoice(TransportType type);

    /// <summary>Closes the hangar or the garage, and the list of trips above it.</summary>
    void CloseAll(TransportType type);
}
