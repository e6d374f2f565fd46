using System.Globalization;

namespace Ostrevia.Game;

public static class WeekRatingJsonParser
{
    /// <summary>Adds and updates the rows that a leaderboard answer names. Other rows, and the profiles that are known, stay.</summary>
    /// <returns>false when the answer holds no leaderboard</returns>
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
}
