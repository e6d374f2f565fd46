using System.Diagnostics.CodeAnalysis;
using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Knows the buildings that stand from the start, but open only at a later level of the player.</summary>
public interface IBuildingsAvailabilityService
{
    /// <summary>
    /// Finds the condition that names the level at which one of these buildings opens. False for any other building, whatever its conditions
    /// are.
    /// </summary>
    bool TryGetPlayerLevelAccessibilityCondition(Entity entity, [NotNullWhen(true)] out Condition? condition);

    bool CheckCondition(Entity entity, Condition condition);
}

public sealed class BuildingsAvailabilityService(IGameConditionsService conditions) : IBuildingsAvailabilityService
{
    const int LogisticsCentre = 83, FirstTruckStand = 104, ContractBureau = 111;

    static readonly int[] RequiredBuildings =
    [
        GameConst.RESERVE_HANGAR_LEVEL_0_ID, GameConst.RESERVE_GARAGE_LEVEL_0_ID, LogisticsCentre, FirstTruckStand, ContractBureau,
        GameConst.CARGO_STORAGE_1_ID, GameConst.CONSTRUCTION_CARGO_STORAGE_2_ID, GameConst.CONSTRUCTION_CARGO_STORAGE_3_ID,
    ];

    public bool TryGetPlayerLevelAccessibilityCondition(Entity entity, [NotNullWhen(true)] out Condition? condition)
    {
        condition = null;
        bool opensLater = RequiredBuildings.Contains(entity.Id) || entity.HasAllTagsFromList(GameConst.TRUCK_PARKING_TAG_ID, GameConst.LVL0);
        return opensLater && entity.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out condition);
    }

    public bool CheckCondition(Entity entity, Condition condition) => conditions.CheckCondition(entity, condition);
}

public static class BuildingsAvailabilityServiceRegistrator
{
    public static void AddBuildingsAvailabilityService(this ServicesSystem services) =>
        services.Add<IBuildingsAvailabilityService, BuildingsAvailabilityService>();
}
