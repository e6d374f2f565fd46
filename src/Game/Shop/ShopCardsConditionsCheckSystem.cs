namespace Ostrevia.Game;

/// <summary>Tells whether the player may buy a thing now. The price does not matter here.</summary>
public interface IShopCardsConditionsCheckSystem
{
    bool CheckConditions(Entity entity);
}

public sealed class ShopCardsConditionsCheckSystem(IGameConditionsService conditions, IParkingSystem stands, ITerminalSectionsSystem sections)
    : IShopCardsConditionsCheckSystem
{
    /// <summary>Checks an entity. Its first tag says what kind of thing it is.</summary>
    public bool CheckConditions(Entity entity) => entity.Tags.FirstOrDefault()?.Id switch
    {
        GameConst.TERMINAL_SECTION_TAG_ID => CheckSection(entity),
        GameConst.AIRCRAFT_PARKING_TAG_ID or GameConst.TRUCK_PARKING_TAG_ID => stands.GetUnbuiltParkingsAmount(stands.GetTransportTypeForParking(entity)) > 0,
        GameConst.AIRCRAFT_TAG_ID or GameConst.TRUCK_TAG_ID => stands.GetAvailableParking(entity) is not null,
        _ => conditions.CheckAccessibilityConditions(entity),
    };

    /// <summary>Checks whether a section can be bought. The section before it must be built, but its level does not matter.</summary>
    bool CheckSection(Entity section) =>
        sections.IsNextSection(section)
        && conditions.GetUnreachedAccessibilityConditions(section).TrueForAll(condition => condition.ConditionId is GameConditionType.BuildingBuilt);
}

public static class ShopCardsConditionsCheckerRegistrator
{
    public static void AddShopCardsConditionsCheckSystem(this ServicesSystem services) =>
        services.Add<IShopCardsConditionsCheckSystem, ShopCardsConditionsCheckSystem>();
}
