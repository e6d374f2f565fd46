namespace Ostrevia.Game;

public static class LevelPopup
{
    /// <summary>Refuses something, and names the level from which it is open.</summary>
    public static void TellNeededLevel(this IMessageService messages, ILocalizationService texts, int level) =>
        messages.SendMessage(new OkPopupMessage(texts.LocalizeFormat(GameConst.KEY_AVAILABLE_FROM_LEVEL, level), "available_from_lvl"));
}
