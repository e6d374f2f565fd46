using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Ostrevia.Game;

/// <summary>A language of the game. The asset with its texts is called "localize_", followed by the name of the language.</summary>
/// <param name="SystemLanguage">
/// the code of the language in the player's system, such as "de"; empty for a language that only the player can choose
/// </param>
public sealed record Locale(string Name, string LocalizeKey, string SystemLanguage, bool IsRtl = false)
{
    public static readonly Locale English = new("English", "text_language_english", "en");
    public static readonly Locale Japanese = new("Japanese", "text_language_japanese", "ja");

    public static readonly IReadOnlyList<Locale> All =
    [
        English,
        new("Deutsch", "text_language_deutch", "de"),
        new("Russian", "text_language_russian", "ru"),
        new("French", "text_language_french", "fr"),
        new("Spanish", "text_language_spanish", "es"),
        new("Italian", "text_language_italian", "it"),
        new("Portuguese", "text_language_portuguese", "pt"),
        new("Korean", "text_language_korean", "ko"),
        new("Chinese", "text_language_chinese", "zh"),
        Japanese,
        new("Thai", "text_language_thai", "th"),
        new("Malaysian", "text_language_malaysian", ""),
        new("Polish", "text_language_polish", "pl"),
        new("Indonesian", "text_language_indonesian", "id"),
        new("Arabian", "text_language_arabian", "ar", IsRtl: true),
    ];

    /// <param name="code">the code of the system's language; English when the game does not speak that language</param>
    public static Locale OfSystem(string code) => All.FirstOrDefault(locale => locale.SystemLanguage.Length > 0 && locale.SystemLanguage == code) ?? English;
}

/// <summary>Turns keys, times and counts into texts that the player reads. The language stays the same for the whole run.</summary>
public interface ILocalizationService
{
    Locale CurrentLanguage { get; }

    /// <summary>The language that the game will speak after the next start.</summary>
    Locale ChosenLanguage { get; }

    /// <summary>Chooses the language for the next start.</summary>
    void ChangeLanguage(Locale locale);

    bool TryLocalize(string? key, [NotNullWhen(true)] out string? localization);

    /// <summary>Translates a key. Without a translation, the result is the given default, or else the key itself.</summary>
    string Localize(string? key, string? defaultResult = null);

    /// <summary>Translates a key, and replaces "{0}", "{1}" and so on by the arguments.</summary>
    string LocalizeFormat(string key, params ReadOnlySpan<object?> args);

    /// <summary>Writes a time in seconds as "2d 0h", "1h 5m", "3m 0s" or "59s ", with the units of the player's language.</summary>
    string LocalizeTime(long time);

    /// <summary>Writes a time in seconds without the parts that are zero: "2d", "1h 5m", "3m".</summary>
    string LocalizeTimeWithoutZeros(long time);

    /// <summary>Writes a count such as "1 234 567". Its blanks never break the line, and keep the digits in order in every script.</summary>
    string LocalizeCount(long count);

    // Nothing in the game uses the members below.
    IReadOnlyList<Locale> Locales { get; }

    bool HasLocalization(string? key) => TryLocalize(key, out _);

    /// <summary>Translates a key as <see cref="LocalizeFormat"/> does, but only when there is a translation.</summary>
    bool TryLocalizeFormat(string key, [NotNullWhen(true)] out string? localization, params ReadOnlySpan<object?> args) =>
        (localization = HasLocalization(key) ? LocalizeFormat(key, args) : null) is not null;
}

public static class AgeTexts
{
    const int WeekInSeconds = 7 * ITimeService.DayInSeconds;

    /// <summary>Says how long ago something was. The shortest answer is "1 min ago".</summary>
    public static string LocalizeAge(this ILocalizationService texts, long seconds) => seconds switch
    {
        < ITimeService.HourInSeconds => texts.LocalizeFormat("text_minutes_ago", Math.Max(1, seconds / ITimeService.MinuteInSeconds)),
        < ITimeService.DayInSeconds => texts.LocalizeFormat("text_hour_ago", seconds / ITimeService.HourInSeconds),
        < WeekInSeconds => texts.LocalizeFormat("text_days_ago", seconds / ITimeService.DayInSeconds),
        _ => texts.LocalizeFormat("text_week_ago", seconds / WeekInSeconds),
    };
}

public sealed class LocalizationService2(Locale currentLanguage, SettingsStore settings) : ILocalizationService
{
    const string LocaleKey = "locale";
    const string FormerLanguageKey = "language";
    const string Days = "text_time_days", Hours = "text_time_hours", Minutes = "text_time_minutes", Seconds = "text_time_seconds";

    Dictionary<string, string> _dictionary = [];

    public Locale CurrentLanguage { get; } = currentLanguage;
    public Locale ChosenLanguage { get; private set; } = currentLanguage;
    public IReadOnlyList<Locale> Locales => Locale.All;

    /// <summary>
    /// Finds the language that the player has chosen, or else the language of his system. English when the game has neither of them.
    /// </summary>
    public static Locale ChooseLanguage(SettingsStore settings, string systemLanguage)
    {
        if (settings.Has(FormerLanguageKey))
        {
            if (settings.GetNumber(FormerLanguageKey, -1) is var former and (0 or 1)) settings.Set(LocaleKey, Locale.All[(int)former].Name);
            settings.Delete(FormerLanguageKey);
            settings.Save();
        }

        string chosen = settings.GetText(LocaleKey);
        return Locale.All.FirstOrDefault(locale => locale.Name == chosen) ?? Locale.OfSystem(systemLanguage);
    }

    public void SetDictionary(Dictionary<string, string> dictionary) => _dictionary = dictionary;

