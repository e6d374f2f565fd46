using System.Globalization;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Tells whether the city can supply a building that needs this much.</summary>
public delegate bool CanConsumeParam(BuildingConsumptionTypes type, int value, Entity entity);

/// <summary>Lists the properties of buildings and vehicles for windows.</summary>
public static class EntityParametersExtension
{
    static readonly Dictionary<GameParamsModifiersTypes, (string Caption, string Icon)> Modifiers = new()
    {
        [GameParamsModifiersTypes.Electricity] = ("text_param_electricity", "Ico_Electric"),
        [GameParamsModifiersTypes.Stands] = ("text_param_max_stands", "Ico_Parking"),
        [GameParamsModifiersTypes.MaxAircraftFuel] = ("text_param_max_kerosene", "Ico_Fuel_Oil"),
        [GameParamsModifiersTypes.MaxDieselFuel] = ("text_param_max_diesel", "Ico_Fuel_Gas"),
        [GameParamsModifiersTypes.CargoStorageSize] = ("text_param_cargo_storage", "Ico_Cargo"),
        [GameParamsModifiersTypes.MaxPassengers] = ("text_param_max_passengers", "Ico_Passangers_Max"),
        [GameParamsModifiersTypes.CoinsAccumulationTime] = ("text_max_offline_time", "Ico_Timer"),
        [GameParamsModifiersTypes.PassengersAccumulationTime] = ("text_max_offline_time", "Ico_Timer"),
        [GameParamsModifiersTypes.MaxTourists] = ("text_param_max_tourists", "Ico_Passangers_Max"),
        [GameParamsModifiersTypes.MaxEngineers] = ("text_param_max_engineers", "Ico_Passangers_Max"),
        [GameParamsModifiersTypes.MaxMedics] = ("text_param_max_medics", "Ico_Passangers_Max"),
    };

    /// <summary>
    /// Returns the level that an offered building takes the place of. Null for a new building, and for a section of the terminal: it is offered
    /// only while it is not built, and then at the level of the terminal.
    /// </summary>
    public static Entity? GetReplacedLevel(this Entity offered) => offered.HasTag(TERMINAL_SECTION_TAG_ID) ? null : offered.GetPrevUpgrade();

    /// <param name="boosts">the boosts that the values include; null for the values without boosts</param>
    /// <param name="replaced">the level that an upgrade replaces: values with a sign then say only what the city gains or loses by the upgrade</param>
    public static List<ParametersData> GetBuildingParameters(
        this Entity entity,
        ILocalizationService texts,
        CanConsumeParam? canConsume = null,
        BuildingBoosts? boosts = null,
        Entity? replaced = null) =>
        entity.Get<Building>() is not { } building ? [] : [
            .. Vehicles(entity, texts),
            .. Runway(entity, texts),
            .. Residential(entity, texts, boosts),
            .. Commercial(entity, texts, boosts),
            .. Products(entity, texts),
            .. Contracts(entity, texts),
            Row(texts, "text_param_size", "IconsClean/Ico_Area", $"{building.Width}x{building.Length}"),
            .. Consumption(entity, building, texts, canConsume, replaced),
            .. IdleTrucks(entity, texts),
            .. Reserve(entity, texts),
            .. CityParameters(entity, texts, replaced),
            .. Bonuses(entity, texts),
            .. Training(entity, texts, boosts)];

    /// <summary>Lists only those properties of a building that improve the city.</summary>
    /// <param name="boosts">the boosts that the values include; null for the values without boosts</param>
    public static List<ParametersData> GetBuildingImprovements(this Entity entity, ILocalizationService texts, BuildingBoosts? boosts = null) =>
        !entity.IsBuilding() ? [] : [
            .. Vehicles(entity, texts),
            .. Runway(entity, texts),
            .. Residential(entity, texts, boosts),
            .. Commercial(entity, texts, boosts),
            .. Products(entity, texts),
            .. Contracts(entity, texts),
            .. IdleTrucks(entity, texts),
            .. Reserve(entity, texts),
            .. CityParameters(entity, texts),
            .. Bonuses(entity, texts)];

