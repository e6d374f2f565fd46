namespace Ostrevia.Game;

/// <summary>Finds the place for a new building that the player would choose: at a road, near the middle of the picture.</summary>
public sealed class PlacementRecommendationService(
    IMapControlSystem controlSystem,
    ITileMap<MapObject> map,
    IExpansionsSystem expansionsSystem,
    IRoadsService roadsService,
    ITileMapConstraints placeConstraints)
{
    /// <summary>False when it fits nowhere, turned or not. The building itself stays as it is.</summary>
    public bool TryPlaceBuilderCloserToCameraFocus(MapObject mapObject, out Tile tile, out Orientation orientation)
    {
        var focus = controlSystem.CameraFocus;
        (bool AtRoad, float Distance, Tile Tile, Orientation Orientation)? best = null;
        var asItWas = mapObject.Orientation;
        foreach (var turn in (ReadOnlySpan<Orientation>)[asItWas, asItWas.Next()])
        {
            mapObject.SetOrientation(turn);
            foreach (var expansion in expansionsSystem.GetAllPurchasedExpansions())
            {
                foreach (var candidate in expansionsSystem.GetTiles(expansion))
                {
                    if (!map.CanPlace(mapObject, candidate, placeConstraints)) continue;
                    bool atRoad = roadsService.LeadsTo(mapObject.FootprintAt(candidate));
                    float distance = (TileMap.ToWorld(candidate) - focus).Length();
                    if (best is null || (atRoad && !best.Value.AtRoad) || (atRoad == best.Value.AtRoad && distance < best.Value.Distance))
                        best = (atRoad, distance, candidate, turn);
                }
            }
        }

        mapObject.SetOrientation(asItWas);
        tile = best?.Tile ?? default;
        orientation = best?.Orientation ?? asItWas;
        return best is not null;
    }
}
