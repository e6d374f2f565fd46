namespace Ostrevia.Game;

/// <summary>Opens the window that describes a building.</summary>
public sealed record BuildingInfoWindowMessage(Entity Entity, MapObject? MapObject);

/// <summary>Offers the next level of a building that stands on the map.</summary>
/// <param name="CustomEntity">for a section of the terminal, the level that the section would get</param>
public sealed record BuildingInfoWindowMapUpgradeMessage(KeyObject Building, Entity? CustomEntity = null);

/// <summary>Offers a building or its next level: what it needs, what it brings, and its price.</summary>
public sealed record UpgradeBuildingInfoWindowMessage(Entity Entity, Entity UpgradeTargetEntity, Entity CostEntity, int CostCount)
{
    /// <summary>
    /// The building on the map. If it can be moved, stored or sold, the window also has buttons for that. Null when the window only shows the
    /// offer.
    /// </summary>
    public MapObject? MapObject { get; init; }

    public Action? OnInfoButtonRedirect { get; init; }
    public Action? OnFindButtonClick { get; init; }
    public Action<Button>? OnUpgradeButtonClick { get; init; }

    public BuildingOffer Offer => new(new InventoryItem(CostEntity, CostCount), OnUpgradeButtonClick, OnFindButtonClick, OnInfoButtonRedirect);
}