    /// <summary>Lists the electricity that a building needs. More of it is no improvement of the building.</summary>
    public static List<ParametersData> GetNeeds(this Entity entity, ILocalizationService texts, CanConsumeParam? canConsume = null) =>
        entity.Get<Building>() is { } building ? [.. Consumption(entity, building, texts, canConsume)] : [];

    public static List<ParametersData> GetTransportParameters(this Entity entity, ILocalizationService texts)
    {
        if (entity.Get<Behavior.Transport>() is not { } transport) return [];
        List<ParametersData> rows = [Row(
            texts,
            "text_vehicle_durability",
            "IconsClean/Ico_Durability",
            $"{transport.Health}") with { IconColor = MainWhiteColor }];
        if (entity.HasTag(AIRCRAFT_TAG_ID)) rows.Add(Row(texts, "text_aircraft_seats", "IconsClean/Ico_Passangers_Capacity", $"{transport.Capacity}"));
        if (entity.HasTag(TRUCK_TAG_ID)) rows.Add(Row(texts, "text_truck_capacity", "IconsClean/Ico_Tonnage", $"{transport.Capacity}"));
        return [.. rows, .. entity.GetTransportBonuses(texts)];
    }

    /// <summary>Returns the bonuses of a vehicle: how much faster it is, and how much fuel it saves.</summary>
    public static IEnumerable<ParametersData> GetTransportBonuses(this Entity entity, ILocalizationService texts)
    {
        foreach (var bonus in entity.Get<TransportBonusMetaBeh>()?.Bonuses ?? [])
        {
            if (bonus.TransportBonusType is TransportBonusTypes.SpeedBonus)
                yield return Good(texts, "text_upg_spd_desc", "IconsClean/Ico_Speed", $"+{Percent(bonus.Value)}");
            if (bonus.TransportBonusType is TransportBonusTypes.FuelBonus)
                yield return Good(texts, "text_upg_fuel_desc", "IconsClean/Ico_Fuel", $"-{Percent(bonus.Value)}");
        }
    }

    static IEnumerable<ParametersData> Vehicles(Entity entity, ILocalizationService texts)
    {
        if (entity.Get<IdleBuildingTransportAvailableCountMetaBeh>() is not { } vehicles) yield break;
        if (entity.HasTag(BUS_STATION_TAG_ID)) yield return Row(texts, "text_bus_count", "Small/Ico_Bus_Simple", $"{vehicles.Count}");
        if (entity.HasTag(TAX_OFFICE_TAG_ID)) yield return Row(texts, "text_tax_truck_count", "IconsClean/Ico_Truck_Simple", $"{vehicles.Count}");
    }

    static IEnumerable<ParametersData> Runway(Entity entity, ILocalizationService texts)
    {
        int kinds = entity.HasTag(RUNWAY_TAG_ID) ? entity.GetGroup().Count(aircraft => !aircraft.HasTag(GUEST_AIRCRAFT_TAG_ID)) : 0;
        if (kinds > 0) yield return Row(texts, "text_param_aircraft_types", "IconsClean/Ico_Logo_Planes", $"{kinds}") with { IconColor = MainWhiteColor };
    }

    static IEnumerable<ParametersData> Residential(Entity entity, ILocalizationService texts, BuildingBoosts? boosts)
    {
        if (!entity.HasTag(RESIDENTIAL_TAG_ID) || IdleResidentialComponent.CountCitizens(entity) == 0) yield break;
        float saved = Bonus(boosts, BuildingBonusTypes.ResidentialBonus) + Buff(boosts, EffectType.PassengerDropIncrease);
        string time = texts.LocalizeTime((long)IdleResidentialComponent.GetSecondsPerCitizen(entity, saved)).Trim();
        yield return Boosted(texts, "text_generation_time", "IconsClean/Ico_Passangers", time, saved);
    }

    static IEnumerable<ParametersData> Commercial(Entity entity, ILocalizationService texts, BuildingBoosts? boosts)
    {
        if (!entity.HasTag(COMMERCIAL_TAG_ID) || ShopIncome.Of(entity, boosts) is not (> 0 and var income)) yield break;
        yield return Boosted(texts, "text_income", "IconsClean/Icon_Currency_Soft", $"{income}", boost: income - ShopIncome.Of(entity, null));
    }

