using System.Text.Json;
using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>What the player has scored on one leaderboard in one season.</summary>
/// <param name="League">the league, which follows from the player's level at the first score</param>
/// <param name="EndsAt">the unix time at which the season ends</param>
public sealed record Score(string Table, string Mode, int Index, int League, long EndsAt)
{
    public int Points { get; set; }
}

/// <summary>The leaderboards. Only the player's scores are kept, because those of the neighbours follow from the season and the time.</summary>
sealed class Ratings(StateFile file, Neighbours neighbours, Func<Calendar> calendar)
{
    const string WeekTable = "week", RaceTable = "weekly_event", TeamTable = "social_event";

    /// <summary>The unix time from which weeks are counted: the start of Monday, 5 January 1970.</summary>
    const int FirstMonday = 4 * Day;

    const int Rivals = 29, TeamMates = 4, DaysOfLateTokens = 60;
    const long KeptFor = 365 * Day;

    /// <summary>The final score of each neighbour, as a share of the score of the next better one.</summary>
    const double Falloff = 0.86;

    /// <param name="Top">
    /// the final score of the best neighbour, or of all the player's team mates together; null where the league decides it
    /// </param>
    sealed record Season(int Index, long Start, long End, int? Top = null);

    ServerState State => file.State;

    int League => Math.Clamp(State.Level / 10 + 1, 1, 4);

    /// <summary>
    /// Adds points to a score, and returns the season. The report of a new level has no body and needs no answer, so null is returned for it.
    /// </summary>
    public object? ChangeStats(JsonElement parameters)
    {
        if (!parameters.TryGetProperty("__body__", out var body)) return null;
        string table = body.GetProperty("$tables")[0].GetString()!;
        string mode = body.GetProperty("$mode")[0].GetString()!;
        return AddPoints(table, mode, body.GetProperty("counter").GetInt32());
    }

    /// <summary>Returns the season of a leaderboard, without adding points.</summary>
    public object GetStats(JsonElement parameters)
    {
        var body = parameters.GetProperty("__body__");
        return AddPoints(body.GetProperty("tables")[0].GetString()!, body.GetProperty("modes")[0].GetString()!, points: 0);
    }

    object AddPoints(string table, string mode, int points)
    {
        var season = LatestSeason(table, mode);
        var score = Find(table, mode, season.Index);
        if (points > 0)
        {
            State.Scores.RemoveAll(old => old.EndsAt + KeptFor < neighbours.Now);
            if (score is null) State.Scores.Add(score = new(table, mode, season.Index, League, season.End));
            score.Points += points;
        }

        var told = new Dictionary<string, object>
        {
            ["$endsAt"] = season.End,
            ["$index"] = season.Index,
            [mode] = new { __leaderboardGroup = score?.League ?? League },
        };
        return new { stats = new Dictionary<string, object> { [table] = told } };
    }

    /// <summary>Lists a leaderboard, the best first. The player's row is always there, and stands before others with the same score.</summary>
    public Dictionary<string, object> Board(JsonElement parameters)
    {
        string table = parameters.GetProperty("table").GetString()!;
        string mode = parameters.GetProperty("gameMode").GetString()!;
        int league = parameters.GetProperty("group").GetInt32();
        var season = SeasonOf(table, parameters.GetProperty("tableIndex").GetInt32());
        var chance = neighbours.Chance($"board {table} {mode} {season.Index} {league}");
        int[] uids = [.. Uids];
        chance.Shuffle(uids);

        var own = Find(table, mode, season.Index);
        bool isClosed = parameters.GetProperty("history").GetInt32() == 1;
        double passed = isClosed ? 1 : Math.Min((double)(neighbours.Now - season.Start) / (season.End - season.Start), 1);
        List<(int Uid, int Points)> rows = [(State.UserId, own?.Points ?? 0)];
        foreach (var (rank, final) in FinalScores(table, season.Top ?? 15 + 5 * league).Index())
        {
            // A neighbour with a lateness below 1 scores early in the season. With a lateness above 1 he scores late.
            double lateness = 0.5 + chance.NextDouble();
            rows.Add((uids[rank], (int)Math.Ceiling(final * Math.Pow(passed, lateness))));
        }

        var board = rows.OrderByDescending(row => row.Points)
            .ToDictionary(row => $"{row.Uid}", object (row) => new { _id = row.Uid, counter = new { value_total = row.Points } });
        board["endOfList"] = true;
        return board;
    }

    /// <summary>
    /// Returns the scores that the neighbours have at the end of the season. For a team, "top" is the sum of these scores, because the game
    /// pays the player for the tokens of the whole team. Otherwise "top" is the score of the best neighbour.
    /// </summary>
    static IEnumerable<double> FinalScores(string table, int top)
    {
        var shares = Enumerable.Range(0, table == TeamTable ? TeamMates : Rivals).Select(rank => Math.Pow(Falloff, rank)).ToList();
        double best = table == TeamTable ? top / shares.Sum() : top;
        return shares.Select(share => Math.Max(1, Math.Round(best * share)));
    }

    Score? Find(string table, string mode, int index) => State.Scores.Find(score => score.Table == table && score.Mode == mode && score.Index == index);

    /// <summary>
    /// Finds the season that is running, or the last one: a token that arrives after the end of an event still counts for that event.
    /// </summary>
    Season LatestSeason(string table, string mode)
    {
        long now = neighbours.Now;
        if (table == WeekTable) return SeasonOf(table, (int)((now - FirstMonday) / Week));
        int today = (int)(now / Day);
        var run = calendar().Runs(today - DaysOfLateTokens, today).LastOrDefault(run => $"e_{run.Entity}" == mode && run.Start <= now);
        return SeasonOf(table, run?.Id ?? throw new RefusedException(404, "no such event"));
    }

    Season SeasonOf(string table, int index) => table switch
    {
        WeekTable => new(index, FirstMonday + (long)index * Week, FirstMonday + (index + 1L) * Week),
        RaceTable or TeamTable when calendar().Find(index) is { } run => new(index, run.Start, run.Finish, run.Top),
        _ => throw new RefusedException(404, "no such season"),
    };
}
