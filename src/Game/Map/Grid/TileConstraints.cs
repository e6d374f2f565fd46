namespace Ostrevia.Game;

public interface IConstraint<in T>
{
    bool IsValid(T data);
}

/// <summary>
/// A rule that says whether an object may be placed with its base tile on a certain tile, or may be taken away from there. Rules can be
/// combined. Some rules look only at the tile.
/// </summary>
public interface ITileMapConstraints : IConstraint<(Tile Tile, MapObject? Object)>;

/// <summary>A rule that consists of other rules.</summary>
public abstract class ComposedConstraints(ITileMapConstraints rule) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => rule.IsValid(data);
}

/// <summary>The rule that allows everything.</summary>
public sealed class NoConstraints : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => true;
}

public sealed class AllConstraints(params ITileMapConstraints[] rules) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data)
    {
        foreach (var rule in rules)
            if (!rule.IsValid(data)) return false;
        return true;
    }
}

/// <summary>Demands that each tile which the object would cover obeys another rule.</summary>
public sealed class AllTilesAreConstraints(ITileMapConstraints rule) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data)
    {
        if (data.Object is null) return false;
        foreach (var tile in data.Object.FootprintAt(data.Tile))
            if (!rule.IsValid((tile, data.Object))) return false;
        return true;
    }
}

public sealed class InsideCityGridConstraints : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) =>
        data.Tile is { X: >= 0 and <= TileMapSettings.GridSize, Y: >= 0 and <= TileMapSettings.GridSize };
}

public sealed class InsidePurchasedExpansionsConstraints(IExpansionsSystem expansionsSystem) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => expansionsSystem.TryToGetPurchasedExpansion(data.Tile, out _);
}

public sealed class TileIsFreeConstraints(ITileMap<MapObject> map) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => !map.GetContent(data.Tile, out _);
}

/// <summary>Demands that the object stands on the tile.</summary>
public sealed class BelongToMapObjectConstraints(ITileMap<MapObject> map) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => map.GetContent(data.Tile, out var standing) && standing == data.Object;
}

public sealed class MapObjectIsBuildingConstraints(IDb db) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) =>
        data.Object?.PlacementData is { } placement && db.GetEntitiesById(placement.EntityID).HasBehaviour<Building>();
}

public sealed class MatchDispatchTypeConstraints(DispatchType type) : ITileMapConstraints
{
    public bool IsValid((Tile Tile, MapObject? Object) data) => data.Object?.PlacementData?.DispatchType == type;
}

public sealed class TileIsOwnExpansionConstraints(IExpansionsSystem expansionsSystem) : ComposedConstraints(new AllConstraints(
    new InsideCityGridConstraints(),
    new InsidePurchasedExpansionsConstraints(expansionsSystem)));

public sealed class TileIsAvailableConstraints(IExpansionsSystem expansionsSystem, ITileMap<MapObject> map) : ComposedConstraints(new AllConstraints(
    new TileIsOwnExpansionConstraints(expansionsSystem),
    new TileIsFreeConstraints(map)));

/// <summary>Demands that all tiles of a building lie on the player's land.</summary>
public sealed class BuildingOnOwnExpansionConstraints(IExpansionsSystem expansionsSystem) : ComposedConstraints(
    new AllTilesAreConstraints(new TileIsOwnExpansionConstraints(expansionsSystem)));

/// <summary>Says where a building of the city may be placed.</summary>
public sealed class PlaceCityBuildingConstraints(IExpansionsSystem expansionsSystem, ITileMap<MapObject> map, IDb db) : ComposedConstraints(new AllConstraints(
    new MatchDispatchTypeConstraints(DispatchType.City),
    new MapObjectIsBuildingConstraints(db),
    new AllTilesAreConstraints(new TileIsAvailableConstraints(expansionsSystem, map))));

/// <summary>Says which buildings of the city may be picked up, stored or sold.</summary>
public sealed class RemoveCityBuildingConstraints(IExpansionsSystem expansionsSystem, ITileMap<MapObject> map, IDb db) : ComposedConstraints(new AllConstraints(
    new TileIsOwnExpansionConstraints(expansionsSystem),
    new MapObjectIsBuildingConstraints(db),
    new MatchDispatchTypeConstraints(DispatchType.City),
    new AllTilesAreConstraints(new BelongToMapObjectConstraints(map))));
