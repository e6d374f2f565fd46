namespace Ostrevia.Game;

/// <summary>
/// Reserves badges for the chains that derive them from other badges: see <see cref="IIndicatorChain"/>. The first chain that locks a badge
/// keeps the lock, and only that chain can release it.
/// </summary>
public interface IIndicatorLocker
{
    bool IsLocked(IndicatorID id);
    void Lock(IndicatorID id, object locker);
    void Unlock(IndicatorID id, object locker);
}

public sealed class IndicatorLocker : IIndicatorLocker
{
    readonly Dictionary<IndicatorID, object> _locks = [];

    public bool IsLocked(IndicatorID id) => _locks.ContainsKey(id);

    public void Lock(IndicatorID id, object locker) => _locks.TryAdd(id, locker);

    public void Unlock(IndicatorID id, object locker)
    {
        if (ReferenceEquals(_locks.GetValueOrDefault(id), locker)) _locks.Remove(id);
    }
}
