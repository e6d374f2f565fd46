namespace Ostrevia.Game;

/// <summary>The window that announces an event.</summary>
public sealed class AdWindowMetaBeh : Record
{
    [Json("description_key", JsonForm.TextKey)] public string DescriptionKey { get; init; } = "";
    [Json("items", Nullable = true)] public List<EntityItem> Items { get; init; } = [];
    [Json("back")] public AdWindowBackgroundType Back { get; init; }
    [Json("art", JsonForm.AssetKey)] public string Art { get; init; } = "";
}

public enum AdWindowBackgroundType { Simple, Triple, Newbie, Science, Season }

/// <summary>The pages that explain an event.</summary>
public sealed class ImageTabGroupMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("image_name", JsonForm.AssetKey, Folder = "Images2_0/ArtContent/")] public string ImageName { get; init; } = "";
        [Json("title", JsonForm.TextKey)] public string Title { get; init; } = "";
        [Json("description", JsonForm.TextKey)] public string Description { get; init; } = "";
    }
}

/// <summary>The rewards for the places of a rating.</summary>
public sealed class RankingRewardMetaBeh : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("id", Required = true)] public Entity Reward { get; init; } = null!;

        /// <summary>The last place that gets this reward.</summary>
        [Json("count")] public int MaxPlace { get; init; }
    }
}

/// <summary>The item that counts as points in the rating of an event.</summary>
public sealed class RatingTokenMetaBeh : Record
{
    [Json("token_id")] public Entity? Token { get; init; }
}

/// <summary>The item that counts as points in the rating of the player's team.</summary>
public sealed class RatingTokenSocialMetaBeh : Record
{
    [Json("token_id")] public Entity? Token { get; init; }
}

/// <summary>The festival square that stands in the city while the event runs.</summary>
public sealed class EventCampMetaBeh : Record
{
    [Json("camp_id")] public Entity CapmEntity { get; init; } = null!;
}

/// <summary>The collections of an event, one after the other.</summary>
public sealed class EventCollectionMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The things that pay more while the event runs, such as flights.</summary>
public sealed class EventDropMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("source_id")] public Entity SourceEntity { get; init; } = null!;

        /// <summary>The entity with the additional drop.</summary>
        [Json("drop_id")] public Entity DropEntity { get; init; } = null!;
    }
}

/// <summary>Rewards that open one after the other. Each opens some time after the player has claimed the one before.</summary>
public sealed class RewardsChainTimeBehavior : Record
{
    [Json("items", Nullable = true)] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("Id")] public int Id { get; init; }
        [Json("Reward")] public Entity Reward { get; init; } = null!;
        [Json("Amount")] public int Amount { get; init; }

        /// <summary>The time until the reward opens, in seconds.</summary>
        [Json("TimeToOpen")] public long TimeToOpen { get; init; }

        /// <summary>Whether a video doubles the reward.</summary>
        [Json("HasAds")] public bool HasAds { get; init; }
    }
}
