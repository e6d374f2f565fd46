/*
 * Collects counters and totals during a simulated run and turns them into lines of text. City
 * reports levels and shop income, Habits reports its deeds, obstacles and each step of play, and
 * Summary reads it all at the end. Nothing here flows back into the play.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>What the automatic player remembers of his life.</summary>
public sealed class Diary
{
    readonly Dictionary<string, long> _done = [];
    readonly Dictionary<string, long> _earned = [];
    readonly Dictionary<string, long> _heldBack = [];
    double _played, _idle, _crowded;

    /// <summary>For each level: when it was reached, and what the player had then.</summary>
    public List<(int Level, double Seconds, int Coins, int Banknotes, int Inhabitants, int Experience, double FreeTiles)> Levels { get; } = [];
    /// <summary>
    /// In seconds; Summary divides by 86400 to show days.
    /// </summary>
    public List<double> Ranks { get; } = [];
    public (double Seconds, int Level) LongestWait { get; private set; }

    public void Count(string what) => _done[what] = _done.GetValueOrDefault(what) + 1;
    public void HeldBack(string by) => _heldBack[by] = _heldBack.GetValueOrDefault(by) + 1;
    public void Earned(string with, int coins) => _earned[with] = _earned.GetValueOrDefault(with) + coins;

    public void LevelReached(City city) =>
        Levels.Add((city.Level, city.Now, city.Have(City.Coins), city.Have(City.Banknotes), city.Inhabitants, city.Have(City.Experience), city.FreeTiles));

    public void Played(City city, int seconds, double idle)
    {
        _played += seconds;
        // The idle argument is the running length of the current wait, so only the step is added
        // here. Adding the argument would count the early seconds of a wait again and again.
        if (idle > 0) _idle += seconds;
        // Since the wait grows with each step, its last value is its full length.
        if (idle > LongestWait.Seconds) LongestWait = (idle, city.Level);
        if (city.Inhabitants > city.InhabitantsLimit) _crowded += seconds;
    }

    public IEnumerable<string> Summary()
    {
        long all = _earned.Values.Sum();
        // Whole-number division cuts the shares down, so 2 of 3 coins show as 66% and the sum may
        // stay below 100%.
        yield return $"Coins from {string.Join(", ", _earned.OrderByDescending(way => way.Value).Select(way => $"{way.Key} {100 * way.Value / all}%"))}";
        yield return $"Done: {string.Join(", ", _done.Select(thing => $"{thing.Value} {thing.Key}"))}";
        yield return $"Held back by {string.Join(", ", _heldBack.OrderByDescending(reason => reason.Value).Select(reason => $"{reason.Key} {reason.Value}"))}";
        yield return $"Idle {_idle / _played:0%} of the time played; more inhabitants than the city hall allows {_crowded / _played:0%} of the time";
        yield return $"Ranks after days: {string.Join(", ", Ranks.Select(rank => $"{rank / 86400:0.0}"))}";
    }
}
