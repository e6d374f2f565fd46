namespace Ostrevia.Game;

/// <summary>What the places of the laboratory need to know of the running event.</summary>
/// <param name="TokenIcon">the place to which new tokens fly; it has no view after the window has closed</param>
public sealed record LabFair(IGameEvent GameEvent, UiViewRectTransformProvider TokenIcon, Action CloseWindow);

/// <summary>How many tokens the player gets for one piece of the goods, or for its price.</summary>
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
