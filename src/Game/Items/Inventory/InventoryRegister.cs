namespace Ostrevia.Game;

public static class InventoryRegister
{
    public static void AddInventoryService(this ServicesSystem services)
    {
        services.AddSaver(SaveStep.Inventory, services.Add<IInventoryService, InventoryService>());
        services.Add<IInventoryLimitService, InventoryLimitService>();
    }

    /// <summary>Lets conditions ask what the player owns, and has them asked again when experience arrives.</summary>
    public static void AddInventoryConditions(this ServicesSystem services)
    {
        var conditions = services.Get<GameConditionsService>();
        conditions.SetChecker(GameConditionType.MaxCountInInventory, ConditionCheckers.MaxCountInInventory(services.Get<IInventoryService>().GetItemCount));
        services.Get<IInventoryEventsDispatcher>().OnItemAdd += (item, _, _) =>
        {
            if (item.Id == GameConst.EXPERIENCE_ID) conditions.RaiseConditionsMayHaveChanged();
        };
    }
}
