/*
 * Registers the inventory, its limit service and the claim question.
 */
namespace Ostrevia.Game;

public static class InventoryRegister
{
    public static void AddInventoryService(this ServicesSystem services)
    {
        // InventoryService is also an ISaver, so its registration feeds AddSaver.
        services.AddSaver(SaveStep.Inventory, services.Add<IInventoryService, InventoryService>());
        services.Add<IInventoryLimitService, InventoryLimitService>();
        services.Add(services.New<ClaimQuestion>());
    }
}
