namespace Ostrevia.Game;

/// <summary>Which counters stand above a page, beside those of coins and banknotes.</summary>
public sealed record StorePageSettings(bool Passengers = false, bool Diesel = false, bool Kerosene = false, bool ElectricityLimit = false);

public sealed record StorePageSettingsData(int PageId, StorePageSettings? Settings);

/// <summary>The asset "ShopSettings/" with the id of a shop.</summary>
public sealed class ShopSettings
{
    public StorePageSettings DefaultSettings { get; init; } = new();
    public List<StorePageSettingsData> Settings { get; init; } = [];

    public StorePageSettings Of(int pageId) => Settings.Find(page => page.PageId == pageId)?.Settings ?? DefaultSettings;
}
