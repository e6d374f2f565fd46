namespace Ostrevia.Game;

/// <summary>Finds a place for a new building that will probably suit the player: beside a road, near the middle of the screen.</summary>
public sealed class PlacementRecommendationService(
    IMapControlSystem controlSystem,
    ITileMap<MapObject> map,
    IExpansionsSystem expansionsSystem,
    IRoadsService roadsService,
    ITileMapConstraints placeConstraints)
{
    /// <summary>Finds a place and a direction. Returns false when the building fits nowhere. The building itself is not moved.</summary>
    public bool TryPlaceBuilderCloserToCameraFocus(MapObject mapObject, out Tile tile, out Orientation orientation)
    {
        var focus = controlSystem.CameraFocus;
        (Access Access, float Distance, Tile Tile, Orientation Orientation)? best = null;
        var asItWas = mapObject.Orientation;
        foreach (var turn in (ReadOnlySpan<Orientation>)[asItWas, asItWas.Next()])
        {
            mapObject.SetOrientation(turn);
            foreach (var expansion in expansionsSystem.GetAllPurchasedExpansions())
            {
                foreach (var candidate in expansionsSystem.GetTiles(expansion))
                {
                    if (!map.CanPlace(mapObject, candidate, placeConstraints)) continue;
                    var access = AccessOf(mapObject.FootprintAt(candidate));
                    float distance = (TileMap.ToWorld(candidate) - focus).Length();
                    if (best is null || access > best.Value.Access || (access == best.Value.Access && distance < best.Value.Distance))
                        best = (access, distance, candidate, turn);
                }
            }
        }

        mapObject.SetOrientation(asItWas);
        tile = best?.Tile ?? default;
        orientation = best?.Orientation ?? asItWas;
        return best is not null;
    }

    Access AccessOf(Footprint ground)
    {
        if (!roadsService.TryGetConnectedRoad(ground, out _)) return Access.NoRoad;
        return roadsService.LeadsTo(ground) ? Access.JoinedRoad : Access.CutOffRoad;
    }

    /// <summary>How a place is connected to the roads, from the worst case to the best.</summary>
    enum Access { NoRoad, CutOffRoad, JoinedRoad }
}
