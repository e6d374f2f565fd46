using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Names, numbers and methods that the code does not need so far. They stand apart, so that GameConst.cs shows only what the game uses.
/// </summary>
public static partial class GameConst
{
    // Items and other entities
    public const int
        MASTERING_TOKEN_ID = 526, CHEF_PEOPLE_ID = 2412, INNAP_FOR_CURRENCY_ID = 900, COLLECTION_FRUIT_QUEST_ID = 497,
        COLLECTION_TRANSPORT_QUEST_ID = 436;

    // Buildings and map objects
    public const int
        BUREAU_OF_CONTRACTS_LEVEL_2 = 150, FURNITURE_SHOP = 226;

    // Tags
    public const int
        RADAR_TAG = 835, LOGISTIC_CENTER_TAG_ID = 1288, EVENT_DROP_LIST_TAG_ID = 4266, ADS_OFFER_SLIDER_TAG_ID = 5207,
        LEADERBOARD_TAG_ID = 10083;

    // Levels, counts, seconds and other numbers
    public const int
        FRIENDS_LEVEL_RESTRICTION = 4, LEVEL_VISIBILITY_RIGHT_BUTTONS = 4, TRANSPORT_PRESENTMENT_LAYER = 8,
        DEFAULT_ADS_REWARD_COUNT_SOFT = 300, DEFAULT_ADS_REWARD_COUNT_HARD = 2, DEFAULT_ADS_REWARD_COUNT_AIRCRAFT_OIL = 10,
        DEFAULT_ADS_REWARD_COUNT_TRUCK_OIL = 10, DELAY_OF_UPDATE_FOR_DROP_EXP = 0, MIN = 60, HOUR = 3600;

    public const float
        SHIELD_NORMAL_ALPHA = 1f, SHIELD_TRANSPARENT_ALPHA = 0.7f, RESOURCES_SELL_PRICE = 0.2f, MIN_CAMERA_ZOOM = 42f,
        MAX_CAMERA_ZOOM = 120f;

    // Text keys
    public const string
        KEY_TRANSPORT_UPGRADE = "transport_upgrade_";

    // Way points of aircraft. Most of these names still need a number
    public const string
        AC_PARNING_NAME = "ac_park_", AFTER_FLY_POINT_NAME = "after_fly_down_", FLY_DOWN_POINT_NAME = "fly_down_start_",
        PREPARE_MOVE_PARKING = "prepare_move_parking", FLY_UP_ROLL_BACK = "roll_back_",
        PREPARE_FLY_UP = "prepea_fly_up_rw_{0}_lv_{1}", RUNWAY_WAIT_POINT = "sc_{0}_rw_{1}", FLY_UP_FINISH = "fly_up_finish_";

    // Keys of the settings store
    public const string
        DONT_USE_TOKEN = "dont_use_token";

    // Asset keys and other texts
    public const string
        EXPERIENCE_ICON_NAME = "i51", DECLINE_ICON = "IconsClean/Ico_Decline", DEFAULT_ISO_CURRENCY_CODE = "USD",
        ADV_PLACE_STORAGE = "ADV_PLACE_STORAGE";

    // Colours
    public static readonly Colour
        CleanColor = new("000000", 0), MainWhiteColorAlpha90 = new("FFFFFF", 0.9f),
        MainWhiteColorAlpha60 = new("FFFFFF", 0.6f), MainWhiteColorAlpha50 = new("FFFFFF", 0.5f),
        MainWhiteColorAlpha40 = new("FFFFFF", 0.4f), MainWhiteColorAlpha20 = new("FFFFFF", 0.2f),
        MainWhiteColorAlpha0 = new("FFFFFF", 0), MainDarkColorAlpha40 = new("2F3039", 0.4f),
        MainDarkColorAlpha20 = new("2F3039", 0.2f), MainGreenColorAlpha80 = new("54A900", 0.8f),
        MainGreenColorAlpha40 = new("54A900", 0.4f), MainBlueColorAlpha80 = new("3F80FF", 0.8f),
        MainDarkBlueColor = new("22334B"), BlueGreyColor = new("8AADE1"),
        LightGreyColor = new("DFE6F1", 0.4f), TruckGoldColor = new("BF7300"), TruckBronzeColor = new("971E3B");

    public static readonly Colour[] RoadmapTitlesRibbonColorList =
        [new("7FB2FF"), new("A8D425"), new("C781FF"), new("FFA901"), new("F93927")];

    // Places in the world
    public static readonly Vector3
        DEFAULT_TRANSPORT_POSITION = new(175, 0, -200);

    // Groups
    public static readonly DropType[] BounceDrop = [DropType.Item, DropType.CollectibleItem];

    public static readonly int[] CargoStorageConstruction =
    [
        CONSTRUCTION_CARGO_STORAGE_2_ID, CONSTRUCTION_CARGO_STORAGE_3_ID, CONSTRUCTION_CARGO_STORAGE_4_ID, CONSTRUCTION_CARGO_STORAGE_5_ID,
        CONSTRUCTION_CARGO_STORAGE_6_ID,
    ];

    /// <summary>
    /// Returns the number of the group to which a guest aircraft belongs, from 1 to 4. The result is -1 for aircraft that are no guests.
    /// </summary>
    public static int GetGuestAircraftGroup(int entityId) => entityId switch
    {
        142 or 244 => 1,
        280 or 281 => 2,
        588 or 589 => 3,
        590 or 591 => 4,
        _ => -1,
    };
}
