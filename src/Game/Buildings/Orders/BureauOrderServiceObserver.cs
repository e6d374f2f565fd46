namespace Ostrevia.Game;

public interface IBureauOrderServiceObserver
{
    /// <summary>Raised when an order has two minutes left, and the player has most of its goods, but not all.</summary>
    event Action<BureauOrderSlot> OnNotify;
}

public sealed class BureauOrderServiceObserver : IBureauOrderServiceObserver
{
    const long BorderTime = 120;
    const float BorderPercent = 0.7f;

    /// <summary>
    /// The longest time between two checks while the game runs, in seconds. After a longer time, the player was away.
    /// </summary>
    const long LongestStep = 2;

    readonly IBureauSystem _bureau;
    readonly IInventoryService _inventory;
    long _lastWatch;

    public BureauOrderServiceObserver(IBureauSystem bureau, ITimeService timeService, IInventoryService inventory)
    {
        _bureau = bureau;
        _inventory = inventory;
        timeService.OnUtcUnixTimeUpdate += Watch;
    }

    public event Action<BureauOrderSlot>? OnNotify;

    /// <summary>
    /// Looks for orders whose last two minutes have begun since the last check. Orders for which this has happened while the player was away are
    /// left out.
    /// </summary>
    void Watch(long now)
    {
        long before = Math.Max(_lastWatch, now - LongestStep);
        _lastWatch = now;
        foreach (var slot in _bureau.GetAllSlots().Values.ToList())
            if (slot is not null && slot.EndTime - before > BorderTime && slot.EndTime - now <= BorderTime && IsNearlyThere(slot.Order))
                OnNotify.CallEach(slot);
    }

    bool IsNearlyThere(BureauOrder order)
    {
        int required = order.RequiredItems.Sum(item => item.Count);
        int held = order.RequiredItems.Sum(item => Math.Min(_inventory.GetItemCount(item.Entity), item.Count));
        return held < required && held >= Shares.Of(required, BorderPercent);
    }
}

public static class BureauOrderServiceObserverRegister
{
    public static void AddBureauOrderServiceObserver(this ServicesSystem services) => services.Add<IBureauOrderServiceObserver, BureauOrderServiceObserver>();
}
