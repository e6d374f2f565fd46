namespace Ostrevia.Game;

/// <summary>Asks the player to accept the terms and the privacy policy: at the first start, and after each change of them.</summary>
public sealed class RunnerGDPR(GameLoader screen, SettingsStore settings)
{
    const string TermsOfUseKey = "terms_of_use";
    const string PrivatePolicyKey = "private_policy";
    static readonly Version TermsOfUseVersion = new(0, 0, 0, 0);
    static readonly Version PrivatePolicyVersion = new(0, 0, 0, 0);

    public bool NeedShowGDPR() => !CheckVersion(TermsOfUseKey, TermsOfUseVersion) || !CheckVersion(PrivatePolicyKey, PrivatePolicyVersion);

    public async Task ShowGDPRMessage(IAnalyticProfileLoginTable analytic, ILocalizationService texts, WebPages pages)
    {
        var terms = new NoticeButton(texts.Localize("text_tou"), ButtonColour.White);
        var privacy = new NoticeButton(texts.Localize("text_pp"), ButtonColour.White);
        var confirm = new NoticeButton(texts.Localize(GameConst.BTN_OK), ButtonColour.Blue);
        var notice = new Notice(texts.Localize("text_pp_tos_inquiry"), terms, privacy, confirm)
        {
            Title = texts.Localize("caption_attention"),
            IsWelcome = true,
        };
        for (var answer = await screen.Ask(notice); answer != confirm; answer = await screen.Ask(notice))
        {
            if (answer == terms) analytic.EventReadToS();
            else analytic.EventReadPolicy();

            string file = answer == terms ? pages.OpenTermsOfUse() : pages.OpenPrivacyPolicy();
            notice = notice with { Footnote = WebPages.TellFile(file, texts) };
        }

        settings.Set(TermsOfUseKey, TermsOfUseVersion.ToString());
        settings.Set(PrivatePolicyKey, PrivatePolicyVersion.ToString());
        settings.Save();
    }

    /// <summary>Whether the player has accepted exactly this version of a text. An unreadable version counts as not accepted.</summary>
    public bool CheckVersion(string key, Version current)
    {
        if (!settings.Has(key)) return false;
        if (GameVersion.TryParse(settings.GetText(key), out var accepted)) return accepted == current;
        Log.Error($"GDPR Version format has error {settings.GetText(key)}");
        return false;
    }

    // Nothing in the game uses the method below.

    /// <summary>Forgets what the player has accepted, so that the next start asks him again.</summary>
    public void Clear()
    {
        settings.Delete(TermsOfUseKey);
        settings.Delete(PrivatePolicyKey);
        settings.Save();
    }
}

/// <summary>Tells the player that the start has failed. The reason may be that no texts can be read.</summary>
public sealed class RunnerStartFailed(GameLoader screen, ILocalizationService texts, WebPages pages)
{
    /// <summary>Shows the message. True when the player wants to try again, false when he wants to leave.</summary>
    public async Task<bool> ShowMessage(Exception failure)
    {
        var quit = new NoticeButton(Say("btn_quit", "Quit"), ButtonColour.White);
        var tryAgain = new NoticeButton(Say("btn_try_again", "Try again"), ButtonColour.Orange);
        var update = new NoticeButton(Say("btn_update", "Update"), ButtonColour.Orange);
        var notice = new Notice(Explain(failure), quit, failure is GameTooOldException ? update : tryAgain);

        var answer = await screen.Ask(notice);
        for (; answer == update; answer = await screen.Ask(notice)) pages.OpenNewVersion();
        return answer == tryAgain;
    }

    string Explain(Exception failure) => failure switch
    {
        AlreadyRunningException => Say("text_already_running", "The game is already running."),
        ClosedFolderException closed => $"{Say("text_folder_closed", "You may not read this folder:")}\n{closed.Folder}",
        StartException => Say(failure.Message, failure.Message),
        _ => Say("text_start_failed", "The game could not start. Try again; if that does not help, install it again."),
    };

    string Say(string key, string english) => texts.Localize(key, english);

    // Nothing in the game uses the method below.

    /// <summary>
    /// Whether the settings of this computer ask for a newer version of the game, under "min_version". An unreadable version asks for nothing.
    /// </summary>
    public static bool NeedUpdateGame(SettingsStore settings)
    {
        if (!settings.Has("min_version")) return false;
        if (GameVersion.TryParse(settings.GetText("min_version"), out var lowest)) return lowest > GameVersion.Current;
        Log.Error($"Version format has error {settings.GetText("min_version")}");
        return false;
    }
}
