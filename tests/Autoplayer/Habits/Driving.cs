namespace Ostrevia.Autoplayer;

/// <summary>Unloads trucks that are back, and sends them for what restaurants, factories and quests lack.</summary>
public sealed class Driving(Player player) : FleetHabit(player)
{
    const int AskedByAQuest = 20, SmallestSale = 5;

    /// <summary>Containers never run out, and hold little. This is how often a player bothers.</summary>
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
        if (Storage.GetExcess(LoadOf(back)) > 0 && SellSurplus(Lacking())) return true;
        Player.PressAndConfirm(Visit(back).ContractCard.CompleteButton, "btn_continue_anyway", () => IsIdle(back));
        return Player.Did("truck unloaded");
    }

    bool Send()
    {
        if (!FleetOf(TransportType.Truck).Any(IsIdle)) return false;
        var lacking = Lacking();
        int room = Storage.Total - Storage.Held - FleetOf(TransportType.Truck).Sum(LoadOf);
        var choices =
            from truck in FleetOf(TransportType.Truck).Where(IsIdle)
            from tender in Tenders.Tenders
            where tender.IsOpen && tender.GetRewardCount(truck) <= room && IsFit(truck, tender.TenderEntity)
            let value = Rate(truck, tender, lacking[tender.RewardEntity])
            where value >= 0.5
            orderby value descending
            select (truck, tender);
        if (choices.FirstOrDefault() is not ({ } chosen, { } fetched)) return Storage.Held > Storage.Total / 2 && SellSurplus(lacking);

        var window = Player.Open<SelectTenderWindow>(Visit(chosen).ContractCard.SelectButton);
        var button = Player.ScrollTo(window.TenderScroll.Scroll, () => window.Cards.Cards.First(card => card.Content!.Tender == fetched).RunButton);
        Player.Press(button, () => !IsIdle(chosen));
        return Player.Did("truck sent", fetched.RewardEntity);
    }

    double Rate(Transport truck, TruckTender tender, int lack)
    {
        int load = tender.GetRewardCount(truck), seconds = SecondsOf(tender.TenderEntity, truck);
        double value = Math.Clamp(lack, 0, load) + load * 0.15;
        if (seconds <= Player.SecondsLeft) return value / (1 + seconds / 600.0);
        return Player.SecondsLeft < LastMinutes ? value + seconds / 9000.0 : value / 2;
    }

    bool SellSurplus(Dictionary<Entity, int> lacking)
    {
        var surplus = Inventory.GetCargoItemsFromInventory().Where(goods => goods.Count > SmallestSale).MinBy(goods => lacking.GetValueOrDefault(goods.Entity));
        if (surplus is not { Entity: var item } || lacking.GetValueOrDefault(item) >= -SmallestSale) return false;

        var storage = Map.FindByTag(CARGO_STORAGE_TAG_ID).First(building => building.Entity.GetUpgrade() is null);
        var window = Player.Open<CargoStorageWindow>(storage);
        var card = window.Cards.Cards.First(card => card.Caption.Text == item.LocalizeName(Get<ILocalizationService>()));
        var sale = Player.Open<CargoStorageSalePopup>(Player.ScrollTo(window.Find<CardRow>()!.Scroll, () => card.SaleButton));
        Player.Press(sale.SaleButton, Changes(item));
        return Player.Did("cargo sold", item);
    }

    /// <summary>For the goods of each tender: what is wanted beyond what the city holds or has on its way.</summary>
    Dictionary<Entity, int> Lacking()
    {
        var orders = Get<IBureauSystem>().GetAllSlots().Values.SelectMany(slot => slot?.Order.RequiredItems ?? []);
        var recipes = Components.GetAllComponentsOfType<ManufacturingComponent>().SelectMany(factory => factory.RequirementItems);
        var slots = Components.GetAllComponentsOfType<GenerationSlotsComponent>()
            .Where(workshop => workshop.KeyObject.MapObject is { Enabled: true })
            .SelectMany(workshop => workshop.Slots.Where(slot => slot.WasBought).SelectMany(slot => slot.OrderData.RequirementItems));
        var needs = orders.Concat(recipes).Concat(slots).ToLookup(need => need.Entity, need => need.Count);
        var coming = Tenders.GetActiveTrucks().ToLookup(trip => trip.Value.RewardEntity, trip => LoadOf(trip.Key));
        var asked = Wanted(QuestType.Collect);
        return Tenders.Tenders.Select(tender => tender.RewardEntity).ToDictionary(
            goods => goods,
            goods => needs[goods].Sum() + (asked.Contains(goods) ? AskedByAQuest : 0) - coming[goods].Sum() - Game.Count(goods));
    }

    static int LoadOf(Transport truck) => truck.Contract.Value?.GetContractComponent<ITenderRewardComponent>()?.TenderRewardCount ?? 0;
}
