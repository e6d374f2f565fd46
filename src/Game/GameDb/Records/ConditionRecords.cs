using System.Globalization;

namespace Ostrevia.Game;

public enum GameConditionType
{
    None,
    PlayerLevel,
    BuildingBuilt,
    QuestComplete,
    OfferBought,
    OfferCompleted,
    BuildingAvailable,
    QuestActive,
    MaxCountInInventory,
    MinGameVersion,
    MaxGameVersion,
}

public enum OperatorTypes { None, Equal, MoreOrEqual, More, LessOrEqual, Less, Or }

/// <summary>The base of records with conditions, such as a level of the player or a building in the city.</summary>
public abstract class BaseConditions : Record
{
    protected abstract IEnumerable<Condition> AllConditions { get; }

    public override bool HasLinksTo(Entity targetEntity) =>
        base.HasLinksTo(targetEntity) || AllConditions.Any(condition => condition.Names(targetEntity.Id));

    public sealed class Condition : IAfterReading
    {
        [Json("conditionName", FormerName = "conditionId")] public GameConditionType ConditionId { get; init; }
        [Json("operator", Required = true)] public OperatorTypes Operator { get; init; }

        /// <summary>The value of the condition: a whole number, several with commas between them, or a version.</summary>
        [Json("value", Required = true)] public string Value { get; init; } = "";

        /// <summary>The whole numbers in <see cref="Value"/>. Empty for a version.</summary>
        public IReadOnlyList<int> Values => field ??= ReadValues();

        /// <summary>The first whole number; -1 when there is none.</summary>
        public int ValueIntFirst => Values is [int first, ..] ? first : -1;

        public bool Names(int entityId) =>
            ConditionId is >= GameConditionType.BuildingBuilt and <= GameConditionType.QuestActive && Values.Contains(entityId);

        /// <summary>Reads the numbers at once, so that a list with something else in it is noticed while the game loads.</summary>
        void IAfterReading.AfterReading() => _ = Values;

        int[] ReadValues()
        {
            if (ConditionId is < GameConditionType.PlayerLevel or > GameConditionType.MaxCountInInventory) return [];
            if (Value.Contains(',')) return [.. Value.Split(',').Select(piece => int.Parse(piece, CultureInfo.InvariantCulture))];
            return int.TryParse(Value, CultureInfo.InvariantCulture, out int single) ? [single] : [];
        }
    }
}

/// <summary>The conditions under which the player can have the entity. All of them must hold.</summary>
public sealed class AccessibilityConditions : BaseConditions
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<Condition> Conditions { get; init; } = [];

    protected override IEnumerable<Condition> AllConditions => Conditions;
}

/// <summary>The conditions that end an offer before its time. One of them is enough.</summary>
public sealed class DisableConditionsMetaBeh : BaseConditions
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<Condition> Conditions { get; init; } = [];

    protected override IEnumerable<Condition> AllConditions => Conditions;
}
