namespace Ostrevia.Game;

/// <summary>Tells the player why work at a building cannot go on.</summary>
public sealed class Refusals(IMessageService messages, ILocalizationService texts)
{
    public void TellNoRoom(Entity item) => messages.SendMessage(new ToastMessage(texts.LocalizeFormat("text_no_room_for_item", item.LocalizeName(texts))));

    public void TellNoRoad() => messages.SendMessage(new ToastMessage(texts.Localize("text_production_needs_road")));

    public void TellSite() => messages.SendMessage(new ToastMessage(texts.Localize("text_building_is_site")));
}
