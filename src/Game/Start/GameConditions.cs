/*
 * Connects the condition service with the parts of the game that its answers depend on. Each
 * condition type gets a checker from ConditionCheckers, built around functions that look up the
 * current state. Events of construction, upgrades, offers and experience then make the service
 * announce that results may have changed. The call must come after the services fetched at its top
 * have been added.
 */
using static Ostrevia.Game.ConditionCheckers;

namespace Ostrevia.Game;

/// <summary>Sets how the conditions in the game data are checked, and announces when the results may have changed.</summary>
public static class GameConditions
{
    public static void GameConditionsServiceSetDependency(this ServicesSystem services)
    {
        var conditions = services.Get<GameConditionsService>();
        var db = services.Get<IDb>();
        var level = services.Get<IPlayerLevelController>();
        var buildings = services.Get<IMapObjectSystem>();
        var components = services.Get<IComponentsService>();
        var quests = services.Get<QuestSystem>();
        var offers = services.Get<IOfferService>();

        // The checkers receive functions instead of values, so a level gained later is seen. An
        // offer that cannot be found counts as not bought, but as completed.
        conditions.SetDependency(
            (GameConditionType.PlayerLevel, PlayerLevel(() => level.CurrentLevel)),
            (GameConditionType.BuildingBuilt, BuildingBuilt(services.Get<IUpgradeCache>(), UnderConstruction)),
            (GameConditionType.BuildingAvailable, BuildingAvailable(db, conditions, UnderConstruction)),
            (GameConditionType.QuestComplete, QuestComplete(quests.IsComplete)),
            (GameConditionType.QuestActive, QuestActive(db, quests.IsHeldAnywhere)),
            (GameConditionType.OfferBought, OfferBought(id => offers.GetOfferById(id)?.IsPurchased ?? false)),
            (GameConditionType.OfferCompleted, OfferCompleted(id => offers.GetOfferById(id)?.IsFinished ?? true)),
            (GameConditionType.MaxCountInInventory, MaxCountInInventory(services.Get<IInventoryService>().GetItemCount)));

        // The claim of a quest needs no listener here. The quests announce this change themselves, before anybody hears that the claimed quest
        // is gone.
        components.OnConstractionComplete += _ => conditions.RaiseConditionsMayHaveChanged();
        buildings.OnUpgradeKeyObject += (_, _) => conditions.RaiseConditionsMayHaveChanged();
        offers.OnActiveOffersChange += conditions.RaiseConditionsMayHaveChanged;
        services.Get<IInventoryEventsDispatcher>().OnItemAdd += (item, _, _) =>
        {
            // Experience arrives as an inventory item. Other added items raise nothing here.
            if (item.Id == GameConst.EXPERIENCE_ID) conditions.RaiseConditionsMayHaveChanged();
        };

        // Gives one answer for each building with this entity id. With two such buildings, one of
        // them still being built, it yields one true and one false; with none it yields nothing.
        IEnumerable<bool> UnderConstruction(int id) =>
            buildings.FindByEntityId(id).Select(components.HasActiveComponent<ConstructionComponent>);
    }
}
