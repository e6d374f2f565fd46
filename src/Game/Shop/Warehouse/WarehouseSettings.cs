namespace Ostrevia.Game;

/// <summary>
/// Says what a page of the warehouse lists: things that have all of its "and" tags and, if it has "or" tags, at least one of these. A page
/// without tags lists everything.
/// </summary>
public sealed class WarehousePageSettingsData
{
    public int PageId { get; init; }
    public int[] OrTags { get; init; } = [];
    public int[] AndTags { get; init; } = [];
    public StorePageSettings? Settings { get; init; }

    /// <summary>Whether the page lists an entity. Chests are never listed, since they have their own window.</summary>
    public bool Lists(Entity entity) =>
        (OrTags.Length == 0 || entity.HasTagFromList(OrTags))
        && entity.HasAllTagsFromList(AndTags)
        && !entity.HasTag(GameConst.CHEST_TAG_ID);

    /// <summary>Whether a new thing on the page gets a mark. A page without tags marks nothing.</summary>
    public bool Marks(Entity entity) => OrTags.Length + AndTags.Length > 0 && Lists(entity);

    /// <summary>Whether the page can list things that have only this tag.</summary>
    public bool ListsTag(int tagId) => (OrTags.Length == 0 || OrTags.Contains(tagId)) && (AndTags.Length == 0 || AndTags.Contains(tagId));
}

/// <summary>Tells which things belong on which page of the warehouse.</summary>
public sealed class WarehouseSettings
{
    public StorePageSettings DefaultSettings { get; init; } = new();
    public List<WarehousePageSettingsData> Settings { get; init; } = [];

    /// <summary>Finds the first page that lists the entity.</summary>
    public WarehousePageSettingsData? PageOf(Entity entity) => Settings.Find(page => page.Lists(entity));

    public bool CheckEntity(Entity entity) => Settings.Exists(page => page.Marks(entity));
}

public static class WarehouseSettingsRegister
{
    public static void AddWarehouseSettings(this ServicesSystem services) =>
        services.Get<IResourceSystem>().LoadAsyncWithResult<WarehouseSettings>(
            $"WarehouseSettings/{GameConst.WAREHOUSE_ID}", settings => services.Add(settings ?? new()));
}
