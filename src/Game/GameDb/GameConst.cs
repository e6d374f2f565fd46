/*
 * Holds the fixed numbers, texts, colours and places that the rest of the game compares with its
 * data, along with arrays that gather related ids or tags and two methods that choose a colour or
 * a level. Entity ids and tag ids are both plain int and their numbers overlap: 78 is
 * RESERVE_HANGAR_LEVEL_0_ID as an entity but PASSENGERS_TAG_ID as a tag, so the compiler cannot
 * notice a mix-up. The const values are fixed at compile time. The static readonly fields are
 * filled once, from top to bottom, so a field that reads another must stand below it.
 */
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Gives names to the entities, tags and texts of the game data that the code refers to. Colours, places and other constants of the game are
/// here as well.
/// </summary>
public static partial class GameConst
{
    // Currencies, items, and entities such as "any flight" or "any truck"
    public const int
        SOFT_ID = 35, HARD_ID = 15, PASSENGERS_ID = 12, TRUCK_OIL_ID = 6, AIRCRAFT_OIL_ID = 53, EXPERIENCE_ID = 51,
        LOYALTY_ID = 559, ADRENALIN_ID = 530, STRONG_COFFEE_ID = 529, LAND_CERTIFICATE_ID = 227, ITEM_PACK = 1653,
        ANY_ID = 729, ANY_FLIGHT_ID = 1522, ANY_ORDER_ID = 1058, ANY_GIFT_ID = 1683, ANY_LEVEL_ID = 1688, ANY_TRUCK_ID = 1762,
        ANY_AIRCRAFT_ID = 1763, GUEST_CLICK_ENTITY_ID = 1149, MEDIC_PEOPLE_ID = 2437, MEDIC_PASSENGER_ID = 2448,
        TOURIST_PEOPLE_ID = 2438, TOURIST_PASSENGER_ID = 2446, ENGINEER_PEOPLE_ID = 2439, ENGINEER_PASSENGER_ID = 2447,
        TIME_LIMITED_BUFF = 4570, CITIZEN_PRODUCTION_BUFF_ADV = 2450, CITIZEN_PRODUCTION_BUFF_FOR_HARD = 2451,
        ADS_OFFER_SOFT_ID = 801, ADS_OFFER_HARD_ID = 802, ADS_OFFER_AIRCRAFT_OIL_ID = 803, ADS_OFFER_TRUCK_OIL_ID = 804,
        ADS_ENTITY_FOR_SHOP_ID = 2454, DEFAULT_ROADMAP_TITLE_ID = 932, COLLECTION_TAB_ALL_ID = 1296, ROAD_ID = 105;

    // Shops and their pages, and the career
    public const int
        MAIN_STORE_ID = 249, CHEST_STORE_ID = 519, CHEST_STORE_TAB_ID = 258, WAREHOUSE_ID = 339,
        ITEM_SHORTAGE_STORE_ID = 91, BANK_STORE_ID = 550, BUFF_STORE_ID = 1052, ROADMAP_ID = 580;

    // Events, battle passes and camps
    public const int
        FLIGHTS_BATTLE_PASS = 528, CARGO_BATTLE_PASS = 2178, BIG_BUSINESS_EVENT_ID = 869, PLASTIC_RECYCLING_EVENT_ID = 2003,
        SCIENCE_EVENT_ID = 2180, CONTRACT_RACE_PVP_EVENT_ID = 1876, LOGISTIC_RACE_PVP_EVENT_ID = 1879,
        FLIGHT_RACE_PVP_EVENT_ID = 1680, ZANTOR_SCHOOL_EVENT_ID = 1684, DEFAULT_FESTIVAL_CAMP_ID = 1979,
        PLASTIC_FESTIVAL_CAMP_ID = 2002, SCIENCE_FESTIVAL_CAMP_ID = 2202, BIG_BUSINESS_FESTIVAL_CAMP_ID = 2809,
        RECYCLING_FACTORY_ID = 1980;

    // Tables of the ratings server
    public const string
        RATING_WEEK_TABLE = "week", RATING_EVENT_TABLE = "weekly_event", SOCIAL_EVENT_TABLE = "social_event";

