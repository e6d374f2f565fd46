namespace Ostrevia.Game;

/// <summary>The look of an effect: the key of its text, the key of its picture, and its colour.</summary>
public sealed record EffectData(string Name, string Icon, Colour Color, bool Shortens = false)
{
    /// <summary>
    /// Whether the values of this effect say which share of a time remains. The values of all other effects say which share is gained or saved.
    /// </summary>
    public bool IsWhatRemains { get; init; }

    /// <summary>Writes a value of this effect as text: "+20%", or "−20%" for an effect that shortens a time.</summary>
    public string Format(float value)
    {
        string share = BuffHelper.FormatValue(IsWhatRemains ? (float)(1 - (decimal)value) : value);
        return Shortens ? share.Replace('+', '−') : share;
    }
}

public static class BuffHelper
{
    static readonly Colour Money = new("FF9600");
    static readonly Colour People = new("0094FF");
    static readonly Colour Experience = new("4DAE12");

    static readonly Dictionary<EffectType, EffectData> EffectsData = new()
    {
        [EffectType.CommerceProfitIncrease] = new("text_buff_effect_commerce_income", "IconsClean/Ico_Boost_Build", Money),
        [EffectType.PassengerDropIncrease] = new("text_text_buff_effect_passengers_income", "IconsClean/Ico_Boost_Passangers", People),
        [EffectType.ExperienceIncreaseAll] = new("text_text_buff_effect_experience_all", "IconsClean/Ico_Boost_Experience", Experience),
        [EffectType.ContractProfitIncrease] = new("text_text_buff_effect_contract_income", "IconsClean/Ico_Boost_Contracts", Money),
        [EffectType.KeroseneTimeDecrease] = new("text_text_buff_effect_kerosene_time", "IconsClean/Ico_Boost_Dizel", new("C764D8"), Shortens: true),
        [EffectType.DieselTimeDecrease] = new("text_text_buff_effect_diesel_time", "IconsClean/Ico_Boost_Gasoline", new("00C8B0"), Shortens: true),
        [EffectType.CargoStorageIncrease] = new("text_text_buff_effect_cargo_storage_incr", "IconsClean/Ico_Boost_Cargo", new("80928E")),
        [EffectType.TokenDropIncrease] = new("text_buff_effect_tokens", "IconsClean/Ico_Boost_Tokens", new("E0559A")),
        [EffectType.SpecCitizenProductionBoost] = new("text_training_time", "IconsClean/Ico_Boost_Passangers", People, Shortens: true) { IsWhatRemains = true },
    };

    static readonly Dictionary<BuildingLevelBonusTypes, EffectData> BuildingEffectsData = new()
    {
        [BuildingLevelBonusTypes.IncreaseSoftFromContract] = new("text_buff_effect_commerce_income", "Images/i35", Money),
        [BuildingLevelBonusTypes.IncreaseExpFromContract] = new("text_text_buff_effect_experience_all", "Images/i51", Experience),
    };

    /// <summary>Finds the look of an effect. Null for an effect that is not shown.</summary>
    public static EffectData? GetData(EffectType effectType) => EffectsData.GetValueOrDefault(effectType);

    public static EffectData? GetDatta(BuildingLevelBonusTypes bonusType) => BuildingEffectsData.GetValueOrDefault(bonusType);

    /// <summary>
    /// Writes the value as text, such as "+12%" for 0.125. The calculation is decimal, since 0.7 as a float is a little less than 70 %.
    /// </summary>
    public static string FormatValue(float value) => $"+{(int)Math.Floor((decimal)value * 100)}%";

    // Nothing in the game uses the methods below.
    public static Colour GetColor(EffectType effectType) => GetData(effectType)?.Color ?? GameConst.MainWhiteColor;

    public static string GatName(EffectType effectType) => GetData(effectType)?.Name ?? "";

    public static string GatIcon(EffectType effectType) => GetData(effectType)?.Icon ?? "";
}
