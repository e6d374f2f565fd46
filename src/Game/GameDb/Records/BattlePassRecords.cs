namespace Ostrevia.Game;

/// <summary>The levels and rewards of a battle pass.</summary>
public sealed class BattlePassPageMetaBeh : Record
{
    /// <summary>What opens the premium track.</summary>
    [Json("bank_product_id")] public Entity BankProduct { get; init; } = null!;

    /// <summary>The token of which the player's count is his progress.</summary>
    [Json("currency_item_id")] public Entity CurrencyItem { get; init; } = null!;

    /// <summary>Shown in place of the token.</summary>
    [Json("currency_view_item_id", Optional = true)] public Entity? CurrencyForView { get; init; }
    [Json("items")] public List<BattlePassPageItem> Items { get; init; } = [];

    public sealed class BattlePassPageItem
    {
        [Json("goods_id", Required = true)] public Entity GoodsGameItem { get; init; } = null!;
        [Json("count")] public int GoodsGameItemCount { get; init; }

        /// <summary>Rewards with the same number form one level.</summary>
        [Json("sort_number", Sorts = true)] public int SortNumber { get; init; }

        /// <summary>All the tokens that the level needs, counted from the beginning.</summary>
        [Json("price", JsonForm.WholeOrFraction)] public int Price { get; init; }
        [Json("premium", JsonForm.Flag)] public bool Premium { get; init; }
        [Json("unique", JsonForm.Flag)] public bool Unique { get; init; }
    }
}

/// <summary>What comes again and again after the last level.</summary>
public sealed class InfiniteBattlePassMetaBeh : Record
{
    /// <summary>Tokens for each time.</summary>
    [Json("price")] public int Price { get; init; }
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("goods_id", Required = true)] public Entity GoodsItem { get; init; } = null!;
        [Json("count")] public int GoodsItemCount { get; init; }
        [Json("premium", JsonForm.Flag)] public bool Premium { get; init; }
    }
}

/// <summary>The window that offers the premium track.</summary>
public sealed class BattlePassAdMetaBeh : Record
{
    [Json("name_key", JsonForm.TextKey)] public string NameKey { get; init; } = "";
    [Json("desc_key", JsonForm.TextKey)] public string DescKey { get; init; } = "";
    [Json("art_back")] public AdWindowBackgroundType ArtBack { get; init; }
    [Json("art_left", JsonForm.AssetKey)] public string ArtLeft { get; init; } = "";
    [Json("art_pass", JsonForm.AssetKey)] public string ArtPass { get; init; } = "";
    [Json("in_app")] public Entity InApp { get; init; } = null!;
}

/// <summary>The window that offers the premium track on three cards, each with a bonus of its own.</summary>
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

/// <summary>What a buff changes; with a lifetime beside it, it ends.</summary>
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