    public void ChangeLanguage(Locale locale)
    {
        ChosenLanguage = locale;
        settings.Set(LocaleKey, locale.Name);
        settings.Save();
    }

    public bool TryLocalize(string? key, [NotNullWhen(true)] out string? localization) => _dictionary.TryGetValue(key ?? "", out localization);

    public string Localize(string? key, string? defaultResult = null) =>
        string.IsNullOrEmpty(key) ? defaultResult ?? ""
        : TryLocalize(key, out string? text) ? text
        : defaultResult ?? key;

    public string LocalizeFormat(string key, params ReadOnlySpan<object?> args)
    {
        string text = Localize(key);
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException)
        {
            // A mistake of a translator must not keep a window from opening.
            Log.Error($"The text \"{key}\" has a wrong placeholder or brace: {text}");
            return text;
        }
    }

    public string LocalizeTime(long time) => Time(time, withZeros: true);

    public string LocalizeTimeWithoutZeros(long time) => Time(time, withZeros: false);

    public string LocalizeCount(long count) => count.Grouped();

    string Time(long time, bool withZeros) => time switch
    {
        >= ITimeService.DayInSeconds => Parts(time, ITimeService.DayInSeconds, Days, ITimeService.HourInSeconds, Hours, withZeros),
        >= ITimeService.HourInSeconds => Parts(time, ITimeService.HourInSeconds, Hours, ITimeService.MinuteInSeconds, Minutes, withZeros),
        >= ITimeService.MinuteInSeconds => Parts(time, ITimeService.MinuteInSeconds, Minutes, 1, Seconds, withZeros),
        _ => $"{LocalizeFormat(Seconds, Math.Max(0, time))} ",
    };

    string Parts(long time, int large, string largeUnit, int small, string smallUnit, bool withZeros)
    {
        string whole = LocalizeFormat(largeUnit, time / large);
        long rest = time % large / small;
        return rest == 0 && !withZeros ? whole : $"{whole} {LocalizeFormat(smallUnit, rest)}";
    }
}

/// <summary>Loads the texts of the current language.</summary>
public sealed class LocalizationLoader(IResourceSystem resourceSystem, LocalizationService2 localizationService)
{
    public async Task<LoadingState> Load()
    {
        var cipher = await CryptoSystem.Load(resourceSystem);
        string asset = await resourceSystem.LoadStringAsync($"localize_{localizationService.CurrentLanguage.Name}");
        if (PlainJson.Parse(cipher.DecodeUtf8FromBase64(asset)) is not Dictionary<string, object?> texts) return LoadingState.Failed;
        localizationService.SetDictionary(texts.ToDictionary(text => text.Key, text => Convert.ToString(text.Value, CultureInfo.InvariantCulture) ?? ""));
        return LoadingState.Loaded;
    }
}

public static class RegisterLocalizationService
{
    /// <summary>Adds the service for texts. It can translate as soon as the loader has finished.</summary>
    public static LocalizationLoader AddLocalizationSystem(this ServicesSystem services)
    {
        var settings = services.Get<SettingsStore>();
        var stage = services.Get<Stage>();
        var service = new LocalizationService2(LocalizationService2.ChooseLanguage(settings, stage.Language), settings);
        services.Add<ILocalizationService>(service);
        stage.Display.IsJapanese = service.CurrentLanguage == Locale.Japanese;
        return new(services.Get<IResourceSystem>(), service);
    }

    /// <summary>
    /// Returns the texts for a start that has failed. If it did not get as far as the player's settings, the texts are in the language of his
    /// system. Without any texts, each key has only its default.
    /// </summary>
    public static async Task<ILocalizationService> FindTexts(this ServicesSystem services)
    {
        if (services.Has<ILocalizationService>()) return services.Get<ILocalizationService>();
        var texts = new LocalizationService2(Locale.OfSystem(services.Get<Stage>().Language), null!);
        try
        {
            await new LocalizationLoader(new AssetResourceSystem(), texts).Load();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "The texts cannot be read");
        }

        return texts;
    }
}

/// <summary>The texts with which the game refuses something.</summary>
public static class LocalizationHelper
{
    public static string GetLimitedBuildingConsumptionParamKey(this ILocalizationService texts, BuildingConsumptionTypes type) => type switch
    {
        BuildingConsumptionTypes.ElectricityConsumption => texts.Localize(GameConst.KEY_NOT_ENOUGH_ELECTRICITY),
        BuildingConsumptionTypes.CitizensConsumption => texts.Localize(GameConst.KEY_NOT_ENOUGH_POPULATION),
        _ => $"Limit {type} achieved",
    };

    public static string GetNoFreeStandLocalizedKey(this ILocalizationService texts, TransportType type) =>
        texts.Localize(type is TransportType.Aircraft ? GameConst.KEY_NO_FREE_AIRCRAFT_STAND : GameConst.KEY_NO_FREE_TRUCK_STAND);

    public static string GetNotEnoughControlBuildingLevelLocalizedKey(this ILocalizationService texts, TransportType type) => texts.Localize(
        type is TransportType.Aircraft ? GameConst.KEY_NOT_ENOUGH_CONTROL_TOWER_LEVEL : GameConst.KEY_NOT_ENOUGH_LOGISTICS_LEVEL);

    // Nothing in the game uses the method below.
    public static string GetNotEnoughCurrencyKey(this ILocalizationService texts, Entity currency) => texts.Localize(
        currency.HasTag(GameConst.MONEY_TAG_ID) ? GameConst.KEY_NOT_ENOUGH_COINS
        : currency.HasTag(GameConst.MONEY_HARD_TAG_ID) ? GameConst.KEY_NOT_ENOUGH_BANKNOTES
        : "Not enough items");
}
