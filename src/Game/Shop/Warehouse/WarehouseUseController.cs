namespace Ostrevia.Game;

/// <summary>Uses one kind of stored things. Nothing is given before the thing has left the inventory.</summary>
public interface IWarehouseUseComponent
{
    bool CanUseItem(IInventoryItem item);

    /// <param name="window">closes when the thing appears in the city</param>
    /// <param name="button">the pressed one, out of which the contents of a pack fly</param>
    void UseItem(WindowModel window, IInventoryItem item, Button? button);
}

/// <summary>The first component that knows a thing uses it.</summary>
public sealed class WarehouseUseController(IReadOnlyList<IWarehouseUseComponent> components)
{
    public bool CanUseItem(IInventoryItem item) => Find(item) is not null;

    public void UseItem(WindowModel window, IInventoryItem item, Button? button) => Find(item)?.UseItem(window, item, button);

    IWarehouseUseComponent? Find(IInventoryItem item) => item.Count > 0 ? components.FirstOrDefault(component => component.CanUseItem(item)) : null;
}

/// <summary>A building leaves the warehouse when the player has put it down.</summary>
sealed class BuildingUseComponent(BuildingDelivery delivery, IInventoryService inventory, GameState game, IMessageService messages) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => item.Entity.IsBuilding();

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        if (!game.TutorialLeads && !delivery.CheckConsumption(item.Entity, window.CloseWindow, Reopen)) return;
        delivery.Place(window, item.Entity, PlacingType.FromWarehouse, () => inventory.TryTakeItem(item.Entity, 1, new UseFromWarehouseContext()));

        void Reopen() => messages.SendMessage(new OpenWarehouseWindowByEntityMessage(item.Entity));
    }
}

sealed class TransportUseComponent(VehicleDelivery delivery, IInventoryService inventory) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => item.Entity.HasBehaviour<Behavior.Transport>();

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        // Taken first, so that one item never gives two vehicles.
        var context = new UseFromWarehouseContext();
        if (inventory.TryTakeItem(item.Entity, 1, context)) delivery.Park(window, item.Entity, onRefused: () => inventory.AddItem(item.Entity, 1, context));
    }
}

sealed class BuffUseComponent(BuffUseService buffs, ITextPopupService textPopups, ILocalizationService texts) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => buffs.CanUse(item);

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        if (buffs.TryUse(item)) textPopups.LaunchTextPopupNearCursor(new(item.Entity.LocalizeName(texts)));
    }
}

sealed class ResourceUseComponent(PackDelivery delivery, IInventoryService inventory, ITextPopupService textPopups, ILocalizationService texts)
    : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => item.Entity.HasTag(GameConst.ITEM_PACK);

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        var context = new UseFromWarehouseContext();
        delivery.Open(item.Entity, button, context, Take);

        bool Take()
        {
            if (!inventory.TryTakeItem(item.Entity, 1, context)) return false;
            textPopups.LaunchTextPopupNearCursor(new(item.Entity.LocalizeName(texts)));
            return true;
        }
    }
}
