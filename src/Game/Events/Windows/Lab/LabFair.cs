namespace Ostrevia.Game;

/// <summary>What the laboratory needs to know of the running event.</summary>
/// <param name="TokenIcon">the place to which new tokens fly; it has no view after the window has closed</param>
public sealed record LabFair(IGameEvent GameEvent, UiViewRectTransformProvider TokenIcon, Action CloseWindow);

/// <summary>An exchange in the laboratory. The player gets the tokens for one piece of the goods, or for the price.</summary>
public sealed record LabFairOffer(Entity Goods, Entity Token, int TokenCount, Entity Currency, int Price);

public sealed record LabFairServices(
    IDb Db,
    IInventoryService Inventory,
    IInventoryEventsDispatcher InventoryEvents,
    Till Till,
    ISocialEventRatingSystem Team,
    INetworkSystem Network,
    IDropViewService DropViews,
    ILocalizationService Texts,
    IMessageService Messages);
