namespace Ostrevia.Game;

/// <summary>
/// Raises some amounts of the game data with the player's level. The raised amounts are written into the records, so that every card shows what
/// will be paid.
/// </summary>
public sealed class GrowingRewards(IDb db)
{
    readonly Lazy<List<(DropItem Line, int AtFirst)>> _growing = new(() =>
    [
        .. from entity in db.GetEntities()
           from line in entity.GetDropLines()
           where line.Growth > 0
           select (line, line.Count),
    ]);

    public void GrowTo(int level)
    {
        foreach (var (line, atFirst) in _growing.Value) line.Count = Grow(atFirst, line.Growth, level);
    }

    /// <summary>Raises an amount for a level, and rounds it to two digits: 2,900 instead of 2,878.</summary>
    public static int Grow(int atFirst, double growth, int level)
    {
        double amount = atFirst * Math.Pow(1 + growth, level - 1);
        double step = Math.Pow(10, Math.Max(Math.Floor(Math.Log10(amount)) - 1, 0));
        return (int)(Math.Round(amount / step) * step);
    }
}

public static class GrowingRewardsRegister
{
    public static void AddGrowingRewards(this ServicesSystem services) =>
        services.Get<IPlayerLevelDispatcher>().OnLevelChanged += services.New<GrowingRewards>().GrowTo;
}
