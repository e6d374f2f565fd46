namespace Ostrevia.Game;

/// <summary>Builds the models of the goods in advance, so that opening the shop does not hold up a frame.</summary>
sealed class ShopPreloader(IShopService shops, Stage stage) : IShouldInitializeOnGameLoad
{
    /// <summary>Begins to build the models. The loading screen does not wait until all of them are finished.</summary>
    public Task<LoadingState> Load()
    {
        if (stage.Display.IsWatched && shops.GetShop(GameConst.MAIN_STORE_ID) is { } shop)
        {
            var goods = shop.Pages.SelectMany(page => page.Items).Select(item => item.GoodsGameItem);
            ResourcePreloader.Preload(goods.Where(IsSoldFirst).Select(item => item.GetEntityPrefabName())).Forget();
        }

        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Lets the models of the city itself load first.</summary>
    public int GetPriority() => LoadOrder.Buildings;

    static bool IsSoldFirst(Entity goods) => goods.Get<Building>() is null or { Level: <= 1 };
}
