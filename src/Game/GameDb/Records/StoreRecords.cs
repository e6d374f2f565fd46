namespace Ostrevia.Game;

/// <summary>
/// A page of the shop. Most of its goods cost coins or banknotes. The price can also be an item of an event, or a video that the player
/// watches.
/// </summary>
public sealed class StorePage : Record
{
    [Json("items")] public List<StorePageItem> Items { get; init; } = [];

    public sealed class StorePageItem
    {
        [Json("goods_id", Required = true)] public Entity GoodsGameItem { get; init; } = null!;
        [Json("cur_id", Required = true)] public Entity CurrencyGameItem { get; init; } = null!;

        /// <summary>What the goods cost.</summary>
        [Json("count")] public int Count { get; init; }
        [Json("sortNumber", Sorts = true)] public int SortNumber { get; init; }
    }
}

/// <summary>The pages of the shop to which an event adds its own goods.</summary>
public sealed class StorePageModifierMetaBeh : Record
{
    [Json("items")] public List<StorePageItem> Items { get; init; } = [];

    public sealed class StorePageItem
    {
        [Json("bank_page_id", Required = true)] public Entity StorePage { get; init; } = null!;
        [Json("offer_page_id", Required = true)] public Entity OfferPage { get; init; } = null!;
    }
}

/// <summary>Something that the bank sells: a pack, an offer or a pass.</summary>
public sealed class BankProductMetaBeh : Record
{
    [Json("productID")] public string ProductId { get; init; } = "";

    /// <summary>The price, counted in <see cref="Currency"/>.</summary>
    [Json("price")] public float Price { get; init; }

    /// <summary>The currency of the price. Null means banknotes.</summary>
    [Json("currency", Optional = true)] public Entity? Currency { get; init; }
}

/// <summary>A page of the bank. Each of its packs is one product.</summary>
public sealed class BankStorePageMetaBeh : Record
{
    [Json("items")] public List<BankStorePageItem> Items { get; init; } = [];

    public sealed class BankStorePageItem
    {
        [Json("goods_id", Required = true)] public Entity GoodsGameItem { get; init; } = null!;
        [Json("cur_id", Required = true)] public Entity InappEntity { get; init; } = null!;
        [Json("count")] public int GoodsGameItemCount { get; init; }
        [Json("name_key", JsonForm.TextKey)] public string NameKey { get; init; } = "";
        [Json("sortNumber", Sorts = true)] public int SortNumber { get; init; }
        [Json("description_key", JsonForm.TextKey)] public string DescriptionKey { get; init; } = "";

        /// <summary>The description itself. It replaces the text under <see cref="DescriptionKey"/>.</summary>
        [Json("description")] public string Description { get; init; } = "";
        [Json("sale")] public string Sale { get; init; } = "";
        [Json("ribbonType")] public RibbonType RibbonType { get; init; }

        /// <summary>A former price in the currency of the product, shown struck through. 0 shows none.</summary>
        [Json("defaultPrice")] public float DefaultPrice { get; init; }
        [Json("backgroundType")] public OfferCardBackgroundType CardBackgroundType { get; init; }
        [Json("timerVisibility")] public bool TimerVisibility { get; init; }
    }
}

public enum RibbonType { None, JustGetItOrange, HotRed, OnSaleGreen, TopRed, X2Yellow, BonusGreen }

public enum OfferCardBackgroundType { Yellow, Green, Orange, Blue, Magenta, Violet, LightBlue }
