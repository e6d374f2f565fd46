namespace Ostrevia.Game;

/// <summary>Sells the upgrade steps of a vehicle.</summary>
public interface ITransportUpgradeController
{
    /// <summary>Pays and takes the next step. When the player has too little, it hands over the whole price.</summary>
    bool TryUpgradeCharacteristic(Transport transport, TransportCharacteristic characteristic, Action<List<IInventoryItem>>? notEnoughItems);

    /// <param name="closeParentWindow">closes the calling window, when the player is led away to find an item</param>
    void ShowTransportUpgradeWindow(Transport? transport, Action? closeParentWindow);
}

public sealed class TransportUpgradeController(IInventoryService inventory, Till till, IMessageService messages) : ITransportUpgradeController
{
    public bool TryUpgradeCharacteristic(Transport transport, TransportCharacteristic characteristic, Action<List<IInventoryItem>>? notEnoughItems)
    {
        var upgrades = transport.TransportUpgrades;
        if (upgrades.IsAtLimit || upgrades.GetNextUpgrade(characteristic) is not { } next) return false;

        List<IInventoryItem> price = [new InventoryItem(next.PriceItem, next.Count)];
        if (!inventory.CanTakeItems(price))
        {
            notEnoughItems?.Invoke(price);
            return false;
        }

        if (!till.TryTake(price, new UpgradeTransportContext(transport.KeyObject.Entity.Id))) return false;
        upgrades.AddNextUpgrade(characteristic);
        return true;
    }

    public void ShowTransportUpgradeWindow(Transport? transport, Action? closeParentWindow)
    {
        if (transport is not null) messages.SendMessage(new OpenTransportUpgradeWindowMessage(transport, closeParentWindow));
    }
}

public static class TransportUpgradeControllerRegister
{
    public static void AddTransportUpgradeController(this ServicesSystem services)
    {
        services.Add<ITransportUpgradeController, TransportUpgradeController>();
        services.AddWindow<OpenTransportUpgradeWindowMessage, TransportUpgradeWindow, TransportUpgradeWindowModel, TransportUpgradeWindowViewModel>();
    }
}
