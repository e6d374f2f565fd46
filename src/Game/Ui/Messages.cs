namespace Ostrevia.Game;

// The messages by which any part of the game opens a window or asks for an action of another part. Messages that only one area uses stand in
// the folder of that area. When the "UseArrow" of a message is true, an arrow shows the player what to press.

/// <summary>Shows or hides the wait screen, which covers the game while the player watches a video for a reward.</summary>
public sealed record WaitScreenBlockMessages(bool WaitScreenIsActive);

// Arrows that show the way
public enum ArrowType { None, Up, Right, Down, Left, LeftFlip }

/// <summary>Lets an arrow point at a part of a window, until the player presses something or another window opens.</summary>
public sealed record ShowArrowOnButtonMessage(ArrowType ArrowType, UiViewRectTransformProvider RectTransformProvider, WindowModel WindowModel);

public sealed record CancelArrowMessage;

// Items

/// <summary>Opens a bubble that explains an item.</summary>
/// <param name="Beside">the place on the screen beside which the bubble opens</param>
public sealed record ItemHintPopupMessage(Entity Entity, Rect Beside);

/// <summary>Opens the window with all chests of the game.</summary>
/// <param name="Chest">the chest that the player is looking for</param>
public sealed record ChestHudWindowMessage(Entity? Chest = null);

/// <summary>Opens one or more chests of one kind, and shows what was in them.</summary>
public sealed record ChestOpenWindow(Entity Entity, int Count);

/// <summary>Shows a chest and everything that may be in it.</summary>
/// <param name="IsPreview">whether the window only shows the chest, without a button to open or buy it</param>
public sealed record ChestPreviewWindow(Entity Entity, bool IsPreview);

/// <summary>Opens a window that shows what an item is for, and where the player finds more of it.</summary>
/// <param name="OnRedirectButtonClick">
/// is called when the player goes to one of these places; it should close the window that has sent the message
/// </param>
public sealed record ItemInfoMessage(Entity Item, Action? OnRedirectButtonClick = null, Action? OnGetFromStore = null, Action? OnGetFromAdvertising = null);

/// <summary>The occasion of a reward.</summary>
public enum RewardContext { None, Collection }

/// <summary>Celebrates a reward that the player has already received.</summary>
/// <param name="Heading">says what the reward is for; null shows the usual words</param>
public sealed record RewardMessage(
    IReadOnlyList<DropItem> Drop,
    RewardContext RewardContext = RewardContext.None,
    Action? OnWarehouseAction = null,
    bool ShowWarehouse = true,
    string? Heading = null);

/// <summary>
/// Sent when the player has pressed the button of an offer or of an advertised event. After that, no other offer or event opens by itself in
/// this session.
/// </summary>
public sealed record InGameAdCompleteSessionMessage;

/// <summary>Describes a building that the player can win.</summary>
public sealed record PreviewBuildingInfoWindowMessage(Entity Entity);

// Shop, bank and warehouse

/// <summary>The pages of the shop. The numbers are the ids of their entities.</summary>
public enum StorePageType
{
    Residential = 89, Aircraft = 90, Infrastructure = 103, Truck = 112, Kerosene = 237, Chest = 238,
    Commercial = 250, Electricity = 251, Cultural = 252, Diesel = 255, Passengers = 256, Buff = 1052,
}

/// <summary>Opens the shop on a page. Without a page, the shop opens where the player last left it.</summary>
public sealed record OpenShopWindowMessage(StorePageType? Page = null);

/// <summary>Opens the shop and shows the card of a thing.</summary>
public sealed record ShowShopEntityMessage(Entity Entity, bool UseArrow = false);

/// <summary>Opens the shop, and shows a card whose goods have this tag.</summary>
public sealed record ShowShopEntityByTagMessage(int TagId);

public sealed record CloseShopWindowMessage;

/// <summary>The pages of the bank. The numbers are the ids of their entities.</summary>
public enum BankPageType { Coins = 543, Banknotes = 557, Resources = 775, Action = 795, Event = 796 }

public sealed record OpenBankWindowMessage(BankPageType BankPage = BankPageType.Coins, int OfferId = 0)
{
    /// <summary>Finds the page of the bank on which the player gets more of something.</summary>
    public static BankPageType PageOf(Entity entity) =>
        entity.HasTag(GameConst.EVENT_CURRENCY_MESSAGE_GROUP_TAG_ID) ? BankPageType.Event : entity.Id switch
        {
            GameConst.TRUCK_OIL_ID or GameConst.AIRCRAFT_OIL_ID => BankPageType.Resources,
            GameConst.HARD_ID => BankPageType.Banknotes,
            _ => BankPageType.Coins,
        };
}

/// <summary>Names a thing of which the player wants more. Nothing in the game sends or receives this message.</summary>
public sealed record OpenBankWindowEntityMessage(Entity Entity);

public sealed record UpdateBankWindowMessage;

public sealed record CloseBankWindowMessage;

/// <summary>The pages of the warehouse. The numbers are the ids of their entities.</summary>
public enum WarehousePageType
{
    None = 0, CommonItem = 135, Residential = 344, Commercial, PowerPlants, CultureBuilding, Aircraft, Truck, Kerosene, Diesel, Passengers, Chest,
}

public sealed record OpenWarehouseWindowMessage(WarehousePageType PageType);
public sealed record OpenWarehouseWindowByEntityMessage(Entity Entity, bool UseArrow = false);

/// <summary>Opens the warehouse above all other windows, which stay open.</summary>
public sealed record OpenWarehouseOverTopWindowMessage;

public sealed record CloseWarehouseWindowMessage;
public sealed record OpenCommercialContractBuildingWithOrderWindowMessage(int OrderId, bool UseArrow = false);
public sealed record OpenFlightWindowMessage;

public sealed record OpenGuestAircraftWindowMessage(WindowPlace Place = WindowPlace.InTurn);
public sealed record OpenTruckContractWindowMessage;
public sealed record OpenReserveWindowMessage(TransportType TransportType);

/// <summary>Leads the player to where he gets passengers.</summary>
public sealed record GetPassengersRedirectMessage;

/// <summary>Leads the player to where he can build this building.</summary>
public sealed record BuildBuildingRedirectMessage(Entity Building);

// The player and his friends
public enum FriendWindowTab { Friends, Find, Requests }

public sealed record OpenFriendWindowMessage(FriendWindowTab Tab = FriendWindowTab.Friends);

public sealed record OpenMailWindowMessage;

/// <param name="TargetCategoryEntity">the destination whose rating is shown first</param>
public sealed record RatingsWindowMessage(Entity? TargetCategoryEntity = null);

public sealed record ProfileWindowMessage(bool HighLightCurrentCard = false);
public sealed record QuestsWindowMessage(int QuestID = 0);
public sealed record CollectionsWindowMessage(int ShowCollectionId = 0, bool FocusOnLatestReady = false, bool UseArrow = false);
public sealed record OpenBattlePassWindowMessage(int BattlePassId);

/// <summary>Sent when a destination or a building has a new star.</summary>
/// <param name="BattlePassId">the mastery pass for which the star counts: that of flights, or that of orders</param>
public sealed record MasteringStarWindowMessage(Entity Entity, int BattlePassId, int MasteringLevel);

public sealed record RetentionBoxIdWindowMessage(int RewardChainId);

/// <param name="HighlightButton">whether the button to sign in grows and shrinks, so that the player notices it</param>
public sealed record OpenSettingsWindowMessage(bool HighlightButton = false);
