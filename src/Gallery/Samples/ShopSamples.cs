/*
 * Shows the shop on each kind of page, and led to single goods. The page samples go through Open,
 * which raises the player with Grown and then sends the page to show. Samples that need a special
 * state prepare it themselves, and the warehouse samples borrow Grown too.
 */
namespace Ostrevia.Gallery;

static class ShopSamples
{
    [Sample<ShopWindow>]
    static void Houses(PlayedGame game) => Open(game, StorePageType.Residential);

    [Sample<ShopWindow>]
    static void Shops(PlayedGame game) => Open(game, StorePageType.Commercial);

    [Sample<ShopWindow>]
    static void Electricity(PlayedGame game) => Open(game, StorePageType.Electricity);

    [Sample<ShopWindow>]
    static void Culture(PlayedGame game) => Open(game, StorePageType.Cultural);

    [Sample<ShopWindow>]
    static void Infrastructure(PlayedGame game) => Open(game, StorePageType.Infrastructure);

    [Sample<ShopWindow>]
    static void Aircraft(PlayedGame game) => Open(game, StorePageType.Aircraft);

    [Sample<ShopWindow>]
    static void Trucks(PlayedGame game) => Open(game, StorePageType.Truck);

    [Sample<ShopWindow>]
    static void Citizens(PlayedGame game) => Open(game, StorePageType.Passengers);

    [Sample<ShopWindow>]
    static void Chests(PlayedGame game) => Open(game, StorePageType.Chest);

    [Sample<ShopWindow>]
    static void Kerosene(PlayedGame game) => Open(game, StorePageType.Kerosene);

    [Sample<ShopWindow>]
    static void Diesel(PlayedGame game) => Open(game, StorePageType.Diesel);

    /// <summary>
    /// Names an entity instead of a page, so the shop has to find the place of the goods itself.
    /// </summary>
    [Sample<ShopWindow>]
    static void LedToAnUpgrade(PlayedGame game) => Grown(game).Send(new ShowShopEntityMessage(game.Entity("city-hall-2"), UseArrow: true));

    /// <summary>Shows shops for which the bureau has no orders yet.</summary>
    [Sample<ShopWindow>]
    static void NeedingABetterBureau(PlayedGame game)
    {
        // Goes to level 30 directly instead of through Grown, with the same wait of 8 for the
        // reward icons.
        game.AtLevel(30).Wait(8);
        game.Send(new ShowShopEntityMessage(game.Entity("silk-gallery")));
    }

    [Sample<ShopWindow>]
    static void Video(PlayedGame game)
    {
        // Picks the first offer whose price is the advertisement entity. First throws if the store
        // has no such offer.
        var forVideo = game.Entity(GameConst.BUFF_STORE_ID)
            .Get<StorePage>()!.Items.First(offer => offer.CurrencyGameItem.Id == GameConst.ADS_ENTITY_FOR_SHOP_ID);
        Grown(game).Send(new ShowShopEntityMessage(forVideo.GoodsGameItem));
    }

    [Sample<ShopWindow>]
    static void Boosts(PlayedGame game)
    {
        var boosts = game.Entity(GameConst.BUFF_STORE_ID).Get<StorePage>()!.Items;
        // Brings three states onto one page: boosts[1] is running, boosts[2] is owned twice and
        // the others are left as they were. The store needs at least three offers for these
        // indexes.
        game.Get<IBuffSystem>().AddBuff(boosts[1].GoodsGameItem);
        game.Give(boosts[2].GoodsGameItem, 2);
        Open(game, StorePageType.Buff);
    }

    /// <summary>Raises the player's level, and waits until the icons of his rewards have flown away.</summary>
    public static PlayedGame Grown(PlayedGame game)
    {
        game.AtLevel(8).Wait(8);
        return game;
    }

    /// <summary>
    /// Grown returns the game it was given, which lets the message follow in the same expression.
    /// </summary>
    static void Open(PlayedGame game, StorePageType page) => Grown(game).Send(new OpenShopWindowMessage(page));
}
