namespace Ostrevia.Game;

/// <summary>Takes what work at a building costs, and tells the player why when it cannot go on.</summary>
public sealed class Payments(Till till, IInventoryService inventory, IMessageService messages, ILocalizationService texts)
{
    /// <summary>Takes all or nothing.</summary>
    public bool TryTake(List<IInventoryItem> items, IFlowContext context) => Check(items) && inventory.TryTakeItems(items, context);

    /// <summary>True when the player has it all. Otherwise missing goods are offered, and missing money leads to the bank.</summary>
    /// <param name="onRedirect">the player goes to where a missing item comes from</param>
    public bool Check(List<IInventoryItem> items, Action? onRedirect = null)
    {
        var missing = inventory.GetMissingItems(items);
        if (missing.Count == 0) return true;

        if (missing.TrueForAll(item => item.Entity.IsCurrency()))
            messages.SendMessage(new NotEnoughCurrencyMessage(missing[0].Entity, Price: missing[0].Count));
        else
            messages.SendMessage(new ItemShortageMessage(items.FindAll(item => !item.Entity.IsCurrency()), OnRedirectFromInfoButton: onRedirect));
        return false;
    }

    /// <summary>Banknotes are taken only after a confirmation, and only if the purchase still makes sense then.</summary>
    public void Pay(Entity currency, int price, IFlowContext context, Func<bool> isStillWanted, Action paid) =>
        messages.ConfirmSpending(currency, price, () =>
        {
            if (isStillWanted() && till.TryTake(currency, price, context)) paid();
        });

    public void TellNoRoom(Entity item) => messages.SendMessage(new ToastMessage(texts.LocalizeFormat("text_no_room_for_item", item.LocalizeName(texts))));

    public void TellNoRoad() => messages.SendMessage(new ToastMessage(texts.Localize("text_production_needs_road")));

    public void TellSite() => messages.SendMessage(new ToastMessage(texts.Localize("text_building_is_site")));
}
