namespace Ostrevia.Game;

public interface IBuffSystem
{
    bool IsBuff(Entity entity);
    void AddBuff(Entity entity);

    /// <summary>How much the player's buffs add to something: 0.2 for a fifth.</summary>
    float GetModifier(EffectType effectType);
}

public sealed class NullBuffSystem : IBuffSystem
{
    public bool IsBuff(Entity entity) => false;
    public void AddBuff(Entity entity) { }
    public float GetModifier(EffectType effectType) => 0;
}

public static class BuffSystemInstaller
{
    public static void AddBuffSystem(this ServicesSystem services) => services.Add<IBuffSystem, NullBuffSystem>();
}
