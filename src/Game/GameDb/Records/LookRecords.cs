namespace Ostrevia.Game;

/// <summary>Lists other entities that belong to the entity with this record. What the list means depends on the kind of the entity.</summary>
public sealed class ItemsGroup : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>How rare an item is. An item without this record is common.</summary>
public sealed class RarityMetaBeh : Record
{
    [Json("rarity_type")] public RarityType RarityType { get; init; }
}

public enum RarityType { Usual, Unusual, Rare, Unique, Epic }

/// <summary>Pictures that are shown instead of those that are named after the id of the entity.</summary>
public sealed class ArtMetaBeh : Record
{
    [Json("items", Optional = true)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("art_type")] public ArtTypes ArtType { get; init; }
        [Json("id", Required = true)] public Entity Entity { get; init; } = null!;
        [Json("value", JsonForm.AssetKey)] public string Value { get; init; } = "";
    }
}

public enum ArtTypes { Default, Big }

/// <summary>Keys for the look of a window, each under a name. The window of a race uses the key under the name "backgrounds".</summary>
public sealed class ArtCollectionMetaBeh : Record
{
    [Json("items", Optional = true)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("object_key")] public string ObjectKey { get; init; } = "";
        [Json("art_key")] public string ArtKey { get; init; } = "";
    }
}

/// <summary>Texts with names. A window asks for them by name.</summary>
public sealed class LocalizeKeyContainerMetaBeh : Record
{
    [Json("items", Optional = true)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("object_key")] public string ObjectKey { get; init; } = "";
        [Json("localize_key", JsonForm.TextKey)] public string LocalizeKey { get; init; } = "";
    }
}

/// <summary>
/// Where the icon of an offer stands on the main screen. Without this record, only offers with a delayed reward or a chain of rewards have an
/// icon.
/// </summary>
public sealed class IconPositionMetaBeh : Record
{
    [Json("icon_position")] public IconPositionType IconPosition { get; init; }
    [Json("background_type")] public OfferCardBackgroundType BackgroundType { get; init; }
}

public enum IconPositionType { None, OfferCarousel, Event, SpecialOffer }

public sealed class ScreenIcon : Record
{
    [Json("side")] public ScreenSide Side { get; init; }
    [Json("iconId")] public int IconId { get; init; }
}

public enum ScreenSide { Left, Right, None }

/// <summary>The product that an offer sells.</summary>
public sealed class InnapEntityMetaBeh : Record
{
    [Json("innapEntityId")] public Entity InnapEntity { get; init; } = null!;
}
