namespace Ostrevia.Game;

public interface IUpgradeBuildingWindowService
{
    /// <summary>Shows what the next level needs and costs. False when the shop does not sell that level: then no window opens.</summary>
    bool ShowUpgradeWindow(Entity entity, Entity entityNextLevel);
}

public sealed class UpgradeBuildingWindowService(IDb db, IMessageService messages) : IUpgradeBuildingWindowService
{
    public bool ShowUpgradeWindow(Entity entity, Entity entityNextLevel)
    {
        if (db.GetMainStorePageItem(entityNextLevel.Id) is not { } offer) return false;
        messages.SendMessage(new UpgradeBuildingInfoWindowMessage(entity, entityNextLevel, offer.CurrencyGameItem, offer.Count));
        return true;
    }
}

public static class UpgradeBuildingWindowServiceRegister
{
    public static void AddUpgradeBuildingWindowService(this ServicesSystem services) =>
        services.Add<IUpgradeBuildingWindowService, UpgradeBuildingWindowService>();
}
