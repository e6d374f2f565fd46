namespace Ostrevia.Game;

/// <summary>Uses one kind of thing from the warehouse: a building, a vehicle, a boost or a pack.</summary>
public interface IWarehouseUseComponent
{
    bool CanUseItem(IInventoryItem item);

    /// <param name="window">the window in which the player uses the thing; it closes when the thing appears in the city</param>
    /// <param name="button">the button that was pressed; the contents of a pack fly out of it</param>
    void UseItem(WindowModel window, IInventoryItem item, Button? button);
}

/// <summary>Uses stored things. The first component in the list that can use a thing does so.</summary>
public sealed class WarehouseUseController(IReadOnlyList<IWarehouseUseComponent> components)
{
    public bool CanUseItem(IInventoryItem item) => Find(item) is not null;

    public void UseItem(WindowModel window, IInventoryItem item, Button? button) => Find(item)?.UseItem(window, item, button);

    IWarehouseUseComponent? Find(IInventoryItem item) => item.Count > 0 ? components.FirstOrDefault(component => component.CanUseItem(item)) : null;
}

/// <summary>Lets the player place a building. The building leaves the warehouse as soon as it stands in the city.</summary>
sealed class BuildingUseComponent(BuildingDelivery delivery, IInventoryService inventory, GameState game, IMessageService messages) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => item.Entity.IsBuilding();

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        if (!game.TutorialLeads && !delivery.CheckConsumption(item.Entity, window.CloseWindow, onCancel: Reopen)) return;
        delivery.Place(window, item.Entity, PlacingType.FromWarehouse, () => inventory.TryTakeItem(item.Entity, 1, new UseFromWarehouseContext()));

        void Reopen() => messages.SendMessage(new OpenWarehouseWindowMessage(WarehousePageType.None));
    }
}

sealed class TransportUseComponent(VehicleDelivery delivery, IInventoryService inventory) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => item.Entity.HasBehaviour<Behavior.Transport>();

    public void UseItem(WindowModel window, IInventoryItem item, Button? button) =>
        delivery.Park(window, item.Entity, onParked: () => inventory.TryTakeItem(item.Entity, 1, new UseFromWarehouseContext()));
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

/// <summary>Opens a chest. The warehouse of today lists no chests, since they have their own window.</summary>
sealed class ChestUseComponent(ChestUseService chests) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => chests.CanUse(item);

    public void UseItem(WindowModel window, IInventoryItem item, Button? button) => chests.TryUse(item);
}

/// <summary>
/// Takes one piece of any item, and shows its name. Nothing in the game uses this class at present: the player would get nothing for the item.
/// </summary>
sealed class OthersUseComponent(IInventoryService inventory, ITextPopupService textPopups, ILocalizationService texts) : IWarehouseUseComponent
{
    public bool CanUseItem(IInventoryItem item) => true;

    public void UseItem(WindowModel window, IInventoryItem item, Button? button)
    {
        if (inventory.TryTakeItem(item.Entity, 1, new UseFromWarehouseContext())) textPopups.LaunchTextPopupNearCursor(new(item.Entity.LocalizeName(texts)));
    }
}
