namespace Ostrevia.Game;

public static class SignInPopup
{
    /// <summary>Tells the player that what he has chosen needs a session with the servers, and offers the settings.</summary>
    public static void AskToSignIn(this IMessageService messages, ILocalizationService texts) => messages.SendMessage(new TwoButtonsAttentionPopupMessage(
        texts.Localize("text_warning_gpgs_social"),
        new(texts.Localize("btn_ok")),
        new(texts.Localize("btn_to_settings"), () => messages.SendMessage(new OpenSettingsWindowMessage(HighlightButton: true)))
        {
            IconRight = GameConst.FORWARD_ARROW_ICON,
        },
        "text_warning_gpgs_social"));
}
