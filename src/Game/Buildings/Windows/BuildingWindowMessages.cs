namespace Ostrevia.Game;

/// <summary>Offers the next level of a building: what it needs, what it brings, and its price.</summary>
public sealed record UpgradeBuildingInfoWindowMessage(Entity Entity, Entity UpgradeTargetEntity, Entity CostEntity, int CostCount)
{
    /// <summary>None when the shop asks.</summary>
    public MapObject? MapObject { get; init; }

    public Action? OnInfoButtonRedirect { get; init; }
    public Action? OnFindButtonClick { get; init; }
    public Action<Button>? OnUpgradeButtonClick { get; init; }
}