    // Buildings and map objects. Only LVL0 is a tag: it marks sites that the player has yet to buy.
    public const int
        RESERVE_HANGAR_LEVEL_0_ID = 78, RESERVE_HANGAR_LEVEL_1_ID = 79, RESERVE_GARAGE_LEVEL_0_ID = 110,
        RESERVE_GARAGE_LEVEL_1_ID = 678, OPERATIVE_HANGAR_LEVEL_0_ID = 1146, SERVICE_TRANSPORT_LOGISTIC = 107,
        DINER_ENTITY_ID = 56, CARGO_STORAGE_1_ID = 109, CARGO_STORAGE_2_ID = 286, CARGO_STORAGE_3_ID = 287,
        CARGO_STORAGE_4_ID = 727, CONSTRUCTION_CARGO_STORAGE_2_ID = 108, CONSTRUCTION_CARGO_STORAGE_3_ID = 285,
        CONSTRUCTION_CARGO_STORAGE_4_ID = 382, CONSTRUCTION_CARGO_STORAGE_5_ID = 383, CONSTRUCTION_CARGO_STORAGE_6_ID = 384,
        LEFT_RUNWAY_ID = 77, LEFT_RUNWAY_LEVEL_2_ID = 127, LEFT_RUNWAY_LEVEL_3_ID = 197, LEFT_RUNWAY_LEVEL_4_ID = 1370,
        RIGHT_CONSTRUCTION_RUNWAY_ID = 76, RIGHT_RUNWAY_LEVEL_1_ID = 223, RIGHT_RUNWAY_LEVEL_2_ID = 224,
        RIGHT_RUNWAY_LEVEL_3_ID = 225, RIGHT_RUNWAY_LEVEL_4_ID = 1371, SMALL_REFINERY_ID = 2652, GAS_STATION_ID = 2654,
        ITALIAN_RESTAURANT = 119, CONSTRUCTION = 2054, LVL0 = 3087, THIRD_AIRCRAFT_PARKING_ID = 358, STAND_6_LVL_0_ID = 1390,
        STAND_6_ID = 1391, PARKING_5_LVL_0_ID = 603, PARKING_5_ID = 604, TERMINAL_SECTION_5_LVL_0_ID = 1385,
        TERMINAL_SECTION_5_LVL_1_ID = 1386, TERMINAL_SECTION_5_LVL_2_ID = 1387, TERMINAL_SECTION_5_LVL_3_ID = 1388,
        TERMINAL_SECTION_5_LVL_4_ID = 1389, TAXIWAY_2_L_LONG_R_SHORT = 1523, TAXIWAY_2_L_SHORT_R_LONG = 1524,
        TAXIWAY_2_L_SHORT_R_SHORT = 1525, TAXIWAY_2_L_LONG_R_LONG = 1526, TAX_OFFICE_LV_1 = 2361, GUEST_PARKING_1 = 2357,
        GUEST_PARKING_2 = 2358, GUEST_PARKING_3 = 2359, GUEST_PARKING_4 = 2360, TRAFFIC_TRAINCART_ID = 215,
        TRAFFIC_TRAIN_ID = 214, TRAFFIC_VISIT_TRAIN_ID = 1148, TRAFFIC_VISIT_CAR_ID = 1147;

