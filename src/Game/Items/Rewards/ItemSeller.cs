namespace Ostrevia.Game;

/// <summary>Sells items that the player lacks, for banknotes or for a video.</summary>
public sealed class ItemSeller(
    IDb db,
    IInventoryService inventory,
    Till till,
    IDropSystem dropSystem,
    IMessageService messages,
    ILocalizationService texts,
    IADSButtonProvider videos,
    ITimeService time)
{
    /// <summary>The price of one supply in banknotes: the player gets five supplies for a banknote.</summary>
    const float PriceOfSupplies = 0.2f;

    /// <summary>The tags of supplies: passengers and both fuels.</summary>
    public static ReadOnlySpan<int> SupplyTags => [GameConst.PASSENGERS_TAG_ID, GameConst.FUEL_A_TAG_ID, GameConst.FUEL_T_TAG_ID];

    public Entity Currency => db.GetEntitiesById(GameConst.HARD_ID)!;

    /// <summary>
    /// Calculates the price in banknotes, both for the button and for the purchase. The result is 0 for items that are not for sale.
    /// </summary>
    public int GetPrice(Entity item, int count) =>
        item.HasTagFromList(SupplyTags) ? Shares.Of(count, PriceOfSupplies) : count * (db.GetStorePageItem(item.Id)?.Count ?? 0);

    public void BuyWithConfirmation(Entity item, int count)
    {
        int price = GetPrice(item, count);
        if (price <= 0 || !HasRoomFor(item) || !till.Check(Currency, price)) return;
        messages.SendMessage(new SpendConfirmationMessage($"{price}", () => Buy(item, count, price)));
    }

    public VideoButtonModel OfferVideo(AdvPlace place, Entity item, int count) =>
        new(new VideoRequest(place, item, count), () => dropSystem.Receive([new InventoryItem(item, count)], new WatchADContext()), videos, time, texts)
        {
            CanReceive = () => HasRoomFor(item),
        };

    /// <summary>
    /// Whether there is room for an item. If not, the player is told about the full storage, before he spends anything in vain.
    /// </summary>
    bool HasRoomFor(Entity item)
    {
        if (!item.HasTag(GameConst.CARGO_ITEM_TAG_ID) || inventory.GetCargoRoom() > 0) return true;
        messages.SendMessage(new ToastMessage(texts.Localize("text_cargo_storage_full_no_bldg")));
        return false;
    }

    void Buy(Entity item, int count, int price)
    {
        var context = new BuyInStoreContext(GameConst.ITEM_SHORTAGE_STORE_ID);
        if (!till.TryTake(Currency, price, context)) return;

        // The player gets back the price of those items for which the storage had no room.
        int received = dropSystem.Receive([new InventoryItem(item, count)], context)[0].Count;
        int paid = GetPrice(item, received);
        if (paid < price) inventory.AddItem(Currency, price - paid, context);
        till.ShowSpent(Currency, paid);
    }
}

public static class ItemSellerRegister
{
    public static void AddItemSeller(this ServicesSystem services) => services.Add(services.New<ItemSeller>());
}
