namespace Ostrevia.Game;

/// <summary>Asks the player before he collects a reward for which the storages do not have enough room.</summary>
public sealed class ClaimQuestion(IInventoryLimitService limits, IMessageService messages, ILocalizationService texts, GameState state)
{
    /// <param name="source">the quest or the collection whose reward is claimed</param>
    public void Ask(Entity source, Action claim) => Ask(limits.FindLost(source.Get<Drop>()?.Items ?? []), claim);

    /// <param name="lost">the part of the reward for which there is no room</param>
    public void Ask(List<DropItem> lost, Action claim)
    {
        // A tutorial waits for the claim, and would not let the player answer a question.
        if (lost.Count == 0 || state.TutorialLeads)
        {
            claim();
            return;
        }

        var amounts = lost.Select(item => $"{item.GameItem.LocalizeName(texts)} x{texts.LocalizeCount(item.Count)}");
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.LocalizeFormat("text_reward_no_room", string.Join(", ", amounts)),
            new(texts.Localize("btn_collect"), claim) { ButtonBackground = ButtonColour.Red },
            new(),
            "reward_no_room",
            lost[0].GameItem.GetSpriteResourceName()));
    }
}