    // Tags
    public const int
        RESIDENTIAL_TAG_ID = 1, AIRCRAFT_TAG_ID = 2, MONEY_TAG_ID = 3, MONEY_HARD_TAG_ID = 4, FUEL_A_TAG_ID = 5,
        FUEL_T_TAG_ID = 6, EXPERIENCE_TAG_ID = 7, PASSENGERS_TAG_ID = 78, COMMERCIAL_TAG_ID = 84, FLIGHT_TAG_ID = 86,
        CITY_HALL_TAG_ID = 93, HANGAR_TAG_ID = 103, ORDER_TAG_ID = 114, COMMON_ITEM_TAG_ID = 135,
        COMMERCIAL_CONTRACT_BUILDING_TAG_ID = 154, COLLECTIBLE_ITEM_TAG_ID = 516, TERMINAL_TAG_ID = 533,
        CONTROL_TOWER_TAG_ID = 545, BUS_STATION_TAG_ID = 548, AIRCRAFT_PARKING_TAG_ID = 549, PARKING_TAG_ID = 550,
        RESERVE_HANGAR_TAG_ID = 551, OPERATIVE_TAG_ID = 552, RUNWAY_TAG_ID = 553, CARGO_TERMINAL_TAG_ID = 583,
        EXPANSION_TAG_ID = 603, POWER_PLANTS_TAG_ID = 704, CULTURE_BUILDING_TAG_ID = 710, TRUCK_TAG_ID = 718,
        TRUCK_PARKING_TAG_ID = 726, CARGO_STORAGE_TAG_ID = 730, BUREAU_OF_CONTRACTS_BUILDING_TAG_ID = 734, TENDER_TAG_ID = 737,
        CHEST_TAG_ID = 786, OIL_REFINERY_TAG_ID = 816, OIL_DERRICK_TAG_ID = 817, RADAR_TAG_ID = 835,
        GUEST_AIRCRAFT_TAG_ID = 892, TRAFFIC_CAR_TAG_ID = 944, AIRPORT_CAR_TAG_ID = 946, QUEST_TAG_ID = 1004,
        COLLECTION_TAG_ID = 1033, TAG_TAXIWAY = 1048, TERMINAL_SECTION_TAG_ID = 1058, BASE_TERMINAL_SECTION_TAG_ID = 1210,
        PLAYER_LEVELS_TAG_ID = 1395, CARGO_ITEM_TAG_ID = 1417, BATTLEPASS_TAG_ID = 3194, TAG_BANK_PRODUCT = 3238,
        PLAYER_LOYALTY_LEVELS_TAG_ID = 3275, GUEST_TRANSPORT_TAG_ID = 3295, TITLE_TAG_ID = 3324, LOYALTY_TAG_ID = 3330,
        CYCLE_QUEST_TAG_ID = 3638, RESERVE_GARAGE_TAG_ID = 3715, FRIEND_QUEST_TAG_ID = 3788, TARGET_ACTION_TAG_ID = 3976,
        RANKING_FLIGHT_TAG_ID = 4013, ADS_OFFER_TAG_ID = 4061, GAME_EVENT_TAG_ID = 4182, EVENT_COLLECTION_TAG_ID = 4260,
        EVENT_ITEM_GROUP_TAG_ID = 4288, EVENT_TOKEN_TAG_ID = 4568, DROP_TOKEN_BUFFED_TAG = 4568, EVENT_BUILDING_TAG = 4595,
        TRAFFIC_TRAIN_TAG_ID = 5368, ORDER_TRUCK_TAG_ID = 6501, COLLECTION_TAB_TAG_ID = 6140,
        SERVICE_TRANSPORT_LOGISTIC_TAG = 8052, SERVICE_TRANSPORT_CONTAINER_TAG = 9074, FESTIVAL_CAMP_TAG = 9363,
        IDLE_PRODUCTION_TAG_ID = 9389, PRODUCTION_WITH_SLOT_TAG_ID = 9411, EVENT_CURRENCY_MESSAGE_GROUP_TAG_ID = 9800,
        MULTI_OFFER_TAG_ID = 10105, GUEST_STAND_TAG_ID = 11445, TAX_OFFICE_TAG_ID = 11617, BANK_COLLECTOR_CAR_TAG_ID = 11637,
        CITY_BUS_TAG_ID = 11638, BUS_STOP_TAG_ID = 11714, MANUFACTURING_BUILDING_TAG_ID = 12387,
        SERVICE_TRANSPORT_TAG_ID = 12479, CITIZEN_PRODUCTION_BUILDING_TAG_ID = 12813, FLIGHT_ORDER_TAG_ID = 12822,
        TOURISTS_PRODUCTION_BUILDING_TAG_ID = 13082, MEDICS_PRODUCTION_BUILDING_TAG_ID = 13083,
        ENGINEERS_PRODUCTION_BUILDING_TAG_ID = 13084, FLIGHT_ITEM_TAG_ID = 13991, EVENT_SLOT_PRODUCTION_TAG_ID = 14336,
        ANY_PASSENGERS_TAG_ID = 14824, ANY_FUEL_TAG_ID = 14825, REWARD_CHAIN_TAG_ID = 6576, AVATAR_TAG_ID = 10176;

