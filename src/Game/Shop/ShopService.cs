namespace Ostrevia.Game;

/// <summary>A shop with its tabs in their order.</summary>
public sealed record Shop(Entity Entity, List<Category> Categories)
{
    public IEnumerable<Subcategory> Pages => Categories.SelectMany(category => category.Subcategories);

    /// <summary>Reads a shop from the game data. The lists of goods are copied, so that a provider may add to them.</summary>
    public static Shop Of(Entity shop) =>
        new(shop, [.. shop.GetGroup().Select(category => new Category(category, [.. category.GetGroup().Select(PageOf)]))]);

    static Subcategory PageOf(Entity page) => new(page, [.. page.Get<StorePage>()?.Items ?? []]);
}

/// <summary>A tab of a shop, and its pages.</summary>
public sealed record Category(Entity Entity, List<Subcategory> Subcategories);

/// <summary>A page of a shop, and what is sold there.</summary>
public sealed record Subcategory(Entity Entity, List<StorePage.StorePageItem> Items);

public interface IShopProvider
{
    /// <summary>Adds shops, or changes the shops of the providers before this one.</summary>
    void UpdateShops(List<Shop> shops);
}

/// <summary>Builds the shops from what several providers offer: first the game data, then running events.</summary>
public interface IShopService
{
    void AddShopProvider(IShopProvider provider);
    void RemoveShopProvider(IShopProvider provider);

    /// <summary>Finds the shop with this id. The result is the same object until a provider is added or removed.</summary>
    Shop? GetShop(int id);

    /// <summary>Raised when a provider was added or removed. Nothing in the game uses this event.</summary>
    event Action OnShopChange;
}

public sealed class ShopService : IShopService
{
    readonly List<IShopProvider> _shopProviders = [];
    List<Shop>? _shops;

    public event Action? OnShopChange;

    public void AddShopProvider(IShopProvider provider)
    {
        if (_shopProviders.Contains(provider)) return;
        _shopProviders.Add(provider);
        Renew();
    }

    public void RemoveShopProvider(IShopProvider provider)
    {
        if (_shopProviders.Remove(provider)) Renew();
    }

    public Shop? GetShop(int id) => (_shops ??= Build()).Find(shop => shop.Entity.Id == id);

    void Renew()
    {
        _shops = null;
        OnShopChange.CallEach();
    }

    List<Shop> Build()
    {
        List<Shop> shops = [];
        foreach (var provider in _shopProviders) provider.UpdateShops(shops);
        return shops;
    }
}

sealed class DefaultShopProvider(IDb db, int shopId) : IShopProvider
{
    public void UpdateShops(List<Shop> shops)
    {
        if (db.GetEntitiesById(shopId) is { } shop) shops.Add(Shop.Of(shop));
    }
}

public static class ShopServiceRegister
{
    public static void AddShopService(this ServicesSystem services)
    {
        var shops = services.Add<IShopService, ShopService>();
        shops.AddShopProvider(new DefaultShopProvider(services.Get<IDb>(), GameConst.MAIN_STORE_ID));
        shops.AddShopProvider(new DefaultShopProvider(services.Get<IDb>(), GameConst.CHEST_STORE_ID));
        services.AddToLoadSequence(services.New<ShopPreloader>());
    }
}
