namespace Ostrevia.Game;

public sealed class StoreCardBuildingUpgradeService(
    IUpgradeBuildingBuyComponentAssistant assistant,
    ITerminalSectionsSystem sections,
    BuildingServices services) : IStoreCardBuildingUpgradeService
{
    /// <summary>Starts the work. Returns the place of the building, or null when the work has not begun.</summary>
    delegate MapObject? Start();

    public bool TryBuy(StorePage.StorePageItem item, int storeId, KeyObject? building = null, Action? closeShopWindow = null, Action? showShopWindow = null)
    {
        var level = item.GoodsGameItem;
        if (building is null ? assistant.AreAllSites(level) : services.Components.IsSite(building))
        {
            services.Refusals.TellSite();
            return false;
        }

        var start = level.HasTag(GameConst.TERMINAL_SECTION_TAG_ID) ? FindSection(level) : FindBuilding(level, building);
        if (start is null) return Refuse();
        if (!assistant.Buy(item, storeId, closeShopWindow, showShopWindow)) return false;

        if (start() is not { } place)
        {
            services.Inventory.AddItem(item.CurrencyGameItem, item.Count, new RestoreBuyInStoreContext(storeId));
            return Refuse();
        }

        services.Messages.SendMessage(new FocusTargetMessage(place.GetCameraFocusPosition()));
        return true;
    }

    /// <summary>
    /// Finds the section of the terminal to which the bought level belongs. The work on a section takes no time, and the section always gets
    /// the same level as the terminal.
    /// </summary>
    Start? FindSection(Entity level) =>
        sections.TryGetSectionForUpgradeFromStore(level, out var candidate, out var section)
            ? () => sections.UpgradeConcreteSection(section, candidate.Id)
            : null;

    Start? FindBuilding(Entity level, KeyObject? wanted)
    {
        var upgrade = wanted is null ? assistant.FindUpgradable(level) : services.Components.GetComponent<UpgradeBuildingComponent>(wanted);
        if (upgrade?.KeyObject is not { MapObject: { } place } building || upgrade.UpgradeTarget != level) return null;
        return () =>
        {
            upgrade.StartContract();

            // An upgrade that takes no time has already replaced the building.
            return upgrade.IsActiveUpgrade() || place.KeyObject != building ? place : null;
        };
    }

    bool Refuse()
    {
        services.Messages.SendMessage(new OkPopupKeyMessage("text_cannot_complete_action", "cannot_complete_action"));
        return false;
    }
}

public static class StoreCardBuildingUpgradeServiceRegistrator
{
    public static void AddStoreCardBuildingUpgradeService(this ServicesSystem services) =>
        services.Add<IStoreCardBuildingUpgradeService, StoreCardBuildingUpgradeService>();
}
