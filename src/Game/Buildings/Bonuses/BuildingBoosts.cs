namespace Ostrevia.Game;

/// <summary>What raises the production of a building on the map.</summary>
/// <param name="Bonuses">what the building's neighbours add: 0.1 means a tenth</param>
/// <param name="GetModifier">
/// what the player's active boosts add: 0.1 means a tenth; for a school, it is the share of the usual time that a training then takes
/// </param>
public sealed record BuildingBoosts(IReadOnlyDictionary<BuildingBonusTypes, float> Bonuses, Func<EffectType, float> GetModifier);
