using System.Numerics;
using Ostrevia.Art;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// All places that <see cref="Wilderness"/> keeps free of trees: open land, water, roads and other ways, and the ground that buildings need.
/// </summary>
static class Clearings
{
    static readonly Rect[] OpenLand =
    [
        Rect.Between(new(-480, 0), new(0, 480)), // the player's land and the forest around it, which FreeTerritorySystem plants
        Rect.Between(new(-98, -14), new(0, 0)), // promenade
        Rect.Between(new(0, -14), new(52, 12)), // tax office
        Rect.Between(new(0, 12), new(128, 76)), // garden, hangars and guests
        Rect.Between(new(0, 76), new(150, 242)), // terminal and runways
        Rect.Between(new(70, 242), new(150, 269)), // taxiways
        Rect.Between(new(128, 48), new(146, 76)), // room for the wings and tails of aircraft that leave the last guest stand or the right runway
        Rect.Between(new(0, 242), new(7, 420)), // main road
        Rect.Between(new(-86, -77), new(-36, -45)), // festivals
        Rect.Between(new(270, 8), new(292, 28)), // derrick
    ];

    /// <summary>The taxiways around the north ends of long runways.</summary>
    static readonly Rect LeftLongTaxiway = Rect.Between(new(68, 260), new(120, 296)), RightLongTaxiway = Rect.Between(new(68, 260), new(150, 296));

    public static IEnumerable<Rect> AlongWays =>
    [
        .. RoadPlan.YardPaving.Concat(WaterPlan.Quays).Select(paving => paving.Grow(2.4f)),
        .. RoadPlan.Roads.SelectMany(road => Along(road, 5.6f)),
        .. RailPlan.Lines.SelectMany(line => Along(line, 3.8f)),
    ];

    /// <summary>
    /// Whether trees may grow at a place, because it is neither open land nor water. The line between wood and open land is made a little
    /// uneven.
    /// </summary>
    public static bool IsWooded(Vector2 place)
    {
        float uneven = 2.6f + 1.2f * MathF.Sin(place.X * 0.13f) * MathF.Cos(place.Y * 0.11f) + 0.8f * MathF.Sin(place.X * 0.31f + place.Y * 0.27f);
        foreach (var clearing in OpenLand)
            if (clearing.DistanceTo(place) < uneven) return false;
        return WaterPlan.DistanceToShore(place) > 1 + uneven;
    }

    /// <summary>
    /// Lists the ground that a building keeps free of trees, including the ground on which it stands. The buildings of a festival need more
    /// ground than the land that is always open there.
    /// </summary>
    public static IEnumerable<Rect> Around(KeyObject building)
    {
        var room = Around(building.Entity.Id);
        if (building.MapObject is not { } place || building.Entity.Get<Building>() is null) return room;
        var middle = place.GetVisualCenter();
        var half = TileMapSettings.TileSize / 2f * new Vector2(place.Width, place.Height);
        return [.. room, new(new Vector2(middle.X, middle.Z) - half, 2 * half)];
    }

    /// <summary>Lists the ground that a building keeps free of trees outside its own ground.</summary>
    public static Rect[] Around(int building) => building switch
    {
        LEFT_RUNWAY_LEVEL_3_ID or LEFT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_LEFT_3_LV_RECT_1, TREES_FLYWAY_LEFT_3_LV_RECT_2, LeftLongTaxiway],
        RIGHT_RUNWAY_LEVEL_3_ID or RIGHT_RUNWAY_LEVEL_4_ID => [TREES_FLYWAY_RIGHT_3_LV_RECT_1, TREES_FLYWAY_RIGHT_3_LV_RECT_2, RightLongTaxiway],
        CONSTRUCTION_CARGO_STORAGE_4_ID or CARGO_STORAGE_4_ID => [TREES_CARGO_STORAGE_4_RECT],
        TAXIWAY_2_L_LONG_R_SHORT or TAXIWAY_2_L_SHORT_R_LONG or TAXIWAY_2_L_SHORT_R_SHORT or TAXIWAY_2_L_LONG_R_LONG => [TREES_FLYWAY_6_RECT],
        PLASTIC_FESTIVAL_CAMP_ID => [TREES_PLASTIC_FESTIVAL_CAMP_RECT_1, TREES_PLASTIC_FESTIVAL_CAMP_RECT_2],
        SCIENCE_FESTIVAL_CAMP_ID => [TREES_SCIENCE_FESTIVAL_CAMP_RECT_1, TREES_SCIENCE_FESTIVAL_CAMP_RECT_2, TREES_SCIENCE_FESTIVAL_CAMP_RECT_3],
        _ => [],
    };

    static IEnumerable<Rect> Along(Way way, float room) =>
        way.Points.Zip(way.Points.Skip(1), (from, to) => Rect.Between(Vector2.Min(from.Place, to.Place), Vector2.Max(from.Place, to.Place)).Grow(room));
}