    /// <summary>Returns the goods that a factory produces in one run, or the fuel that some power plants make.</summary>
    static IEnumerable<ParametersData> Products(Entity entity, ILocalizationService texts)
    {
        var recipe = entity.HasTag(MANUFACTURING_BUILDING_TAG_ID) ? entity.GetRecipe()
            : entity.HasTag(POWER_PLANTS_TAG_ID) ? entity
            : null;
        if (recipe?.Get<Drop>() is not { } drop) yield break;

        foreach (var item in drop.Items.Where(item => !item.GameItem.HasTag(EXPERIENCE_TAG_ID)))
        {
            var product = item.GameItem;
            string amount = $"{item.Count} / {texts.LocalizeTimeWithoutZeros(recipe.GetInterval()).Trim()}";
            yield return new(product.LocalizeName(texts), amount, product.GetSpriteResourceName(), MainDarkColor, MainWhiteColor);
        }
    }

    /// <summary>
    /// Returns the number of trips and orders that the bureau of contracts offers. For a restaurant or shop, this is one order at a time.
    /// </summary>
    static IEnumerable<ParametersData> Contracts(Entity entity, ILocalizationService texts)
    {
        if (entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)) yield return OfContracts(1);
        if (!entity.HasTag(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID)) yield break;

        yield return Row(texts, "caption_contracts", "IconsClean/Ico_Logo_Trucks", $"{entity.GetTenders().Count()}");
        yield return OfContracts(entity.GetOrders().Count());

