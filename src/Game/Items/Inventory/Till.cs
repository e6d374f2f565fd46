namespace Ostrevia.Game;

/// <summary>Takes the prices of shop offers, and tells the player what he has spent or lacks.</summary>
public sealed class Till(IInventoryService inventory, ITextPopupService textPopups, ILocalizationService texts, IMessageService messages)
{
    public static BuyInStoreContext Purchase => new(GameConst.MAIN_STORE_ID);

    public bool CheckPrice(StorePage.StorePageItem item)
    {
        if (inventory.CanTakeItem(item.CurrencyGameItem, item.Count)) return true;
        messages.SendMessage(new NotEnoughCurrencyMessage(item.CurrencyGameItem, Price: item.Count));
        return false;
    }

    public bool TryPay(StorePage.StorePageItem item, BuyInStoreContext? context = null)
    {
        if (!CheckPrice(item) || !inventory.TryTakeItem(item.CurrencyGameItem, item.Count, context ?? Purchase)) return false;
        textPopups.ShowSpent(texts, item.CurrencyGameItem, item.Count);
        return true;
    }
}

public static class TillRegister
{
    public static void AddTill(this ServicesSystem services) => services.Add(services.New<Till>());
}
