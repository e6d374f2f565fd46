namespace Ostrevia.Game;

/// <summary>A page of the shop: goods for the game's own currencies.</summary>
public sealed class StorePage : Record
{
    [Json("items")] public List<StorePageItem> Items { get; init; } = [];

    public sealed class StorePageItem
    {
        [Json("goods_id", Required = true)] public Entity GoodsGameItem { get; init; } = null!;
        [Json("cur_id", Required = true)] public Entity CurrencyGameItem { get; init; } = null!;

        /// <summary>The price.</summary>
        [Json("count")] public int Count { get; init; }
        [Json("sortNumber", Sorts = true)] public int SortNumber { get; init; }
    }
}

/// <summary>The shop pages to which an event adds its own goods.</summary>
public sealed class StorePageModifierMetaBeh : Record
{
    [Json("items")] public List<StorePageItem> Items { get; init; } = [];

    public sealed class StorePageItem
    {
        [Json("bank_page_id", Required = true)] public Entity StorePage { get; init; } = null!;
        [Json("offer_page_id", Required = true)] public Entity OfferPage { get; init; } = null!;
    }
}

/// <summary>Something sold at the till: a pack of the bank, an offer or a pass.</summary>
public sealed class BankProductMetaBeh : Record
{
    [Json("productID")] public string ProductId { get; init; } = "";

    /// <summary>So many of <see cref="Currency"/>.</summary>
    [Json("price")] public float Price { get; init; }

    /// <summary>Banknotes when there is none.</summary>
    [Json("currency", Optional = true)] public Entity? Currency { get; init; }
}

/// <summary>A page of the bank: packs, each sold as one store product.</summary>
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

        /// <summary>Shown as it is, in place of the text under <see cref="DescriptionKey"/>.</summary>
        [Json("description")] public string Description { get; init; } = "";
        [Json("sale")] public string Sale { get; init; } = "";
        [Json("ribbonType")] public RibbonType RibbonType { get; init; }

        /// <summary>A former price in the product's currency, shown struck through; 0 shows none.</summary>
        [Json("defaultPrice")] public float DefaultPrice { get; init; }
        [Json("backgroundType")] public OfferCardBackgroundType CardBackgroundType { get; init; }
        [Json("timerVisibility")] public bool TimerVisibility { get; init; }
    }
}

public enum RibbonType { None, JustGetItOrange, HotRed, OnSaleGreen, TopRed, X2Yellow, BonusGreen }

public enum OfferCardBackgroundType { Yellow, Green, Orange, Blue, Magenta, Violet, LightBlue }
