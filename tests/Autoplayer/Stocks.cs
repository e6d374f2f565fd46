namespace Ostrevia.Autoplayer;

/// <summary>Counts how much of each good lies about at some levels, against what the player uses in a day.</summary>
public sealed class Stocks
{
    /// <summary>Days for which a stock may last. Beyond that, the good only piles up.</summary>
    const double LongestStock = 7;

    /// <summary>The largest number of pieces of a good that is no pile yet, however seldom the good is used.</summary>
    const int Few = 10;

    static readonly int[] Levels = [10, 20, 30, 40];
    static readonly TimeSpan Past = TimeSpan.FromDays(7);

    static readonly int[] Goods =
    [
        MONEY_TAG_ID, MONEY_HARD_TAG_ID, ANY_PASSENGERS_TAG_ID, ANY_FUEL_TAG_ID, COMMON_ITEM_TAG_ID, COLLECTIBLE_ITEM_TAG_ID, CHEST_TAG_ID,
    ];

    sealed record Use(string Good, int Count, DateTimeOffset When);

    /// <param name="MostAtOnce">how many pieces the dearest use has taken, which is also how many a player saves up</param>
    sealed record Stock(int Count, double UsedInADay, int MostAtOnce)
    {
        public bool PilesUp => Count > Math.Max(LongestStock * UsedInADay, Math.Max(MostAtOnce, Few));
    }

    readonly List<Use> _uses = [];
    readonly Dictionary<string, int> _mostAtOnce = [];
    readonly OrderedDictionary<string, Dictionary<string, Stock>> _columns = [];
    DateTimeOffset? _begin;
    int _firstLevel;

    /// <summary>Watches a game. This is called at each start.</summary>
    public void Watch(PlayedGame game)
    {
        if (_begin is null) (_begin, _firstLevel) = (game.Now, game.Get<IPlayerData>().CurrentLevel);
        game.Get<IInventoryEventsDispatcher>().OnItemChanged += (good, change, _) =>
        {
            if (change >= 0) return;
            _uses.Add(new(good.Name, -change, game.Now));
            _mostAtOnce[good.Name] = Math.Max(-change, _mostAtOnce.GetValueOrDefault(good.Name));
        };
    }

    /// <summary>Notes the stocks. This is called at the end of each visit; the last column shows the end of the run.</summary>
    public void Note(PlayedGame game)
    {
        const string End = "at the end";
        _columns.Remove(End);
        _uses.RemoveAll(use => use.When < game.Now - Past);
        int level = game.Get<IPlayerData>().CurrentLevel;
        foreach (int reached in Levels.Where(reached => reached > _firstLevel && reached <= level)) _columns.TryAdd($"level {reached}", Count(game));
        _columns.Add(End, Count(game));
    }

    public IEnumerable<string> Report()
    {
        yield return $"{"Lies about, and days for which it lasts",-42}{string.Concat(_columns.Keys.Select(column => $"{column,18}"))}";
        foreach (string good in _columns.Values.SelectMany(column => column.Keys).Distinct())
            yield return $"{good,-42}{string.Concat(_columns.Values.Select(column => Tell(column.GetValueOrDefault(good))))}";
    }

    static string Tell(Stock? stock)
    {
        if (stock is null) return $"{"-",18}";
        string days = stock.UsedInADay > 0 ? $"{stock.Count / stock.UsedInADay:0.0}" : "unused";
        return $"{stock.Count,10:N0}{days,7}{(stock.PilesUp ? '!' : ' ')}";
    }

    Dictionary<string, Stock> Count(PlayedGame game)
    {
        double days = Math.Clamp((game.Now - _begin!.Value).TotalDays, 1, Past.TotalDays);
        var used = _uses.ToLookup(use => use.Good, use => (double)use.Count);
        return Goods.SelectMany(game.Get<IInventoryService>().GetEntityByTagId).DistinctBy(line => line.Entity).ToDictionary(
            line => line.Entity.Name,
            line => new Stock(line.Count, used[line.Entity.Name].Sum() / days, _mostAtOnce.GetValueOrDefault(line.Entity.Name)));
    }
}