    // Levels, counts, seconds, and the first two avatars
    public const int
        DEFAULT_DIESEL_VISIBILITY_LEVEL = 6, TRUCK_APPROPRITE_LEVEL = 6, MAX_MASTERING_LEVEL = 5, DELAY_OF_UPDATE_FOR_DROP = 3,
        AVATAR_MALE = 2199, AVATAR_FEMALE = 2200, DAY = 86400;

    /// <summary>
    /// In seconds: 7 * 86400 = 604800. The product is worked out in int and only then widened to
    /// long, so a factor above 24855 would pass the int limit and stop the build.
    /// </summary>
    public const long GIFT_SPOIL_TIME = 7 * DAY;

    /// <summary>Whether mail, ratings and other online features only answer that they are coming soon.</summary>
    public static bool TechLaunch => false;

    // Text keys
    public const string
        KEY_ITEM_NAME = "n", KEY_ITEM_DESCRIPTION = "d", KEY_NO_FREE_TRUCK_STAND = "text_no_free_truck_stand",
        KEY_NO_FREE_AIRCRAFT_STAND = "text_no_free_aircraft_stand", KEY_NOT_ENOUGH_POPULATION = "text_not_enough_population",
        KEY_NOT_ENOUGH_ELECTRICITY = "text_not_enough_electricity", KEY_NOT_ENOUGH_COINS = "text_not_enough_coins",
        KEY_NOT_ENOUGH_BANKNOTES = "text_not_enough_banknotes", KEY_NOT_ENOUGH_TERRITORY = "text_no_free_territory",
        KEY_NOT_ENOUGH_CONTROL_TOWER_LEVEL = "text_lvlup_control_tower",
        KEY_NOT_ENOUGH_LOGISTICS_LEVEL = "text_lvlup_logistics", KEY_COMING_SOON = "text_coming_soon",
        KEY_NO_SUITABLE_PLANE_SHOP = "text_no_suitable_plane_shop",
        KEY_NO_SUITABLE_PLANE_STORAGE = "text_no_suitable_plane_storage",
        KEY_NO_SUITABLE_PLANE_RESERVE = "text_no_suitable_plane_reserve",
        KEY_NO_SUITABLE_TRUCK_SHOP = "text_no_suitable_truck_shop",
        KEY_NO_SUITABLE_TRUCK_STORAGE = "text_no_suitable_truck_storage",
        KEY_NO_SUITABLE_TRUCK_RESERVE = "text_no_suitable_truck_reserve", KEY_AVAILABLE_FROM_LEVEL = "text_available_from_lvl",
        KEY_REWARD = "text_reward", KEY_TAP_TO_CONTINUE = "text_tap_to_continue", BTN_OK = "btn_ok", BTN_CANCEL = "btn_cancel",
        BTN_TO_SETTINGS = "btn_to_settings", BTN_BUY = "btn_buy", BTN_BACK = "btn_back", BTN_SHOW_ME = "btn_show_me",
        BTN_SELL = "btn_sell", BTN_SKIP = "btn_skip", BTN_CLAIM = "btn_claim", BTN_CONTINUE_ANYWAY = "btn_continue_anyway",
        BTN_REPAIR = "btn_repair", BTN_RESERVE = "btn_reserve", BTN_LC_UPGRADE = "btn_lc_upgrade",
        BTN_TO_STORAGE = "btn_to_storage";

    // Keys of the settings store
    public const string
        SAVE_NUMBER = "SAVE_NUMBER", PLAYERPREFS_USER_ID_KEY = "user_id", FIRST_TIME_KEY = "first_time_loading";

    // Asset keys and other texts
    public const string
        PREFAB_NAME = "Prefabs/p", FORWARD_ARROW_ICON = "IconsClean/Ico_Forward_Arrow",
        ELECTRICITY_LIMIT_ICON = "IconsClean/Icon_Electricity_art", Population_LIMIT_ICON = "IconsClean/Icon_Population_art",
        COLOR_INLINE_VALUES = "#3F80FF", GAME_NAME = "Ostrevia";

