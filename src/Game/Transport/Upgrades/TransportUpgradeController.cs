namespace Ostrevia.Game;

/// <summary>Sells upgrades of vehicles.</summary>
public interface ITransportUpgradeController
{
    /// <summary>Takes the price and upgrades the vehicle. If the player lacks some of the items, the callback gets the whole price.</summary>
    bool TryUpgradeCharacteristic(Transport transport, TransportCharacteristic characteristic, Action<List<IInventoryItem>>? notEnoughItems);

    /// <param name="closeParentWindow">closes the window from which the player has come; called when he leaves to get a missing item</param>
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
