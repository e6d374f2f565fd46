namespace Ostrevia.Game;

/// <summary>What the day's first reward from a friend costs: a coffee, else an adrenalin, else one of the free visits.</summary>
public sealed class VisitToll(
    IVisitCountSystem visitCount,
    IFriendsSystem friends,
    IInventoryService inventory,
    Payments payments,
    IMessageService messages,
    ILocalizationService texts,
    IDb db)
{
    Entity Coffee => db.GetEntitiesById(GameConst.STRONG_COFFEE_ID)!;
    Entity Adrenalin => db.GetEntitiesById(GameConst.ADRENALIN_ID)!;

    /// <summary>Collects and counts the visit, at once or when the player has bought what it takes.</summary>
    /// <param name="isThere">the reward may be gone by the time the player answers a popup</param>
    public void Pass(FriendInfo friend, IFlowContext context, Func<bool> isThere, Action collect)
    {
        var id = friend.IntoPlayerID();
        bool mustBeWoken = !visitCount.IsVisited(id) && friends.IsSleepingFriend(friend) && !friends.IsDefaultFriend(friend);
        if (mustBeWoken) Offer(Coffee, "text_friend_wake_up_friend", "text_friend_wake_up_friend", isThere, Collect);
        else Collect();

        void Collect()
        {
            if (visitCount.IsVisited(id) || TryPay(context))
            {
                visitCount.Visit(id);
                collect();
            }
            else
            {
                Offer(Adrenalin, "text_friend_add_visit", "not_enough_friend_visit", isThere, Collect);
            }
        }
    }

    bool TryPay(IFlowContext context) =>
        inventory.TryTakeItem(Coffee, 1, context) || inventory.TryTakeItem(Adrenalin, 1, context) || visitCount.GetVisitsLeft() > 0;

    void Offer(Entity item, string questionKey, string analyticName, Func<bool> isStillWanted, Action bought)
    {
        var offer = db.GetStorePageItem(item.Id)!;
        var context = new BuyInStoreContext(GameConst.ITEM_SHORTAGE_STORE_ID);
        var buy = new AttentionPopupButtonContent($"{offer.Count}", () => payments.Pay(offer.CurrencyGameItem, offer.Count, context, isStillWanted, Deliver))
        {
            ButtonIcon = EntityExtension.SmallIcon(offer.CurrencyGameItem.Id),
            ButtonBackground = ButtonColour.Green,
        };
        var cancel = new AttentionPopupButtonContent(texts.Localize("btn_cancel")) { ButtonBackground = ButtonColour.White };
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(texts.Localize(questionKey), buy, cancel, analyticName, item.GetSpriteResourceName()));

        void Deliver()
        {
            inventory.AddItem(item, 1, context);
            bought();
        }
    }
}
