namespace Ostrevia.Game;

// The messages by which any part of the game opens a window or asks for an action. Each area adds its own in its own
// folder; these are for all.

/// <summary>Whether the game waits for something outside it.</summary>
public sealed record WaitScreenBlockMessages(bool WaitScreenIsActive);

public sealed class Listener<T>(Action<T> receive) : IListener<T>
{
    public void ReceiveMessage(T message) => receive(message);
}

public static class MessageServiceExtensions
{
    /// <summary>For those who listen as long as the game runs.</summary>
    public static void AddListener<T>(this IMessageService messages, Action<T> receive) => messages.AddListener(new Listener<T>(receive));
}

/// <summary>Explains an item in a bubble.</summary>
/// <param name="Beside">what it explains, on the screen</param>
public sealed record ItemHintPopupMessage(Entity Entity, Rect Beside);

/// <summary>Shows what is in a chest.</summary>
/// <param name="IsPreview">it can neither be opened nor bought there</param>
public sealed record ChestPreviewWindow(Entity Entity, bool IsPreview);

/// <summary>Shows what an item is for and where there is more of it.</summary>
/// <param name="OnRedirectButtonClick">the player goes there: close the window that has asked</param>
public sealed record ItemInfoMessage(Entity Item, Action? OnRedirectButtonClick = null);

/// <summary>Pages of the bank by the ids of their entities.</summary>
public enum BankPageType { Coins = 543, Banknotes = 557, Resources = 775, Action = 795, Event = 796 }

public sealed record OpenBankWindowMessage(BankPageType BankPage = BankPageType.Coins, int OfferId = 0)
{
    /// <summary>Where the player gets more of something.</summary>
    public static BankPageType PageOf(Entity entity) =>
        entity.HasTag(GameConst.EVENT_CURRENCY_MESSAGE_GROUP_TAG_ID) ? BankPageType.Event : entity.Id switch
        {
            GameConst.TRUCK_OIL_ID or GameConst.AIRCRAFT_OIL_ID => BankPageType.Resources,
            GameConst.HARD_ID => BankPageType.Banknotes,
            _ => BankPageType.Coins,
        };
}

/// <summary>Pages of the warehouse by the ids of their entities.</summary>
public enum WarehousePageType
{
    None = 0, CommonItem = 135, Residential = 344, Commercial, PowerPlants, CultureBuilding, Aircraft, Truck, Kerosene, Diesel, Passengers, Chest,
}

public sealed record OpenWarehouseWindowMessage(WarehousePageType PageType);

/// <summary>Opens the shop on a card of something with this tag.</summary>
public sealed record ShowShopEntityByTagMessage(int TagId);