    // Colours
    public static readonly Colour
        MainColorRed = new("DA1E1E"), MainWhiteColor = new("FFFFFF"), MainDarkColor = new("2F4361"),
        MainGreenColor = new("54A900"), MainBlueColor = new("3F80FF"), MainGreyColor = new("666876"), ProgressGreyColor = new("9FA2B5"),
        MainOrangeColor = new("FFA901"), GoldColor = new("F4C650"), SilverColor = new("81AAD0"), BronzeColor = new("CD7F32"),
        DefaultRoadmapTitleRibbonColor = new("FFFFFF"), BlueShineColor = new("9A4BFF"), GreenShineColor = new("4C9701"),
        MagentaShineColor = new("E95F7D"), OrangeShineColor = new("FF8701"), YellowShineColor = new("FF8701"),
        VioletShineColor = new("9A4BFF");

    /// <summary>
    /// The keys are places in a ranking, counted from 1. The initialiser reads GoldColor,
    /// SilverColor and BronzeColor, so it must stay below them; above them it would store colours
    /// that are not set yet. Places 1 to 3 alone have an entry, and the indexer throws
    /// KeyNotFoundException for place 4, so a lookup for an arbitrary place needs TryGetValue.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, Colour> RatingPlacesColorDict =
        new Dictionary<int, Colour> { [1] = GoldColor, [2] = SilverColor, [3] = BronzeColor };

    // Places in the world, and the distances between plates and what they belong to
    public static readonly Vector3
        GuestCameraPosition = new(53, 0, 106), DEFAULT_SHIELD_OFFSET = new(0, 3, 0),
        DEFAULT_SHIELD_OFFSET_FOR_BUILDINGS = new(0, 1, 0);

    /// <summary>
    /// The place of an aircraft on the first stand. The keys are the sizes of aircraft: 1 is small, 3 is large. The entry 0 is for any other
    /// size, but no aircraft has another size at present.
    /// </summary>
    public static readonly IReadOnlyDictionary<int, Vector3>
        AIRCRAFT_START_POSITION_BY_LEVEL = new Dictionary<int, Vector3>
            { [0] = new(57.85f, 0, 108), [1] = new(57.85f, 0, 108), [3] = new(60.14f, 0, 108) },
        GUEST_AIRCRAFT_START_POSITION_BY_LEVEL = new Dictionary<int, Vector3>
            { [0] = new(42, 0, 39.18f), [1] = new(42, 0, 39.18f), [3] = new(42, 0, 41.6f) };

    // The areas where trees grow only while nothing else stands there
    public static readonly Rect
        TREES_FLYWAY_LEFT_3_LV_RECT_1 = new(72, 180, 50, 100), TREES_FLYWAY_LEFT_3_LV_RECT_2 = new(93, 275, 24, 64),
        TREES_FLYWAY_RIGHT_3_LV_RECT_1 = new(122, 180, 30, 100), TREES_FLYWAY_RIGHT_3_LV_RECT_2 = new(123, 275, 24, 64),
        TREES_CARGO_STORAGE_4_RECT = new(106, -55, 21, 21), TREES_FLYWAY_6_RECT = new(68, 235, 80, 60),
        TREES_PLASTIC_FESTIVAL_CAMP_RECT_1 = new(-114, -91, 84, 55),
        TREES_PLASTIC_FESTIVAL_CAMP_RECT_2 = new(-24, -86, 13, 45),
        TREES_SCIENCE_FESTIVAL_CAMP_RECT_1 = new(-96, -90, 56, 52),
        TREES_SCIENCE_FESTIVAL_CAMP_RECT_2 = new(-39, -71, 38, 20),
        TREES_SCIENCE_FESTIVAL_CAMP_RECT_3 = new(-49, -91, 10, 56);

    // Groups of tags and entities. All code shares these arrays, so nobody may change them.
    public static readonly int[] AirportBuildingsTags =
    [
        AIRCRAFT_PARKING_TAG_ID, TERMINAL_TAG_ID, BASE_TERMINAL_SECTION_TAG_ID, TERMINAL_SECTION_TAG_ID, RUNWAY_TAG_ID, CONTROL_TOWER_TAG_ID,
        HANGAR_TAG_ID, BUS_STATION_TAG_ID, SERVICE_TRANSPORT_TAG_ID, PARKING_TAG_ID, RESERVE_HANGAR_TAG_ID, RESERVE_GARAGE_TAG_ID, OPERATIVE_TAG_ID,
    ];

