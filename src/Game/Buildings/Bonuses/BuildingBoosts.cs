namespace Ostrevia.Game;

/// <summary>What raises the production of a building on the map.</summary>
/// <param name="Bonuses">what the building's neighbours add, as shares</param>
/// <param name="GetModifier">what the player's active boosts add</param>
public sealed record BuildingBoosts(IReadOnlyDictionary<BuildingBonusTypes, float> Bonuses, Func<EffectType, float> GetModifier);
