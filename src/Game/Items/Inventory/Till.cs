namespace Ostrevia.Game;

/// <summary>Takes money, and tells the player what he has spent or lacks.</summary>
public sealed class Till(IInventoryService inventory, ITextPopupService textPopups, ILocalizationService texts, IMessageService messages)
{
    public static BuyInStoreContext Purchase => new(GameConst.MAIN_STORE_ID);

    /// <summary>True when the player has so much. Otherwise he is led to where there is more.</summary>
    /// <param name="onLeave">closes what he leaves behind</param>
    public bool Check(Entity currency, int price, Action? onLeave = null)
    {
        if (inventory.CanTakeItem(currency, price)) return true;
        messages.SendMessage(new NotEnoughCurrencyMessage(currency, onLeave, price));
        return false;
    }

    public bool CheckPrice(StorePage.StorePageItem item) => Check(item.CurrencyGameItem, item.Count);

    /// <summary>Without a word about what was spent, for the player sees at once what he has paid for.</summary>
    /// <param name="onLeave">closes what the player leaves behind when he has too little</param>
    public bool TryTake(Entity currency, int price, IFlowContext context, Action? onLeave = null) =>
        Check(currency, price, onLeave) && inventory.TryTakeItem(currency, price, context);

    public bool TryPay(StorePage.StorePageItem item, BuyInStoreContext? context = null)
    {
        if (!TryTake(item.CurrencyGameItem, item.Count, context ?? Purchase)) return false;
        textPopups.ShowSpent(texts, item.CurrencyGameItem, item.Count);
        return true;
    }
}

public static class TillRegister
{
    public static void AddTill(this ServicesSystem services) => services.Add(services.New<Till>());
}
