namespace Ostrevia.Game;

/// <summary>A page lists what has one of its or-tags and all of its and-tags. Without any tag it lists nothing.</summary>
public sealed class WarehousePageSettingsData
{
    public int PageId { get; init; }
    public int[] OrTags { get; init; } = [];
    public int[] AndTags { get; init; } = [];
    public StorePageSettings? Settings { get; init; }

    /// <summary>Never a chest: chests have a window of their own.</summary>
    public bool Lists(Entity entity) =>
        OrTags.Length + AndTags.Length > 0
        && (OrTags.Length == 0 || entity.HasTagFromList(OrTags))
        && entity.HasAllTagsFromList(AndTags)
        && !entity.HasTag(GameConst.CHEST_TAG_ID);

    public bool Names(int tagId) => OrTags.Contains(tagId) || AndTags.Contains(tagId);
}

/// <summary>What belongs on which page of the warehouse: for its window, its badges and the tutorial.</summary>
public sealed class WarehouseSettings : IWarehousePages
{
    public StorePageSettings DefaultSettings { get; init; } = new();
    public List<WarehousePageSettingsData> Settings { get; init; } = [];

    /// <summary>The first that lists it.</summary>
    public WarehousePageSettingsData? PageOf(Entity entity) => Settings.Find(page => page.Lists(entity));

    public bool CheckEntity(Entity entity) => PageOf(entity) is not null;
}

public static class WarehouseSettingsRegister
{
    public static void AddWarehouseSettings(this ServicesSystem services) =>
        services.Get<IResourceSystem>().LoadAsyncWithResult<WarehouseSettings>(
            $"WarehouseSettings/{GameConst.WAREHOUSE_ID}", settings => services.Add<IWarehousePages>(services.Add(settings ?? new())));
}
