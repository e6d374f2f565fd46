namespace Ostrevia.Autoplayer;

/// <summary>Saves for the cheapest useful building or upgrade, and buys it. Buildings that quests ask for come first.</summary>
public sealed class Constructing(Player player) : Shopping(player)
{
    const int MostSites = 6, CoinsForABanknote = 3000;

    /// <summary>
    /// Banknotes: those that the player spends on missing materials without a thought, a reserve, and those that are never spent.
    /// </summary>
    const int SmallChange = 14, SpareBanknotes = 45, LastBanknotes = 10;

    /// <summary>The number of houses whose people one bus stop can take.</summary>
    const int HousesOfAStop = 6;

    /// <param name="Building">the building to upgrade, for a level that the shop does not sell; otherwise null</param>
    sealed record Plan(StorePage.StorePageItem Offer, KeyObject? Building = null)
    {
        public Entity Target => Offer.GoodsGameItem;
    }

    readonly Land _land = new(player.Game);
    HashSet<Entity> _wishes = [];

    bool LacksPower => Get<ICityParams>().Electricity < 6 + Get<ICityParamsConsumption>().ElectricityConsumption * 1.12;

    public override bool TryAct()
    {
        if (Map.Buildings.Count(Components.IsSite) >= MostSites) return false;
        _wishes = [.. Wanted(QuestType.Build), .. Wanted(QuestType.CompleteOrder).Where(shop => !Map.FindByEntityId(shop.Id).Any())];

        // A quest counts a building only when it is finished.
        _wishes.ExceptWith(Map.Buildings.Where(Components.IsSite).Select(site => site.Entity));
        if (Plans().OrderBy(Weigh).FirstOrDefault(IsPossible) is not { } plan) return false;
        if (!Inventory.CanTakeItem(plan.Offer.CurrencyGameItem, plan.Offer.Count + SavingsBeside(plan))) return false;

        if (IsNew(plan.Target)) Place(plan);
        else Upgrade(plan);
        return Player.Did(IsNew(plan.Target) ? "building" : "upgrade", plan.Target);
    }

    IEnumerable<Plan> Plans()
    {
        var db = Get<IDb>();
        var inShop = Offers.Where(offer => offer.GoodsGameItem.IsBuilding()).Select(offer => new Plan(offer));
        var inWindows =
            from building in Map.Buildings.Where(building => !Components.IsSite(building) && building.MapObject is { Enabled: true })
                .DistinctBy(building => building.Entity)
            where building.Entity.HasTagFromList(BuildingInfoModel.TagsWithUpgradeButton)
            let next = building.Entity.GetUpgrade()
            where next is not null && IsOpen(next) && db.GetMainStorePageItem(next.Id) is null
            let offer = db.GetStorePageItem(next.Id)
            where offer is not null
            select new Plan(offer, building);
        return inShop.Concat(inWindows);
    }

    bool IsNew(Entity building) => !Get<IUpgradeCache>().Contains(building.Id);

    double Weigh(Plan plan)
    {
        var city = Get<ICityParams>();
        var used = Get<ICityParamsConsumption>();
        double weight = plan.Offer.Count * (plan.Offer.CurrencyGameItem.Id == SOFT_ID ? 1.0 : CoinsForABanknote);
        if (_wishes.Contains(plan.Target)) weight *= 0.2;
        if (plan.Target.HasTag(POWER_PLANTS_TAG_ID)) weight *= 0.25;
        if (plan.Target.HasTag(CITY_HALL_TAG_ID) && used.BuildingPopulationConsumption > city.BuildingPopulationLimit) weight *= 0.5;
        return weight;
    }

    bool IsPossible(Plan plan)
    {
        if (plan.Target.HasTag(POWER_PLANTS_TAG_ID) && !LacksPower && !_wishes.Contains(plan.Target)) return false;
        var replaced = IsNew(plan.Target) ? null : plan.Target.GetPrevUpgrade();
        if (Get<ICityParamsConsumptionLimit>().FindLack(plan.Target, replaced) is not null || !CanGetMaterials(plan.Target)) return false;
        if (IsNew(plan.Target)) return HasPlace(plan.Target);
        return plan.Target.HasTag(TERMINAL_SECTION_TAG_ID) || Get<IUpgradeBuildingBuyComponentAssistant>().FindUpgradable(plan.Target) is not null;
    }

