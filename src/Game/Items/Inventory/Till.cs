namespace Ostrevia.Game;

/// <summary>Takes what the player pays, and tells him what he has spent or lacks.</summary>
public sealed class Till(IInventoryService inventory, ITextPopupService textPopups, ILocalizationService texts, IMessageService messages)
{
    public static BuyInStoreContext Purchase => new(GameConst.MAIN_STORE_ID);

    /// <summary>Whether the player can pay this price. If not, he is led to where he gets more of the currency.</summary>
    /// <param name="onLeave">closes the window that the player leaves</param>
    public bool Check(Entity currency, int price, Action? onLeave = null)
    {
        if (inventory.CanTakeItem(currency, price)) return true;
        messages.SendMessage(new NotEnoughCurrencyMessage(currency, onLeave));
        return false;
    }

    public bool CheckPrice(StorePage.StorePageItem item) => Check(item.CurrencyGameItem, item.Count);

    /// <summary>
    /// Whether the player has all of these items. If goods are missing, they are offered to him. If only money is missing, he is led to where
    /// he gets more of it.
    /// </summary>
    /// <param name="onRedirect">is called when the player goes to look for missing goods, but not when only money is missing</param>
    /// <param name="whenBought">is called when no goods are missing any more; money may still be missing then</param>
    public bool Check(List<IInventoryItem> price, Action? onRedirect = null, Action? whenBought = null)
    {
        var missing = inventory.GetMissingItems(price);
        if (missing.Count == 0) return true;
        if (missing.TrueForAll(item => item.Entity.IsCurrency())) messages.SendMessage(new NotEnoughCurrencyMessage(missing[0].Entity));
        else messages.SendMessage(new ItemShortageMessage(price.FindAll(item => !item.Entity.IsCurrency()), whenBought, onRedirect));
        return false;
    }

    /// <summary>Takes a price without showing what was spent, since the player sees at once what he has paid for.</summary>
    /// <param name="onLeave">closes the window that the player leaves when he has too little</param>
    public bool TryTake(Entity currency, int price, IFlowContext context, Action? onLeave = null) =>
        Check(currency, price, onLeave) && inventory.TryTakeItem(currency, price, context);

    /// <summary>Takes the whole price or nothing of it.</summary>
    public bool TryTake(List<IInventoryItem> price, IFlowContext context) => Check(price) && inventory.TryTakeItems(price, context);

    /// <summary>
    /// Takes a price if the purchase still makes sense. A <see cref="SpendConfirmationMessage"/> is sent before banknotes are taken.
    /// </summary>
    public void TakeWhenConfirmed(Entity currency, int price, IFlowContext context, Func<bool> isStillWanted, Action paid) =>
        messages.ConfirmSpending(currency, price, () =>
        {
            if (isStillWanted() && TryTake(currency, price, context)) paid();
        });

    /// <summary>Takes a price, and shows the player what he has spent.</summary>
    public bool TryPay(Entity currency, int price, IFlowContext context)
    {
        if (!TryTake(currency, price, context)) return false;
        ShowSpent(currency, price);
        return true;
    }

    public bool TryPay(StorePage.StorePageItem item, BuyInStoreContext? context = null) => TryPay(item.CurrencyGameItem, item.Count, context ?? Purchase);

    /// <summary>Shows "-50 coins" at the pointer, for a price that was taken before. A price of 0 is not shown.</summary>
    public void ShowSpent(Entity currency, int count)
    {
        if (count == 0) return;
        string text = texts.LocalizeFormat("text_resource_spent", texts.LocalizeCount(count), currency.LocalizeName(texts));
        textPopups.LaunchTextPopupNearCursor(new(text, currency.GetSpriteResourceName()));
    }
}

public static class TillRegister
{
    public static void AddTill(this ServicesSystem services) => services.Add(services.New<Till>());
}
