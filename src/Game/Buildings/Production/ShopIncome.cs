namespace Ostrevia.Game;

/// <summary>
/// Calculates what a shop earns. The collector car, the windows about buildings and the earnings of an absence all use this calculation.
/// </summary>
public static class ShopIncome
{
    /// <summary>Returns the coins that the collector car fetches at each visit. 0 for a building that earns no coins.</summary>
    /// <param name="boosts">the boosts of a shop that stands on the map; null for the income without boosts</param>
    public static int Of(Entity shop, BuildingBoosts? boosts)
    {
        if (shop.Get<Drop>()?.Items.Find(item => item.GameItem.Id == GameConst.SOFT_ID) is not { } coins) return 0;
        float bonus = boosts?.Bonuses.GetValueOrDefault(BuildingBonusTypes.CommercialBonus) ?? 0;
        return Shares.Add(coins.Count, bonus, boosts?.GetModifier(EffectType.CommerceProfitIncrease) ?? 0);
    }
}