        ParametersData OfContracts(int count) => Row(texts, "text_contracts", "IconsClean/Ico_Contract_Check", $"{count}");
    }

    static IEnumerable<ParametersData> Consumption(
        Entity entity, Building building, ILocalizationService texts, CanConsumeParam? canConsume, Entity? replaced = null)
    {
        foreach (var param in building.AdditionalParams)
        {
            var (caption, icon) = param.BuildingConsumptionType switch
            {
                BuildingConsumptionTypes.CitizensConsumption => ("text_param_population", "IconsClean/Ico_Population"),
                BuildingConsumptionTypes.ElectricityConsumption => ("text_param_electricity", "IconsClean/Ico_Electric"),
                _ => ("", ""),
            };

            // Consumed electricity gets a minus sign, because the electricity that power plants add has the same caption.
            var type = param.BuildingConsumptionType;
            int value = type is BuildingConsumptionTypes.ElectricityConsumption ? replaced.GetConsumption(type) - param.Value : param.Value;
            if (value == 0 || caption == "") continue;
            var row = Row(texts, caption, icon, $"{value}");
            yield return canConsume?.Invoke(param.BuildingConsumptionType, param.Value, entity) is false ? row with { Color = MainColorRed } : row;
        }
    }

    static IEnumerable<ParametersData> IdleTrucks(Entity entity, ILocalizationService texts)
    {
        if (entity.Get<TruckIdleSlotsMetaBeh>() is { } slots) yield return Row(texts, "text_containers", "IconsClean/Ico_Transport", $"{slots.Count}");
    }

    /// <summary>
    /// Returns the places of a reserve hangar or garage. Each level adds some places that cost nothing, and some that are for sale.
    /// </summary>
    static IEnumerable<ParametersData> Reserve(Entity entity, ILocalizationService texts)
    {
        if (!entity.HasBehaviour<StandsMetaBeh>()) yield break;
        StandsMetaBeh[] stands = [.. entity.GetPrevUpgrades().Prepend(entity).Select(level => level.Get<StandsMetaBeh>()).OfType<StandsMetaBeh>()];
        yield return Row(texts, "text_reserve_capacity", "IconsClean/Ico_Parking", $"{stands.Sum(level => level.CountOfFreeStands)}");
        yield return Row(texts, "text_reserve_stand_for_sale", "Icon_Currency_Hard_Art", $"{stands.Sum(level => level.Items.Count)}");
    }

    /// <summary>Returns how a building changes the city. The limit of its population is left out, since the city may exceed it.</summary>
    static IEnumerable<ParametersData> CityParameters(Entity entity, ILocalizationService texts, Entity? replaced = null) =>
        from parameter in entity.Get<GameParamsModifiers>()?.Parameters ?? []
        where Modifiers.ContainsKey(parameter.ParameterId)
        let shown = Modifiers[parameter.ParameterId]
        let isTime = parameter.ParameterId is GameParamsModifiersTypes.CoinsAccumulationTime or GameParamsModifiersTypes.PassengersAccumulationTime
        let gain = parameter.Value - replaced.GetCityParameter(parameter.ParameterId)
        where isTime || gain != 0
        let value = isTime ? texts.LocalizeTimeWithoutZeros(parameter.Value) : $"+{gain}"
        select Good(texts, shown.Caption, $"IconsClean/{shown.Icon}", value);

    static IEnumerable<ParametersData> Bonuses(Entity entity, ILocalizationService texts)
    {
        foreach (var bonus in entity.Get<BuildingBonusMetaBeh>()?.Bonuses ?? [])
        {
            if (bonus.BuildingBonusType is BuildingBonusTypes.CommercialBonus)
                yield return Good(texts, "text_param_coins_bonus", "IconsClean/Icon_Currency_Soft", $"+{Percent(bonus.Value)}");
            else if (bonus.BuildingBonusType is BuildingBonusTypes.ResidentialBonus)
                yield return Good(texts, "text_param_passengers_bonus", "IconsClean/Ico_Passangers", $"+{Percent(bonus.Value)}");
            else continue;
            yield return Good(texts, "text_param_bonus_range", "IconsClean/Ico_Radius", $"{bonus.Radius}");
        }
    }

    /// <summary>
    /// Returns how long a school trains a citizen. The value of a boost is the share of the usual time that the training then takes.
    /// </summary>
    static IEnumerable<ParametersData> Training(Entity entity, ILocalizationService texts, BuildingBoosts? boosts)
    {
        if (!entity.HasTag(CITIZEN_PRODUCTION_BUILDING_TAG_ID) || entity.GetRecipe() is not { } order) yield break;
        if (order.Get<Drop>()?.Items is not [{ GameItem: { } passenger }, ..] || order.Get<Generation>() is not { } generation) yield break;
        float buff = Buff(boosts, EffectType.SpecCitizenProductionBoost);
        yield return Boosted(texts, "text_training_time", passenger.GetSpriteResourceName(),
            texts.LocalizeTime(PassengerConversionComponent.GetDuration(generation, buff)), buff) with { IconColor = MainWhiteColor };
    }

    static float Bonus(BuildingBoosts? boosts, BuildingBonusTypes type) => boosts?.Bonuses.GetValueOrDefault(type) ?? 0;

    static float Buff(BuildingBoosts? boosts, EffectType type) => boosts?.GetModifier(type) ?? 0;

    static ParametersData Row(ILocalizationService texts, string caption, string icon, string value) =>
        new(texts.Localize(caption), value, icon, MainDarkColor, MainDarkColor);

    static ParametersData Good(ILocalizationService texts, string caption, string icon, string value) =>
        Row(texts, caption, icon, value) with { Color = MainGreenColor };

    static ParametersData Boosted(ILocalizationService texts, string caption, string icon, string value, float boost) =>
        boost > 0 ? Good(texts, caption, icon, value) : Row(texts, caption, icon, value);

    static string Percent(float fraction) => ((decimal)fraction * 100).ToString("0.##", CultureInfo.InvariantCulture) + "%";

    // Nothing in the game uses the method below.

    /// <summary>Returns all properties of a building or a vehicle. Needs that the city cannot supply are red.</summary>
    public static List<ParametersData> GetParameters(this Entity entity, ILocalizationService texts, CanConsumeParam? canConsume = null) =>
        [.. entity.GetBuildingParameters(texts, canConsume), .. entity.GetTransportParameters(texts)];
}
