namespace Ostrevia.Game;

public sealed class RunnerNoInternetConnection(GameLoader screen, ILocalizationService texts)
{
    /// <summary>Tells the player that there is no connection. The task ends when he wants to try again.</summary>
    public Task ShowMessage() =>
        screen.Ask(new(texts.Localize("text_no_internet"), new NoticeButton(texts.Localize("btn_try_again"), ButtonColour.Orange)));
}
