namespace Ostrevia.Game;

/// <summary>Says which counters stand above a page. The counters for coins and banknotes are always there.</summary>
public sealed record StorePageSettings(bool Passengers = false, bool Diesel = false, bool Kerosene = false, bool ElectricityLimit = false);

public sealed record StorePageSettingsData(int PageId, StorePageSettings? Settings);

/// <summary>The settings of a shop, from the asset "ShopSettings/" with the shop's id.</summary>
public sealed class ShopSettings
{
    public StorePageSettings DefaultSettings { get; init; } = new();
    public List<StorePageSettingsData> Settings { get; init; } = [];

    public StorePageSettings Of(int pageId) => Settings.Find(page => page.PageId == pageId)?.Settings ?? DefaultSettings;
}
