namespace Ostrevia.Game;

/// <summary>Asks the player questions about a vehicle, or about things that the vehicle needs.</summary>
public sealed class FleetQuestions(IMessageService messages, ILocalizationService texts)
{
    /// <summary>Creates a button of a question. A button that only closes the question is white.</summary>
    public AttentionPopupButtonContent Answer(string key, Action? action = null) =>
        new(texts.Localize(key), action) { ButtonBackground = action is null ? ButtonColour.White : ButtonColour.Blue };

    public AttentionPopupButtonContent ShowMe(Action action) => AttentionPopupButtonContent.ShowMe(texts, action);

    public void Ask(Entity subject, string key, string windowName, AttentionPopupButtonContent yes, AttentionPopupButtonContent? no = null) =>
        AskAbout(subject, texts.Localize(key), windowName, yes, no);

    /// <param name="subject">the thing whose picture and name stand beside the question</param>
    /// <param name="no">the second button; null makes it "Cancel"</param>
    public void AskAbout(
        Entity subject,
        string question,
        string windowName,
        AttentionPopupButtonContent yes,
        AttentionPopupButtonContent? no = null,
        string titleKey = NewAttentionPopupModel.UsualTitleKey) =>
        messages.SendMessage(
            new TwoButtonsAttentionPopupMessage(question, yes, no ?? Answer(GameConst.BTN_CANCEL), windowName) { Subject = subject, TitleKey = titleKey });
}
