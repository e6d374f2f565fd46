namespace Ostrevia.Autoplayer;

/// <summary>Notes how far the player has come in each run of an event.</summary>
public sealed class EventResults
{
    /// <param name="FullWith">the time that was left when the pass was full; null for a pass that is not full</param>
    /// <param name="Place">the player's place at the end of a race</param>
    sealed record Result(int Level, int Tokens, int LastPrice, TimeSpan? FullWith, TimeSpan Left, int? Place = null);

    readonly OrderedDictionary<(string Name, long Start), Result> _runs = [];

    public static string Tell(PlayedGame game) => string.Join(", ",
        from running in game.Get<IEventsService>().ActiveEvents
        select $"{running.EventEntity.Name} {game.Get<IBattlePassService>().GetBattlePass(running.EventEntity.Id)?.TokenCount.Value}");

    /// <summary>Watches a game. This is called at each start.</summary>
    public void Watch(PlayedGame game) => game.Get<IBattlePassAnalyticEventDispatcher>().FinalRatingEvent += final =>
    {
        var run = _runs.Keys.Last(run => run.Name == final.BattlePass.BattlePassEntity.Name);
        _runs[run] = _runs[run] with { Place = final.Place };
    };

    /// <summary>Notes the results so far. This is called at the end of each visit.</summary>
    public void Note(PlayedGame game)
    {
        foreach (var running in game.Get<IEventsService>().ActiveEvents)
        {
            if (game.Get<IBattlePassService>().GetBattlePass(running.EventEntity.Id) is not { } pass) continue;
            var run = (running.EventEntity.Name, running.StartTime);
            var before = _runs.GetValueOrDefault(run);
            int tokens = pass.TokenCount.Value, lastPrice = pass.RewardGroups[^1].Price;
            var left = TimeSpan.FromSeconds(running.LeftTime.Value);
            int level = before?.Level ?? game.Get<IPlayerData>().CurrentLevel;
            _runs[run] = new(level, tokens, lastPrice, before?.FullWith ?? (tokens >= lastPrice ? left : null), left);
        }
    }

    public IEnumerable<string> Report()
    {
        yield return "Event                from level  tokens  of the pass";
        foreach (var ((name, _), (level, tokens, lastPrice, fullWith, left, place)) in _runs)
        {
            string full = fullWith is { } spare ? $"  full {spare.TotalDays:0.0} days before the end" : "";
            string ended = place is null ? "" : $"  place {place}";
            string open = left.TotalDays > 1 ? $"  ({left.TotalDays:0.0} days are left)" : "";
            yield return $"{name,-24}{level,7}{tokens,8}{(double)tokens / lastPrice,13:0%}{full}{ended}{open}";
        }
    }
}
