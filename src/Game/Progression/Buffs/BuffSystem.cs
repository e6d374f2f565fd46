using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The player's running buffs, one for each entity at most.</summary>
public interface IBuffSystem
{
    /// <summary>Also raised for each saved buff while the game loads.</summary>
    event Action<Entity> OnAddBuff;

    event Action<Entity> OnRemoveBuff;

    /// <summary>True for an entity that can be activated as a buff.</summary>
    bool IsBuff(Entity entity);

    void AddBuff(Entity entity);
    void RemoveBuff(Entity entity);
    bool TryGetBuff(Entity entity, [NotNullWhen(true)] out IBuff? buff);
    int BuffsCount();

    /// <summary>A new list.</summary>
    List<IBuff> GetBuffs();

    /// <summary>The sum over all running buffs: 0.2 for a fifth, 0 without any.</summary>
    float GetModifier(EffectType effectType);

    /// <summary>A running buff that shares an effect with the entity; the entity's own buff counts.</summary>
    IBuff? GetSameEffectBuff(Entity entity);

    IBuff? GetSameEffectBuff(EffectType effectType);
}

/// <summary>No buff ever runs.</summary>
public class StandInBuffs : IBuffSystem
{
    public event Action<Entity> OnAddBuff { add { } remove { } }
    public event Action<Entity> OnRemoveBuff { add { } remove { } }

    public virtual bool IsBuff(Entity entity) => false;
    public virtual void AddBuff(Entity entity) { }
    public void RemoveBuff(Entity entity) { }

    public bool TryGetBuff(Entity entity, [NotNullWhen(true)] out IBuff? buff)
    {
        buff = null;
        return false;
    }

    public int BuffsCount() => 0;
    public List<IBuff> GetBuffs() => [];
    public virtual float GetModifier(EffectType effectType) => 0;
    public IBuff? GetSameEffectBuff(Entity entity) => null;
    public IBuff? GetSameEffectBuff(EffectType effectType) => null;
}

public static class BuffSystemInstaller
{
    public static void AddBuffSystem(this ServicesSystem services) => services.Add<IBuffSystem, StandInBuffs>();
}
