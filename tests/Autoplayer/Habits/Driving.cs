namespace Ostrevia.Autoplayer;

/// <summary>Unloads trucks that are back, and sends them for goods that restaurants, factories and quests lack.</summary>
public sealed class Driving(Player player) : FleetHabit(player)
{
    const int SmallestSale = 5;

    /// <summary>How many times as much goods for an order are worth as others, because two sacks of flour may hold up a feast.</summary>
    const int WorthToAnOrder = 3;

    /// <summary>Seconds between two containers. They never run out and hold little, so a player does not bother more often.</summary>
    const float SecondsBetweenContainers = 60;

    double _nextContainer;

    ITruckTenderService Tenders => Get<ITruckTenderService>();
    CargoRoom Storage => Get<CargoRoom>();

    public override bool TryAct() => TakeContainer() || Unload() || Send();

    bool TakeContainer()
    {
        if (Game.Stage.Now < _nextContainer) return false;
        var deliveries = Get<IIdleTruckSystem>();
        var containers = Enumerable.Range(0, deliveries.Station.Count).Select(deliveries.Station.GetContainer).OfType<KeyObject>();
        if (containers.FirstOrDefault(deliveries.Station.HasRoomForPlate) is not { } container) return false;
        Player.TapPlate(container, () => !deliveries.CanClaim(container));
        _nextContainer = Game.Stage.Now + SecondsBetweenContainers;
        return Player.Did("container");
    }

    bool Unload()
    {
        if (FleetOf(TransportType.Truck).FirstOrDefault(truck => truck.Contract.Value?.IsCompleted() ?? false) is not { } back) return false;
        if (Tenders.GetTender(back.KeyObject) is { } trip && Storage.GetExcess(trip.RewardEntity, back.Load) > SmallestSale && SellSurplus()) return true;
        Player.PressAndConfirm(Visit(back).ContractCard.CompleteButton, "btn_continue_anyway", () => IsIdle(back));
        return Player.Did("truck unloaded");
    }

    bool Send()
    {
        if (!FleetOf(TransportType.Truck).Any(IsIdle)) return false;
        var ordered = Missing([.. GoodsForOrders(), .. GoodsForFestival()]);
        var useful = Missing([.. GoodsForOrders(), .. GoodsForProduction()]);
        var asked = Wanted(QuestType.Collect);
        int room = Storage.Total - Storage.Held - FleetOf(TransportType.Truck).Sum(truck => truck.Load);
        var choices =
            from truck in FleetOf(TransportType.Truck).Where(IsIdle)
            from tender in Tenders.Tenders
            let brought = tender.GetRewardCount(truck)
            let load = tender.RewardEntity.HasTag(GameConst.CARGO_ITEM_TAG_ID) ? Math.Min(brought, room) : brought
            where load > 0 && tender.IsOpen && IsFit(truck, tender.TenderEntity)
            let goods = tender.RewardEntity
            let use = Math.Min(load, asked.Contains(goods) ? load : useful[goods]) + WorthToAnOrder * Math.Min(load, ordered[goods])
            let value = Rate(use + load * 0.15, SecondsOf(tender.TenderEntity, truck))
            where value >= 0.5
            orderby value descending
            select (truck, tender);
        if (choices.FirstOrDefault() is not ({ } chosen, { } fetched)) return Storage.Held > Storage.Total / 2 && SellSurplus();

        var window = Player.Open<SelectTenderWindow>(Visit(chosen).SelectButton);
        var button = Player.ScrollTo(window.TenderScroll.Scroll, () => window.Cards.Cards.First(card => card.Content!.Tender == fetched).RunButton);
        Player.PressAndConfirm(button, "btn_ok", () => !IsIdle(chosen));
        return Player.Did("truck sent", fetched.RewardEntity);
    }

    double Rate(double use, int seconds)
    {
        if (seconds <= Player.SecondsLeft) return use / (1 + seconds / 600.0);
        return Player.SecondsLeft < LastMinutes ? use + seconds / 9000.0 : use / 2;
    }

    /// <summary>
    /// Sells goods that nobody needs. A sale takes everything that there is of an item, so the player sells the one of which the orders leave
    /// the most.
    /// </summary>
    bool SellSurplus()
    {
        var ordered = GoodsForOrders().ToLookup(need => need.Entity, need => need.Count);
        var surplus = Inventory.GetCargoItemsFromInventory().MaxBy(goods => goods.Count - ordered[goods.Entity].Sum());
        if (surplus is not { Entity: var item } || surplus.Count - ordered[item].Sum() < SmallestSale) return false;

        var storage = Map.FindByTag(CARGO_STORAGE_TAG_ID).First(building => building.Entity.GetUpgrade() is null);
        var window = Player.Open<CargoStorageWindow>(storage);
        var card = window.Cards.Cards.First(card => card.Caption.Text == item.LocalizeName(Get<ILocalizationService>()));
        var sale = Player.Open<CargoStorageSalePopup>(Player.ScrollTo(window.Find<CardRow>()!.Scroll, () => card.SaleButton));
        Player.Press(sale.SaleButton, Changes(item));
        return Player.Did("cargo sold", item);
    }

    /// <summary>The goods for as many orders as the storage holds at once, beginning with the order that lacks least.</summary>
    List<IInventoryItem> GoodsForOrders()
    {
        List<IInventoryItem> goods = [];
        var orders = Get<IBureauSystem>().GetAllSlots().Values.OfType<BureauOrderSlot>().Select(slot => slot.Order.RequiredItems);
        foreach (var order in orders.OrderBy(order => Inventory.GetMissingItems(order).Sum(item => item.Count)))
            if (goods.Concat(order).Sum(item => item.Count) <= Storage.Total) goods.AddRange(order);
        return goods;
    }

    IEnumerable<IInventoryItem> GoodsForProduction()
    {
        var factories = Components.GetAllComponentsOfType<ManufacturingComponent>().SelectMany(factory => factory.RequirementItems);
        return factories.Concat(GoodsFor(Workshops));
    }

    /// <summary>The goods for a festival's plant. A festival is soon over, so they are as urgent as those for an order.</summary>
    IEnumerable<IInventoryItem> GoodsForFestival() =>
        GoodsFor(Workshops.Where(workshop => workshop.KeyObject.Entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID)));

    IEnumerable<GenerationSlotsComponent> Workshops =>
        Components.GetAllComponentsOfType<GenerationSlotsComponent>().Where(workshop => workshop.KeyObject.MapObject is { Enabled: true });

    static IEnumerable<IInventoryItem> GoodsFor(IEnumerable<GenerationSlotsComponent> workshops) =>
        workshops.SelectMany(workshop => workshop.Slots).Where(slot => slot.WasBought).SelectMany(slot => slot.OrderData.RequirementItems);

    /// <summary>For the goods of each trip, the number that the city neither holds nor has on its way.</summary>
    Dictionary<Entity, int> Missing(List<IInventoryItem> needs)
    {
        var coming = Tenders.GetActiveTrucks().ToLookup(trip => trip.Value.RewardEntity, trip => trip.Key.Load);
        return Tenders.Tenders.Select(tender => tender.RewardEntity).ToDictionary(
            goods => goods,
            goods => Math.Max(needs.Where(need => need.Entity == goods).Sum(need => need.Count) - coming[goods].Sum() - Game.Count(goods), 0));
    }
}
