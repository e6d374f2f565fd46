using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Gives the names, pictures, tags and levels of entities.</summary>
public static class EntityExtension
{
    static readonly (string Slot, Colour Colour, string Key)[] Rarities =
    [
        ("Usual", Colour.White, "text_rarity_common"),
        ("Unusual", new("4E920B"), "text_rarity_uncommon"),
        ("Rare", new("3D71D7"), "text_rarity_rare"),
        ("Unique", new("AA72D7"), "text_rarity_unique"),
        ("Epic", new("D7920C"), "text_rarity_epic"),
    ];

    public static string NameKey(this Entity entity) => $"{GameConst.KEY_ITEM_NAME}{entity.Id}";

    public static string DescriptionKey(this Entity entity) => $"{GameConst.KEY_ITEM_DESCRIPTION}{entity.Id}";

    /// <summary>Returns the translated name. Without a translation, the result is the designers' name and the missing key.</summary>
    public static string LocalizeName(this Entity entity, ILocalizationService texts) => Localize(texts, entity.NameKey(), entity.Name);

    /// <summary>Returns the translated name with the level. The first level is not mentioned.</summary>
    public static string LocalizeNameAndLevel(this Entity building, ILocalizationService texts) => building.Get<Building>() is { Level: > 1 and var level }
        ? $"{building.LocalizeName(texts)} {texts.Localize("text_building_level")} {level}"
        : building.LocalizeName(texts);

    public static string LocalizeDescription(this Entity entity, ILocalizationService texts) =>
        Localize(texts, entity.DescriptionKey(), entity.Description);

    public static string LocalizeDescriptionEmptyIfNotExist(this Entity entity, ILocalizationService texts) =>
        texts.Localize(entity.DescriptionKey(), "");

    public static string SmallIcon(int id) => $"Images/i{id}[i{id}]";

    public static Picture? GetPicture(this Entity entity) => Assets.Picture(entity.GetSpriteResourceName());

    /// <summary>Returns the key of the small picture. For a destination, this is the key of its poster.</summary>
    public static string GetSpriteResourceName(this Entity entity) =>
        entity.GetCustomSpriteResourceName(ArtTypes.Default)
        ?? (entity.HasTag(GameConst.FLIGHT_TAG_ID) ? entity.GetBigSpriteResourceName() : SmallIcon(entity.Id));

    public static string GetBigSpriteResourceName(this Entity entity) =>
        entity.GetCustomSpriteResourceName(ArtTypes.Big) ?? $"Images/big_i{entity.Id}[big_i{entity.Id}]";

    public static string? GetCustomSpriteResourceName(this Entity entity, ArtTypes artType) =>
        entity.Get<ArtMetaBeh>()?.Items.Find(item => item.ArtType == artType) is { Value.Length: > 0 } art ? art.Value : null;

    /// <summary>Returns the key of the small picture of an avatar. Ids up to 4 come from players who have never chosen an avatar.</summary>
    public static string GetSpriteResourceNameById(int id) => SmallIcon(id <= 4 ? GameConst.AVATAR_MALE : id);

    /// <summary>Returns the key of the large picture for coins and banknotes, and that of the small picture for everything else.</summary>
    public static string GetSpriteResourceNameArt(this Entity entity) => entity.Id switch
    {
        GameConst.SOFT_ID => "Icon_Currency_Soft_Art[Icon_Currency_Soft_Art]",
        GameConst.HARD_ID => "Icon_Currency_Hard_Art[Icon_Currency_Hard_Art]",
        _ => entity.GetSpriteResourceName(),
    };

    public static string GetEntityPrefabName(this Entity entity) => $"{GameConst.PREFAB_NAME}{entity.Id}";

    /// <summary>Lists the members of a group. Empty for whatever is no group.</summary>
    public static IEnumerable<Entity> GetGroup(this Entity? group) => group?.Get<ItemsGroup>()?.Items.Select(item => item.GameItem) ?? [];

    public static bool HasTag([NotNullWhen(true)] this Entity? entity, int tagId)
    {
        if (entity is null) return false;
        foreach (var tag in entity.Tags)
            if (tag.Id == tagId) return true;
        return false;
    }

    public static bool HasTagFromList(this Entity? entity, params ReadOnlySpan<int> tagIds)
    {
        foreach (int tagId in tagIds)
            if (entity.HasTag(tagId)) return true;
        return false;
    }

    public static bool HasAllTagsFromList(this Entity? entity, params ReadOnlySpan<int> tagIds)
    {
        foreach (int tagId in tagIds)
            if (!entity.HasTag(tagId)) return false;
        return true;
    }

    public static bool HasBehaviour<T>([NotNullWhen(true)] this Entity? entity) where T : class => entity?.Get<T>() is not null;

    /// <summary>Whether the item is money: coins, banknotes or the coins of an event.</summary>
    public static bool IsCurrency(this Entity item) =>
        item.HasTagFromList(GameConst.MONEY_TAG_ID, GameConst.MONEY_HARD_TAG_ID, GameConst.EVENT_CURRENCY_MESSAGE_GROUP_TAG_ID);

    public static bool IsBuilding(this Entity entity) => entity.HasBehaviour<Building>();

    /// <summary>Whether this is a stand for the player's aircraft or trucks, built or not.</summary>
    public static bool IsStand([NotNullWhen(true)] this Entity? entity) =>
        entity.HasTagFromList(GameConst.AIRCRAFT_PARKING_TAG_ID, GameConst.TRUCK_PARKING_TAG_ID);

