using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// The citizens or the coins that the city has earned in one absence of the player. A card of the "welcome back" window shows them, and they
/// are paid when the player takes them.
/// </summary>
/// <param name="Time">how long the player was away, in seconds</param>
/// <param name="MaxTime">the longest time that counts, in seconds</param>
public sealed record OfflineOffer(OfflinePeriod Period, long Start, long Time, long MaxTime, List<IInventoryItem> Items)
{
    public bool IsOpen => Period.IsOpenSince(Start);

    /// <summary>Returns a share of each item, rounded up.</summary>
    public List<IInventoryItem> GetBonus(float share) => [.. Items.Select(item => new InventoryItem(item.Entity, Shares.Of(item.Count, share)))];
}

/// <summary>Calculates what the city has earned while the player was away. During that time, buildings earn less than while he plays.</summary>
public interface IOfflineEarnings
{
    OfflineOffer Calculate(OfflinePeriod period);
}

public sealed class OfflineEarnings(
    IDb db,
    IMapObjectSystem map,
    IBuildingBonusService bonuses,
    ICityParams cityParams,
    IInventoryLimitService limits,
    IBuffSystem buffs) : IOfflineEarnings
{
    const decimal ResidentialDivisor = 8.6m;
    const decimal CommercialDivisor = 4;

    /// <summary>The shortest absence that earns anything, in seconds.</summary>
    const long ShortestTime = 300;

    /// <summary>The longest time that counts, in seconds, unless the buildings of the city allow a longer time.</summary>
    const long LowestCap = 1800;

    public OfflineOffer Calculate(OfflinePeriod period)
    {
        bool isResidential = period.Kind is OfflineKind.Residential;
        var cap = isResidential ? GameParamsModifiersTypes.PassengersAccumulationTime : GameParamsModifiersTypes.CoinsAccumulationTime;
        long maxTime = Math.Max(cityParams.GetParameter((int)cap), LowestCap);
        long time = period.GetTime();
        long counted = Math.Min(time, maxTime);

        var incomes = time < ShortestTime ? [] : isResidential ? GetCitizenIncomes() : [GetCoinIncome()];
        var items = incomes.Select(income => new InventoryItem(income.Item, Earn(income, period.Start, counted)));
        return new(period, period.Start, time, maxTime, [.. items.Where(item => item.Count > 0)]);
    }

    /// <summary>
    /// Returns how many citizens of each kind reach the airport in a second: passengers from the houses, and specialists from the schools.
    /// Kinds for which the terminal has no room are left out. Without a bus stop, nobody comes.
    /// </summary>
    IEnumerable<Income> GetCitizenIncomes()
    {
        if (!map.FindByTag(BUS_STOP_TAG_ID).Any()) return [];
        Income[] incomes =
        [
            new(Item(PASSENGERS_ID), GetRate(RESIDENTIAL_TAG_ID, CountCitizens) / ResidentialDivisor, EffectType.PassengerDropIncrease),
            GetSpecialistIncome(PassengerType.Tourist),
            GetSpecialistIncome(PassengerType.Medic),
            GetSpecialistIncome(PassengerType.Engineer),
        ];
        return incomes.Where(income => !limits.IsLimitReached(income.Item));
    }

    Income GetCoinIncome() => new(Item(SOFT_ID), GetRate(COMMERCIAL_TAG_ID, CountCoins) / CommercialDivisor, EffectType.CommerceProfitIncrease);

    Income GetSpecialistIncome(PassengerType type)
    {
        var specialist = Item(type.GetPassengerId());
        decimal rate = map.FindByTag(type.GetCitizenProductionTagId()).Sum(school => GetTrainingRate(school.Entity, specialist));
        return new(specialist, rate / ResidentialDivisor, EffectType.SpecCitizenProductionBoost);
    }

    /// <summary>Returns how many items all buildings with this tag produce in a second.</summary>
    /// <param name="count">how much one building produces each time, with the bonuses of its neighbours</param>
    decimal GetRate(int buildingTag, Func<KeyObject, int> count) =>
        map.FindByTag(buildingTag).Sum(building => PerSecond(count(building), building.Entity));

    int CountCitizens(KeyObject home) =>
        Shares.Add(IdleResidentialComponent.CountCitizens(home.Entity), bonuses.GetBonuses(home).GetValueOrDefault(BuildingBonusTypes.ResidentialBonus));

    /// <summary>
    /// Returns the coins of a shop without the player's boosts. <see cref="Earn"/> adds these boosts, each for the time in which it ran.
    /// </summary>
    int CountCoins(KeyObject shop) => ShopIncome.Of(shop.Entity, new(bonuses.GetBonuses(shop), _ => 0));

    static decimal GetTrainingRate(Entity school, Entity specialist)
    {
        if (school.GetRecipe() is { } order && order.Get<Drop>() is { } drop)
            return PerSecond(drop.Items.FirstOrDefault(line => line.GameItem == specialist)?.Count ?? 0, order);
        Log.Error("citizen calculation problem");
        return 0;
    }

    static decimal PerSecond(int count, Entity recipe) => recipe.GetInterval() is > 0 and var interval ? (decimal)count / interval : 0;

    /// <summary>Calculates the earnings of a period. Each boost adds its share for the time in which it ran.</summary>
    int Earn(Income income, long start, long seconds)
    {
        // A rate such as a sixth is a little too large in its last digit. Without the inner rounding, the result could be one too high.
        int profit = int.CreateSaturating(Math.Ceiling(Math.Round(income.Rate * seconds, 9)));
        return Shares.Add(profit, [.. buffs.GetBuffs().Select(GetShare)]);

        float GetShare(IBuff buff) =>
            buff.TryGet(income.Effect, out float share) ? share * Shares.Ratio(buff.EndTime - start ?? seconds, seconds) : 0;
    }

    Entity Item(int id) => db.GetEntitiesById(id)!;

    /// <param name="Rate">how many items come in each second</param>
    /// <param name="Effect">the kind of boost that raises this income</param>
    sealed record Income(Entity Item, decimal Rate, EffectType Effect);
}
