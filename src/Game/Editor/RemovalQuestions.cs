namespace Ostrevia.Game;

/// <summary>
/// Asks the player before a building is stored or sold. If buildings of this kind can earn stars, he is warned that the stars would be lost, and
/// during an upgrade, that its price would be.
/// </summary>
public sealed class RemovalQuestions(ICityBuilderSeller seller, IComponentsService components, ILocalizationService texts, IMessageService messages)
{
    const string StarsIcon = "Images/i2177";

    public void AskToStore(MapObject place, Action store)
    {
        var building = place.KeyObject!.Entity;
        string question = HasStars(building)
            ? texts.LocalizeFormat("text_move_to_storage_inquiry", building.LocalizeName(texts).Highlight())
            : texts.Localize("text_to_storage_inquiry");
        Ask(building, question, new(texts.Localize("btn_store"), store), "storage_inquiry");
    }

    public void AskToSell(MapObject place, Action sell)
    {
        var building = place.KeyObject!.Entity;
        string questionKey =
            HasStars(building) ? "text_commerce_sell_inquiry"
            : components.HasActiveComponent<UpgradeBuildingComponent>(place.KeyObject) ? "text_building_sell_in_upgrade"
            : "text_building_sell_confirm";
        string question = texts.LocalizeFormat(questionKey, texts.LocalizeCount(seller.GetPrice(place)).Highlight());
        Ask(building, question, new(texts.Localize(GameConst.BTN_SELL), sell), "building_sell_confirm");
    }

    static bool HasStars(Entity building) => building.HasBehaviour<MasteringMetaBeh>();

    void Ask(Entity building, string question, AttentionPopupButtonContent yes, string analyticWindowName)
    {
        string icon = HasStars(building) ? StarsIcon : NewAttentionPopupModel.AttentionIcon;
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(question, yes, new(), analyticWindowName, icon));
    }
}
