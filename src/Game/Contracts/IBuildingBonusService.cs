namespace Ostrevia.Game;

/// <summary>
/// Calculates the bonuses that parks and similar buildings give to the buildings around them: more coins from shops, and more citizens from
/// houses.
/// </summary>
public interface IBuildingBonusService
{
    /// <summary>
    /// Returns the bonuses that reach a building, added up by their kind: 0.1 means a tenth more. The same object is returned until the city
    /// changes.
    /// </summary>
    IReadOnlyDictionary<BuildingBonusTypes, float> GetBonuses(KeyObject building);

    /// <summary>Returns by how much the bonuses raise the count of an item that a building pays.</summary>
    int GetBonusValue(IReadOnlyDictionary<BuildingBonusTypes, float> bonuses, DropItem drop);
}
