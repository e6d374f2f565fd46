namespace Ostrevia.Game;

public static class SignInPopup
{
    /// <summary>Tells a player who is not signed in that friends need that, and offers the way to the settings.</summary>
    /// <param name="beforeSettings">closes the window that asks</param>
    public static void AskToSignIn(this IMessageService messages, ILocalizationService texts, Action? beforeSettings = null)
    {
        var toSettings = new AttentionPopupButtonContent(texts.Localize("btn_to_settings"), OpenSettings) { IconRight = "IconsClean/Ico_Forward_Arrow" };
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.Localize("text_warning_gpgs_social"), new(texts.Localize("btn_ok")), toSettings, "text_warning_gpgs_social"));

        void OpenSettings()
        {
            beforeSettings?.Invoke();
            messages.SendMessage(new OpenSettingsWindowMessage(HighlightButton: true));
        }
    }
}
