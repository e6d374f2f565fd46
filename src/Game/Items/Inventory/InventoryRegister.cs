namespace Ostrevia.Game;

public static class InventoryRegister
{
    public static void AddInventoryService(this ServicesSystem services)
    {
        var inventory = services.Add<IInventoryService, InventoryService>();
        services.AddSaver(SaveStep.Inventory, inventory);
        var conditions = services.Get<GameConditionsService>();
        conditions.SetChecker(GameConditionType.MaxCountInInventory, ConditionCheckers.MaxCountInInventory(inventory.GetItemCount));
        services.Get<IInventoryEventsDispatcher>().OnItemAdd += (item, _, _) =>
        {
            if (item.Id == GameConst.EXPERIENCE_ID) conditions.RaiseConditionsMayHaveChanged();
        };
        services.Add<IInventoryLimitService>(new InventoryLimitService(inventory, services.Get<ICityParams>(), services.Get<IInventoryEventsDispatcher>()));
    }
}
