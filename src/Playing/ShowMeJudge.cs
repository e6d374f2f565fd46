using static Ostrevia.Game.GameConst;

namespace Ostrevia.Playing;

/// <summary>
/// Judges whether the end of a "show me" fits its goal. The judge knows only the game data and the city, and uses none of the code of "show
/// me".
/// </summary>
public sealed class ShowMeJudge
{
    static readonly string[] FartherPlaces = [nameof(ShopWindow), nameof(CollectionsWindow), nameof(ChestHudWindow), nameof(NewAttentionPopup)];

    static readonly int[] Places =
    [
        FLIGHT_ORDER_TAG_ID, ORDER_TAG_ID, TENDER_TAG_ID, GUEST_AIRCRAFT_TAG_ID, ORDER_TRUCK_TAG_ID,
        COLLECTION_TAG_ID, EVENT_COLLECTION_TAG_ID, CHEST_TAG_ID,
    ];

    readonly PlayedGame _game;
    readonly IDb _db;
    readonly ILocalizationService _texts;

    /// <summary>What a popup says to a player who needs a truck before he can have one.</summary>
    readonly string _truckLevel;

    /// <summary>For each thing, the entities that bring, offer or use it.</summary>
    readonly ILookup<Entity, Entity> _sources;

    public ShowMeJudge(PlayedGame game)
    {
        _game = game;
        _db = game.Get<IDb>();
        _texts = game.Get<ILocalizationService>();
        _truckLevel = _texts.LocalizeFormat(KEY_AVAILABLE_FROM_LEVEL, TRUCK_APPROPRITE_LEVEL);
        _sources = _db.GetEntities().SelectMany(GetServed).ToLookup(pair => pair.Thing, pair => pair.Source);
    }

    /// <summary>Says why the ending is wrong. Returns null when it fits.</summary>
    public string? FindFault(Goal goal, Ending ending)
    {
        if (ending.IsFault) return "leads nowhere";
        if (ending.Kind is EndingKind.Toast || ending.Detail.Contains(_truckLevel)) return null;
        var wanted = GetWanted(goal.Entity).ToList();
        if (wanted.Count == 0) return null;

        var fitting = FindAllSources(wanted);
        string seen = $"{ending.Place} {ending.Detail}";
        if (!fitting.Any(source => seen.Contains(source.LocalizeName(_texts)))) return "does not fit";

        // If a building in the city makes the thing for certain, "show me" must not pass over this building for a farther place, such as the
        // shop. This does not hold when the player has chosen the place himself.
        if (goal.IsPlace || !FartherPlaces.Contains(ending.Place)) return null;
        var maker = _game.Get<IMapObjectSystem>().Buildings
            .FirstOrDefault(building => building.MapObject is { Enabled: true } && wanted.Exists(thing => Makes(building.Entity, thing)));
        return maker is null ? null : $"passes over {maker.Entity}, which stands";
    }

    /// <summary>Whether a building makes a thing for certain. Passengers do not count: for more of them, the player needs a new house.</summary>
    static bool Makes(Entity building, Entity thing) => !thing.HasTag(PASSENGERS_TAG_ID) && building.GetOrders().Append(building)
        .Any(source => source.Get<Drop>()?.Items.Exists(line => line.GameItem == thing && line.IsCertain) ?? false);

    /// <summary>
    /// Returns the things to which "show me" may lead. For a quest, these are the things that its first task counts. The list is empty when any
    /// ending is right, for example for a quest that counts gifts.
    /// </summary>
    IEnumerable<Entity> GetWanted(Entity goal)
    {
        if (goal.Get<Quest>() is not { } quest) return [goal];
        return quest.Items.Take(1).SelectMany(item => item.GameItem.Id switch
        {
            ANY_FLIGHT_ID => _db.GetEntitiesByTagId(FLIGHT_TAG_ID),
            ANY_ORDER_ID => _db.GetEntitiesByTagId(COMMERCIAL_CONTRACT_BUILDING_TAG_ID),
            ANY_AIRCRAFT_ID => _db.GetEntitiesByTagId(AIRCRAFT_TAG_ID),
            ANY_TRUCK_ID => _db.GetEntitiesByTagId(TRUCK_TAG_ID),
            ANY_ID or ANY_GIFT_ID or ANY_LEVEL_ID or EXPERIENCE_ID => [],
            _ when quest.QuestType is QuestType.BuffUse || IsBuilt(quest.QuestType, item) => [],
            _ when item.GameItem.HasTag(FLIGHT_TAG_ID) => [item.GameItem],
            _ => item.GameItem.GetGroup().DefaultIfEmpty(item.GameItem),
        });
    }

    /// <summary>
    /// Whether a quest asks for a building that the city already has. "Show me" then leads to where the player can get another one of this
    /// kind.
    /// </summary>
    bool IsBuilt(QuestType type, CountedItem task) =>
        type is QuestType.Build
        && _game.Get<IUpgradeBuildingSystem>().GetDbUpgrades(task.GameItem).Sum(level => _game.Buildings(level).Count) >= task.Count;

    HashSet<Entity> FindAllSources(List<Entity> wanted)
    {
        HashSet<Entity> found = [.. wanted];
        var open = new Queue<Entity>(wanted);
        while (open.TryDequeue(out var thing))
            foreach (var source in _sources[thing].Where(found.Add)) open.Enqueue(source);
        return found;
    }

    IEnumerable<(Entity Thing, Entity Source)> GetServed(Entity source)
    {
        bool isPlace = source.IsBuilding() || source.HasTagFromList(Places);
        IEnumerable<Entity?> things =
        [
            .. isPlace ? _game.Get<IDropProviderService>().GetPreviewDropItems(source).Select(line => line.GameItem) : [],
            .. source.GetOrders(),
            .. source.GetTenders(),
            .. source.Get<TruckIdleMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. source.Get<EventCollectionMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. source.Get<ItemWriteOffListMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
            .. source.Get<BattlePassPageMetaBeh>()?.Items.Select(item => item.GoodsGameItem) ?? [],
            .. source.Get<StorePageModifierMetaBeh>()?.Items
                .SelectMany(addition => addition.OfferPage.Get<StorePage>()?.Items ?? []).Select(offer => offer.GoodsGameItem) ?? [],
            .. source.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)
                ? _db.GetEntitiesByTagId(ORDER_TAG_ID).Where(order => order.GetNeededBuilding(_db) == source)
                : [],
            .. source.HasTag(AIRCRAFT_TAG_ID) ? _db.AircraftsFlightContainer.GetFlightsByAircraft(source) : [],
            .. source.HasTag(TRUCK_TAG_ID) ? _db.GetEntitiesByTagId(TENDER_TAG_ID) : [],
            .. source.HasTagFromList(RADAR_TAG_ID, RUNWAY_TAG_ID) ? _db.GetEntitiesByTagId(GUEST_AIRCRAFT_TAG_ID) : [],
            .. source.HasTag(SERVICE_TRANSPORT_LOGISTIC_TAG) ? _db.GetEntitiesByTagId(ORDER_TRUCK_TAG_ID) : [],
            source.Get<Tender>()?.GameItem,
            source.GetUpgrade(),
        ];
        return things.OfType<Entity>().Select(thing => (thing, source));
    }
}
