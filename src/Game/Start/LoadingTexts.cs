namespace Ostrevia.Game;

/// <summary>The words of the loading screen, which is there before the texts and the player are known.</summary>
public static class LoadingTexts
{
    public static void UpdateLocalizations(this GameLoader screen, ILocalizationService texts)
    {
        screen.ConnectToServerText = texts.Localize("text_connecting_to_server");
        screen.LoadingText = texts.Localize("text_loading");
        screen.VersionText = texts.LocalizeFormat("text_version", GameVersion.Text);
    }

    public static void SetUserId(this GameLoader screen, SettingsStore settings)
    {
        string userId = settings.GetText(GameConst.PLAYERPREFS_USER_ID_KEY);
        screen.UserIdText = userId == "" ? "" : $"UID: {userId}";
    }
}
