using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>
/// Creates the checkers of conditions, one method for each type. The parameters of these methods supply the facts of the running game.
/// </summary>
public static class ConditionCheckers
{
    public static ConditionChecker PlayerLevel(Func<int> currentLevel) => (_, condition) => Compare(currentLevel(), condition, otherwise: true);

    /// <summary>
    /// Checks whether a finished building stands in the city. The operator of the condition says which levels of the building count.
    /// </summary>
    /// <param name="underConstruction">
    /// finds the buildings of an entity on the map, and tells of each whether it is still under construction
    /// </param>
    public static ConditionChecker BuildingBuilt(IUpgradeSolver levels, Func<int, IEnumerable<bool>> underConstruction) => (_, condition) =>
        Levels(levels, condition).Any(id => underConstruction(id).Any(isSite => !isSite));

    /// <summary>
    /// Checks whether the conditions of a building allow the player to have it. A building that is still under construction counts, too. If the
    /// condition lists several buildings, the condition also holds when one of them does not stand in the city at all.
    /// </summary>
    /// <param name="underConstruction">
    /// finds the buildings of an entity on the map, and tells of each whether it is still under construction
    /// </param>
    public static ConditionChecker BuildingAvailable(
        IDb db, IGameConditionsService conditions, Func<int, IEnumerable<bool>> underConstruction) => (_, condition) =>
    {
        bool isList = condition.Operator is OperatorTypes.Or;
        return (isList ? condition.Values : [condition.ValueIntFirst]).Any(id =>
        {
            if (db.GetEntitiesById(id) is { } building && conditions.CheckAccessibilityConditions(building)) return true;
            bool[] standing = [.. underConstruction(id)];
            return (isList || standing.Length > 0) && standing.All(isSite => isSite);
        });
    };

    public static ConditionChecker QuestComplete(Func<int, bool> isComplete) => (_, condition) =>
        TryGetId(condition, out int quest) && condition.Operator is OperatorTypes.Equal && isComplete(quest);

    /// <param name="isActive">tells whether a quest runs, be it by itself, in a chain or in a pool</param>
    public static ConditionChecker QuestActive(IDb db, Func<Entity, bool> isActive) => (_, condition) =>
        db.GetEntitiesById(condition.ValueIntFirst) is { } quest && isActive(quest);

    /// <param name="isPurchased">tells whether the player has bought an offer; false for an offer that does not run</param>
    public static ConditionChecker OfferBought(Func<int, bool> isPurchased) => (_, condition) =>
        condition.Operator is OperatorTypes.Or ? condition.Values.Any(isPurchased) : TryGetId(condition, out int offer) && isPurchased(offer);

    /// <param name="isFinished">tells whether an offer is finished; true for an offer that does not run</param>
    public static ConditionChecker OfferCompleted(Func<int, bool> isFinished) => (_, condition) =>
        TryGetId(condition, out int offer) && isFinished(offer);

    /// <summary>
    /// Compares two numbers: how many of an item the player has, and the value of the condition. The item is the entity that has the condition.
    /// Here the operator "Or" means that the two numbers must differ.
    /// </summary>
    public static ConditionChecker MaxCountInInventory(Func<Entity, int> getItemCount) => (entity, condition) =>
        condition.Values is [int value, ..] && (condition.Operator is OperatorTypes.Or
            ? getItemCount(entity) != value
            : Compare(getItemCount(entity), condition, otherwise: false));

    public static ConditionChecker MinGameVersion(Version running) => (_, condition) =>
        TryGetVersion(condition, out var lowest) && running >= lowest;

    public static ConditionChecker MaxGameVersion(Version running) => (_, condition) =>
        TryGetVersion(condition, out var highest) && running <= highest;

    static bool Compare(int value, Condition condition, bool otherwise) => condition.Operator switch
    {
        OperatorTypes.Equal => value == condition.ValueIntFirst,
        OperatorTypes.MoreOrEqual => value >= condition.ValueIntFirst,
        OperatorTypes.More => value > condition.ValueIntFirst,
        OperatorTypes.LessOrEqual => value <= condition.ValueIntFirst,
        OperatorTypes.Less => value < condition.ValueIntFirst,
        OperatorTypes.Or => condition.Values.Contains(value),
        _ => otherwise,
    };

    static IEnumerable<int> Levels(IUpgradeSolver levels, Condition condition)
    {
        int id = condition.ValueIntFirst;
        return condition.Operator switch
        {
            OperatorTypes.Equal => [id],
            OperatorTypes.MoreOrEqual => [id, .. levels.GetNextUpgradesFor(id)],
            OperatorTypes.More => levels.GetNextUpgradesFor(id),
            OperatorTypes.LessOrEqual => [id, .. levels.GetPrevUpgradesFor(id)],
            OperatorTypes.Less => levels.GetPrevUpgradesFor(id),
            OperatorTypes.Or => condition.Values,
            _ => [],
        };
    }

    static bool TryGetId(Condition condition, out int id)
    {
        id = condition.ValueIntFirst;
        if (condition.Values.Count > 0) return true;
        Log.Error($"value is not integer: {condition.Value}");
        return false;
    }

    static bool TryGetVersion(Condition condition, out Version version)
    {
        if (GameVersion.TryParse(condition.Value, out version)) return true;
        Log.Error($"value of Application version is wrong in condition: {condition.Value}");
        return false;
    }
}
