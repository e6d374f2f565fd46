/*
 * Checks when a player is asked to accept the terms and the privacy policy, and that both can be
 * read first. Each test gets its own settings in a temporary folder; the loader's notice is worked
 * by pressing its buttons, and opened pages are collected instead of shown.
 */
namespace Ostrevia.Game.Tests;

public sealed class ConsentTests : IDisposable
{
    readonly PlayerFolder _folder = new(Directory.CreateTempSubdirectory("consent").FullName);
    readonly SettingsStore _settings;
    readonly GameLoader _screen = new(new Stage());
    readonly RunnerGDPR _consent;

    public ConsentTests()
    {
        // Built here and not at the fields, because a field initialiser cannot use another
        // instance field.
        _settings = new SettingsStore(_folder);
        _consent = new RunnerGDPR(_screen, _settings);
    }

    [Theory]
    [InlineData(null, null, true)]
    [InlineData("0.0.0.0", null, true)]
    [InlineData("0.0.0.0", "0.0", false)]
    [InlineData("1.0", "0.0.0.0", true)]
    [InlineData("abc", "0.0.0.0", true)]
    public void APlayerIsAskedUntilBothAreAccepted(string? terms, string? privacy, bool isAsked)
    {
        if (terms is not null) _settings.Set("terms_of_use", terms);
        if (privacy is not null) _settings.Set("private_policy", privacy);
        Assert.Equal(isAsked, _consent.NeedShowGDPR());
    }

    [Fact]
    public void BothCanBeReadBeforeTheyAreAccepted()
    {
        var pages = new List<string?>();
        var texts = new LocalizationService2(Locale.English, _settings);
        var funnel = new Funnel();
        // The task is not awaited, since it ends only after the presses below.
        var shown = _consent.ShowGDPRMessage(funnel, texts, new WebPages(page => pages.Add(Path.GetFileName(page))));
        foreach (string button in (string[])["text_tou", "text_pp", "btn_ok"])
        {
            // Reading either page accepts nothing, so this holds in each round until btn_ok is
            // pressed.
            Assert.True(_consent.NeedShowGDPR());
            if (pages.Count > 0) Assert.EndsWith(pages[^1], _screen.Notice!.Footnote);
            // The notice is fetched anew for each press, so a replaced notice is no trouble.
            _screen.Press(_screen.Notice!.Buttons.First(shown => shown.Text == button));
        }

        Assert.True(shown.IsCompletedSuccessfully);
        Assert.Equal(["terms-of-use.html", "privacy-policy.html"], pages);
        Assert.Equal(["read_tos", "read_policy"], funnel);
        Assert.False(_consent.NeedShowGDPR());
    }

    [Fact]
    public void EachPageIsThereInThePlayersLanguage()
    {
        var pages = new WebPages(_ => { }) { Language = Locale.All.Single(language => language.IsRtl) };
        // The (?s) lets the dot run across lines; an Arabic letter must directly follow a
        // paragraph tag, so a page merely marked as right-to-left does not pass.
        foreach (string file in (string[])[pages.OpenTermsOfUse(), pages.OpenPrivacyPolicy(), pages.OpenSupport(), pages.OpenNewVersion()])
            Assert.Matches(@"(?s)dir=""rtl"".*<p>\p{IsArabic}", File.ReadAllText(file));
    }

    public void Dispose() => _folder.Dispose();

    sealed class Funnel : List<string>, IAnalyticProfileLoginTable
    {
        void IAnalyticProfileLoginTable.Report(string action) => Add(action);
    }
}
