namespace Ostrevia.Game;

/// <summary>Lets a chain own its target badge. The first owner keeps the lock, and only that one can lift it.</summary>
public interface IIndicatorLocker
{
    bool IsLocked(IndicatorID id);
    void Lock(IndicatorID id, object locker);
    void Unlock(IndicatorID id, object locker);
}
