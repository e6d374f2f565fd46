namespace Ostrevia.Game;

/// <summary>Keeps a counter at what the player has of an item. The owner sets the plus button, and the icon if the view has none.</summary>
public class AnyEntityCurrencyPanelModel(
    Entity currency,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    ILocalizationService texts) : CurrencyPanelModel
{
    public int EntityId => currency.Id;

    public override void Subscribe()
    {
        inventoryEvents.OnItemCountChanged += Show;
        Show(currency);
    }

    public override void Unsubscribe() => inventoryEvents.OnItemCountChanged -= Show;

    void Show(Entity changed)
    {
        if (changed == currency) Text.Value = texts.LocalizeCount(inventory.GetItemCount(currency));
    }
}
