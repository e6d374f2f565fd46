namespace Ostrevia.Game;

/// <summary>Asks the player questions about a vehicle, or about things that the vehicle needs.</summary>
public sealed class FleetQuestions(IMessageService messages, ILocalizationService texts)
{
    public AttentionPopupButtonContent Answer(string key, Action? action = null) => new(texts.Localize(key), action);

    public AttentionPopupButtonContent ShowMe(Action action) => AttentionPopupButtonContent.ShowMe(texts, action);

    /// <param name="no">the second button; null makes it "Cancel"</param>
    public void Ask(string key, string windowName, AttentionPopupButtonContent yes, AttentionPopupButtonContent? no = null) =>
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(texts.Localize(key), yes, no ?? new(), windowName));
}
