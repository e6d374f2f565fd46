namespace Ostrevia.Game;

/// <summary>
/// Limits the shop to what the player can get next: one level of each building, one stand for aircraft, one stand for trucks, and one section
/// of the terminal.
/// </summary>
public sealed class ShopCardsFilter(IGameConditionsService conditions, ITerminalSectionsSystem sections, IMapObjectSystem map, IDb db)
{
    /// <summary>Whether the goods get a card.</summary>
    public bool Filter(Entity goods)
    {
        if (goods.Get<Building>() is not { } building) return true;
        if (goods.HasTag(GameConst.TERMINAL_SECTION_TAG_ID)) return IsOffered(goods);
        if (goods.IsStand()) return !IsBuilt(goods) && HasStandBefore(goods);
        if (goods.HasTagFromList(GameConst.PARKING_TAG_ID, GameConst.CARGO_STORAGE_TAG_ID)) return HasRequiredBuildings(goods);
        if (goods.HasTag(GameConst.RESERVE_HANGAR_TAG_ID)) return HasRequiredBuildings(goods) && !IsBuilt(goods);
        return building.Level == 0 || HasRequiredBuildings(goods);
    }

    /// <summary>Whether a section of the terminal gets a card. Only the first section needs other buildings.</summary>
    bool IsOffered(Entity section) => sections.IsNextSection(section) && (sections.IsSectionBought(0) || HasRequiredBuildings(section));

    /// <summary>
    /// Whether the stand before this one is built. True for the first stand. Other buildings that a stand needs do not hide its card, but only
    /// lock it.
    /// </summary>
    bool HasStandBefore(Entity stand) =>
        conditions.GetAccessibilityConditions(stand, GameConditionType.BuildingBuilt)
            .Find(condition => condition.Values.Any(id => db.GetEntitiesById(id).IsStand() && id != stand.GetPrevUpgrade()?.Id)) is not { } standBefore
        || conditions.CheckCondition(stand, standBefore);

    bool HasRequiredBuildings(Entity building) => conditions.CheckAccessibilityCondition(building, GameConditionType.BuildingBuilt);

    bool IsBuilt(Entity building) => map.FindByEntityId(building.Id).Any();
}
