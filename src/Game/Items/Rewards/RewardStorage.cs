namespace Ostrevia.Game;

/// <summary>
/// The way from a reward to the place where it is stored. This is the warehouse, or the window of the chests if the player has won any: the
/// warehouse lists no chests.
/// </summary>
public static class RewardStorage
{
    /// <summary>Lets a button name the place. A button to the warehouse stays as its view has made it.</summary>
    public static void NameStorageOf(this UiViewButtonModel button, IEnumerable<Entity> reward, ILocalizationService texts)
    {
        bool hasChest = HasChest(reward);
        button.Text.Value = hasChest ? texts.Localize("text_cat_my") : null;
        button.LeftIcon.Value = hasChest ? Assets.Picture("menu_chests") : null;
    }

    public static void OpenStorageOf(this IMessageService messages, IEnumerable<Entity> reward)
    {
        if (HasChest(reward)) messages.SendMessage(new ChestHudWindowMessage());
        else messages.SendMessage(new OpenWarehouseOverTopWindowMessage());
    }

    static bool HasChest(IEnumerable<Entity> reward) => reward.Any(item => item.HasTag(GameConst.CHEST_TAG_ID));
}
