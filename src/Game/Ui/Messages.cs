namespace Ostrevia.Game;

// The messages by which any part of the game opens a window or asks for an action of another part. Messages of one area
// alone stand in its own folder. "UseArrow" shows the player what to press.

/// <summary>Whether the game waits for something outside it.</summary>
public sealed record WaitScreenBlockMessages(bool WaitScreenIsActive);

// Arrows that show the way
public enum ArrowType { None, Up, Right, Down, Left, LeftFlip }

/// <summary>Points at a part of a window, until the window closes.</summary>
public sealed record ShowArrowOnButtonMessage(ArrowType ArrowType, UiViewRectTransformProvider RectTransformProvider, WindowModel WindowModel);

public sealed record CancelArrowMessage;

// Items

/// <summary>Explains an item in a bubble.</summary>
/// <param name="Beside">what it explains, on the screen</param>
public sealed record ItemHintPopupMessage(Entity Entity, Rect Beside);

/// <summary>Opens so many chests of a kind at once and shows what was in them.</summary>
public sealed record ChestOpenWindow(Entity Entity, int Count);

/// <summary>Shows what is in a chest.</summary>
/// <param name="IsPreview">it can neither be opened nor bought there</param>
public sealed record ChestPreviewWindow(Entity Entity, bool IsPreview);

/// <summary>Shows what an item is for and where there is more of it.</summary>
/// <param name="OnRedirectButtonClick">the player goes there: close the window that has asked</param>
public sealed record ItemInfoMessage(Entity Item, Action? OnRedirectButtonClick = null, Action? OnGetFromStore = null, Action? OnGetFromAdvertising = null);

/// <summary>What a reward is for.</summary>
public enum RewardContext { None, Collection }

/// <summary>Celebrates what the player has got already.</summary>
/// <param name="Heading">says what it is for; null for the usual word</param>
/// <param name="IsGreat">the player has worked for it for days: celebrated at length, whatever it is</param>
public sealed record RewardMessage(
    IReadOnlyList<DropItem> Drop,
    RewardContext RewardContext = RewardContext.None,
    Action? OnWarehouseAction = null,
    bool ShowWarehouse = true,
    string? Heading = null,
    bool IsGreat = false);

/// <summary>Shows a building that the player does not own yet, such as a prize.</summary>
public sealed record PreviewBuildingInfoWindowMessage(Entity Entity);

// Shop, bank and warehouse

/// <summary>Pages of the shop by the ids of their entities.</summary>
public enum StorePageType
{
    Residential = 89, Aircraft = 90, Infrastructure = 103, Truck = 112, Kerosene = 237, Chest = 238,
    Commercial = 250, Electricity = 251, Cultural = 252, Diesel = 255, Passengers = 256, Buff = 1052,
}

/// <summary>Opens the shop where the player has left it, or on a page.</summary>
public sealed record OpenShopWindowMessage(StorePageType? Page = null);

/// <summary>Opens the shop on the card of a thing.</summary>
public sealed record ShowShopEntityMessage(Entity Entity, bool UseArrow = false);

/// <summary>Opens the shop on a card of something with this tag.</summary>
public sealed record ShowShopEntityByTagMessage(int TagId);

public sealed record CloseShopWindowMessage;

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

public sealed record UpdateBankWindowMessage;

public sealed record CloseBankWindowMessage;

/// <summary>Pages of the warehouse by the ids of their entities.</summary>
public enum WarehousePageType
{
    None = 0, CommonItem = 135, Residential = 344, Commercial, PowerPlants, CultureBuilding, Aircraft, Truck, Kerosene, Diesel, Passengers, Chest,
}

public sealed record OpenWarehouseWindowMessage(WarehousePageType PageType);
public sealed record OpenWarehouseWindowByEntityMessage(Entity Entity, bool UseArrow = false);

/// <summary>Opens the warehouse above the window that asks.</summary>
public sealed record OpenWarehouseOverTopWindowMessage;

public sealed record CloseWarehouseWindowMessage;
public sealed record OpenCommercialContractBuildingWithOrderWindowMessage(int OrderId, bool UseArrow = false);
public sealed record OpenFlightWindowMessage;

public sealed record OpenGuestAircraftWindowMessage(WindowPlace Place = WindowPlace.InTurn);
public sealed record OpenTruckContractWindowMessage;
public sealed record OpenReserveWindowMessage(TransportType TransportType);

/// <summary>Leads the player to where passengers come from.</summary>
public sealed record GetPassengersRedirectMessage;

/// <summary>Leads the player to where this is built.</summary>
public sealed record BuildBuildingRedirectMessage(Entity Building);

// The player and his friends
public enum FriendWindowTab { Friends, Find, Requests }

public sealed record OpenFriendWindowMessage(FriendWindowTab Tab = FriendWindowTab.Friends);

public sealed record OpenMailWindowMessage;

/// <param name="TargetCategoryEntity">the destination or restaurant whose rating is to be shown first</param>
public sealed record RatingsWindowMessage(Entity? TargetCategoryEntity = null);

public sealed record ProfileWindowMessage(bool HighLightCurrentCard = false);
public sealed record QuestsWindowMessage(int QuestID = 0);
public sealed record CollectionsWindowMessage(int ShowCollectionId = 0, bool FocusOnLatestReady = false, bool UseArrow = false);
public sealed record OpenBattlePassWindowMessage(int BattlePassId);

/// <summary>A destination or a building has got a new star.</summary>
/// <param name="BattlePassId">the mastery pass that the star counts for: that of flights, or that of contracts</param>
public sealed record MasteringStarWindowMessage(Entity Entity, int BattlePassId, int MasteringLevel);

public sealed record RetentionBoxIdWindowMessage(int RewardChainId);

/// <param name="HighlightButton">the player is asked to sign in</param>
public sealed record OpenSettingsWindowMessage(bool HighlightButton = false);
