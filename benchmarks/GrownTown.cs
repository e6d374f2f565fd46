/*
 * Puts eight streets and randomly chosen buildings into the services of a running game. The seed
 * is fixed, so the same data and the same land give the same town. Taken tiles are left out, and
 * the road update is raised once, after all streets and buildings are in place.
 */
namespace Ostrevia.Benchmarks;

/// <summary>
/// Adds streets beside the starting town, with every kind of house, shop and park. The houses and shops also bring more traffic.
/// </summary>
static class GrownTown
{
    /// <summary>
    /// Two rows lie between neighbouring streets, so a building with sides of at most 2 can't reach
    /// the next road.
    /// </summary>
    const int Streets = 8, StreetLength = 24, FirstRow = 9, RowsApart = 3, LargestSide = RowsApart - 1;
    const int HouseTag = 1, ShopTag = 84, CultureTag = 710;

    public static void Build(ServicesSystem services)
    {
        var random = new Random(5);
        var kinds = KindsOf(services.Get<IDb>());
        for (int street = 0; street < Streets; street++)
        {
            int row = FirstRow + RowsApart * street;
            services.Get<IRoadsService>().AddRoads([.. Enumerable.Range(0, StreetLength).Select(x => new Tile(x, row)).Where(IsFree)]);
            for (int x = 0; x < StreetLength;)
            {
                var kind = kinds.Random(random);
                var size = kind.Get<Building>()!;
                var tiles = from across in Enumerable.Range(x, size.Width) from along in Enumerable.Range(row + 1, size.Length) select new Tile(across, along);
                if (tiles.All(IsFree)) BuildingsBenchmark.Build(services, kind, (x, row + 1));
                // Goes on by the width even if nothing was built, so a taken plot leaves a gap.
                x += size.Width;
            }
        }

        services.Get<IKeyObjectEventRaiser>().RoadUpdated();

        bool IsFree(Tile tile) => !services.Get<ITileMap<MapObject>>().GetContent(tile, out _);
    }

    /// <summary>
    /// Widths of 0 have to stay out, because Build would then never get to the end of a street.
    /// </summary>
    static List<Entity> KindsOf(IDb db) =>
    [
        .. new[] { HouseTag, ShopTag, CultureTag }
            .SelectMany(db.GetEntitiesByTagId)
            .Where(kind => kind.Get<Building>() is { Width: > 0 and <= LargestSide, Length: <= LargestSide }),
    ];
}
