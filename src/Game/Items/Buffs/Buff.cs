namespace Ostrevia.Game;

/// <summary>A boost that is running.</summary>
public interface IBuff
{
    /// <summary>Raised when the time of the boost is over.</summary>
    event Action<IBuff> Ended;

    Entity Entity { get; }

    /// <summary>The end of the boost in unix time. Null for a boost that never ends.</summary>
    long? EndTime { get; }

    /// <summary>Finds the strength of one effect of the boost: 0.2 means a fifth. False when the boost does not have this effect.</summary>
    bool TryGet(EffectType effectType, out float value);

    IReadOnlyDictionary<EffectType, float> GetEffects();
}

public abstract class Buff : IBuff
{
    readonly OrderedDictionary<EffectType, float> _effects = [];

    protected Buff(Entity entity)
    {
        Entity = entity;
        foreach (var effect in entity.Get<BuffMetaBeh>()!.Effects) _effects[effect.EffectType] = effect.Value;
    }

    public event Action<IBuff>? Ended;

    public Entity Entity { get; }
    public abstract long? EndTime { get; }

    public bool TryGet(EffectType effectType, out float value) => _effects.TryGetValue(effectType, out value);

    public IReadOnlyDictionary<EffectType, float> GetEffects() => _effects;

    protected void End() => Ended.CallEach(this);
}

/// <summary>A boost that ends. Its time also passes while the player is away.</summary>
public sealed class TimeBuff(Entity entity, TimeBuffData data) : Buff(entity)
{
    /// <summary>The record that is saved.</summary>
    public TimeBuffData Data => data;

    public override long? EndTime => data.EndTime;

    public void Tick(long time)
    {
        if (time >= data.EndTime) End();
    }
}

public sealed class InfiniteBuff(Entity entity) : Buff(entity)
{
    public override long? EndTime => null;
}
