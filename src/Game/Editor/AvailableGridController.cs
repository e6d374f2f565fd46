namespace Ostrevia.Game;

/// <summary>
/// Shows the grid below a building that the player places or moves: which tiles are free, and how far the building's bonus would reach.
/// </summary>
public sealed class AvailableGridController(World world, ITileMap<MapObject> map)
{
    TileGrid? _grid;
    TileMark _reachMark;
    int _reach;

    public void StartEdit(DragMapObject building, Entity entity)
    {
        Finish();
        var bonus = entity.Get<BuildingBonusMetaBeh>()?.Bonuses.FirstOrDefault();
        _reach = bonus?.Radius ?? 0;
        _reachMark = bonus?.BuildingBonusType switch
        {
            BuildingBonusTypes.ResidentialBonus => TileMark.HouseBonus,
            BuildingBonusTypes.CommercialBonus => TileMark.ShopBonus,
            _ => TileMark.None,
        };
        int size = Math.Max(building.Footprint.Width, building.Footprint.Height) + _reach;
        _grid = world.Add(new TileGrid { Name = "building_grid", Dimension = 2 * size + 4, Colour = Colour.White, Fill = 0.42f, Rim = 0.34f });
        Edit(building);
    }

    /// <summary>Called when the building has moved or turned.</summary>
    public void Edit(DragMapObject building)
    {
        if (_grid is null) return;
        var footprint = building.Footprint;
        int half = _grid.Dimension / 2;
        var first = footprint.CenterTile + (half, -half);
        for (int i = 0; i < _grid.Tiles.Length; i++) _grid.Tiles[i] = MarkOf(first + (-i % _grid.Dimension, i / _grid.Dimension), footprint);

        // The middle of an even number of tiles lies on a corner between them.
        _grid.Position = (TileMap.ToWorld(first) + TileMap.ToWorld(first + (1 - _grid.Dimension, _grid.Dimension - 1))) / 2;
    }

    public void Finish()
    {
        _grid?.Destroy();
        _grid = null;
    }

    TileMark MarkOf(Tile tile, Footprint footprint)
    {
        if (footprint.Contains(tile)) return map.CanPlaceOnTile(tile) ? TileMark.Free : TileMark.Blocked;
        var way = footprint.GetMinimalDisplacement(tile);
        return Math.Abs(way.X) <= _reach && Math.Abs(way.Y) <= _reach ? _reachMark : TileMark.None;
    }
}
