/*
 * Checks how LocalizationService2 formats times and counts, falls back when a text is missing or
 * wrong, and chooses its language. The constructor gives it a small dictionary and settings in a
 * new temporary folder, so a choice stored by one test cannot reach another.
 */
namespace Ostrevia.Game.Tests;

public sealed class LocalizationTests : IDisposable
{
    readonly PlayerFolder _folder;
    readonly SettingsStore _settings;
    readonly LocalizationService2 _texts;

    public LocalizationTests()
    {
        _folder = new(Directory.CreateTempSubdirectory().FullName);
        _settings = new(_folder);
        _texts = new(Locale.English, _settings);
        _texts.SetDictionary(new()
        {
            ["greeting"] = "Hello {0}, {1} coins",
            ["slip"] = "Hello {0",
            ["n5"] = "Diner",
            ["text_time_days"] = "{0}d",
            ["text_time_hours"] = "{0}h",
            ["text_time_minutes"] = "{0}m",
            ["text_time_seconds"] = "{0}s",
        });
    }

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// The two largest units are shown and the rest is cut off, not rounded: 90061 seconds are 1
    /// day, 1 hour, 1 minute and 1 second, but show as "1d 1h". Below a minute a trailing blank
    /// remains, and a negative time shows as 0 seconds.
    /// </summary>
    [Theory]
    [InlineData(90061, "1d 1h", "1d 1h")]
    [InlineData(86400, "1d 0h", "1d")]
    [InlineData(86400 + 3599, "1d 0h", "1d")]
    [InlineData(3661, "1h 1m", "1h 1m")]
    [InlineData(7200, "2h 0m", "2h")]
    [InlineData(121, "2m 1s", "2m 1s")]
    [InlineData(120, "2m 0s", "2m")]
    [InlineData(59, "59s ", "59s ")]
    [InlineData(-100, "0s ", "0s ")]
    public void TimesAreShort(long seconds, string time, string withoutZeros)
    {
        Assert.Equal(time, _texts.LocalizeTime(seconds));
        Assert.Equal(withoutZeros, _texts.LocalizeTimeWithoutZeros(seconds));
    }

    [Theory]
    [InlineData(1234567, "1\u00A0234\u00A0567")]
    [InlineData(999, "999")]
    [InlineData(0, "0")]
    [InlineData(-1234, "-1\u00A0234")]
    public void CountsAreGroupedByBlanksThatDoNotBreak(long count, string text) => Assert.Equal(text, _texts.LocalizeCount(count));

    [Fact]
    public void AMissingTextShowsItsDefaultOrItsKey()
    {
        Assert.Equal(("text_x", "other", ""), (_texts.Localize("text_x"), _texts.Localize("text_x", "other"), _texts.Localize("")));
        // The key comes from the id, so n5 replaces the entity's name. Without such a text, the
        // name is shown with its key in brackets.
        Assert.Equal("Diner", new Entity { Id = 5, Name = "diner lvl 1" }.LocalizeName(_texts));
        Assert.Equal("shop [n6]", new Entity { Id = 6, Name = "shop" }.LocalizeName(_texts));
    }

    [Fact]
    public void AWrongPlaceholderLeavesTheTextAsItIs()
    {
        Assert.Equal("Hello Ann, 5 coins", _texts.LocalizeFormat("greeting", "Ann", 5));
        // With too few arguments the text stays whole, instead of being filled in part or
        // throwing.
        Assert.Equal("Hello {0}, {1} coins", _texts.LocalizeFormat("greeting", "Ann"));
        Assert.Equal("Hello {0", _texts.LocalizeFormat("slip", "Ann"));
    }

    /// <summary>
    /// A stored name wins over the system's language, and a usable number under "language" wins
    /// over both. The number 7 is not usable, so the name counts again; if nothing is known,
    /// English remains.
    /// </summary>
    [Theory]
    [InlineData("de", "", null, "Deutsch")]
    [InlineData("zh", "", null, "Chinese")]
    [InlineData("", "", null, "English")]
    [InlineData("eo", "Nowhere", null, "English")]
    [InlineData("de", "French", null, "French")]
    [InlineData("ru", "French", 1, "Deutsch")]
    [InlineData("ru", "French", 7, "French")]
    public void ThePlayersChoiceWinsOverTheSystem(string system, string chosen, int? former, string language)
    {
        if (chosen != "") _settings.Set("locale", chosen);
        if (former is { } number) _settings.Set("language", number);

        Assert.Equal(language, LocalizationService2.ChooseLanguage(_settings, system).Name);
        // The number is removed by the choice, even if it was of no use.
        Assert.False(_settings.Has("language"));
    }

    [Fact]
    public void AnotherLanguageWaitsForTheNextStart()
    {
        _texts.ChangeLanguage(Locale.All[3]);

        Assert.Equal("English", _texts.CurrentLanguage.Name);
        // A second store on the same folder stands for the next start. It finds French there, so
        // the change was stored at once, although the running service still speaks English.
        Assert.Equal("French", LocalizationService2.ChooseLanguage(new SettingsStore(_folder), "de").Name);
    }
}
