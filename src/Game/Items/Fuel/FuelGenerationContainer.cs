namespace Ostrevia.Game;

/// <summary>Produces one kind of fuel. Each interval brings one portion, except while the tank is full.</summary>
/// <param name="effect">the kind of boost that shortens the interval</param>
public sealed class FuelGenerationContainer(
    int fuelId,
    EffectType effect,
    FuelGenerationSaveData saveData,
    FuelGenerationStorageV1 storage,
    IDb db,
    IInventoryService inventory,
    IInventoryLimitService limits,
    IBuffSystem buffs,
    ITimeService time)
{
    bool _isStopped;

    public Entity Fuel => field ??= db.GetEntitiesById(fuelId)!;
    public FuelGenerationSaveData SaveData => saveData;

    /// <summary>How many units each interval brings.</summary>
    public int ResourceCount => saveData.ResourceCount;

    /// <summary>The length of an interval in seconds, with the boosts that run now. It is at least 1.</summary>
    public int BuffedInterval => Math.Max(Shares.Of(saveData.Interval, 1 - saveData.IntervalBuffModifier), 1);

    /// <summary>How many seconds are left until the next units come.</summary>
    public long DeltaTime => Math.Max(saveData.LastGeneratingTime + BuffedInterval - time.NowUtcUnixTime, 0);

    internal bool IsFilling => !_isStopped && HasSource;

    bool HasSource => saveData.Interval > 0 && saveData.ResourceCount > 0;

    /// <summary>
    /// Estimates how many seconds it takes until the tank is full. While a boost runs, the estimate may be too long by up to one interval.
    /// </summary>
    public long GetTimeToFullTank()
    {
        long missing = limits.GetLimitForEntity(Fuel) - inventory.GetItemCount(Fuel);
        if (missing < 1 || !HasSource) return 0;

        long now = time.NowUtcUnixTime;
        long total = 0;
        if (now < saveData.IntervalBuffEndTime)
        {
            long buffedUnits = (saveData.IntervalBuffEndTime - saveData.LastGeneratingTime) / BuffedInterval * ResourceCount;
            if (missing <= buffedUnits) return missing * BuffedInterval;
            total = buffedUnits * BuffedInterval;
            missing -= buffedUnits;
        }

        long passed = Math.Clamp(now - (saveData.LastGeneratingTime + total), 0, saveData.Interval);
        return total + missing * saveData.Interval - passed;
    }

    /// <summary>Sets the interval in seconds. A boost shortens the interval only if the boost has an end.</summary>
    internal void Refresh(int interval)
    {
        long? buffEnd = buffs.GetSameEffectBuff(effect)?.EndTime;
        saveData.IntervalBuffEndTime = buffEnd ?? 0;
        saveData.IntervalBuffModifier = buffEnd is null ? 0 : buffs.GetModifier(effect);
        saveData.ResourceCount = 1;
        saveData.Interval = interval;
        storage.SetDirty();
    }

    /// <summary>Begins a new interval when there is room again. The time for which the tank was full brings nothing.</summary>
    internal void CheckTank()
    {
        bool wasStopped = _isStopped;
        _isStopped = limits.IsLimitReached(Fuel);
        if (wasStopped && !_isStopped) CountFromNow();
    }

    /// <summary>Adds everything that was produced until now, however long ago the last count was.</summary>
    internal void Generate()
    {
        if (!IsFilling) return;
        long now = time.NowUtcUnixTime;
        if (saveData.LastGeneratingTime == 0) CountFromNow();
        CountUpTo(Math.Min(now, saveData.IntervalBuffEndTime), BuffedInterval);
        if (saveData.IntervalBuffEndTime < now) CountUpTo(now, saveData.Interval);
    }

    void CountFromNow()
    {
        saveData.LastGeneratingTime = time.NowUtcUnixTime;
        storage.SetDirty();
    }

    /// <summary>Adds the fuel of all intervals that have ended by a certain moment. Fuel that finds no room in the tank is lost.</summary>
    void CountUpTo(long until, int interval)
    {
        long intervals = (until - saveData.LastGeneratingTime) / interval;
        if (intervals < 1) return;
        saveData.LastGeneratingTime += intervals * interval;
        storage.SetDirty();

        int count = limits.CountFitting(Fuel, int.CreateSaturating(intervals * ResourceCount));
        if (count > 0) inventory.AddItem(Fuel, count, new ClaimDropFuelGeneration());
    }
}
