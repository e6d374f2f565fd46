/*
 * Shows the warehouse empty and filled with goods of one tag.
 */
namespace Ostrevia.Gallery;

static class WarehouseSamples
{
    [Sample<ShopWindow>]
    static void Empty(PlayedGame game) => game.Send(new OpenWarehouseWindowMessage(WarehousePageType.Residential));

    [Sample<ShopWindow>]
    static void Buildings(PlayedGame game) => Open(game, GameConst.RESIDENTIAL_TAG_ID, kinds: 5);

    [Sample<ShopWindow>]
    static void Vehicles(PlayedGame game) => Open(game, GameConst.AIRCRAFT_TAG_ID, kinds: 3);

    [Sample<ShopWindow>]
    static void Materials(PlayedGame game) => Open(game, GameConst.COMMON_ITEM_TAG_ID, kinds: 9);

    [Sample<ShopWindow>]
    static void Boosts(PlayedGame game) => Open(game, GameConst.TIME_LIMITED_BUFF, kinds: 4);

    static void Open(PlayedGame game, int tag, int kinds)
    {
        ShopSamples.Grown(game);
        int count = 0;
        // Gives one of the first kind, two of the second and so on, so the counts can be told
        // apart: five kinds make 15 pieces. Take yields fewer kinds if the tag has fewer.
        foreach (var thing in game.Get<IDb>().GetEntitiesByTagId(tag).Take(kinds)) game.Give(thing, ++count);
        game.Get<IWarehouseWindowController>().ShowWarehouse(tag);
    }
}
