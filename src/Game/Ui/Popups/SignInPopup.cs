namespace Ostrevia.Game;

public static class SignInPopup
{
    /// <summary>Tells the player that he has to sign in for what he has chosen, and offers to open the settings.</summary>
    /// <param name="beforeSettings">closes the caller's window before the settings open</param>
    public static void AskToSignIn(this IMessageService messages, ILocalizationService texts, Action? beforeSettings = null)
    {
        var toSettings = new AttentionPopupButtonContent(texts.Localize(GameConst.BTN_TO_SETTINGS), OpenSettings) { IconRight = GameConst.FORWARD_ARROW_ICON };
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.Localize("text_warning_gpgs_social"), new(texts.Localize(GameConst.BTN_OK)), toSettings, "text_warning_gpgs_social"));

        void OpenSettings()
        {
            beforeSettings?.Invoke();
            messages.SendMessage(new OpenSettingsWindowMessage(HighlightButton: true));
        }
    }
}
