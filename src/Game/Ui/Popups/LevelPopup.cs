namespace Ostrevia.Game;

public static class LevelPopup
{
    /// <summary>Tells the player that something is still locked, and from which level on it is open.</summary>
    public static void TellNeededLevel(this IMessageService messages, ILocalizationService texts, int level) =>
        messages.SendMessage(new OkPopupMessage(texts.LocalizeFormat(GameConst.KEY_AVAILABLE_FROM_LEVEL, level), "available_from_lvl"));
}
