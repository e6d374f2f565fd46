namespace Ostrevia.Game;

public interface IDropRollService
{
    IDropRoll GetDropRoll();
}

/// <summary>Decides by chance which items of a drop are paid. The returned items belong to the game data, so never change them.</summary>
public interface IDropRoll
{
    List<DropItem> RollItems(Drop drop);

    /// <param name="count">how many items are paid; with 0, chance decides about each item separately</param>
    List<DropItem> RollItems(IEnumerable<DropItem> items, int count);
}

public sealed class DropRollService(Random random) : IDropRollService, IDropRoll
{
    const int MostDraws = 1000;

    public IDropRoll GetDropRoll() => this;

    public List<DropItem> RollItems(Drop drop) => RollItems(drop.Items, drop.Count);

    public List<DropItem> RollItems(IEnumerable<DropItem> items, int count) =>
        count < 1 ? [.. items.Where(item => random.NextSingle() < item.Chance)] : RollWeighted([.. items], count);

    /// <summary>
    /// Takes the items whose chance is 1 first, each of them at most once. If there are too few of them, the other items are drawn by their
    /// weights, and the same item may be drawn several times.
    /// </summary>
    List<DropItem> RollWeighted(List<DropItem> items, int count)
    {
        List<DropItem> rolled = [.. items.Where(item => item.IsCertain).Take(count)];
        var uncertain = items.FindAll(item => !item.IsCertain);
        if (items.Count == 0 || rolled.Count == count) return rolled;

        float total = uncertain.Sum(item => item.Chance);
        if (total == 0) throw new InvalidOperationException("NO WAY TO ROLL 0 Chance!");
        for (int draw = 0; draw < MostDraws && rolled.Count < count; draw++)
            if (Pick(uncertain, random.NextSingle() * total) is { } item) rolled.Add(item);
        if (rolled.Count < count) Log.Error($"Could not roll enough items in {MostDraws} rolls");
        return rolled;
    }

    static DropItem? Pick(List<DropItem> items, float offset)
    {
        float end = 0;
        return items.Find(item => offset < (end += item.Chance));
    }
}
