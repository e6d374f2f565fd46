namespace Ostrevia.Game;

/// <summary>What a building on the map gains beyond its entity.</summary>
/// <param name="Bonuses">what its neighbours add, as fractions</param>
/// <param name="GetModifier">what the player's active buffs add</param>
public sealed record BuildingBoosts(IReadOnlyDictionary<BuildingBonusTypes, float> Bonuses, Func<EffectType, float> GetModifier);
