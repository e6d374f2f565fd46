namespace Ostrevia.ContentBuilder;

public sealed class ShopRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    /// <summary>
    /// The tags of things that need no price on the page of missing items. Their price is built into the game, or the player gets them
    /// elsewhere.
    /// </summary>
    static readonly int[] PricedByCode =
    [
        MONEY_TAG_ID, MONEY_HARD_TAG_ID, FUEL_A_TAG_ID, FUEL_T_TAG_ID, PASSENGERS_TAG_ID,
        EXPERIENCE_TAG_ID, LOYALTY_TAG_ID, COLLECTIBLE_ITEM_TAG_ID,
    ];

    /// <summary>The shop pages of the things that repair aircraft, and of those that repair trucks.</summary>
    static readonly int[] RepairPages = [134, 135];

    public override void Check()
    {
        var pages = World.Pages(MAIN_STORE_ID).ToList();
        foreach (var page in pages) CheckPage(page);
        if (World[MAIN_STORE_ID] is { } shop)
            foreach (var category in shop.GetGroup())
                Require(category.GetGroup().Any(), category, "a category of the shop needs pages", BehaviorsType.ItemsGroup);
        foreach (var item in World.Tagged(COMMON_ITEM_TAG_ID).Where(item => item.HasBehaviour<RepairAndDamage>()))
            Require(RepairPages.Any(page => World.Sells(World[page], item)), item, "repairs vehicles, but is sold on no page of repairs");
        if (World[CHEST_STORE_TAB_ID] is { } chests) Require(chests.GetGroup().Count() == 1, chests,
            "the chest category leads to one page only", BehaviorsType.ItemsGroup);

        foreach (var page in World.Entities.Where(entity => entity.Get<StorePage>() is not null))
            foreach (var goods in page.Get<StorePage>()!.Items.GroupBy(line => line.GoodsGameItem).Where(lines => lines.Count() > 1))
                Refuse(goods.Key, $"stands on {Key(page)} twice");
        CheckMissingItems();
    }

    void CheckPage(Entity page)
    {
        if (!Require(page.Get<StorePage>() is { Items.Count: > 0 }, page, "nothing is sold on this page")) return;
        foreach (var goods in page.Get<StorePage>()!.Items.Select(line => line.GoodsGameItem))
            Require(goods.IsBuilding() || goods.HasBehaviour<Behavior.Transport>() || goods.HasBehaviour<BuffMetaBeh>() || goods.HasTag(CHEST_TAG_ID),
                goods, $"gets no card on {Key(page)}: the shop shows buildings, vehicles, boosts and chests only");
    }

    /// <summary>
    /// Checks that everything which a player can lack has a price. The window of missing items does not sell a thing without a price.
    /// </summary>
    void CheckMissingItems()
    {
        if (World[ITEM_SHORTAGE_STORE_ID]?.Get<StorePage>() is not { } page) return;
        var priced = page.Items.Select(line => line.GoodsGameItem).ToHashSet();
        foreach (var entity in World.Entities)
        {
            IEnumerable<Entity> needs =
            [
                .. entity.Get<RequirementItems>()?.Items.Select(item => item.GameItem) ?? [],
                .. entity.Get<ConstructionRequirements>()?.Items.Select(item => item.GameItem) ?? [],
                .. entity.Get<TransportUpgrade>()?.Items.Select(item => item.PriceItem) ?? [],
                .. entity.Get<GroupedRequirementItemsMetaBeh>()?.Items.Select(item => item.GameItem) ?? [],
                .. entity.Get<CurrencyExchangeMetaBeh>()?.Items.Select(item => item.CurrencyEntity) ?? [],
            ];
            foreach (var item in needs.Where(item => !PricedByCode.Any(item.HasTag))) CheckPriced(item, $"{Key(entity)} asks for it");
        }

        foreach (int id in (int[])[STRONG_COFFEE_ID, ADRENALIN_ID])
            if (World[id] is { } item) CheckPriced(item, "friends' cities ask for it");

        void CheckPriced(Entity item, string reason) => Require(priced.Contains(item), item, $"needs a price on missing-items: {reason}");
    }
}