    /// <summary>Whether the building may fill the tanks beyond their limits. Only the small refinery and the gas station may.</summary>
    public static bool OverfillsTanks(this Entity building) => building.Id is GameConst.SMALL_REFINERY_ID or GameConst.GAS_STATION_ID;

    /// <summary>Returns how many seconds something takes, such as a production run, an order or a trip.</summary>
    public static int GetInterval(this Entity entity) => entity.Get<Generation>()?.Interval ?? 0;

    /// <summary>Lists what an order or a production run takes. The list is new at each call.</summary>
    public static List<IInventoryItem> GetRequirementItems(this Entity entity) => (entity.Get<RequirementItems>()?.Items).ConvertToListItem();

    /// <summary>Lists the materials that the construction of this level takes. The list is new at each call.</summary>
    public static List<IInventoryItem> GetConstructionItems(this Entity building) => (building.Get<ConstructionRequirements>()?.Items).ConvertToListItem();

    /// <summary>Returns the next level of a building. Null after the last level.</summary>
    public static Entity? GetUpgrade(this Entity entity) => entity.Get<NextBuildingAfterUpgrade>()?.GameItem;

    /// <summary>Returns the level below this one. Null for the first level.</summary>
    public static Entity? GetPrevUpgrade(this Entity entity) => entity.LevelBelow;

    /// <summary>Lists all levels above this one, the nearest first.</summary>
    public static IEnumerable<Entity> GetUpgrades(this Entity entity)
    {
        for (var level = entity.GetUpgrade(); level is not null; level = level.GetUpgrade()) yield return level;
    }

    /// <summary>Lists all levels below this one, the nearest first.</summary>
    public static IEnumerable<Entity> GetPrevUpgrades(this Entity entity)
    {
        for (var level = entity.GetPrevUpgrade(); level is not null; level = level.GetPrevUpgrade()) yield return level;
    }

    public static bool TryGetAccessibilityConditionByType(
        this Entity entity, GameConditionType type, [NotNullWhen(true)] out BaseConditions.Condition? condition) =>
        (condition = entity.Get<AccessibilityConditions>()?.Conditions.Find(condition => condition.ConditionId == type)) is not null;

    public static bool IsAppropriateByPlayerLevel(this Entity entity, IGameConditionsService conditions) =>
        !entity.TryGetAccessibilityConditionByType(GameConditionType.PlayerLevel, out var level) || conditions.CheckCondition(entity, level);

    public static RarityType GetRarity(this Entity entity) => entity.Get<RarityMetaBeh>()?.RarityType ?? RarityType.Usual;

    public static Colour GetRarityColor(this Entity entity) => Row(entity.GetRarity()).Colour;

    public static string GetRarityKey(this RarityType rarityType) => Row(rarityType).Key;

    public static string LocalizeRarity(this Entity entity, ILocalizationService texts) => texts.Localize(entity.GetRarity().GetRarityKey());

    static (string Slot, Colour Colour, string Key) Row(RarityType rarity) =>
        Rarities[rarity is >= RarityType.Usual and <= RarityType.Epic ? (int)rarity : 0];

    static string Localize(ILocalizationService texts, string key, string name) =>
        texts.TryLocalize(key, out string? text) ? text : $"{name} [{key}]";

    /// <summary>Lists everything that the entity may pay, including what comes only under conditions.</summary>
    public static IEnumerable<DropItem> GetDropLines(this Entity entity) =>
        entity.GetAll<Drop>().SelectMany(drop => drop.Items)
            .Concat(entity.GetAll<DropConditionalMetaBeh>().SelectMany(drop => drop.Items).Select(item => item.DropItem));

    // Nothing in the game uses the methods below.
    public static bool TryGetBehaviour<T>(this Entity entity, [NotNullWhen(true)] out T? record) where T : class =>
        (record = entity.Get<T>()) is not null;

    public static Entity? GetPreviousBuilding(this Entity building) => building.GetPrevUpgrade();

    public static string GetRaritySprite(this Entity entity) =>
        $"Assets/Content/Images/ElementsClean/Item_Slot_{Row(entity.GetRarity()).Slot}.png";
}

public static class StringExtension
{
    // Nothing in the game uses the methods below.
    public static string Localize(this string key, ILocalizationService texts) => texts.Localize(key);

    /// <summary>Reads a colour such as "#3F80FF". White when the text is no colour.</summary>
    public static Colour ColorFromHex(this string? hex) => Colour.TryParse(hex, out var colour) ? colour : GameConst.MainWhiteColor;
}

public static class DbExtension
{
    /// <summary>Finds the line of the shop that sells an item. The shop lists sections, and the sections list the pages.</summary>
    public static StorePage.StorePageItem? GetMainStorePageItem(this IDb db, int itemId) => (
        from section in db.GetEntitiesById(GameConst.MAIN_STORE_ID).GetGroup()
        from page in section.GetGroup()
        select Sold(page, itemId)).FirstOrDefault(item => item is not null);

    /// <summary>Finds the line with the price at which the player can buy an item when he has too few.</summary>
    public static StorePage.StorePageItem? GetStorePageItem(this IDb db, int itemId) =>
        Sold(db.GetEntitiesById(GameConst.ITEM_SHORTAGE_STORE_ID), itemId);

    static StorePage.StorePageItem? Sold(Entity? page, int itemId) => page?.Get<StorePage>()?.Items.Find(item => item.GoodsGameItem.Id == itemId);
}
