/*
 * Gives keys and numbers back unchanged and holds no state, so tests can expect rows such as
 * "text_income 117".
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game.Tests;

/// <summary>Shows keys instead of texts and plain numbers, so that a test does not depend on translators.</summary>
public sealed class KeysAsTexts : ILocalizationService
{
    public Locale CurrentLanguage => Locale.English;
    public Locale ChosenLanguage => Locale.English;
    public IReadOnlyList<Locale> Locales => Locale.All;
    public void ChangeLanguage(Locale locale) { }
    /// <summary>
    /// Any key except null counts as found, even an empty one.
    /// </summary>
    public bool TryLocalize(string? key, [NotNullWhen(true)] out string? localization) => (localization = key) is not null;
    /// <summary>
    /// The default is ignored, so a test sees which key was asked for.
    /// </summary>
    public string Localize(string? key, string? defaultResult = null) => key ?? "";
    public string LocalizeFormat(string key, params ReadOnlySpan<object?> args) => $"{key} {string.Join(' ', args)}";
    public string LocalizeTime(long time) => $"{time}";
    public string LocalizeTimeWithoutZeros(long time) => $"{time}";
    public string LocalizeCount(long count) => $"{count}";
}
