using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Tells whether what designers ask of the player holds: for an entity to be there, or to be switched off.</summary>
public interface IGameConditionsService
{
    /// <summary>A level, a building, a quest or an offer has changed: check again.</summary>
    event Action ConditionsMayHaveChanged;

    bool CheckCondition(Entity entity, Condition condition);

    /// <summary>All of them must hold.</summary>
    bool CheckConditions(Entity entity, List<Condition> conditions);

    /// <summary>Those of one type must hold; the others are not asked.</summary>
    bool CheckCondition(Entity entity, GameConditionType conditionType, List<Condition> conditions);

    /// <summary>Without conditions of its own an entity is open to everybody.</summary>
    bool CheckAccessibilityConditions(Entity entity);
    bool CheckAccessibilityCondition(Entity entity, GameConditionType conditionType);
    bool CheckDisableConditions(Entity entity);
    bool CheckDisableCondition(Entity entity, GameConditionType conditionType);

    List<Condition> GetAccessibilityConditions(Entity entity, GameConditionType conditionType);
    List<Condition> GetUnreachedAccessibilityConditions(Entity entity);
}

/// <summary>Answers one type of condition; the entity is the one that carries it.</summary>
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

    /// <summary>Those who know the answers need this service themselves. Until they are there, nobody asks.</summary>
    /// <param name="checkers">made by <see cref="ConditionCheckers"/></param>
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
    /// <summary>Under its own type, too, for those who know that an answer has changed.</summary>
    public static void AddGameConditionsService(this ServicesSystem services)
    {
        var service = new GameConditionsService();
        services.Add(service);
        services.Add<IGameConditionsService>(service);
    }
}
