namespace Ostrevia.Game;

/// <summary>The laboratory of a running event, as its slots know it.</summary>
/// <param name="TokenIcon">where new tokens fly; it has no view once the window has closed</param>
public sealed record LabFair(IGameEvent GameEvent, UiViewRectTransformProvider TokenIcon, Action CloseWindow);

/// <summary>So many tokens for one of the goods, or for its price.</summary>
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
