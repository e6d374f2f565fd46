namespace Ostrevia.Game;

/// <summary>A running boost.</summary>
public interface IBuff
{
    /// <summary>The time of a timed buff is up.</summary>
    event Action<IBuff> Ended;

    Entity Entity { get; }

    /// <summary>UTC unix seconds; null for a buff that never ends.</summary>
    long? EndTime { get; }

    /// <summary>The share by which the buff changes something: 0.2 for a fifth.</summary>
    bool TryGet(EffectType effectType, out float value);

    IReadOnlyDictionary<EffectType, float> GetEffects();
}
