namespace Ostrevia.Game;

public sealed record OpenSelectTruckContractWindowMessage(Transport Transport);

/// <summary>Opens the garage and the choice of tenders, and starts the trips that are chosen there.</summary>
public interface ITruckContractWindowService
{
    /// <param name="keyObject">the truck to select; null for the first</param>
    void ShowWindow(KeyObject? keyObject = null);

    void ShowWindowWithEmptyStand();
    void ShowWindowWithButtonHighlight(Transport transport, HighlightButtonType button);
    void ShowUpgradeWindow(Transport transport);

    /// <param name="tenderId">the card to scroll to and point at; 0 for none</param>
    void OpenSelectTender(Transport transport, int tenderId = 0);
}
