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
        if (goods.HasTag(GameConst.TERMINAL_SECTION_TAG_ID)) return IsNextSection(goods);
        if (IsStand(goods)) return !IsBuilt(goods) && HasStandBefore(goods);
        if (goods.HasTagFromList(GameConst.PARKING_TAG_ID, GameConst.CARGO_STORAGE_TAG_ID)) return HasRequiredBuildings(goods);
        if (goods.HasTag(GameConst.RESERVE_HANGAR_TAG_ID)) return HasRequiredBuildings(goods) && !IsBuilt(goods);
        return building.Level == 0 || HasRequiredBuildings(goods);
    }

    bool IsNextSection(Entity section) =>
        sections.TryGetSectionUpgradeLevelAndIndex(section, out int index, out _)
        && !sections.IsSectionBought(index)
        && (index == 0 ? HasRequiredBuildings(section) : sections.IsSectionBought(index - 1));

    /// <summary>
    /// Whether the stand before this one is built. True for the first stand. Other buildings that a stand needs do not hide its card, but only
    /// lock it.
    /// </summary>
    bool HasStandBefore(Entity stand) =>
        conditions.GetAccessibilityConditions(stand, GameConditionType.BuildingBuilt)
            .Find(condition => condition.Values.Any(id => IsStand(db.GetEntitiesById(id)) && id != stand.GetPrevUpgrade()?.Id)) is not { } standBefore
        || conditions.CheckCondition(stand, standBefore);

    bool HasRequiredBuildings(Entity building) => conditions.CheckAccessibilityCondition(building, GameConditionType.BuildingBuilt);

    bool IsBuilt(Entity building) => map.FindByEntityId(building.Id).Any();

    static bool IsStand(Entity? entity) => entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.TRUCK_PARKING_TAG_ID);
}
