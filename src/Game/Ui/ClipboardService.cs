namespace Ostrevia.Game;

public interface IClipboardService
{
    /// <summary>Copies a text, and tells the player so.</summary>
    void CopyText(string text);

    // Nothing in the game uses the method below.
    string PasteText();
}

public sealed class ClipboardService(Stage stage, ILocalizationService texts, IMessageService messages) : IClipboardService
{
    public void CopyText(string text)
    {
        stage.Clipboard.Text = text;
        messages.SendMessage(new ToastMessage(texts.Localize("text_toster_copied")));
    }

    public string PasteText() => stage.Clipboard.Text;
}

public static class ClipboardServiceRegister
{
    public static void AddClipboardService(this ServicesSystem services) => services.Add<IClipboardService, ClipboardService>();
}
