namespace Ostrevia.Game;

public sealed class RunnerNoInternetConnection(GameLoader screen, ILocalizationService texts)
{
    /// <summary>Ends when the player wants to try again.</summary>
    public Task ShowMessage() =>
        screen.Ask(new(texts.Localize("text_no_internet"), new NoticeButton(texts.Localize("btn_try_again"), ButtonColour.Orange)));
}