    /// <summary>
    /// These are tags, not entity ids: the last entry is the tag 8052, whereas
    /// SERVICE_TRANSPORT_LOGISTIC without the suffix is the entity 107. The array has no tag in
    /// common with AirportBuildingsTags or OilProductionBuildingsTags, so a single tag leads to at
    /// most one of the three groups. Adding a tag to two of them would end that.
    /// </summary>
    public static readonly int[] LogisticCenterBuildingsTags =
    [
        CARGO_TERMINAL_TAG_ID, CARGO_STORAGE_TAG_ID, TRUCK_PARKING_TAG_ID, BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, SERVICE_TRANSPORT_LOGISTIC_TAG,
    ];

    /// <summary>
    /// As these are tags, a new refinery or derrick in the game data belongs to the group once it
    /// carries one of them, with no id to add here.
    /// </summary>
    public static readonly int[] OilProductionBuildingsTags = [OIL_REFINERY_TAG_ID, OIL_DERRICK_TAG_ID];

    /// <summary>
    /// Complements CustomUpgradeShieldIconIds: this array names whole kinds of entities by tag,
    /// that one single entities by id. Compare these numbers with tags only, since 1058 is
    /// TERMINAL_SECTION_TAG_ID here but ANY_ORDER_ID among the entities, and 550 is both
    /// PARKING_TAG_ID and BANK_STORE_ID.
    /// </summary>
    public static readonly int[] CustomUpgradeShieldIconTags =
    [
        TERMINAL_SECTION_TAG_ID, AIRCRAFT_PARKING_TAG_ID, TRUCK_PARKING_TAG_ID, PARKING_TAG_ID, CARGO_STORAGE_TAG_ID, IDLE_PRODUCTION_TAG_ID,
    ];

    /// <summary>
    /// These numbers are to be compared with the id of an entity, not with its tags: 78 is a
    /// reserve hangar here, but the tag 78 marks passengers. Three entries are level 0 and the
    /// fourth is the right runway under construction. Later levels, such as
    /// RESERVE_HANGAR_LEVEL_1_ID (79), are separate entities and do not match.
    /// </summary>
    public static readonly int[] CustomUpgradeShieldIconIds =
    [
        RESERVE_HANGAR_LEVEL_0_ID, RESERVE_GARAGE_LEVEL_0_ID, RIGHT_CONSTRUCTION_RUNWAY_ID, OPERATIVE_HANGAR_LEVEL_0_ID,
    ];

    /// <summary>
    /// The first runway, then levels 2 to 4, so from level 2 on, level n stands at index n - 1. The
    /// ids 77, 127, 197 and 1370 follow no formula, so a further level needs its own entry.
    /// </summary>
    public static readonly int[] AnyRunwayL = [LEFT_RUNWAY_ID, LEFT_RUNWAY_LEVEL_2_ID, LEFT_RUNWAY_LEVEL_3_ID, LEFT_RUNWAY_LEVEL_4_ID];

    /// <summary>
    /// Starts with the construction site, so level n stands at index n, one further than in
    /// AnyRunwayL. Index 2, for example, is level 2 (224) here but level 3 (197) there, so the two
    /// arrays cannot be paired by index. A match may also mean the construction site, and does not
    /// prove that any level has been built.
    /// </summary>
    public static readonly int[] AnyRunwayR =
    [
        RIGHT_CONSTRUCTION_RUNWAY_ID, RIGHT_RUNWAY_LEVEL_1_ID, RIGHT_RUNWAY_LEVEL_2_ID, RIGHT_RUNWAY_LEVEL_3_ID, RIGHT_RUNWAY_LEVEL_4_ID,
    ];

