/*
 * Shows what the player has earned or stored: the welcome after an absence, the oil refinery and
 * the cargo storage. The welcome samples set up the city first and call Leave last, because the
 * absence is what brings the window up.
 */
namespace Ostrevia.Gallery;

static class EarningSamples
{
    [Sample<WelcomeBackWindow>]
    static void Night(PlayedGame game)
    {
        game.EarnWhileAway();
        game.Leave(TimeSpan.FromHours(9.5));
    }

    [Sample<WelcomeBackWindow>]
    static void Schools(PlayedGame game)
    {
        // The schools must stand before Night runs, since Night ends with the absence in which
        // they can work.
        foreach (string school in (string[])["travel-school", "engineering-college", "medical-school"]) game.Build(school);
        Night(game);
    }

    [Sample<WelcomeBackWindow>]
    static void CoinsAlone(PlayedGame game)
    {
        // Giving as many passengers as the city can hold fills it before the absence starts, so
        // there is no room to earn more of them.
        game.Give(GameConst.PASSENGERS_ID, game.Get<ICityParams>().MaxPassengers);
        game.EarnWhileAway();
        game.Leave(TimeSpan.FromMinutes(20));
    }

    [Sample<OilRefineryWindow>]
    static void DieselLocked(PlayedGame game) => game.Tap("oil-refinery");

    [Sample<OilRefineryWindow>]
    static void BothFuels(PlayedGame game) => game.AtLevel(6).Tap("oil-refinery");

    [Sample<CargoStorageWindow>]
    static void Empty(PlayedGame game) => game.Send(new OpenCargoStorageWindowMessage());

    [Sample<CargoStorageWindow>]
    static void Goods(PlayedGame game)
    {
        game.StartBoost("stacking-lesson");
        // Takes at most six kinds of goods; with fewer tagged entities it simply gives fewer.
        foreach (var goods in game.Get<IDb>().GetEntitiesByTagId(GameConst.CARGO_ITEM_TAG_ID).Take(6)) game.Give(goods, 12);
        game.Send(new OpenCargoStorageWindowMessage());
    }

    /// <summary>
    /// Puts nothing in stock: the goods and the amount travel in the message. At least one entity
    /// must carry the tag.
    /// </summary>
    [Sample<CargoStorageSalePopup>]
    static void Sale(PlayedGame game) => game.Send(new CargoSaleMessage(game.Get<IDb>().GetEntitiesByTagId(GameConst.CARGO_ITEM_TAG_ID)[0], 40));
}
