using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The player's running boosts. There is at most one for each entity.</summary>
public interface IBuffSystem
{
    /// <summary>Raised when a boost begins or gets more time, and for each saved boost while the game loads.</summary>
    event Action<Entity> OnAddBuff;

    event Action<Entity> OnRemoveBuff;

    /// <summary>Whether the entity can be activated as a boost.</summary>
    bool IsBuff(Entity entity);

    /// <summary>Starts a boost. If the boost runs already and has an end, it runs longer.</summary>
    void AddBuff(Entity entity);

    void RemoveBuff(Entity entity);
    bool TryGetBuff(Entity entity, [NotNullWhen(true)] out IBuff? buff);
    int BuffsCount();

    /// <summary>Lists the running boosts. The list is new at each call.</summary>
    List<IBuff> GetBuffs();

    /// <summary>Adds up one effect of all running boosts: 0.2 means a fifth, and 0 means that no boost has this effect.</summary>
    float GetModifier(EffectType effectType);

    /// <summary>Finds a running boost that has an effect in common with the entity. It may be the entity's own boost.</summary>
    IBuff? GetSameEffectBuff(Entity entity);

    IBuff? GetSameEffectBuff(EffectType effectType);
}

public sealed class BuffSystem : IBuffSystem, IShouldInitializeOnGameLoad
{
    readonly BuffStorageV1 _storage;
    readonly ITimeService _timeService;
    readonly IDb _db;
    readonly OrderedDictionary<int, IBuff> _buffs = [];

    public BuffSystem(BuffStorageV1 storage, ITimeService timeService, IDb db)
    {
        _storage = storage;
        _timeService = timeService;
        _db = db;
        timeService.OnUtcUnixTimeUpdate += Tick;
    }

    public event Action<Entity>? OnAddBuff;
    public event Action<Entity>? OnRemoveBuff;

    public bool IsBuff(Entity entity) => entity.HasBehaviour<BuffMetaBeh>();

    public void AddBuff(Entity entity)
    {
        if (!IsBuff(entity)) return;
        long now = _timeService.NowUtcUnixTime;
        int? seconds = entity.Get<LifeTimeMetaBeh>()?.Interval;
        switch (_buffs.GetValueOrDefault(entity.Id))
        {
            case InfiniteBuff:
                return;
            case TimeBuff running:
                running.Data.EndTime = Math.Max(running.Data.EndTime, now) + (seconds ?? 0);
                break;
            case null when seconds is { } interval:
                _storage.Buffs.Add(new() { EntityID = entity.Id, StartTime = now, EndTime = now + interval });
                Start(new TimeBuff(entity, _storage.Buffs[^1]));
                break;
            default:
                _storage.InfiniteBuffs.Add(new() { EntityID = entity.Id });
                Start(new InfiniteBuff(entity));
                break;
        }

        _storage.SetDirty();
        OnAddBuff.CallEach(entity);
    }

    public void RemoveBuff(Entity entity)
    {
        if (!_buffs.Remove(entity.Id)) return;
        _storage.Buffs.RemoveAll(saved => saved.EntityID == entity.Id);
        _storage.InfiniteBuffs.RemoveAll(saved => saved.EntityID == entity.Id);
        _storage.SetDirty();
        OnRemoveBuff.CallEach(entity);
    }

    public bool TryGetBuff(Entity entity, [NotNullWhen(true)] out IBuff? buff) => _buffs.TryGetValue(entity.Id, out buff);

    public int BuffsCount() => _buffs.Count;

    public List<IBuff> GetBuffs() => [.. _buffs.Values];

    public float GetModifier(EffectType effectType)
    {
        float sum = 0;
        foreach (var buff in _buffs.Values)
            if (buff.TryGet(effectType, out float value)) sum += value;
        return sum;
    }

    public IBuff? GetSameEffectBuff(Entity entity) =>
        entity.Get<BuffMetaBeh>()?.Effects.Select(effect => GetSameEffectBuff(effect.EffectType)).FirstOrDefault(buff => buff is not null);

    public IBuff? GetSameEffectBuff(EffectType effectType) => _buffs.Values.FirstOrDefault(buff => buff.TryGet(effectType, out _));

    public int GetPriority() => LoadOrder.Buildings;

    /// <summary>
    /// Restores the saved boosts. A boost whose time has run out while the player was away is restored, too. It ends when the loaded game has
    /// run for one second.
    /// </summary>
    public Task<LoadingState> Load()
    {
        foreach (var saved in _storage.Buffs.ToList()) Restore(_storage.Buffs, saved, saved.EntityID, entity => new TimeBuff(entity, saved));
        foreach (var saved in _storage.InfiniteBuffs.ToList()) Restore(_storage.InfiniteBuffs, saved, saved.EntityID, entity => new InfiniteBuff(entity));
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>
    /// Restores one saved boost. The record is removed if its entity is no longer a boost, or if the same boost is already running.
    /// </summary>
    void Restore<TData>(List<TData> records, TData saved, int entityId, Func<Entity, IBuff> create)
    {
        if (_db.GetEntitiesById(entityId) is { } entity && IsBuff(entity) && !_buffs.ContainsKey(entityId))
        {
            Start(create(entity));
            OnAddBuff.CallEach(entity);
            return;
        }

        records.Remove(saved);
        _storage.SetDirty();
    }

    void Start(IBuff buff)
    {
        buff.Ended += ended => RemoveBuff(ended.Entity);
        _buffs.Add(buff.Entity.Id, buff);
    }

    void Tick(long time)
    {
        if (_buffs.Count == 0) return;
        foreach (var buff in GetBuffs()) (buff as TimeBuff)?.Tick(time);
    }
}

public static class BuffSystemInstaller
{
    public static void AddBuffSystem(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IBuffSystem, BuffSystem>());
}