    /// <summary>
    /// Five ids, as many as AnyTerminalSection5 has. The first entries of sections 1 to 4 are 73,
    /// 199, 200 and 201, so an id cannot be computed from the number of the section.
    /// </summary>
    public static readonly int[] AnyTerminalSection1 = [73, 190, 202, 203, 204];
    /// <summary>
    /// 199 stands before 191, so the array is not sorted by id. A binary search could miss members,
    /// and sorting would move entries for code that goes by position.
    /// </summary>
    public static readonly int[] AnyTerminalSection2 = [199, 191, 205, 206, 207];
    /// <summary>
    /// No id occurs in two of the five section arrays, so an id found in one of them settles the
    /// section. A new id must keep to this.
    /// </summary>
    public static readonly int[] AnyTerminalSection3 = [200, 192, 208, 209, 210];
    /// <summary>
    /// A range check cannot replace these four arrays: 190 to 213 would miss 73 of section 1 and
    /// let in 197, which is LEFT_RUNWAY_LEVEL_3_ID.
    /// </summary>
    public static readonly int[] AnyTerminalSection4 = [201, 193, 211, 212, 213];

    /// <summary>
    /// Levels 0 to 4 have the ids 1385 to 1389, so the index equals the level: index 3 is 1388.
    /// Level 0 is a member too, so a match does not mean that the section has reached level 1. The
    /// next number, 1390, already belongs to STAND_6_LVL_0_ID.
    /// </summary>
    public static readonly int[] AnyTerminalSection5 =
    [
        TERMINAL_SECTION_5_LVL_0_ID, TERMINAL_SECTION_5_LVL_1_ID, TERMINAL_SECTION_5_LVL_2_ID, TERMINAL_SECTION_5_LVL_3_ID,
        TERMINAL_SECTION_5_LVL_4_ID,
    ];

    /// <summary>
    /// The ids have gaps at 2413, 2417 and 2420, so a range check would let in entities that are
    /// not listed. The medic, tourist and engineer citizens, 2437 to 2439, are not among them. For
    /// any of these eight, GetTypeByCitizenVisualEntity finds no row, gets -1 and raises it to 0,
    /// so the walker counts as PassengerType.Common.
    /// </summary>
    public static readonly int[] WalkerIds = [2412, 2414, 2415, 2416, 2418, 2419, 2421, 2422];
    /// <summary>
    /// Levels 3 and 4 alone (197 and 1370), whereas AnyRunwayL also has the two lower ones. Taking
    /// one array for the other changes the answer for 77 and 127.
    /// </summary>
    public static readonly int[] RUNWAY_L = [LEFT_RUNWAY_LEVEL_3_ID, LEFT_RUNWAY_LEVEL_4_ID];
    /// <summary>
    /// The counterpart for the right side, with levels 3 and 4 (225 and 1371). The construction
    /// site and levels 1 and 2 match AnyRunwayR but not this array.
    /// </summary>
    public static readonly int[] RUNWAY_R = [RIGHT_RUNWAY_LEVEL_3_ID, RIGHT_RUNWAY_LEVEL_4_ID];

    /// <summary>
    /// A value without its own arm, even a number that the enum does not define, gets grey instead
    /// of an exception, so a new rarity stays grey until it has an arm here. Unique takes its
    /// violet from the shine colours, so a change of VioletShineColor reaches this method too.
    /// </summary>
    public static Colour GetRarityColor(RarityType rarityType) => rarityType switch
    {
        RarityType.Unusual => MainGreenColor,
        RarityType.Rare => MainBlueColor,
        RarityType.Unique => VioletShineColor,
        RarityType.Epic => MainOrangeColor,
        _ => MainGreyColor,
    };

    /// <summary>
    /// The pattern is tested before the conditional, so this reads as (142 or 244) ? 1 : 3. An id
    /// that is no guest aircraft, such as 0, also gives 3; unlike GetGuestAircraftGroup there is no
    /// -1, so the caller must know beforehand that the entity is a guest. Both results are keys of
    /// GUEST_AIRCRAFT_START_POSITION_BY_LEVEL: 244 leads to the place with z 39.18, and 588 to the
    /// one with z 41.6. A further small guest needs its id in the pattern, or it counts as large.
    /// </summary>
    public static int GetGuestAircraftLevel(int entityId) => entityId is 142 or 244 ? 1 : 3;
}
