/*
 * Looks up ranking prizes by tag and by place.
 */
namespace Ostrevia.Game;

public static class RankingRewards
{
    public static RankingRewardMetaBeh? GetWeeklyPrizes(this IDb db) =>
        db.GetEntitiesByTagId(GameConst.RANKING_FLIGHT_TAG_ID).FirstOrDefault()?.Get<RankingRewardMetaBeh>();

    /// <summary>
    /// The first match wins: with MaxPlace 1, 3, 10, place 2 gets the second prize and 11 null.
    /// </summary>
    public static Drop? GetRewardByPlace(this RankingRewardMetaBeh? prizes, int place) =>
        prizes?.Items.Find(prize => prize.MaxPlace >= place)?.Reward.Get<Drop>();
}
