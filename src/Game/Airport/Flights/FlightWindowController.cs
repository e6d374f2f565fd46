namespace Ostrevia.Game;

/// <summary>Opens the hangar and the choice of flights, and starts the flights that are chosen there.</summary>
public interface IFlightWindowController
{
    /// <param name="aircraft">null for the flights of all aircraft</param>
    /// <param name="flightId">the card to scroll to and point at; 0 for none</param>
    void OpenSelectFlightWindow(Transport? aircraft, int flightId = 0);

    /// <param name="keyObject">the aircraft to select; null for the first</param>
    void OpenHangarWindow(KeyObject? keyObject = null);

    void OpenHangarWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);
    void OpenUpgradeWindow(Transport transport);
}
