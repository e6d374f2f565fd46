using static Ostrevia.Game.BaseConditions;

namespace Ostrevia.Game;

/// <summary>Says in windows why something is locked.</summary>
public static class GameConditionUtility
{
    /// <param name="NameKey">the text itself, ready to be shown</param>
    public sealed record GameConditionInfo(Condition Condition, string NameKey, string IconKey);

    /// <summary>What the player still has to do for the entity.</summary>
    public static List<GameConditionInfo> GetBuildingParameters(
        this IGameConditionsService conditions, Entity item, ILocalizationService texts, IDb db) =>
        conditions.GetUnreachedAccessibilityConditions(item).ConvertAll(condition => new GameConditionInfo(
            condition, condition.GetConditionLocalizeName(db, texts), condition.GetConditionIconKey(db)));

    public static int GetEntityIdFromCondition(this Condition condition) => condition.ValueIntFirst;

    public static string GetConditionNameKey(this Condition condition, IDb db) => condition.ConditionId switch
    {
        GameConditionType.PlayerLevel => "text_required_level",
        GameConditionType.BuildingBuilt => Building(condition, db)?.NameKey() ?? "",
        _ => "",
    };

    public static string GetConditionIconKey(this Condition condition, IDb db) => condition.ConditionId switch
    {
        GameConditionType.PlayerLevel => "IconsClean/Ico_Experience",
        GameConditionType.BuildingBuilt when Building(condition, db) is { } building => building.GetSpriteResourceName(),
        _ => "IconsClean/Ico_Atention",
    };

    public static string GetConditionLocalizeName(this Condition condition, IDb db, ILocalizationService texts) => condition.ConditionId switch
    {
        GameConditionType.PlayerLevel => $"{texts.Localize("text_required_level")} {condition.Value}",
        GameConditionType.BuildingBuilt when Building(condition, db) is { } building =>
            $"{building.LocalizeName(texts)}\n{Level(building.Get<Building>()?.Level ?? 0, texts)}",
        _ => "",
    };

    static string Level(int level, ILocalizationService texts) => level == 0 ? "" : $"{texts.Localize("text_building_level")} {level}";

    static Entity? Building(Condition condition, IDb db) => db.GetEntitiesById(condition.GetEntityIdFromCondition());
}
