/*
 * Fills a scrolling row with cards for buildings that the player can place. The row is emptied and
 * built anew when the box is switched on, and when the count of a building in the inventory
 * changes while it is on. A tap on a card takes nothing by itself: it sends a message that carries
 * a function for the payment, to be called by whoever handles the construction.
 */
namespace Ostrevia.Game;

/// <summary>
/// Offers buildings in the construction mode: those in the warehouse, then what the city sells at the player's level.
/// Goes when there are a shop and a warehouse to do so.
/// </summary>
public sealed class BuildingOffers : Box
{
    /// <summary>
    /// MostWidth is 3.2 * 150 = 480 points. Three cards with two gaps of 12 take 474, so further
    /// cards are reached by scrolling.
    /// </summary>
    const float CardWidth = 150, CardHeight = 186, MostWidth = 3.2f * CardWidth, Edge = 18;

    /// <summary>Homes, shops, power and culture.</summary>
    static readonly int[] Pages = [89, 250, 251, 252];

    readonly IDb _db;
    readonly IInventoryService _inventory;
    readonly IKeyObjectManager _buildings;
    readonly IGameConditionsService _conditions;
    readonly ILocalizationService _texts;
    readonly IMessageService _messages;
    readonly Row _cards = new() { Spacing = 12 };

    public BuildingOffers(
        IDb db,
        IInventoryService inventory,
        IInventoryEventsDispatcher events,
        IKeyObjectManager buildings,
        IGameConditionsService conditions,
        ILocalizationService texts,
        IMessageService messages)
    {
        _db = db;
        _inventory = inventory;
        _buildings = buildings;
        _conditions = conditions;
        _texts = texts;
        _messages = messages;
        Surface = Backgrounds.Plate(30);
        Padding = Edge;
        Solid = true;
        Add(new ScrollView(_cards) { Height = CardHeight, MaxSize = new(MostWidth, CardHeight), Overhang = new(0, Edge, 0, Edge) });
        events.OnItemCountChanged += item =>
        {
            // While the box is off, changes can be ignored, since SwitchedOn builds the row again.
            if (IsOn && item.IsBuilding()) ShowOffers();
        };
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        ShowOffers();
    }

    void ShowOffers()
    {
        // ToList takes a copy, so that destroying cards cannot disturb the loop over the children.
        foreach (var card in _cards.Children.ToList()) card.Destroy();
        foreach (var building in _inventory.SortedItems.Where(item => item.Count > 0 && item.Entity.IsBuilding()))
            _cards.Add(Stored(building.Entity, building.Count));
        // The order of Pages is the order of the cards. A page that is not found, or has no
        // StorePage, adds none.
        foreach (int page in Pages)
            foreach (var offer in _db.GetEntitiesById(page)?.Get<StorePage>()?.Items ?? [])
                if (IsForSale(offer.GoodsGameItem)) _cards.Add(ForSale(offer, page));
    }

    /// <summary>
    /// A MaxCount of 0 means no limit. With a MaxCount of 2, the building is offered while one
    /// stands on the map, but no longer once there are two.
    /// </summary>
    bool IsForSale(Entity building) =>
        building.Get<Building>() is { } data
        && building.IsAppropriateByPlayerLevel(_conditions)
        && (data.MaxCount == 0 || _buildings.GetKeyObjects().Count(other => other.Entity == building) < data.MaxCount);

    Button Stored(Entity building, int count)
    {
        var card = new Card(building, _texts.Localize("btn_free"), null, _texts);
        card.Add(new Badge { Text = $"{count}", Position = new(-12, -12) });
        // The function takes one item out of the warehouse, and only when it is called. Its result
        // tells whether that succeeded.
        card.Clicked += () => Build(building, () => _inventory.TryTakeItem(building, 1, new UseFromWarehouseContext()), PlacingType.FromWarehouse);
        return card;
    }

    Button ForSale(StorePage.StorePageItem offer, int page)
    {
        var (building, currency) = (offer.GoodsGameItem, offer.CurrencyGameItem);
        var card = new Card(building, _texts.LocalizeCount(offer.Count), Assets.Picture(currency.GetSpriteResourceName()), _texts);
        card.Clicked += () =>
        {
            // The balance is checked at the tap, so that a player who has too little gets a
            // message instead of starting to build. The price is taken later, by the function.
            if (_inventory.CanTakeItem(currency, offer.Count))
                Build(building, () => _inventory.TryTakeItem(currency, offer.Count, new BuyInStoreContext(page)), PlacingType.FromStore);
            else _messages.SendMessage(new NotEnoughCurrencyMessage(currency));
        };
        return card;
    }

    void Build(Entity building, Func<bool> pay, PlacingType source) =>
        _messages.SendMessage(new StartCityEditorNewBuilding(new(building.GetEntityPrefabName(), building, pay, source)));

    sealed class Card : Button
    {
        static readonly TextStyle Title = new(18, TextWeight.Black) { Align = TextAlign.Centre };
        static readonly TextStyle Price = new(20, TextWeight.Black) { Colour = Palette.SecondInk, Wraps = false };

        public Card(Entity building, string price, Picture? currency, ILocalizationService texts)
        {
            Size = new(CardWidth, CardHeight);
            Surface = Backgrounds.Paper(22);
            Add(new Image(Assets.Picture(building.GetSpriteResourceName())) { At = Corner.Top, Position = new(0, 2), Size = new(132) });
            Add(new Label(building.LocalizeName(texts), Title) { At = Corner.Bottom, Position = new(0, 36), Width = CardWidth - 16 });
            // Cards from the warehouse pass no currency. Their picture is then inactive, and the
            // text stands for the price.
            Add(new Row(new Image(currency) { Size = new(26), Active = currency is not null }, new Label(price, Price))
            {
                Spacing = 6,
                At = Corner.Bottom,
                Position = new(0, 9),
            });
        }
    }
}

public static class BuildingOffersRegister
{
    public static void AddBuildingOffers(this ServicesSystem services)
    {
        // The BuildingHUDView must already be part of the interface here, since both the money and
        // the offers are added to it.
        var hud = services.Get<IMainScene>().Interface.Find<BuildingHUDView>()!;
        services.FollowMoney(hud.Add(new Money()));
        hud.Offers.Add(services.New<BuildingOffers>());
    }
}
