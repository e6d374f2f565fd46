namespace Ostrevia.Game;

/// <summary>The levels and rewards of a pass.</summary>
public sealed class BattlePassPageMetaBeh : Record
{
    /// <summary>The product that opens the premium track.</summary>
    [Json("bank_product_id")] public Entity BankProduct { get; init; } = null!;

    /// <summary>The item that counts as progress: the player's progress is the number of these tokens.</summary>
    [Json("currency_item_id")] public Entity CurrencyItem { get; init; } = null!;

    /// <summary>The item whose picture and number are shown instead of those of the token.</summary>
    [Json("currency_view_item_id", Optional = true)] public Entity? CurrencyForView { get; init; }
    [Json("items")] public List<BattlePassPageItem> Items { get; init; } = [];

    public sealed class BattlePassPageItem
    {
        [Json("goods_id", Required = true)] public Entity GoodsGameItem { get; init; } = null!;
        [Json("count")] public int GoodsGameItemCount { get; init; }

        /// <summary>The number of the level. Rewards with the same number form one level.</summary>
        [Json("sort_number", Sorts = true)] public int SortNumber { get; init; }

        /// <summary>How many tokens the level needs, counted from the beginning of the pass.</summary>
        [Json("price", JsonForm.WholeOrFraction)] public int Price { get; init; }
        [Json("premium", JsonForm.Flag)] public bool Premium { get; init; }
        [Json("unique", JsonForm.Flag)] public bool Unique { get; init; }
    }
}

/// <summary>The reward that comes again and again after the last level.</summary>
public sealed class InfiniteBattlePassMetaBeh : Record
{
    /// <summary>How many tokens the player needs for each repetition.</summary>
    [Json("price")] public int Price { get; init; }
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("goods_id", Required = true)] public Entity GoodsItem { get; init; } = null!;
        [Json("count")] public int GoodsItemCount { get; init; }
        [Json("premium", JsonForm.Flag)] public bool Premium { get; init; }
    }
}

/// <summary>The texts and pictures of the window that offers the premium track.</summary>
public sealed class BattlePassAdMetaBeh : Record
{
    [Json("name_key", JsonForm.TextKey)] public string NameKey { get; init; } = "";
    [Json("desc_key", JsonForm.TextKey)] public string DescKey { get; init; } = "";
    [Json("art_back")] public AdWindowBackgroundType ArtBack { get; init; }
    [Json("art_left", JsonForm.AssetKey)] public string ArtLeft { get; init; } = "";
    [Json("art_pass", JsonForm.AssetKey)] public string ArtPass { get; init; } = "";
    [Json("in_app")] public Entity InApp { get; init; } = null!;
}

/// <summary>The texts and pictures of the window that offers the premium track on three cards, each with its own bonus.</summary>
public sealed class BattlePassAdTripleMetaBeh : Record
{
    [Json("name_key", JsonForm.TextKey)] public string NameKey { get; init; } = "";
    [Json("desc_key", JsonForm.TextKey)] public string DescKey { get; init; } = "";
    [Json("art_back")] public AdWindowBackgroundType ArtBack { get; init; }
    [Json("art_left", JsonForm.AssetKey)] public string ArtLeft { get; init; } = "";
    [Json("items", Nullable = true)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("in_app")] public Entity InApp { get; init; } = null!;
        [Json("id")] public Entity? GameItem { get; init; }
        [Json("count")] public int Count { get; init; }
    }
}

/// <summary>What a boost changes. The boost ends by itself if its entity also has a <see cref="LifeTimeMetaBeh"/>.</summary>
public sealed class BuffMetaBeh : Record
{
    [Json("items")] public List<Effect> Effects { get; init; } = [];

    public sealed class Effect
    {
        [Json("effect_type")] public EffectType EffectType { get; init; }
        [Json("value")] public float Value { get; init; }
    }
}

public enum EffectType
{
    None,
    TokenDropIncrease,
    CommerceProfitIncrease,
    PassengerDropIncrease,
    ExperienceIncreaseAll,
    ContractProfitIncrease,
    FuelTimeDecrease,
    KeroseneTimeDecrease,
    DieselTimeDecrease,
    CargoStorageIncrease,
    SpecCitizenProductionBoost,
}
