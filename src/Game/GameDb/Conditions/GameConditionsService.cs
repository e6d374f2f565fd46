using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Checks the conditions that designers have set. Some conditions make an entity available, others switch it off.</summary>
public interface IGameConditionsService
{
    /// <summary>Raised when a level, a building, a quest or an offer has changed, so that conditions must be checked again.</summary>
    event Action ConditionsMayHaveChanged;

    bool CheckCondition(Entity entity, Condition condition);

    /// <summary>Whether all of these conditions hold.</summary>
    bool CheckConditions(Entity entity, List<Condition> conditions);

    /// <summary>Whether all conditions of one type hold. Conditions of other types are ignored.</summary>
    bool CheckCondition(Entity entity, GameConditionType conditionType, List<Condition> conditions);

    /// <summary>Whether the player meets the conditions of an entity. An entity without conditions is open to everybody.</summary>
    bool CheckAccessibilityConditions(Entity entity);

    bool CheckAccessibilityCondition(Entity entity, GameConditionType conditionType);

    List<Condition> GetAccessibilityConditions(Entity entity, GameConditionType conditionType);
    List<Condition> GetUnreachedAccessibilityConditions(Entity entity);

    // Nothing in the game uses the members below.
    bool CheckDisableConditions(Entity entity);
    bool CheckDisableCondition(Entity entity, GameConditionType conditionType);
}

/// <summary>Checks conditions of one type. The entity is the owner of the condition.</summary>
public delegate bool ConditionChecker(Entity entity, Condition condition);

public sealed class GameConditionsService : IGameConditionsService
{
    static readonly List<Condition> None = [];

    readonly Dictionary<GameConditionType, ConditionChecker> _checkers = new()
    {
        [GameConditionType.None] = (_, _) => true,
        [GameConditionType.MinGameVersion] = ConditionCheckers.MinGameVersion(GameVersion.Current),
        [GameConditionType.MaxGameVersion] = ConditionCheckers.MaxGameVersion(GameVersion.Current),
    };

    public event Action? ConditionsMayHaveChanged;

    /// <summary>
    /// Sets the checkers for the types of conditions. The checkers need services that are created after this one, so the constructor cannot get
    /// them.
    /// </summary>
    /// <param name="checkers">the checkers, which <see cref="ConditionCheckers"/> makes</param>
    public void SetDependency(params IEnumerable<(GameConditionType Type, ConditionChecker Checker)> checkers)
    {
        foreach (var (type, checker) in checkers) _checkers[type] = checker;
    }

    public void RaiseConditionsMayHaveChanged() => ConditionsMayHaveChanged.CallEach();

    public bool CheckCondition(Entity entity, Condition condition) =>
        _checkers.TryGetValue(condition.ConditionId, out var checker) ? checker(entity, condition)
        : throw new InvalidOperationException($"Nobody can tell whether {condition.ConditionId} holds for {entity}.");

    public bool CheckConditions(Entity entity, List<Condition> conditions)
    {
        foreach (var condition in conditions)
            if (!CheckCondition(entity, condition)) return false;
        return true;
    }

    public bool CheckCondition(Entity entity, GameConditionType conditionType, List<Condition> conditions)
    {
        foreach (var condition in conditions)
            if (condition.ConditionId == conditionType && !CheckCondition(entity, condition)) return false;
        return true;
    }

    public bool CheckAccessibilityConditions(Entity entity) => CheckConditions(entity, Accessibility(entity));
    public bool CheckAccessibilityCondition(Entity entity, GameConditionType type) => CheckCondition(entity, type, Accessibility(entity));
    public bool CheckDisableConditions(Entity entity) => CheckConditions(entity, Disable(entity));
    public bool CheckDisableCondition(Entity entity, GameConditionType type) => CheckCondition(entity, type, Disable(entity));

    public List<Condition> GetAccessibilityConditions(Entity entity, GameConditionType type) =>
        Accessibility(entity).FindAll(condition => condition.ConditionId == type);

    public List<Condition> GetUnreachedAccessibilityConditions(Entity entity) =>
        Accessibility(entity).FindAll(condition => !CheckCondition(entity, condition));

    static List<Condition> Accessibility(Entity entity) => entity.Get<AccessibilityConditions>()?.Conditions ?? None;
    static List<Condition> Disable(Entity entity) => entity.Get<DisableConditionsMetaBeh>()?.Conditions ?? None;
}

public static class GameConditionsServiceRegister
{
    /// <summary>Adds the service under its interface and under its class. Services that report changes to it ask for the class.</summary>
    public static void AddGameConditionsService(this ServicesSystem services)
    {
        var service = new GameConditionsService();
        services.Add(service);
        services.Add<IGameConditionsService>(service);
    }
}
