namespace Ostrevia.Game;

/// <summary>Lets the player open the warehouse from the menu.</summary>
public class WarehouseButtonStep(ServiceContainer service, string stepName) : ButtonStep(service, stepName)
{
    MenuWidgetView Menu => Service.Hud.View.MenuWidget;

    protected override Button? FindButton() => Menu.WarehouseButton;

    protected override void PointAt(Button button)
    {
        Highlight(Menu.WarehouseButtonAnimation);
        PointAtThisAlone(ArrowType.Down, button);
    }
}

/// <summary>
/// Lets the player use a thing that has a large card in the warehouse. The step is skipped when he has no such thing, or when its card is
/// locked.
/// </summary>
public class WarehouseCardStep(ServiceContainer service, string stepName, int entityId) : WindowButtonStep<ShopWindow>(service, stepName)
{
    const float SecondsForButton = 4;

    WarehouseModel? _turnedToCard;

    protected override bool IsPossible => Service.InventoryService.GetItemCount(entityId) > 0;

    protected WarehouseModel? Warehouse => Service.WindowQueueController.GetWindowModel<WarehouseModel>();

    protected Entity Item => Service.GetEntity(entityId);

    protected override void DoUpdate()
    {
        base.DoUpdate();
        if (Warehouse is not { } warehouse || warehouse == _turnedToCard) return;
        _turnedToCard = warehouse;
        warehouse.ShowItem(Item, useArrow: false);
        After(SecondsForButton, () =>
        {
            if (!WaitsForPlayer) Finish();
        });
    }

    protected override Button? FindButton(ShopWindow window)
    {
        if (_turnedToCard != Warehouse || window.CardScroll is not null) return null;
        List<ShopCardBigView> cards = [];
        window.FindAll(cards);
        string name = Item.LocalizeName(Service.Texts);
        return cards.Find(card => card.BuyButton.IsOn && card.Content?.Caption == name)?.BuyButton;
    }

    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Left, button);

    protected override void OpenAgain() => Service.MessageService.SendMessage(new OpenWarehouseWindowByEntityMessage(Item));
}
