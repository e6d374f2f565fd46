namespace Ostrevia.Game;

public interface IClipboardService
{
    /// <summary>Also tells the player that it is copied.</summary>
    void CopyText(string text);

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
