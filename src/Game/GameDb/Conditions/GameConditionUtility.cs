using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Says in windows why something is locked.</summary>
public static class GameConditionUtility
{
    /// <param name="NameKey">the text itself, not its key</param>
    public sealed record GameConditionInfo(Condition Condition, string NameKey, string IconKey);

    /// <summary>Finds the conditions of an entity that the player does not meet yet.</summary>
    public static List<GameConditionInfo> GetBuildingParameters(
        this IGameConditionsService conditions, Entity item, ILocalizationService texts, IDb db) =>
        conditions.GetUnreachedAccessibilityConditions(item).ConvertAll(condition => new GameConditionInfo(
            condition, condition.GetConditionLocalizeName(db, texts), condition.GetConditionIconKey(db)));

    public static int GetEntityIdFromCondition(this Condition condition) => condition.ValueIntFirst;

    /// <summary>Finds the building for which a condition asks. Null when the condition asks for something else.</summary>
    public static Entity? GetRequiredBuilding(this Condition condition, IDb db) =>
        condition.ConditionId is GameConditionType.BuildingBuilt ? db.GetEntitiesById(condition.GetEntityIdFromCondition()) : null;

    public static string GetConditionIconKey(this Condition condition, IDb db) =>
        condition.ConditionId is GameConditionType.PlayerLevel
            ? "IconsClean/Ico_Experience"
            : condition.GetRequiredBuilding(db)?.GetSpriteResourceName() ?? "IconsClean/Ico_Atention";

    /// <summary>
    /// Returns the text of a condition for a list of requirements. Empty when the condition asks for neither a player level nor a building.
    /// </summary>
    public static string GetConditionLocalizeName(this Condition condition, IDb db, ILocalizationService texts)
    {
        if (condition.ConditionId is GameConditionType.PlayerLevel) return texts.LocalizeRequiredLevel(condition.ValueIntFirst);
        return condition.GetRequiredBuilding(db) is { } building ? $"{building.LocalizeName(texts)}\n{Level(building.Get<Building>()?.Level ?? 0, texts)}" : "";
    }

    /// <summary>Returns the text of a condition for a locked card. Empty when no text explains the condition.</summary>
    public static string LocalizeLock(this Condition condition, IDb db, ILocalizationService texts) =>
        condition.GetRequiredBuilding(db)?.LocalizeAsRequired(texts) ?? condition.GetConditionLocalizeName(db, texts);

    /// <summary>Returns a text such as "Needs level 6".</summary>
    public static string LocalizeRequiredLevel(this ILocalizationService texts, int level) => $"{texts.Localize("text_required_level")} {level}";

    /// <summary>Returns a text such as "Needs Diner level 2".</summary>
    public static string LocalizeAsRequired(this Entity building, ILocalizationService texts) =>
        $"{texts.Localize("text_required_building")} {building.LocalizeNameAndLevel(texts)}";

    static string Level(int level, ILocalizationService texts) => level == 0 ? "" : $"{texts.Localize("text_building_level")} {level}";

    // Nothing in the game uses the method below.
    public static string GetConditionNameKey(this Condition condition, IDb db) =>
        condition.ConditionId is GameConditionType.PlayerLevel ? "text_required_level" : condition.GetRequiredBuilding(db)?.NameKey() ?? "";
}
