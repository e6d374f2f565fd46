using System.Globalization;

namespace Ostrevia.Game;

public static class WeekRatingJsonParser
{
    /// <summary>
    /// Updates the rating with the rows of an answer. Players who are not in the rating yet are added, and nobody is removed. The profiles of
    /// known players stay as they are.
    /// </summary>
    /// <returns>false when the answer contains no rating</returns>
    public static bool Parse(Dictionary<string, object?>? response, Dictionary<string, RatingInfo> ratings)
    {
        if (response.GetDictionary("result") is not { } rows)
        {
            Log.Error("Can't find 'result' node");
            return false;
        }

        foreach (string key in rows.Keys.TakeWhile(key => key != "endOfList"))
        {
            if (!int.TryParse(key, CultureInfo.InvariantCulture, out int uid)) continue;
            ratings.TryAdd(key, new() { PlayerData = new() { Uid = uid } });
            ratings[key].Counter = rows.GetDictionary(key).GetDictionary("counter").GetInt("value_total");
        }

        return true;
    }

    // Nothing in the game uses the method below.

    /// <summary>Updates the rating with all that an answer tells about its rows.</summary>
    /// <returns>false when the answer contains no rating</returns>
    public static bool Parse2(Dictionary<string, object?>? response, Dictionary<string, RatingInfo2> ratings)
    {
        Dictionary<string, RatingInfo> rows = [];
        if (!Parse(response, rows)) return false;
        foreach (var (key, row) in rows)
        {
            var details = response.GetDictionary("result").GetDictionary(key);
            var season = details.GetDictionary("$");
            ratings[key] = new(
                row.PlayerData,
                row.Counter,
                Self: details.GetBool("self"),
                Place: details.GetInt("idx"),
                LeaderGroupId: details.GetDictionary("__leaderboardGroup").GetInt("value_total"),
                TableIndex: season.GetInt("tableIndex"),
                Table: season.GetString("table") ?? "",
                Mode: season.GetString("mode") ?? "");
        }

        return true;
    }
}
