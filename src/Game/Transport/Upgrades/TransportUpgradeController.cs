namespace Ostrevia.Game;

/// <summary>Sells the upgrade steps of a vehicle.</summary>
public interface ITransportUpgradeController
{
    /// <summary>Pays and takes the next step. When items are short, it hands over those that are missing.</summary>
    bool TryUpgradeCharacteristic(Transport transport, TransportCharacteristic characteristic, Action<List<IInventoryItem>>? notEnoughItems);

    /// <param name="closeParentWindow">closes the calling window, when the player is led away to find an item</param>
    void ShowTransportUpgradeWindow(Transport? transport, Action? closeParentWindow);
}
