namespace Ostrevia.Game;

/// <summary>
/// Makes the player pay once a day for each friend from whom he collects rewards. The price is a coffee. Without coffee it is an adrenalin.
/// Without both, one of the free visits is enough.
/// </summary>
public sealed class VisitToll(
    IVisitCountSystem visitCount,
    IFriendsSystem friends,
    IInventoryService inventory,
    Till till,
    IMessageService messages,
    ILocalizationService texts,
    IDb db)
{
    Entity Coffee => db.GetEntitiesById(GameConst.STRONG_COFFEE_ID)!;
    Entity Adrenalin => db.GetEntitiesById(GameConst.ADRENALIN_ID)!;

    /// <summary>
    /// Collects a reward. If today's visit is not paid yet, the player may have to buy something first: a coffee when the friend is asleep, even
    /// if the player has coffee, or an adrenalin when the player has nothing with which he could pay.
    /// </summary>
    /// <param name="isThere">whether the reward is still there; it may be gone when the player answers the popup</param>
    /// <param name="collect">collects the reward; it also has to call <see cref="Pay"/></param>
    public void Ask(FriendInfo friend, Func<bool> isThere, Action collect)
    {
        bool isPaid = visitCount.IsVisited(friend.IntoPlayerID());
        bool sleeps = friends.IsSleepingFriend(friend);
        if (!isPaid && sleeps) Offer(Coffee, "text_friend_wake_up_friend", "text_friend_wake_up_friend", isThere, collect);
        else if (!isPaid && !CanPay()) Offer(Adrenalin, "text_friend_add_visit", "not_enough_friend_visit", isThere, collect);
        else collect();
    }

    /// <summary>Takes the price of the visit, and notes the visit. A visit that was already paid today costs nothing.</summary>
    public void Pay(FriendInfo friend, IFlowContext context)
    {
        var id = friend.IntoPlayerID();
        if (!visitCount.IsVisited(id) && !inventory.TryTakeItem(Coffee, 1, context)) inventory.TryTakeItem(Adrenalin, 1, context);
        visitCount.Visit(id);
    }

    bool CanPay() => inventory.CanTakeItem(Coffee, 1) || inventory.CanTakeItem(Adrenalin, 1) || visitCount.GetVisitsLeft() > 0;

    void Offer(Entity item, string questionKey, string analyticName, Func<bool> isStillWanted, Action bought)
    {
        var offer = db.GetStorePageItem(item.Id)!;
        var context = new BuyInStoreContext(GameConst.ITEM_SHORTAGE_STORE_ID);
        var buy = new AttentionPopupButtonContent($"{offer.Count}", Buy)
        {
            ButtonIcon = EntityExtension.SmallIcon(offer.CurrencyGameItem.Id),
            ButtonBackground = offer.CurrencyGameItem.GetPriceColour(),
        };
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(texts.Localize(questionKey), buy, new(), analyticName, item.GetSpriteResourceName()));

        void Buy() => till.TakeWhenConfirmed(offer.CurrencyGameItem, offer.Count, context, isStillWanted, Deliver);

        void Deliver()
        {
            inventory.AddItem(item, 1, context);
            bought();
        }
    }
}
