namespace Ostrevia.Game;

/// <summary>Uses an item in the way that suits its kind: opens a chest, or starts a boost.</summary>
public interface IItemUseService
{
    bool CanUse(IInventoryItem item);
    bool TryUse(IInventoryItem item);
}

public sealed class ChestUseService(IMessageService messageService) : IItemUseService
{
    public bool CanUse(IInventoryItem item) => item.Count > 0 && item.Entity.HasTag(GameConst.CHEST_TAG_ID) && item.Entity.HasBehaviour<Drop>();

    public bool TryUse(IInventoryItem item)
    {
        if (!CanUse(item)) return false;
        messageService.SendMessage(new ChestOpenWindow(item.Entity, 1));
        return true;
    }
}

public sealed class BuffUseService(IBuffSystem buffSystem, IInventoryService inventoryService) : IItemUseService
{
    /// <summary>Whether the item would change anything. A boost that never ends gains nothing from a second item.</summary>
    public bool CanUse(IInventoryItem item) => buffSystem.IsBuff(item.Entity) && !(buffSystem.TryGetBuff(item.Entity, out var buff) && buff.EndTime is null);

    public bool TryUse(IInventoryItem item)
    {
        if (item.Count <= 0 || !CanUse(item) || !inventoryService.TryTakeItem(item.Entity, 1, new UseFromWarehouseContext())) return false;
        buffSystem.AddBuff(item.Entity);
        return true;
    }
}

/// <summary>Uses an item through the first service that is able to.</summary>
public sealed class SequencedItemUseService(params IItemUseService[] useServices) : IItemUseService
{
    public bool CanUse(IInventoryItem item) => Array.Exists(useServices, service => service.CanUse(item));

    public bool TryUse(IInventoryItem item) => Array.Exists(useServices, service => service.TryUse(item));
}

public static class UseServiceInstaller
{
    public static void AddItemUseService(this ServicesSystem services) => services.Add<IItemUseService>(new SequencedItemUseService(
        services.New<ChestUseService>(),
        services.New<BuffUseService>()));
}
