using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Finds the places where the player gets an item: the one to which "show me" leads, and all that the window of the item lists.</summary>
public sealed class ItemSearch(
    BuildingGoals buildings,
    VehicleGoals vehicles,
    PlayerGoals player,
    RewardSteps rewards,
    IComplexRedirectSystem walkthroughs,
    IDropProviderService drops,
    IDb db)
{
    const string BuildingsKey = "text_item_info_buildings", ContractsKey = "text_contracts";
    const string TripsKey = "text_item_info_orders", ChestsKey = "text_item_info_chests";

    /// <summary>The first destination, and the souvenirs that it is known for.</summary>
    const int CloverField = 48, FirstCloverSouvenir = 942, LastCloverSouvenir = 946;

    enum Preference { Cargo, Flight, Any, Collection, Chest }

    /// <summary>
    /// Chooses the place to which "show me" leads. Trips that fetch the item come first, then flights, then all others, and last the chests.
    /// Within each of these, the best chance wins. A collection is one of the others only when it is complete, and comes after them otherwise. A
    /// place where the player can do nothing for the item now is passed over while there is another one, and so is a place for which his level
    /// is too low.
    /// </summary>
    public Redirect? FindBest(Entity item)
    {
        var offers = GetOffers(item).ToLookup(offer => offer.Preference is Preference.Chest);
        IEnumerable<Redirect?> ways =
            from offer in offers[false]
            let way = offer.Find()
            where way is not null
            orderby offer.Preference is Preference.Collection && way.Nearness < Nearness.Later ? Preference.Any : offer.Preference, offer.Chance descending
            select way;
        if (item.Id is >= FirstCloverSouvenir and <= LastCloverSouvenir && db.GetEntitiesById(CloverField) is { } field)
            ways = ways.Prepend(vehicles.FinishAircraftTrip(field));
        return FindOpen(ways) ?? FindOpen(offers[true].Select(offer => offer.Find())) ?? FindAll(item).FirstOrDefault()?.Redirect;
    }

    /// <summary>
    /// Finds all places, the nearest first. Among places that are equally near and open at the same level, collections and chests come last: a
    /// collection takes long, and a chest may contain something else.
    /// </summary>
    public List<ItemSource> FindAll(Entity item)
    {
        var places = Rank(GetOffers(item));
        return places.Count > 0
            ? places
            : Rank(rewards.FindEvents(item).Select(each => new Offer("caption_event", each, 1, () => rewards.AtEvent(each, item))));
    }

    /// <summary>Finds the first way on which the player can begin now. If there is none, finds the first way that needs no higher level.</summary>
    static Redirect? FindOpen(IEnumerable<Redirect?> ways) =>
        ways.Select(way => way?.But(Nearness.Startable)).Nearest() is { Nearness: < Nearness.Locked } open ? open : null;

    /// <summary>Sorts the places. A place with several offers, such as a factory with several levels, is listed once.</summary>
    static List<ItemSource> Rank(IEnumerable<Offer> offers) =>
    [
        .. from offer in offers
           let way = offer.Find()
           where way is not null
           orderby way.Nearness, way.OpensAt, offer.Preference, offer.Chance descending
           group new ItemSource(offer.KindKey, offer.Place, way, offer.Find) by (offer.KindKey, offer.Place?.Name) into place
           select place.First(),
    ];

    IEnumerable<Offer> GetOffers(Entity item) => db.GetEntities().SelectMany(source => GetOffers(source, item));

    /// <summary>Finds the places where this source gives the player the item, and the ways to them.</summary>
    IEnumerable<Offer> GetOffers(Entity source, Entity item)
    {
        if (source == item && item.HasTag(CHEST_TAG_ID)) return [new(ChestsKey, source, 1, () => buildings.FindChest(source))];
        if (source.Get<Tender>()?.GameItem == item)
            return [new(TripsKey, source, 1, () => vehicles.FinishTruckTrip(source)) { Preference = Preference.Cargo }];
        if (drops.FindPreviewDrop(source, item) is not { Chance: var chance }) return [];

        return source switch
        {
            _ when source.HasTag(FLIGHT_ORDER_TAG_ID) =>
                from flight in db.GetEntitiesByTagId(FLIGHT_TAG_ID)
                where flight.GetOrders().Contains(source)
                select new Offer("text_item_info_flights", flight, chance, () => vehicles.FillOrder(source, flight)) { Preference = Preference.Flight },
            _ when source.HasTag(TENDER_TAG_ID) => [new(TripsKey, source, chance, () => vehicles.FinishTruckTrip(source))],
            _ when source.HasTag(ORDER_TAG_ID) && source.GetNeededBuilding(db) is { } shop =>
                [new(ContractsKey, shop, chance, () => buildings.FindOrderOfShop(source, shop))],
            _ when source.HasTag(ORDER_TAG_ID) => db.GetEntities()
                .Where(kind => kind.IsBuilding() && kind.GetOrders().Contains(source))
                .Select(maker => Make(item, maker, chance)),
            _ when source.HasTag(RESIDENTIAL_TAG_ID) => [new(BuildingsKey, Place: null, chance, player.GetPassengers)],
            _ when source.IsBuilding() => [Make(item, source, chance)],
            _ when source.HasTag(GUEST_AIRCRAFT_TAG_ID) =>
                [new("text_item_info_guest_planes", source, chance, () => AcceptGuest(source))],
            _ when source.HasTag(ORDER_TRUCK_TAG_ID) => [new(source.NameKey(), Place: null, chance, () => player.FindItemFromIdleTruck(item))],
            _ when source.HasTagFromList(COLLECTION_TAG_ID, EVENT_COLLECTION_TAG_ID) =>
                [new("caption_collections", source, chance, () => buildings.ShowCollection(source)) { Preference = Preference.Collection }],
            _ when source.HasTag(CHEST_TAG_ID) =>
                [new(ChestsKey, source, chance, () => buildings.FindChest(source)) { Preference = Preference.Chest }],
            _ => [],
        };
    }

    Redirect? AcceptGuest(Entity kind) =>
        player.RaiseRunwayFor(kind)
        ?? (player.AcceptGuestAircraft(kind) is { } way ? way with { Go = () => walkthroughs.AcceptGuestAircraft(kind) } : null);

    Offer Make(Entity item, Entity maker, float chance) =>
        new(maker.HasTag(MANUFACTURING_BUILDING_TAG_ID) ? ContractsKey : BuildingsKey, maker, chance, () => buildings.MakeItem(item, maker));

    sealed record Offer(string KindKey, Entity? Place, float Chance, Func<Redirect?> Seek)
    {
        public Preference Preference { get; init; } = Preference.Any;

        /// <summary>Finds the way to the place. If the place gives the item only by chance, the way never counts as ready.</summary>
        public Redirect? Find() => Chance < 1 ? Seek()?.But(Nearness.Startable) : Seek();
    }
}