    bool HasPlace(Entity building)
    {
        // Each upgrade makes room for another building of the same kind. The player likes a varied city, and does not use that room.
        if (Get<BuildingDelivery>().GetLimits(building) is { Most: var most }
            && building.GetUpgrades().Prepend(building).Sum(level => Map.FindByEntityId(level.Id).Count()) >= most) return false;
        int houses = Map.FindByTag(RESIDENTIAL_TAG_ID).Count();
        if (building.HasTag(BUS_STOP_TAG_ID) && Map.FindByTag(BUS_STOP_TAG_ID).Count() * HousesOfAStop >= houses) return false;

        // Land is kept for buildings that a quest asks for, and for the power that these need.
        bool keepsLand = Offers.Select(offer => offer.GoodsGameItem).Any(goods => _wishes.Contains(goods) && IsNew(goods));
        bool isNeeded = _wishes.Contains(building) || building.HasTag(POWER_PLANTS_TAG_ID);
        if (_wishes.Contains(building) && _land.IsAllBought) return true;
        return (isNeeded || !keepsLand) && _land.FindPlace(building.Get<Building>()!) is not null;
    }

    bool CanGetMaterials(Entity building)
    {
        int[] prices = [.. MissingFor(building).Select(item => Get<ItemSeller>().GetPrice(item.Entity, item.Count))];
        int spendable = _wishes.Contains(building) ? Banknotes - LastBanknotes : Math.Min(SmallChange, Banknotes - SpareBanknotes);
        return prices is [] || (!prices.Contains(0) && prices.Sum() <= spendable);
    }

    List<IInventoryItem> MissingFor(Entity building) => [.. Inventory.GetMissingItems(building.GetConstructionItems())];

    /// <summary>The coins that the player keeps while he buys. An empty stand is worth saving for.</summary>
    int SavingsBeside(Plan plan)
    {
        int aircraft = Get<ITransportSystem>().GetTransportAmountByType(TransportType.Aircraft);
        if (aircraft >= Get<IParkingSystem>().GetParkingsAmount(TransportType.Aircraft) || plan.Offer.CurrencyGameItem.Id != SOFT_ID) return 0;
        return Offers.Where(offer => offer.GoodsGameItem.HasTag(AIRCRAFT_TAG_ID)).Select(offer => offer.Count).DefaultIfEmpty().Min();
    }

    void Place(Plan plan)
    {
        if (_land.FindPlace(plan.Target.Get<Building>()!) is null) MakeRoom(plan.Target);

        // The game proposes the place that is nearest to the middle of the picture.
        Game.LookAt(TileMap.ToWorld(_land.FindPlace(plan.Target.Get<Building>()!)!.Value.Corner));
        var editor = Get<ICityEditorController>();
        Player.Press(FindInShop(plan.Offer), () => editor.IsActive || Game.TopWindow is not ShopWindow and not null);
        if (editor.IsActive) PutDown(plan.Target);
        else BuyMaterials(plan.Target);
    }

    /// <summary>Pulls down old houses for a building, in a city that has all its land.</summary>
    void MakeRoom(Entity building)
    {
        foreach (var old in _land.FindWhatIsInTheWay(building.Get<Building>()!) ?? throw Player.Stuck($"Nothing makes room for {building.Name}"))
        {
            Player.PressAndConfirm(Player.Open<BuildingInfoWindow>(old).MapButtons.SellButton, "btn_sell", () => !Map.Buildings.Contains(old));
            Player.Did("building sold", old.Entity);
            Player.ReturnToCity();
        }
    }

    void Upgrade(Plan plan)
    {
        var button = plan.Building is null ? FindInShop(plan.Offer) : OpenUpgradeOf(plan.Building);
        if (MissingFor(plan.Target).Count == 0)
        {
            int before = Game.Count(plan.Offer.CurrencyGameItem);
            Player.Press(button, () => Game.Count(plan.Offer.CurrencyGameItem) < before);
            return;
        }

        // When the building is bought, the next turn finds all materials there.
        if (plan.Building is null) Player.Press(button, () => Game.TopWindow is not ShopWindow);
        BuyMaterials(plan.Target);
    }

    View OpenUpgradeOf(KeyObject building)
    {
        var info = Player.Open<BuildingInfoWindow>(building);

        // A tap on a factory offers its next level at once.
        if (Player.Model<UpgradeBuildingInfoModel>() is null)
            Player.Press(info.UpgradeButton, () => Player.Model<UpgradeBuildingInfoModel>() is not null);
        return Player.Window<BuildingInfoWindow>().ActionButton;
    }

    void BuyMaterials(Entity building)
    {
        if (Player.Window<WindowView>() is BuildingInfoWindow offer) Player.Press(offer.ActionButton, () => Game.TopWindow != offer);

        // A shortage may bring an offer, which opens above the window of the shortage.
        Player.Window<WindowView>();
        Game.Wait(0.2f);
        if (Game.TopWindow is OfferPopupV2Window) Player.CloseTopWindow();
        var shortage = Player.Window<ItemShortageWindow>();
        foreach (var item in MissingFor(building)) Player.Press(shortage.Items.Cards[0].BuyButton, Changes(item.Entity));
    }
}
