namespace Ostrevia.Game;

/// <summary>Stands between a collect button and the claim: asks first when a full storage would leave nothing of an item of the reward.</summary>
public sealed class ClaimQuestion(
    IInventoryService inventory, IInventoryLimitService limits, IMessageService messages, ILocalizationService texts, GameState state)
{
    /// <param name="source">the quest, collection or rank whose drop is claimed</param>
    public void Ask(Entity source, Action claim)
    {
        List<Entity> lost = [.. (source.Get<Drop>()?.Items ?? []).Select(item => item.GameItem).Where(HasNoRoom).Distinct()];

        // A tutorial waits for the claim, and would not let the player answer.
        if (lost.Count == 0 || state.TutorialLeads)
        {
            claim();
            return;
        }

        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            texts.LocalizeFormat("text_reward_no_room", string.Join(", ", lost.Select(item => item.LocalizeName(texts)))),
            new(texts.Localize("btn_collect"), claim) { ButtonBackground = ButtonColour.Orange },
            new(),
            "reward_no_room",
            lost[0].GetSpriteResourceName()));
    }

    bool HasNoRoom(Entity item) => item.HasTag(GameConst.CARGO_ITEM_TAG_ID) ? inventory.GetCargoRoom() == 0 : limits.IsLimitReached(item);
}
