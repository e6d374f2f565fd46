using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Names what the player gets access to at a new level.</summary>
public sealed class LevelNews(IDb db, IGameConditionsService conditions, ILocalizationService texts)
{
    const int MostNames = 4;

    /// <summary>
    /// Names up to four goods and destinations that open at this level, the most exciting ones first. Empty when there is nothing new that is
    /// worth naming.
    /// </summary>
    public string Of(int level)
    {
        var goods = db.GetEntities().SelectMany(page => page.Get<StorePage>()?.Items ?? []).Select(item => item.GoodsGameItem);
        var flights = db.GetEntities().Where(entity => entity.HasTag(FLIGHT_TAG_ID));
        var news = goods.Concat(flights).Distinct().Where(thing => RankOf(thing) < int.MaxValue && OpensAt(thing, level)).OrderBy(RankOf);
        return string.Join(", ", news.Take(MostNames).Select(thing => thing.LocalizeName(texts)));
    }

    bool OpensAt(Entity thing, int level) =>
        conditions.GetAccessibilityConditions(thing, GameConditionType.PlayerLevel).Exists(condition => condition.ValueIntFirst == level)
        && conditions.GetUnreachedAccessibilityConditions(thing).TrueForAll(condition => condition.ConditionId is GameConditionType.PlayerLevel);

    /// <summary>
    /// Returns 0 for the most exciting things, and higher numbers for all others. Things with the highest number, such as items and the later
    /// levels of a building, are never named.
    /// </summary>
    static int RankOf(Entity thing) =>
        thing.HasTag(AIRCRAFT_TAG_ID) ? 0
        : thing.HasTag(TRUCK_TAG_ID) ? 1
        : thing.HasTag(AIRCRAFT_PARKING_TAG_ID) ? 2
        : thing.HasTag(FLIGHT_TAG_ID) ? 3
        : thing.Get<Building>() is { Level: <= 1 } && !thing.HasTag(EVENT_BUILDING_TAG) ? 4
        : int.MaxValue;
}
